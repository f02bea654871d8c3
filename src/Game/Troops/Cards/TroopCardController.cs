namespace Kelvarn.Troops;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>A troop to choose: picture, name, class, level and stars, and how many of them there are.</summary>
public sealed class TroopCardController : Button
{
    static readonly Plate callToAction = new()
    {
        Top = Colour.Clear,
        Bottom = Colour.Clear,
        Cut = 12,
        Edge = Palette.Green,
        EdgeWidth = 4,
    };

    readonly TroopDetailsHelperController troopDetails;
    readonly Photo vehicle;
    readonly RPSIconController classIcon;
    readonly TierStars stars;
    readonly Image selectionBorder;
    readonly Image callToActionBorder;
    readonly Image blockPanel;
    readonly Label stockNumber;
    readonly Sign stockCheck;
    Action<Player.TroopContract>? onButtonClickAction;
    bool callToActionActive;

    public TroopCardController()
    {
        Size = new(138, 140);
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        vehicle = new Photo { Name = "Picture", Inset = 0 };
        var name = new Label("", TextKind.Value) { Place = Place.FillBottom, Position = new(0, 28), Size = new(-16, 25) };
        var level = new Label("", TextKind.Value) { Colour = Palette.Amber, Grow = new(1, 0) };
        classIcon = new RPSIconController { Name = "Class", Size = new(20) };
        troopDetails = Object.Add(new TroopDetailsHelperController
        {
            VehicleImage = vehicle,
            NameText = name,
            TroopLevelText = level,
            ClassIcon = classIcon,
        });
        AddChildren(
            new Image(Plates.Stage) { Inset = new(2, 2, 2, 54), Cut = new(11, 0), TakesPointer = false },
            new Mask { Inset = new(2, 2, 2, 54), Children = [vehicle] },
            stockNumber = new Label("", TextKind.Value)
            {
                Place = Place.TopRight,
                Position = new(-8, -4),
                Height = 26,
                HasEdge = true,
                Active = false,
            },
            stockCheck = new Sign("check", 24) { Place = Place.TopRight, Position = new(-8, -6), Colour = Palette.Green, Active = false },
            name,
            new ReadingLine
            {
                Place = Place.FillBottom,
                Position = new(0, 4),
                Size = new(-16, 24),
                Spacing = 4,
                Children = [classIcon, level, stars = new TierStars(TierStars.OfTroops, 12)],
            },
            blockPanel = new Image { Inset = 2, Cut = new(11), Colour = Palette.Shade(60), TakesPointer = false, Active = false },
            new Image(Plates.Frame) { Place = Place.Fill, TakesPointer = false },
            selectionBorder = new Image(Plates.Chosen) { Place = Place.Fill, TakesPointer = false, Active = false },
            callToActionBorder = new Image(callToAction) { Place = Place.Fill, TakesPointer = false, Active = false });
    }

    /// <summary>The troop fights against the player.</summary>
    public bool IsEnemy
    {
        init => troopDetails.IsEnemy = value;
    }

    /// <summary>It is higher than wide: beside a level of two digits only the stars have room, so the class stands on the picture.</summary>
    public bool IsNarrow
    {
        init
        {
            (troopDetails.IsNarrow, Nearer) = (value, value ? 0 : Nearer);
            (classIcon.IsFree, classIcon.Place, classIcon.Position) = (value, Place.TopLeft, new(-2, 48));
        }
    }

    /// <summary>People are slight beside machines: their picture reaches so far beyond its frame.</summary>
    public float Nearer { get; init; } = 22;

    public string DefinitionKey { get; private set; } = "";

    public int Level { get; private set; }

    public int Tier { get; private set; }

    /// <summary>Its place in a list.</summary>
    public int Index { get; set; }

    /// <param name="onClickAction">Told which troop it is.</param>
    /// <param name="callToActionSelection">When it is first selected, a border of its own leads the eye there.</param>
    public void Load(
        string troopKey,
        int levelParameter,
        int tierParameter,
        Action<Player.TroopContract>? onClickAction = null,
        bool callToActionSelection = false)
    {
        UnlockCard();
        troopDetails.Load(troopKey, levelParameter, tierParameter);
        vehicle.Inset = DefinitionSystem.Instance.GetTroopDefinition(troopKey)?.VehicleType == "Biped" ? -Nearer : 0;
        (DefinitionKey, Level, Tier) = (troopKey, levelParameter, tierParameter);
        (onButtonClickAction, callToActionActive) = (onClickAction, callToActionSelection);
        FillStars(tierParameter);
    }

    /// <summary>A lesson no longer points at it.</summary>
    public void SetDefaultTag() => Object.Tag = "Untagged";

    public void FillStars(int count) => stars.Tier = count;

    /// <param name="showZero">Otherwise a tick stands where nothing is left.</param>
    public void UpdateStock(int stock, bool showZero)
    {
        var isNumber = stock > 0 || showZero;
        stockNumber.Value = $"x<color=#F3B913>{stock}</color>";
        (stockNumber.Active, stockCheck.Active) = (isNumber, !isNumber);
    }

    public void BlockCard() => blockPanel.Active = true;

    public void UnlockCard() => blockPanel.Active = false;

    public void Select()
    {
        (callToActionBorder.Active, selectionBorder.Active) = (callToActionActive, !callToActionActive);
        callToActionActive = false;
    }

    public void UnSelect() => callToActionBorder.Active = selectionBorder.Active = false;

    protected override void OnClick() => onButtonClickAction?.Invoke(new Player.TroopContract(DefinitionKey, Level, Tier, 0));
}
