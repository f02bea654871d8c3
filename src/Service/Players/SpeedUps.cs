namespace Kelvarn.Service.Players;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;

/// <summary>Items that shorten whatever takes time.</summary>
static class SpeedUps
{
    /// <summary>Takes the items from the player, and what he lacks of them from his gold when he wants to buy.</summary>
    /// <param name="queue">What is shortened, as the items name it: "building", "research" and so on.</param>
    /// <returns>Why not; nothing when the state is shorter now.</returns>
    public static Refused? SpeedUp(
        this Turn turn, ref TimedState state, string queue, IReadOnlyDictionary<string, int> speedUps, bool buy)
    {
        var (player, tables, now) = turn;
        if (state.IsOver(now))
            return new Refused("already_finished");
        var (saved, price) = (0L, 0L);
        var used = new List<InventoryItem>();
        foreach (var (key, count) in speedUps)
        {
            if (count < 1 || tables.InventoryItems.Find(key) is not { } item || !item.IsGenericOrSpecificSpeedUp(queue))
                return new Refused("unfit_item");
            var owned = Math.Min(player.Inventory.Count(key), count);
            if (owned < count && (!buy || tables.Recipes.Find(item.Cost) is null))
                return new Refused("not_enough_items");
            price += owned < count ? (count - owned) * tables.Recipes.Find(item.Cost)!.GetInputHardCurrencyCost(tables) : 0;
            saved += (long)item.Value * count * 1000;
            used.Add(new InventoryItem(key, owned, 0));
        }
        if (saved == 0)
            return new Refused("unfit_item");
        if (!player.Inventory.TryTake([.. used, new InventoryItem("gold", price, 0)]))
            return new Refused("not_enough_gold");
        state = state with { FinalTime = Math.Max(now, state.FinalTime - saved) };
        return null;
    }
}
