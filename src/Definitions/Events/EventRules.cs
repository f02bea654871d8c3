namespace Kelvarn.Definitions;

/// <summary>What events change elsewhere.</summary>
public static class EventRules
{
    /// <summary>The event that makes a kind of war depot richer, and by how much each resource; nothing when none runs.</summary>
    public static (EventDefinition Event, IReadOnlyDictionary<string, float> Bonus)? FindDepotBonus(this Tables tables, string depot, long now)
    {
        foreach (var contest in tables.Events.Values)
        {
            if (contest.Type == EventDefinition.WARDEPOT_EVENT_TYPE && contest.Rounds.IsRunning(now)
                && tables.WarDepots.WarDepotEventDefinition.Find(contest.EventId)?.ResourcesBonus.GetValueOrDefault(depot) is { } bonus)
                return (contest, bonus);
        }
        return null;
    }

    /// <summary>What somebody who leaves a war depot at a moment brings home in place of what he has dug out.</summary>
    public static IReadOnlyDictionary<string, long> AddDepotBonus(
        this Tables tables, string depot, IReadOnlyDictionary<string, long> yield, long now) =>
        tables.FindDepotBonus(depot, now) is var (_, bonus)
            ? yield.ToDictionary(item => item.Key, item => (long)(item.Value * (double)bonus.GetValueOrDefault(item.Key, 1) + 0.001))
            : yield;
}
