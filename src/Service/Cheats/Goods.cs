namespace Kelvarn.Service.Cheats;

using Kelvarn.Definitions;
using Kelvarn.Service.Heroes;
using Kelvarn.Service.Scripts;

/// <summary>Cheats with what a player has in his stores.</summary>
static class Goods
{
    const int Plenty = 1_000_000;
    const int Gold = 10_000;
    const int SpeedUps = 10;
    const int Parts = 10;
    const int Blueprints = 1000;

    /// <summary>Whether or not his stores have room for it.</summary>
    public static void Fill(Turn turn)
    {
        Add(turn, item => item.IsSoftCurrency(), Plenty);
        turn.Player.Inventory.Add("gold", Gold);
    }

    public static void Empty(Turn turn)
    {
        var inventory = turn.Player.Inventory;
        foreach (var item in turn.Tables.InventoryItems.Values.Where(item => item.IsSoftCurrency()))
            inventory.TryTake(new InventoryItem(item.ItemKey, inventory.Count(item.ItemKey), 0));
        // It wasn't spent on anything.
        turn.Player.SetGold(0);
    }

    public static void AddSpeedUps(Turn turn) => Add(turn, item => item.IsSpeedUp(), SpeedUps);

    public static void AddBlueprints(Turn turn) => Add(turn, item => item.IsBlueprint(), Blueprints);

    public static void AddParts(Turn turn)
    {
        foreach (var part in turn.Tables.HeroParts.Keys)
            turn.Player.AddParts(part, Parts);
    }

    static void Add(Turn turn, Func<InventoryItemDefinition, bool> fits, int count)
    {
        foreach (var item in turn.Tables.InventoryItems.Values.Where(fits))
            turn.Player.Inventory.Add(item.ItemKey, count);
    }
}
