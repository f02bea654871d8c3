namespace Kelvarn.Map;

using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>What a victory brings, or what a squad brings home. What there is no room for is scrolled.</summary>
public sealed class ResourcesPopupContent : VerticalLayout
{
    /// <summary>As many can be seen at once.</summary>
    const int RowLength = 6;

    readonly Holder rewardsContainer;

    /// <param name="title">Empty where something else says what it is.</param>
    public ResourcesPopupContent(Phrase title)
    {
        Spacing = 8;
        AddChildren(
            new SectionTitle(title.InCapitals) { Active = !title.IsEmpty },
            rewardsContainer = new Holder { Name = "Gains", Height = 104 });
    }

    /// <summary>In place of what it showed before. Nothing at all leaves no gap.</summary>
    public void Load(IEnumerable<RecipeComponent> items, CrateRewards? crate = null)
    {
        foreach (var old in rewardsContainer.Object.Children.ToArray())
            old.Destroy();
        var found = crate?.Stack().Select(item => new RecipeComponent(item.RewardItem, item.RewardType, item.Quantity)) ?? [];
        var tiles = items.Concat(found)
            .GroupBy(item => (item.Id, item.Type), (item, parts) => new RecipeComponent(item.Id, item.Type, parts.Sum(part => part.Count)))
            .Select(item =>
            {
                var tile = new RewardItemUI { Size = new(90, 104), Grow = new(1, 0) };
                tile.Load(item);
                return tile;
            })
            .ToArray();
        var isLong = tiles.Length > RowLength;
        var row = new HorizontalLayout { Spacing = 8, Children = tiles };
        if (!isLong)
            row.Place = Place.Fill;
        rewardsContainer.AddChildren(isLong
            ? new ScrollForMoreArrowController(new ScrollView { Place = Place.Fill, IsVertical = false, IsHorizontal = true, Children = [row] })
            {
                Place = Place.Fill,
            }
            : row);
        Active = tiles.Length > 0;
    }
}
