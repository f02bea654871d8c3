namespace Kelvarn.Map;

using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>What a victory brings, or what a squad brings home.</summary>
public sealed class ResourcesPopupContent : VerticalLayout
{
    /// <summary>As many as can be told apart.</summary>
    const int MostTiles = 6;

    readonly HorizontalLayout rewardsContainer;

    /// <param name="title">Empty where something else says what it is.</param>
    public ResourcesPopupContent(Phrase title)
    {
        Spacing = 8;
        AddChildren(
            new SectionTitle(title.InCapitals) { Active = !title.IsEmpty },
            rewardsContainer = new HorizontalLayout { Name = "Gains", Spacing = 8, Height = 104 });
    }

    /// <summary>In place of what it showed before. Nothing at all leaves no gap.</summary>
    public void Load(IEnumerable<RecipeComponent> items, CrateRewards? crate = null)
    {
        foreach (var old in rewardsContainer.Object.Children.ToArray())
            old.Destroy();
        var found = crate?.Stack().Select(item => new RecipeComponent(item.RewardItem, item.RewardType, item.Quantity)) ?? [];
        var tiles = items.Concat(found)
            .GroupBy(item => (item.Id, item.Type), (item, parts) => new RecipeComponent(item.Id, item.Type, parts.Sum(part => part.Count)))
            .Take(MostTiles)
            .Select(item =>
            {
                var tile = new RewardItemUI { Size = new(90, 104), Grow = new(1, 0) };
                tile.Load(item);
                return tile;
            })
            .ToArray();
        rewardsContainer.AddChildren(tiles);
        Active = tiles.Length > 0;
    }
}
