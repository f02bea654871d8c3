namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.UI;

/// <summary>What a task brings, as small tiles side by side.</summary>
sealed class RewardLine : ReadingLine
{
    (string Recipe, int Times) shown;

    public RewardLine() => Spacing = 6;

    public required float TileSize { get; init; }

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
            var tile = new RewardItemUI { Size = new(TileSize), CountSize = TileSize * 0.27f };
            AddChildren(tile);
            tile.Load(component with { Count = component.Count * times });
        }
    }
}
