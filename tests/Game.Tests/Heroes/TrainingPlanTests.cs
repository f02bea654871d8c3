namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.Heroes;
using static Tuning;

public sealed class TrainingPlanTests
{
    /// <summary>Levels end at these experiences.</summary>
    static readonly int[] ends = [1_000, 2_000, 5_000, 9_000];

    static readonly int[] worths = [600, 400, 150];

    readonly Tables tables = Loaded(
        ("experience_levels", ends.Index().ToDictionary(end => $"Hero_{end.Index + 1}", end => (object?)Map(("XP", end.Item)))),
        ("inventoryItems", worths.ToDictionary(worth => $"boost_{worth}", worth => (object?)Map(("Value", worth)))));

    [Theory]
    // What meets the end of a level wastes nothing.
    [InlineData(0, 2, "600x2 400x5", "1: ; 2: 600x1 400x1")]
    // One less of the large ones leaves room for a small one.
    [InlineData(0, 2, "600x2 150x1", "1: ; 2: 600x2")]
    [InlineData(300, 2, "600x2 150x1", "1: ; 2: 600x1 150x1")]
    // Every level is reached from where the hero stands now, and one that the boosts pass by is left out.
    [InlineData(900, 3, "600x2", "1: ; 2: 600x1; 3: 600x2")]
    [InlineData(1_990, 4, "600x1 400x1", "2: ; 3: 400x1")]
    // Nothing for it, or nowhere to rise.
    [InlineData(0, 1, "600x2", "1: ")]
    [InlineData(0, 1, "", "1: ")]
    public void Each_level_is_planned_with_the_boosts_that_waste_least(
        int experience, int maxPossibleLevel, string owned, string planned)
    {
        var boosts = owned.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(each => each.Split('x'))
            .Select(each => new InventoryItem($"boost_{each[0]}", long.Parse(each[1]), 0))
            .ToList();
        var level = ends.Count(end => end <= experience) + 1;
        var plan = ItemsCombination.PlanLevels(tables, level, experience, maxPossibleLevel, boosts);
        Assert.Equal(planned, string.Join("; ", plan.Select(step =>
            $"{step.Level}: {string.Join(' ', step.Items.Select(item => $"{item.ItemName["boost_".Length..]}x{item.Count}"))}")));
    }
}
