/*
 * Shows one inventory item as a button and passes clicks on with that item. Load may be called
 * again and again on the same place: it replaces item, handler and everything drawn, and OnClick
 * uses what the last Load stored.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>A place for boosts of one kind: what they bring, and how many there are.</summary>
public sealed class HeroExperienceItemController : Button
{
    /// <summary>
    /// One plate shared by all places, so a change to it would show in each of them.
    /// </summary>
    static readonly Plate empty = new() { Top = Palette.Shade(30), Bottom = Palette.Shade(20), Cut = 11, Edge = Palette.Edge };

    readonly Image plate;
    readonly Photo image;
    readonly Label nameText;
    readonly Label amountText;
    InventoryItem? shown;
    Action<InventoryItem>? onClick;

    public HeroExperienceItemController()
    {
        (Height, Grow) = (124, new(1, 0));
        plate = Object.Add(new Image(empty));
        Object.Add(new ButtonSFXController());
        AddChildren(
            image = new Photo { Inset = new(8, 6, 8, 40) },
            amountText = new Label { Place = Place.TopRight, Position = new(-8, -4), Height = 28, HasShadow = true },
            nameText = new Label("", TextKind.Caption)
            {
                Place = Place.FillBottom,
                Position = new(0, 6),
                Size = new(-10, 26),
                Align = Anchor.Center,
            });
    }

    /// <param name="item">None leaves the place empty.</param>
    public void Load(InventoryItem? item, Action<InventoryItem>? click)
    {
        (shown, onClick) = (item, click);
        Name = item?.ItemName ?? "Empty";
        // An empty place cannot be pressed.
        IsInteractable = item is not null;
        plate.Sprite = item is null ? empty : Plates.Card;
        // May be missing even when there is an item; the place then shows card and count, without
        // name or picture.
        var definition = item?.GetDefinition();
        nameText.Phrase = definition is null ? "" : Phrase.Key(definition.LocalizationKey);
        amountText.Value = item is null ? "" : $"<color=#A9A594>x</color>{item.Count}";
        // The place is reused, so the picture of the item before has to be cleared.
        if (definition is null)
            image.Sprite = null;
        else
            image.Load(AssetLoadMethod.Default, (id, show) => InventoryAsset.GetInventoryItemSprite(definition.IconId, id, show));
    }

    protected override void OnClick()
    {
        // Holds even if a click arrives while the place is empty; a missing handler is passed over
        // too.
        if (shown is not null)
            onClick?.Invoke(shown);
    }
}
