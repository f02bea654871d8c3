namespace Kelvarn.Service.Players;

using Kelvarn.Definitions;
using Kelvarn.Service.Storage;

/// <summary>
/// What a player has, by the names of the items. Some come back by themselves, so what he has is asked for by the clock.
/// </summary>
public sealed class Inventory
{
    readonly Player player;
    readonly Properties properties;
    readonly Rules rules;
    readonly TimeProvider time;

    internal Inventory(Player player, Properties properties, Rules rules, TimeProvider time) =>
        (this.player, this.properties, this.rules, this.time) = (player, properties, rules, time);

    public long Count(string item)
    {
        if (IsGold(item))
            return player.Gold;
        var count = Number(item);
        return rules.Items.GetValueOrDefault(item) is { Recharges: true } tuning
            ? tuning.CountAt(time.Now, Number(item, "_lu", time.Now), count, Number(item, "_um"), Number(item, "_ru"))
            : count;
    }

    /// <summary>How many more of it the player can hold. There is no limit unless the rules or his buildings set one.</summary>
    public long Room(string item)
    {
        var limit = Math.Max(rules.Items.GetValueOrDefault(item)?.Max ?? 0, 0) + Number(item, "_um");
        return limit > 0 ? Math.Max(0, limit - Count(item)) : long.MaxValue;
    }

    /// <summary>Sets how many more than everybody the player can hold.</summary>
    public void SetExtraRoom(string item, long count) => properties.SetNumber($"inv_{item}_um", count);

    /// <summary>Gives the player so many, whether or not there is room.</summary>
    public void Add(string item, long count)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(count);
        Set(item, checked(Count(item) + count));
    }

    /// <summary>Takes all of it or, when the player lacks some, nothing.</summary>
    public bool TryTake(params IEnumerable<InventoryItem> costs)
    {
        var sums = costs.GroupBy(cost => cost.ItemName, cost => cost.Count).ToDictionary(item => item.Key, item => item.Sum());
        if (sums.Any(cost => cost.Value < 0 || Count(cost.Key) < cost.Value))
            return false;
        foreach (var (item, count) in sums)
        {
            Set(item, Count(item) - count);
            if (IsGold(item) && count > 0)
                player.Count(Deeds.GoldSpent, (int)count);
        }
        return true;
    }

    static bool IsGold(string item) => item is "gold" or "premium_currency";

    void Set(string item, long count)
    {
        if (IsGold(item))
        {
            player.SetGold((int)Math.Min(count, int.MaxValue));
            return;
        }
        if (rules.Items.GetValueOrDefault(item) is { Recharges: true } tuning)
        {
            var wasFull = Count(item) >= tuning.RechargeMax + Number(item, "_ru");
            properties.SetNumber($"inv_{item}_lu", tuning.LastRecharge(time.Now, Number(item, "_lu", time.Now), wasFull));
        }
        properties.SetNumber($"inv_{item}", count);
    }

    long Number(string item, string part = "", long absent = 0) => properties.GetNumber($"inv_{item}{part}") ?? absent;
}
