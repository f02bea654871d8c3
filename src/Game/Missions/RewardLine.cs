namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>What a task brings, as small tiles side by side.</summary>
sealed class RewardLine : ReadingLine
{
    /// <summary>How high the number on a tile is.</summary>
    internal const float CountShare = 0.27f;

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
            AddChildren(tile);
            tile.Load(reward);
        }
    }
}
