namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>What a task brings, as small tiles side by side. Where there is too little room for all, they are smaller.</summary>
sealed class RewardLine : ReadingLine
{
    /// <summary>How high the number on a tile is.</summary>
    internal const float CountShare = 0.27f;

    /// <summary>The share of their usual size that tiles keep.</summary>
    const float Least = 0.4f;

    readonly List<RewardItemUI> tiles = [];
    (string Recipe, int Times) shown;

    public RewardLine() => Spacing = 6;

    public required float TileSize { get; init; }

    /// <summary>What is to be seen of it, where it can be pushed aside.</summary>
    public Box? Strip { private get; set; }

    /// <param name="recipe">The key of what is given.</param>
    /// <param name="times">How many times it is given.</param>
    public void Load(string recipe, Func<RecipeComponent, bool>? filter = null, int times = 1)
    {
        if (shown == (recipe, times))
            return;
        shown = (recipe, times);
        foreach (var old in Object.Children.ToArray())
            old.Destroy();
        tiles.Clear();
        foreach (var component in Systems.DefinitionSystem.Instance.Tables.Recipes.Find(recipe)?.Output.Where(filter ?? (_ => true)) ?? [])
        {
            var reward = component with { Count = component.Count * times };
            if (Strip is { } strip)
            {
                var item = new MissionRewardItemController(TileSize);
                AddChildren(item);
                item.Load(reward, strip);
                continue;
            }
            var tile = new RewardItemUI { Size = new(TileSize), CountSize = TileSize * CountShare };
            tile.Box.Min = new(TileSize * Least, -1);
            tiles.Add(tile);
            AddChildren(tile);
            tile.Load(reward);
        }
        Fit();
    }

    protected override void SizeChanged()
    {
        base.SizeChanged();
        Fit();
    }

    /// <summary>The layout makes them narrower, and they stay square.</summary>
    void Fit()
    {
        var side = Math.Clamp((Width + Spacing) / Math.Max(tiles.Count, 1) - Spacing, TileSize * Least, TileSize);
        foreach (var tile in tiles)
            (tile.Height, tile.CountSize) = (side, side * CountShare);
    }
}
