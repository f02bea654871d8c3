/*
 * Takes a building from the order through the waiting time to its next level. Build and Upgrade
 * both lead to Begin, which checks, takes the price and stores a timed state under the building's
 * InstanceId. SpeedUp replaces that state, and both ways of completing it end in Complete, which
 * leaves the new level and the removal of the upgrade to Raise.
 */
namespace Kelvarn.Service.Base;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Kelvarn.Service.Troops;

/// <summary>
/// Builds and raises buildings, one at a time. An upgrade whose time is over waits for the player to complete it.
/// </summary>
sealed class BuildingUpgrades : IScripts
{
    public Answer<string> Build(Turn turn, BuildBuilding order)
    {
        var home = turn.Player.Get<HomeBase>();
        if (turn.Tables.Lod1.GetTuningBuildingProgression(order.PlotId) is not { } plot)
            return new Refused("unknown_plot");
        // A new building starts at level 0, so that building it is an upgrade to level 1 like any
        // other. Begin stores it only after payment, so a refusal leaves the plot empty.
        return home.Buildings.Values.Any(building => building.PlotId == order.PlotId)
            ? new Refused("plot_taken")
            : Begin(turn, home, new Building(home.NewId(), plot.BuildingType, 0, order.PlotId));
    }

    public Answer<string> Upgrade(Turn turn, UpgradeBuilding order)
    {
        var home = turn.Player.Get<HomeBase>();
        return home.Buildings.TryGetValue(order.InstanceId, out var building)
            ? Begin(turn, home, building)
            : new Refused("unknown_building");
    }

    public Answer<string> SpeedUp(Turn turn, SpeedUpBuilding order)
    {
        var home = turn.Player.Get<HomeBase>();
        if (!home.Upgrades.TryGetValue(order.InstanceId, out var upgrade))
            return new Refused("not_upgrading");
        var state = upgrade.State;
        if (turn.SpeedUp(ref state, InventoryItemDefinition.Building, order.SpeedUps, order.Buy) is { } refused)
            return refused;
        // SpeedUp changes the local state by reference; only this Set keeps the result.
        turn.Player.Set(home with
        {
            Upgrades = home.Upgrades.With(order.InstanceId, new(state)),
        });
        return "ok";
    }

    public Answer<string> Complete(Turn turn, CompleteBuilding order) => Complete(turn, order.InstanceId, 0);

    /// <summary>
    /// The free seconds become milliseconds of patience: 300 seconds let an upgrade with up to
    /// 300,000 ms left be completed now.
    /// </summary>
    public Answer<string> CompleteForFree(Turn turn, FreeInstantCompleteBuilding order) =>
        Complete(turn, order.InstanceId, HomeRules.GetFreeCompletionSeconds(turn.Tables, turn.GetBonuses()) * 1000L);

    static Answer<string> Begin(Turn turn, HomeBase home, Building building)
    {
        var (player, tables, now) = turn;
        // An upgrade that is over but not yet completed still counts here.
        if (home.Upgrades.Count > 0)
            return new Refused("queue_full");
        // Studies, repairs and troop queues are kept under the same InstanceId, so a building that
        // is at work there can't be raised meanwhile.
        if (player.Get<Studies>().Queue.ContainsKey(building.InstanceId)
            || player.Get<RepairBays>().Bays.ContainsKey(building.InstanceId)
            || turn.IsRepairing(building)
            || turn.Muster().Queues.ContainsKey(building.InstanceId))
            return new Refused("building_busy");
        var playerLevel = player.Get<Progress>().Level;
        if (!tables.Lod1.IsUpgradable(building.Type, building.Level, building.PlotId, home.Levels(), playerLevel))
            return new Refused("not_upgradable");
        var next = tables.Lod1.GetTuningBuildingLevel(building.Type, building.Level + 1)!;
        var bonuses = turn.GetBonuses();
        // Payment comes after every other check, since nothing gives the resources back if a later
        // step refuses.
        if (!player.Inventory.TryTake(next.GetCostUpgrade(tables, bonuses)))
            return new Refused("not_enough_resources");
        // The time is at least 1 ms, even if the tables and bonuses bring it down to 0.
        var state = TimedState.Begin(
            building.InstanceId, "Upgrading", now, Math.Max(next.GetUpgradeMilliSeconds(tables, bonuses), 1));
        // For a new building With adds the entry, for an old one it puts the same building back.
        // The fresh Upgrades dictionary loses nothing, as Begin has refused unless the old one was
        // empty.
        player.Set(home with
        {
            Buildings = home.Buildings.With(building.InstanceId, building),
            Upgrades = new Dictionary<string, BuildingUpgrade> { [building.InstanceId] = new(state) },
        });
        return "ok";
    }

    /// <param name="patience">How many milliseconds it may still have taken.</param>
    static Answer<string> Complete(Turn turn, string instanceId, long patience)
    {
        // Raise removes the upgrade, so a repeated order to complete it stops here and brings no
        // second level.
        if (!turn.Player.Get<HomeBase>().Upgrades.TryGetValue(instanceId, out var upgrade))
            return new Refused("not_upgrading");
        if (!upgrade.State.IsOver(turn.Now + patience))
            return new Refused("not_finished");
        turn.Raise(instanceId);
        return "ok";
    }
}
