namespace Kelvarn.Definitions;

/// <summary>
/// How many of an item somebody needs, of those that he owns: at least one, and none only when he has none. Times are in
/// milliseconds.
/// </summary>
public static class ItemAmounts
{
    /// <summary>As many speed-ups as end a wait. More would do nothing.</summary>
    public static int CountToEnd(this InventoryItemDefinition speedUp, long remaining, long owned) =>
        Limit(RoundUp(remaining, speedUp.Value * 1000L), owned);

    /// <summary>
    /// As many speed-ups as bring a wait down to where its end costs nothing, without losing time of theirs.
    /// </summary>
    /// <param name="free">How much may be left then.</param>
    public static int CountToShorten(this InventoryItemDefinition speedUp, long remaining, long free, long owned)
    {
        var saved = speedUp.Value * 1000L;
        var count = RoundUp(remaining - free, saved);
        return Limit(count * saved > remaining ? count - 1 : count, speedUp.CountToEnd(remaining, owned));
    }

    /// <summary>As many packs as hold what somebody lacks.</summary>
    public static int CountToCover(this InventoryItemDefinition pack, long missing, long owned) =>
        Limit(RoundUp(missing, pack.Value), owned);

    /// <summary>What one of it costs in the currency that is bought with money; none when it isn't for sale.</summary>
    public static long? GetPrice(this InventoryItemDefinition item, Tables tables) =>
        tables.Recipes.Find(item.Cost)?.GetInputHardCurrencyCost(tables) is > 0 and var price ? price : null;

    static int Limit(long count, long owned) => (int)Math.Min(Math.Min(Math.Max(count, 1), Math.Max(owned, 0)), int.MaxValue);

    static long RoundUp(long amount, long size) => size < 1 ? 1 : (long)Math.Ceiling((decimal)amount / size);
}
