namespace Kelvarn.Troops;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>One place in the queue of a building: a troop, nothing, or not open yet.</summary>
public sealed class TrainingTroopSlot : Button, IUpdated
{
    static readonly Plate free = new() { Top = Palette.Shade(30), Bottom = Palette.Shade(20), Cut = 10, Edge = Colour.Hex("4A565D") };

    static readonly Plate ground = new() { Top = Colour.Hex("A8936C"), Bottom = Colour.Hex("6B5A3F"), Cut = 9 };

    static readonly Plate foot = new() { Top = Colour.Clear, Bottom = Palette.Shade(72) };

    readonly Image emptySlot;
    readonly Sign emptySign;
    readonly Holder cardContainer;
    readonly Photo picture;
    readonly TierStars stars;
    readonly Dial progress;
    string shown = "";

    public TrainingTroopSlot()
    {
        Height = 94;
        Object.Add(new ButtonSFXController());
        AddChildren(
            emptySlot = new Image(free) { Inset = 0, Children = [emptySign = new Sign("plus", 34) { Colour = Colour.Hex("5E6C74") }] },
            cardContainer = new Holder
            {
                Inset = 0,
                Active = false,
                Children =
                [
                    new Image(Plates.Card) { Inset = 0 },
                    new Image(ground) { Inset = 2, TakesPointer = false },
                    picture = new Photo { Inset = new(2, 2, 2, 8) },
                    new Image(foot) { Place = Place.FillBottom, Position = new(0, 2), Size = new(-4, 32), Cut = new(0, 9), TakesPointer = false },
                    stars = new TierStars(TierStars.OfTroops, 14) { Place = Place.BottomLeft, Position = new(7, 6) },
                    new Image(Plates.Frame) { Inset = 0, TakesPointer = false },
                    progress = new Dial { Place = Place.TopRight, Position = new(-5, -5), Active = false },
                ],
            });
    }

    /// <summary>When the troop will be ready; none for those who wait.</summary>
    public ITimer? Timer
    {
        get;
        set
        {
            field = value;
            progress.Active = value is not null;
            Update();
        }
    }

    public void Update()
    {
        if (Timer is not null)
            progress.Amount = Timer.Progress();
    }

    public void Load(TroopContract troop)
    {
        Name = troop.TroopId;
        (emptySlot.Active, cardContainer.Active) = (false, true);
        stars.Tier = troop.Tier;
        if (shown == troop.TroopName)
            return;
        shown = troop.TroopName;
        var asset = DefinitionSystem.Instance.GetTroopDefinition(troop.TroopName)?.TroopAsset ?? "";
        picture.Load(AssetLoadMethod.AsyncLoad, (id, show) => UnitAsset.GetTroopVehicleSprite(asset, id, show));
    }

    public void SetEmpty() => Free("Empty", "plus");

    public void SetLocked() => Free("Locked", "lock");

    void Free(string name, string icon)
    {
        (Name, emptySign.Icon, Timer, Clicked) = (name, icon, null, null);
        (emptySlot.Active, cardContainer.Active) = (true, false);
    }
}
