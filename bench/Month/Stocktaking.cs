namespace Kelvarn.Bench;

using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Store;

/// <summary>What the player has in his bags: packs of goods, speed-ups and all that he can buy.</summary>
sealed class Stocktaking(Visitor me)
{
    /// <summary>So much gold is kept for the day on which a good lacks.</summary>
    const int Reserve = 800;

    public delegate IScript<string> SpeedUp(IReadOnlyDictionary<string, int> items);

    /// <summary>How much of a good he has, packs included.</summary>
    public long Count(string good) => me.Seat.See(turn =>
        turn.Player.Inventory.Count(good) + PacksOf(good).Sum(pack => pack.Value * turn.Player.Inventory.Count(pack.ItemKey)));

    /// <summary>Opens as many packs as a price takes.</summary>
    public void Unpack(IEnumerable<InventoryItem> price)
    {
        foreach (var (good, wanted) in price.Select(cost => (cost.ItemName, cost.Count)))
        {
            foreach (var pack in PacksOf(good))
            {
                var count = Math.Min(me.Seat.Count(pack.ItemKey), (wanted - me.Seat.Count(good) + pack.Value - 1) / pack.Value);
                if (count > 0)
                    me.Do("packs", new UseItem(pack.ItemKey, false, (int)count));
            }
        }
    }

    /// <summary>How much of such a work his speed-ups could take over.</summary>
    public double Hours(string queue) =>
        me.Seat.See(turn => SpeedUps(queue).Sum(item => (double)item.Value * turn.Player.Inventory.Count(item.ItemKey))) / 3600;

    /// <summary>Uses what speed-ups fit into the time that is left.</summary>
    public void Hurry(long milliseconds, string queue, SpeedUp order)
    {
        var (items, left) = (new Dictionary<string, int>(), milliseconds / 1000);
        foreach (var item in SpeedUps(queue).OrderByDescending(item => item.Type != "all").ThenByDescending(item => item.Value))
        {
            var count = (int)Math.Min(me.Seat.Count(item.ItemKey), left / item.Value);
            if (count < 1)
                continue;
            items[item.ItemKey] = count;
            left -= count * item.Value;
        }
        if (items.Count > 0 && me.Do("used up", order(items)))
            me.Diary.Today.HurriedHours += (milliseconds / 1000.0 - left) / 3600;
    }

    /// <summary>He buys what he lacks, which is seldom time.</summary>
    public void Shop()
    {
        foreach (var item in me.Tables.InventoryItems.Values
            .Where(item => item.ItemType is "VIPPointPack" or "VIPActivationTime" && me.Seat.Count(item.ItemKey) > 0))
            me.Do("VIP", new UseItem(item.ItemKey, false, 1), mayFail: true);
        BuyAll("officer_1_valor", "currency_department", "d_combat_store_department");
        if (me.IsSaving || me.Diary.Today.Lacks.Length > 0)
        {
            BuyGoods();
            return;
        }
        BuyAll("speedup_3h_1_guild_currency", "guild_department", "c_guild_store_department");
        BuyAll("speedup_15m_1_guild_currency", "guild_department", "c_guild_store_department");
        if (me.Seat.Count("gold") < Reserve)
            return;
        BuyAll("rare_speedup_24h_1_gold", "lto_department", "f_limited_department");
        BuyAll("speedup_24h_1_gold", "currency_department", "e_gold_items_department");
    }

    /// <summary>Buys packs of what he lacks most, as many as he can.</summary>
    public void BuyGoods()
    {
        while ((me.Wanted ?? Visitor.Goods.MinBy(Count)) is { } good
            && (Buy($"{good}_pack_large_1_guild_currency", "guild_department", "c_guild_store_department")
                || new[] { 50, 10 }.Any(count =>
                    Buy($"{good}_pack_large_{count}_gold", "currency_department", $"{ShelfOf(good)}_{good}_items_department"))))
            me.Seat.Wait(1);
    }

    static string ShelfOf(string good) => good switch { "oil" => "g", "steel" => "i", _ => "h" };

    void BuyAll(string bundle, string department, string shelf)
    {
        while (Buy(bundle, department, shelf))
            me.Seat.Wait(1);
    }

    bool Buy(string bundle, string department, string shelf) =>
        me.Do("store", new PurchaseBundle(bundle, department, shelf, 1), mayFail: true);

    IEnumerable<InventoryItemDefinition> PacksOf(string good) => me.Tables.InventoryItems.Values
        .Where(item => item.ItemType == "Pack" && item.ValueType.Equals(good, StringComparison.OrdinalIgnoreCase)).OrderBy(item => item.Value);

    IEnumerable<InventoryItemDefinition> SpeedUps(string queue) =>
        me.Tables.InventoryItems.Values.Where(item => item.IsGenericOrSpecificSpeedUp(queue));
}
