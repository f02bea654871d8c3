namespace Kelvarn.Definitions;

/// <summary>What each product of the store is worth in gold, for sums of what players spend.</summary>
public sealed class AnalyticsPricesDefinition : ITuningTable
{
    public IReadOnlyDictionary<string, float> Prices { get; private set; } = new Dictionary<string, float>();

    public void Load(TuningReader tuning, Tables tables) =>
        Prices = tuning.Read("analytics_prices") is { IsMap: true } prices ? prices.Floats() : new Dictionary<string, float>();
}

public sealed partial class Tables
{
    public AnalyticsPricesDefinition AnalyticsPrices { get; } = new();
}
