namespace Kelvarn.Service.Battles;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>
/// What there is to take in players' bases. The people of the world keep no books: they have what their mills made lately, and
/// nothing right after somebody was there.
/// </summary>
sealed class Stocks(Roster players) : IPart
{
    const float HoursKept = 1.5f;

    public Loot GetUnprotected(Turn turn)
    {
        var buildings = turn.Player.Get<HomeBase>().Buildings.Values
            .Select(building => turn.Tables.Lod1.GetTuningBuildingLevel(building.Type, building.Level))
            .OfType<TuningBuildingLevel>()
            .ToList();
        var isPlayed = players.IsPlayed(turn.Player.Key);
        var hours = Math.Clamp((turn.Now - turn.Player.Get<Damage>().Since) / 3_600_000f, 0, HoursKept);
        return new Loot(Count("silver"), Count("oil"), Count("steel"));

        long Count(string resource)
        {
            if (!isPlayed)
                return (long)(hours * buildings.Sum(building => building.GetResourcePerHour(resource)));
            var safe = buildings.Aggregate(default(Protected), (sum, building) => sum + building.GetProtection(resource));
            var stock = turn.Player.Inventory.Count(resource);
            return Math.Max(0, stock - safe.Of(stock));
        }
    }

    /// <summary>The base loses what its attacker won, as far as it has that much.</summary>
    public void Take(Turn turn, Loot loot)
    {
        var open = GetUnprotected(turn);
        turn.Player.Set(new Damage(turn.Now));
        if (!players.IsPlayed(turn.Player.Key))
            return;
        foreach (var (item, lost, most) in new[]
            { ("oil", loot.Oil, open.Oil), ("steel", loot.Steel, open.Steel), ("silver", loot.Silver, open.Silver) })
            turn.Player.Inventory.TryTake(new InventoryItem(item, Math.Min(lost, most), 0));
    }
}
