namespace Kelvarn.Service.Players;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Scripts;

/// <summary>What players do with the items that they hold, and buy.</summary>
sealed class ItemUse(AllianceBook alliances) : IScripts
{
    public Answer<string> Buy(Turn turn, BuyItem order)
    {
        var (player, tables, _) = turn;
        if (order.Quantity < 1 || tables.InventoryItems.Find(order.ItemKey)?.GetPrice(tables) is not { } price)
            return new Refused("not_for_sale");
        if (!player.Inventory.TryTake(new InventoryItem("gold", price * order.Quantity, 0)))
            return new Refused("not_enough_gold");
        player.Inventory.Add(order.ItemKey, order.Quantity);
        return "ok";
    }

    public Answer<string> Use(Turn turn, UseItem order)
    {
        var (player, tables, _) = turn;
        if (tables.InventoryItems.Find(order.ItemKey) is not { } item || FindEffect(item) is not { } effect)
            return new Refused("unfit_item");
        if (turn.Take(new Dictionary<string, int> { [order.ItemKey] = order.Quantity }, order.Buy) is { } refused)
            return refused;
        effect((long)item.Value * order.Quantity);
        return "ok";

        // What an item gives is his, whether or not his stores have room for it.
        Action<long>? FindEffect(InventoryItemDefinition used) => used.ItemType switch
        {
            InventoryItemDefinition.Pack => amount => player.Inventory.Add(used.ValueType.ToLowerInvariant(), amount),
            InventoryItemDefinition.GuildPack when alliances.Of(player) is { } alliance => amount => alliance.Store(used.ValueType, amount),
            InventoryItemDefinition.VIPPointPack => turn.AddVIPPoints,
            InventoryItemDefinition.VIPActivationTime => turn.AddVIPTime,
            _ => null,
        };
    }

    /// <summary>A new shield takes the place of the one before.</summary>
    public Answer<string> Shield(Turn turn, ActivateShield order)
    {
        var (player, tables, now) = turn;
        if (tables.InventoryItems.Find(order.ItemKey) is not { } item || !item.IsShield())
            return new Refused("unfit_item");
        var before = player.Get<Protection>().Shield;
        if (before?.PenaltyExpiration > now)
            return new Refused("shield_penalty");
        if (turn.Take(new Dictionary<string, int> { [order.ItemKey] = 1 }, buy: false) is { } refused)
            return refused;
        player.Set(new Protection((before ?? new Shield("", 0, 0, 0, 0)) with
        {
            ItemKey = order.ItemKey,
            Expiration = now + item.Value * 1000L,
        }));
        return "ok";
    }
}
