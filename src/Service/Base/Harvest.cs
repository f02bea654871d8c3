/*
 * Moves produced goods from generators into the inventory. Both orders lead to one Collect, which
 * settles each building up to now, takes what fits, and stores the remainders in a single Set
 * after the loop.
 */
namespace Kelvarn.Service.Base;

using Kelvarn.Base;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

/// <summary>Hands the player what his buildings have produced.</summary>
sealed class Harvest : IScripts
{
    public Answer<long> Collect(Turn turn, CollectResources order) => Collect(turn, [order.InstanceId]);

    public Answer<long> CollectAll(Turn turn, CollectAllResources order) => Collect(turn, order.InstanceIds);

    /// <summary>What the player has no room for stays where it is. Buildings that are being raised keep theirs.</summary>
    static Answer<long> Collect(Turn turn, IEnumerable<string> instanceIds)
    {
        var home = turn.Player.Get<HomeBase>();
        var generators = new Dictionary<string, Generator>(home.Generators);
        var (collected, left) = (0L, 0L);
        // Settle reads the unchanged home, not the generators updated here, so an id named twice
        // would be paid twice without Distinct.
        foreach (var id in instanceIds.Distinct())
        {
            if (home.Upgrades.TryGetValue(id, out var upgrade) && !upgrade.State.IsOver(turn.Now))
                continue;
            if (!home.Buildings.TryGetValue(id, out var building))
                continue;
            if (turn.Settle(home, building) is not { } generator)
                continue;
            var resource = turn.Tables.Lod1.GetTuningBuildingLevel(building.Type, building.Level)!.GetResourceGenerationType();
            // With 500 produced and room for 200, 200 are taken and 300 stay. Adding them at once
            // lets the next building see the smaller room.
            var taken = (int)Math.Min(generator.Generated, turn.Player.Inventory.Room(resource));
            turn.Player.Inventory.Add(resource, taken);
            generators[id] = generator with { Generated = generator.Generated - taken };
            (collected, left) = (collected + taken, left + generator.Generated - taken);
        }
        // Only a harvest that moved nothing for lack of room is refused; one that found nothing
        // produced answers 0.
        if (collected == 0 && left > 0)
            return new Refused(BaseRefusals.StorageFull);
        turn.Player.Set(home with { Generators = generators });
        turn.Player.Count(Deeds.ResourcesCollected, (int)collected);
        return collected;
    }
}
