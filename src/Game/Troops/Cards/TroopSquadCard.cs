/*
 * A clickable card for a number of troops of one kind, and a blank card of the same size for an
 * empty place. Load sets the key, count and callback together; UpdateTroopCount then changes the
 * count without loading the picture again. A click hands the callback the current count, not the
 * one first loaded.
 */
namespace Kelvarn.Troops;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>Some infantry of one kind, with how many there are.</summary>
public sealed class TroopSquadCard : Button
{
    readonly Photo troopImage;
    readonly Label countText;
    /// <summary>
    /// Only a look: it doesn't take the pointer, and OnClick doesn't consult it, so a shaded card
    /// still calls its callback.
    /// </summary>
    readonly Image disableOverlay;
    Action<string, int>? onButtonClickAction;
    string tuningKey = "";

    public TroopSquadCard()
    {
        Size = new(138, 140);
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        // The pictures leave 32 free at the bottom for the count, which starts 2 up and is 28
        // high, ending at 30.
        AddChildren(
            new Image(Plates.Stage) { Inset = new(2, 2, 2, 32), Cut = new(11, 0), TakesPointer = false },
            troopImage = new Photo { Inset = new(2, 2, 2, 32) },
            countText = new Label { Place = Place.FillBottom, Position = new(0, 2), Size = new(-16, 28), Align = Anchor.Right },
            new Image(Plates.Frame) { Place = Place.Fill, TakesPointer = false },
            disableOverlay = new Image { Inset = 2, Cut = new(11), Colour = Palette.Shade(55), TakesPointer = false, Active = false });
    }

    public int Count { get; private set; }

    /// <param name="onClickAction">Told the key of the troop and how many there are.</param>
    public void Load(
        string troopKey,
        string thumbnail,
        int troopCount,
        Action<string, int>? onClickAction,
        bool disabled = false,
        bool hideCountText = false)
    {
        (tuningKey, Count, onButtonClickAction) = (troopKey, troopCount, onClickAction);
        // A count of zero shades the card even when the caller didn't ask for it.
        disableOverlay.Active = troopCount == 0 || disabled;
        countText.Value = hideCountText ? "" : Write(troopCount);
        troopImage.Load(AssetLoadMethod.Default, (id, show) => UnitAsset.GetUnitThumbnail(thumbnail, id, show));
    }

    /// <summary>Some come or go; there are never fewer than none.</summary>
    public void UpdateTroopCount(int deltaCount)
    {
        // With 3 troops, a change of -2 leaves 1 and a change of -5 leaves 0 rather than -2.
        Count = Math.Max(0, Count + deltaCount);
        countText.Value = Write(Count);
        disableOverlay.Active = Count == 0;
    }

    /// <summary>
    /// Holds until the next Load or UpdateTroopCount, which set the shade anew.
    /// </summary>
    public void ForceEnable() => disableOverlay.Active = false;

    protected override void OnClick() => onButtonClickAction?.Invoke(tuningKey, Count);

    static string Write(int count) => $"x<color=#F4BB15FF>{count}</color>";
}

/// <summary>The place of a troop that isn't there.</summary>
public sealed class EmptyTroopSquadCard : Holder
{
    static readonly Plate plate = new() { Top = Palette.Shade(25), Bottom = Palette.Shade(25), Cut = 12, Edge = Palette.Rim };

    /// <summary>
    /// The size equals that of TroopSquadCard, so a row keeps its shape when one stands in for the
    /// other.
    /// </summary>
    public EmptyTroopSquadCard()
    {
        Size = new(138, 140);
        Object.Add(new Image(plate) { TakesPointer = false });
        AddChildren(new Sign("troops", 44) { Colour = Palette.DarkGrey });
    }
}
