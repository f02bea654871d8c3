namespace Kelvarn.Service.Battles;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>
/// What there is to take in players' bases. The people of the world keep no books: whoever comes finds as much as in a camp of their
/// level. What they do to each other costs them nothing, and after a player was there, a shield keeps others away.
/// </summary>
sealed class Stocks(Roster players) : IPart
{
    /// <summary>What an attacker could carry off: the larger part of what lies open is left, too.</summary>
    public Loot GetUnprotected(Turn turn)
    {
        var (player, tables, _) = turn;
        if (players.IsPlayed(player.Key))
        {
            var share = tables.GameConfig.Get(GameConfigKey.attacker_steal_percentage, absent: 1f);
            var open = GetOpen(turn);
            return new Loot((long)(share * open.Silver), (long)(share * open.Oil), (long)(share * open.Steel));
        }
        var level = player.Get<Progress>().Level;
        var goods = tables.PveGeneric.Values.MinBy(camp => Math.Abs(camp.Level - level)) is { } equal
            ? tables.GetContents(equal.LootReward)
            : [];
        return new Loot(Count("silver"), Count("oil"), Count("steel"));

        long Count(string resource) => goods.Where(item => item.Id == resource).Sum(item => item.Count);
    }

    /// <summary>The base loses what its attacker won, or another share of it, as far as it has that much.</summary>
    public void Take(Turn turn, Loot loot)
    {
        var (player, tables, now) = turn;
        player.Set(new Damage(now));
        if (!players.IsPlayed(player.Key))
            return;
        var share = tables.GameConfig.Get(GameConfigKey.defender_stolen_percentage, absent: 1f)
            / tables.GameConfig.Get(GameConfigKey.attacker_steal_percentage, absent: 1f);
        var open = GetOpen(turn);
        foreach (var (item, won, most) in new[]
            { ("oil", loot.Oil, open.Oil), ("steel", loot.Steel, open.Steel), ("silver", loot.Silver, open.Silver) })
            player.Inventory.TryTake(new InventoryItem(item, Math.Min((long)(share * won), most), 0));
    }

    /// <summary>What neither stores nor mills keep safe.</summary>
    static Loot GetOpen(Turn turn)
    {
        var buildings = turn.Player.Get<HomeBase>().Buildings.Values
            .Select(building => turn.Tables.Lod1.GetTuningBuildingLevel(building.Type, building.Level))
            .OfType<TuningBuildingLevel>()
            .ToList();
        return new Loot(Count("silver"), Count("oil"), Count("steel"));

        long Count(string resource)
        {
            var safe = buildings.Aggregate(default(Protected), (sum, building) => sum + building.GetProtection(resource));
            var stock = turn.Player.Inventory.Count(resource);
            return Math.Max(0, stock - safe.Of(stock));
        }
    }
}
