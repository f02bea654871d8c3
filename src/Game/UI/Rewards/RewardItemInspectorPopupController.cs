/*
 * Explains a tapped reward, crate or item in a panel beside it, with an arrow towards it.
 * StartPopup first calls ShowItem, which fills the tile and tells the id and type that the rest
 * depends on. From these come the name, then either a crate's contents or a description, and for a
 * hero's blueprint also a progress bar. PointAt finally places panel and arrow around the tapped
 * point, turning window pixels into canvas units.
 */
namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Rankings;
using Kelvarn.Store;
using Kelvarn.Systems;
using Lingrel;

/// <summary>What is looked at: the first of these that is there.</summary>
/// <param name="ArrowPosition">Where it stands, as a point of the window from its lower left.</param>
public sealed record RewardItemInspectorPopupData(
    RecipeComponent? Recipe = null,
    CrateRewardItem? CrateRewardItem = null,
    InventoryItemInfo? ItemInfo = null,
    Vector2 ArrowPosition = default)
{
    /// <summary>
    /// The arrow's position stays at its default here; RewardItemUI.Inspect sets it in a copy when
    /// the tile is tapped.
    /// </summary>
    public RewardItemInspectorPopupData(CrateRewardItem crate) : this(null, crate) { }

    public RewardItemInspectorPopupData(InventoryItemInfo itemInfo) : this(null, null, itemInfo) { }
}

/// <summary>Tells what a reward or an item is good for. It stands beside what was tapped and points there.</summary>
public sealed class RewardItemInspectorPopupController : Popup<RewardItemInspectorPopupData>
{
    const string HERO_TAG_PREFIX = "BP";
    /// <summary>
    /// Distance in canvas units between the tapped point and where the panel is placed.
    /// </summary>
    const float Gap = 84;
    const float Margin = 30;

    static readonly Plate arrowPlate = new() { Top = Palette.Rim, Bottom = Palette.DarkSteel };

    readonly Image arrow;
    readonly Panel panel;
    /// <summary>
    /// It is made not interactable, as a tap on this tile would otherwise open another popup about
    /// the same reward.
    /// </summary>
    readonly RewardItemUI itemUI;
    readonly Label name;
    readonly Paragraph description;
    readonly BlueprintBar blueprints;
    readonly RewardTiles contents;

    public RewardItemInspectorPopupController() => Children =
    [
        arrow = new Image(arrowPlate) { Size = new(30), IsFree = true, TakesPointer = false },
        panel = new Panel
        {
            IsFree = true,
            Children =
            [
                new ReadingLine
                {
                    Spacing = 16,
                    Children =
                    [
                        itemUI = new RewardItemUI { IsInteractable = false },
                        new VerticalLayout
                        {
                            Grow = new(1, 0),
                            Spacing = 6,
                            Children =
                            [
                                name = new Label("", TextKind.Button) { Height = 32, Colour = Palette.Amber },
                                description = new Paragraph("", TextKind.Value),
                                blueprints = new BlueprintBar { Active = false },
                            ],
                        },
                    ],
                },
                contents = new RewardTiles { Active = false },
            ],
        },
    ];

    public override void StartPopup()
    {
        var (id, type) = ShowItem();
        // ShowItem reports a speed-up under its own type, which DescriptionOf knows but NameOf
        // doesn't. Without the swap NameOf would log an error and give the bare id.
        name.Phrase = Phrase.Key(RewardLooks.NameOf(id, type is InventoryItemDefinition.SpeedUp ? RecipeComponent.Key_type_item : type));
        // Of a crate one wants to know what is inside.
        var crate = RewardLooks.IsCrate(type) ? DefinitionSystem.Instance.Tables.RewardBundles.Find(id) : null;
        contents.Active = crate is not null;
        // The number of crates comes from the recipe, else from the crate reward; an inventory
        // item counts as one.
        if (crate is not null)
            contents.Load(crate.Contents, int.MaxValue, times: Data.Recipe?.Count ?? Data.CrateRewardItem?.Quantity ?? 1);
        // A crate gets no text, since DescriptionOf would only repeat the key of its name.
        description.Phrase = crate is null && RewardLooks.DescriptionOf(id, type) is { Length: > 0 } key ? Phrase.Key(key) : "";
        description.Active = !description.Phrase.IsEmpty;
        // The bar needs all three: an item, an id with the prefix, and a hero who belongs to that
        // blueprint.
        if (type == RecipeComponent.Key_type_item && id.StartsWith(HERO_TAG_PREFIX, StringComparison.Ordinal)
            && DefinitionSystem.Instance.GetHeroDefinitionByBlueprint(id) is { } hero)
        {
            blueprints.Active = true;
            blueprints.Load(hero);
        }
        PointAt(Data.ArrowPosition);
    }

    public void OnCloseClicked() => Complete();

    (string Id, string Type) ShowItem()
    {
        // The order decides when more than one is set: recipe, then crate reward, then item. Item
        // info without a definition falls through to the default and leaves the tile empty.
        switch (Data)
        {
            case { Recipe: { } recipe }:
                itemUI.Load(recipe);
                return (recipe.Id, recipe.Type);
            case { CrateRewardItem: { } reward }:
                itemUI.Load(reward);
                return (reward.RewardItem, reward.RewardType);
            case { ItemInfo: { ItemDefinition: { } item } info }:
                itemUI.Load(info);
                return (item.ItemKey, item.IsSpeedUp() ? item.ItemType : RecipeComponent.Key_type_item);
            default:
                itemUI.Clear();
                return ("", "");
        }
    }

    /// <summary>It stands below what lies in the upper half of the window, and above the rest.</summary>
    void PointAt(Vector2 point)
    {
        var window = Stage.Current.Window.Size;
        var scale = Canvas.ScaleIn(window);
        var isBelow = point.Y > window.Y / 2;
        (panel.Place, arrow.Place) = isBelow ? (Place.FillTop, Place.TopLeft) : (Place.FillBottom, Place.BottomLeft);
        // Offset from the top edge (negative) or the bottom edge (positive). In a window 1600 high
        // at scale 2, a point at 1200 gives -400 / 2 - 84 = -284, and one at 400 gives 200 + 84 =
        // 284.
        var away = isBelow ? (point.Y - window.Y) / scale - Gap : point.Y / scale + Gap;
        (panel.Position, panel.Width) = (new(0, away), -Margin);
        // In a wide window the interface fills only a centred column, so x is counted from that
        // column's left edge.
        var column = Math.Min(window.X, window.Y * Column.WidestShare);
        var x = (point.X - (window.X - column) / 2) / scale;
        // The arrow's middle stays at least 42 units from both sides of the column, which must
        // therefore be 84 or wider, or Clamp throws. Half the width is taken off to get its left
        // edge, and 14 units shift it from the panel's edge towards the point.
        arrow.Position = new(Math.Clamp(x, Margin + 12, column / scale - Margin - 12) - arrow.Width / 2, isBelow ? away + 14 : away - 14);
        // An eighth of a turn stands the square on its corner, so the same plate points up or
        // down.
        arrow.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.PI / 4);
    }
}
