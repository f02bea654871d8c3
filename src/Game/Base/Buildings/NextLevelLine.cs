namespace Kelvarn.Base;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>The next level of a building in one line: its picture, its price, its time, and the way to it.</summary>
sealed class NextLevelLine : ReadingLine
{
    readonly Photo picture;
    readonly Label level;
    readonly Label time;
    readonly ReadingLine cost;
    readonly ActionButton button;

    public NextLevelLine()
    {
        (Height, Padding, Spacing) = (104, new Edges(6, 8, 14, 8), 10);
        Object.Add(new Image(Plates.Tray) { TakesPointer = false });
        AddChildren(
            new Holder { Width = 140, Children = [picture = new Photo { Inset = new(-12, -16, -12, -12) }] },
            new VerticalLayout
            {
                Grow = new(1, 0),
                Spacing = 8,
                Align = Anchor.Left,
                Children =
                [
                    new ReadingLine
                    {
                        Height = 32,
                        Spacing = 8,
                        Children =
                        [
                            level = new Label { FontSize = 26, Grow = new(1, 0) },
                            new Sign("time", 20) { Colour = Palette.Quiet },
                            time = new Label("", TextKind.Value),
                        ],
                    },
                    cost = new ReadingLine { Height = 26, Spacing = 6 },
                ],
            },
            button = new ActionButton(Tone.Grey)
            {
                Name = "upgrade",
                Height = 64,
                Label = Phrase.Key("BUILDING_INTERACTION_UPGRADE_LABEL").InCapitals,
                Clicked = () => Clicked?.Invoke(),
            });
    }

    public Action? Clicked { get; init; }

    public void Load(TuningBuildingLevel next, bool isFree)
    {
        picture.Show(next);
        level.Phrase = Phrase.Key("BUILDING_INTERACTION_LEVEL_TEXT", next.Level);
        time.Value = TimeUtility.TimeToDisplayStringConverter(next.GetUpgradeMilliSeconds(), false);
        button.IsInteractable = isFree;
        foreach (var old in cost.Object.Children.ToArray())
            old.Destroy();
        foreach (var item in next.GetCostUpgrade())
        {
            var isEnough = PlayerSystem.Instance.PlayerInventory.GetItemCount(item.ItemName) >= item.Count;
            cost.AddChildren(
                new Sign(Goods.SignOf(item.ItemName), 22) { Colour = Goods.ColourOf(item.ItemName) },
                new Label(StringUtility.FancyFormatCompact(item.Count), TextKind.Value)
                {
                    Colour = isEnough ? Palette.Text : Palette.Red,
                });
        }
    }
}
