namespace Kelvarn.Service.Players;

using Kelvarn.Definitions;
using Kelvarn.Service.Scripts;

/// <summary>Items are used up; those that a player lacks can be paid in gold.</summary>
static class ItemPayment
{
    /// <param name="wanted">How many of each item.</param>
    /// <param name="buy">Whether he wants to pay for those that he lacks.</param>
    /// <returns>Why not; nothing when all of them are gone now.</returns>
    public static Refused? Take(this Turn turn, IReadOnlyDictionary<string, int> wanted, bool buy)
    {
        var (player, tables, _) = turn;
        var price = 0L;
        var used = new List<InventoryItem>();
        foreach (var (key, count) in wanted)
        {
            if (count < 1)
                return new Refused("unfit_item");
            var owned = Math.Min(player.Inventory.Count(key), count);
            if (owned < count)
            {
                if (!buy || tables.InventoryItems.Find(key)?.GetPrice(tables) is not { } each)
                    return new Refused("not_enough_items");
                price += (count - owned) * each;
            }
            used.Add(new InventoryItem(key, owned, 0));
        }
        return player.Inventory.TryTake([.. used, new InventoryItem("gold", price, 0)])
            ? null
            : new Refused("not_enough_gold");
    }
}
