namespace Kelvarn.Service.Depots;

using Kelvarn.Definitions;
using Kelvarn.Map;

/// <summary>What a squad digs out of a depot, and by when.</summary>
static class Digging
{
    /// <summary>Has it dig from now on, or from its arrival, and takes its share out of the stock.</summary>
    /// <returns>Nothing when hardly anything is left.</returns>
    public static DepotSquad? Begin(this DepotSquad squad, WarDepotMiningType rules, Dictionary<string, int> stock, long now)
    {
        var usual = rules.ResourcesPerMinute.Where(resource => resource.Value > 0)
            .ToDictionary(resource => resource.Key, resource => resource.Value * rules.LootTimeMinutes);
        var share = usual.ToDictionary(resource => resource.Key, resource => Math.Min(resource.Value, stock.GetValueOrDefault(resource.Key)));
        // Nobody comes for crumbs.
        if (share.Values.Sum() * 10L < usual.Values.Sum())
            return null;
        // A newer map may have put another depot there, whose goods come with the next filling.
        foreach (var (resource, amount) in share.Where(resource => resource.Value > 0))
            stock[resource] -= amount;
        var begin = Math.Max(now, squad.Arrival);
        return squad with
        {
            Begin = begin, End = begin + rules.LootTimeMinutes * 60_000L, Share = share, Paces = [new DiggingPace(begin, 0)],
        };
    }

    /// <summary>
    /// What a squad can carry home: the higher its player's Excavation Command is and its best hero, the more. Plain goods share one
    /// load, and the goods of alliances another.
    /// </summary>
    /// <param name="command">What the building has at its level; nothing without one.</param>
    public static Dictionary<string, int> GetLoad(Tables tables, WarDepotMiningType rules, TuningBuildingLevel? command, int hero)
    {
        var goods = rules.ResourcesPerMinute.Where(resource => resource.Value > 0)
            .ToLookup(resource => tables.InventoryItems.Find(resource.Key)?.IsGuildResource == true);
        return command is null ? [] : Split(goods[false], command.PlayerResourceStartingCapacity + command.PlayerResourceHeroFactor * hero)
            .Concat(Split(goods[true], command.GuildResourceStartingCapacity + command.GuildResourceHeroFactor * hero))
            .ToDictionary();

        static IEnumerable<KeyValuePair<string, int>> Split(IEnumerable<KeyValuePair<string, int>> goods, long load)
        {
            var all = goods.Sum(resource => resource.Value);
            return goods.Select(resource => KeyValuePair.Create(resource.Key, (int)(load * resource.Value / all)));
        }
    }

    /// <summary>What it brings home when it digs to the end, without any bonus.</summary>
    public static IReadOnlyDictionary<string, int> GetWhole(this DepotSquad squad) =>
        (squad.Share ?? new Dictionary<string, int>()).ToDictionary(
            resource => resource.Key, resource => Math.Max(resource.Value, squad.Load?.GetValueOrDefault(resource.Key) ?? 0));

    /// <summary>Has it dig faster or slower from now on.</summary>
    public static DepotSquad Keep(this DepotSquad squad, float bonus, long now)
    {
        if (squad.Paces is not [.., var last] paces || last.Bonus == bonus)
            return squad;
        var pace = new DiggingPace(Math.Max(now, squad.Begin), bonus);
        return squad with { Paces = [.. paces.Where(before => before.Since < pace.Since), pace] };
    }

    /// <summary>What it leaves to others when it goes before its time.</summary>
    public static IEnumerable<(string Resource, int Amount)> Leave(this DepotSquad squad, long now) =>
        from resource in squad.Share ?? new Dictionary<string, int>()
        select (resource.Key, resource.Value - (int)(resource.Value * Math.Clamp((now - squad.Begin) / (double)(squad.End - squad.Begin), 0, 1)));

    /// <summary>What it will have dug out by a moment, with all bonuses.</summary>
    public static IReadOnlyDictionary<string, long> GetYield(this DepotSquad squad, long now)
    {
        var worked = squad.GetSpans(now).Sum(span => (span.End - span.Begin) * (1 + span.Bonus / 100.0)) / Math.Max(squad.End - squad.Begin, 1);
        // A thousandth makes up for what rounding loses.
        return squad.GetWhole().ToDictionary(resource => resource.Key, resource => (long)(resource.Value * worked + 0.001));
    }

    /// <summary>How much faster it has dug until a moment than it would have alone, as a share.</summary>
    public static float GetBonus(this DepotSquad squad, long until)
    {
        var (time, bonus) = (0L, 0f);
        foreach (var span in squad.GetSpans(until))
            (time, bonus) = (time + span.End - span.Begin, bonus + (span.End - span.Begin) * span.Bonus);
        return time > 0 ? bonus / time / 100 : 0;
    }

    /// <summary>When it digs how fast, until a moment.</summary>
    public static IEnumerable<(long Begin, long End, float Bonus)> GetSpans(this DepotSquad squad, long until)
    {
        var paces = squad.Paces ?? [];
        for (var i = 0; i < paces.Count; i++)
        {
            var end = Math.Min(until, i + 1 < paces.Count ? paces[i + 1].Since : squad.End);
            if (end > paces[i].Since)
                yield return (paces[i].Since, end, paces[i].Bonus);
        }
    }
}
