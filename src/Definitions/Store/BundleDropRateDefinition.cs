namespace Kelvarn.Definitions;

/// <summary>What can be in a crate, and how likely that is. The service draws from it, and players are told the same.</summary>
public sealed class BundleDropRateDefinition(Row row)
{
    /// <summary>The key of the crate.</summary>
    public string BundleId { get; } = row.KeyIn("rewardBundles");

    public IReadOnlyList<ItemDropRate> ItemDropRates { get; } = [.. row.Entries.Select(item => new ItemDropRate(item))];

    /// <summary>What comes out of so many crates.</summary>
    public IEnumerable<RecipeComponent> Draw(long crates, Random chance) => ItemDropRates
        .Select(rate => rate.Item with { Count = rate.Draw(crates, chance) })
        .Where(drawn => drawn.Count > 0);
}

public sealed class ItemDropRate(Row row)
{
    public RecipeComponent Item { get; } = new(row.KeyIn(RecipeComponent.TableOf(row.Text("type"))), RecipeComponent.TypeOf(row), 1);

    /// <summary>From 0 to 1.</summary>
    public float DropRate { get; } = row.Float("probability");

    /// <summary>How many there are, if any.</summary>
    public int Min { get; } = row.Int("min");

    public int Max { get; } = row.Int("max");

    public long Draw(long crates, Random chance)
    {
        if (DropRate >= 1 && Min == Max)
            return Min * crates;
        var drawn = 0L;
        for (var i = 0L; i < crates; i++)
            drawn += chance.NextDouble() < DropRate ? chance.Next(Min, Max + 1) : 0;
        return drawn;
    }
}

public sealed partial class Tables
{
    public Table<BundleDropRateDefinition> BundleDropRates { get; } =
        new("drop_rates", "GetBundleDropRateDefinition", row => new(row));
}
