namespace Kelvarn.Definitions;

/// <summary>How an item comes back by itself, and how many of it a player can hold. A limit below 1 is none.</summary>
/// <param name="RechargeRate">The milliseconds for each one that comes back; 0 when none does.</param>
/// <param name="Min">The fewest that a recharging item shows.</param>
/// <param name="Max">How many can be held, before what the player has bought.</param>
/// <param name="RechargeMax">Up to how many they come back, before what the player has bought.</param>
public sealed record ItemTuning(float RechargeRate, long Min = -1, long Max = -1, long RechargeMax = -1)
{
    public bool Recharges => RechargeRate > 0;

    /// <summary>All items of a document that has a row for each, with seconds in it.</summary>
    public static Dictionary<string, ItemTuning> ReadAll(Row items) => items.Entries
        .Where(item => item.IsMap)
        .ToDictionary(item => item.KeyIn("inventoryItems"), item => new ItemTuning(
            item.Float("recharge_rate") * 1000,
            item.Long("min_amount", -1),
            item.Long("max_amount", -1),
            item.Long("recharge_max", -1)));

    /// <summary>How many there are now, when there were so many at the last change.</summary>
    public long CountAt(long now, long lastChange, long count, long boughtMax = 0, long boughtRechargeMax = 0)
    {
        if (!Recharges)
            return count;
        var recharged = (long)PeriodsUntil(now, lastChange);
        var limit = (int)(RechargeMax + boughtRechargeMax);
        if (limit >= 1 && recharged >= 1)
            count = Math.Min(count + recharged, limit);
        if (Min >= 1)
            count = Math.Max(count, Min);
        return Max >= 1 ? Math.Min(count, Max + boughtMax) : count;
    }

    /// <summary>
    /// From when on the next one counts, so that a change in between costs the player no time. Nothing was on its way while he
    /// had all that can come back.
    /// </summary>
    public long LastRecharge(long now, long lastChange, bool wasFull) =>
        wasFull ? now : Math.Min(now, lastChange + (long)(PeriodsUntil(now, lastChange) * (double)RechargeRate));

    float PeriodsUntil(long now, long lastChange) => MathF.Floor((now - lastChange) / RechargeRate);
}
