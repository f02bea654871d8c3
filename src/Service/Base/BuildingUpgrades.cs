namespace Kelvarn.Service.Base;

using Kelvarn.Base;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;

/// <summary>Raises buildings by a level, one at a time.</summary>
sealed class BuildingUpgrades : IScripts
{
    public Answer<string> Start(Turn turn, UpgradeBuilding order)
    {
        var (player, tables, now) = turn;
        var home = player.Get<HomeBase>();
        if (!home.Buildings.TryGetValue(order.InstanceId, out var building))
            return new Refused("unknown_building");
        if (home.Upgrades.Count > 0)
            return new Refused("queue_full");
        var levels = home.Buildings.Values.GroupBy(one => one.Type).ToDictionary(type => type.Key, type => type.Max(one => one.Level));
        if (!tables.Lod1.IsUpgradable(building.Type, building.Level, building.PlotId, levels, player.Get<Progress>().Level))
            return new Refused("not_upgradable");
        var next = tables.Lod1.GetTuningBuildingLevel($"{building.Type}_{building.Level + 1}")!;
        var state = TimedState.Begin(order.InstanceId, "Upgrading", now, next.GetUpgradeMilliSeconds(tables));
        player.Set(home with { Upgrades = new Dictionary<string, BuildingUpgrade> { [order.InstanceId] = new(state) } });
        return "ok";
    }

    public Answer<string> Complete(Turn turn, CompleteBuilding order)
    {
        var home = turn.Player.Get<HomeBase>();
        if (!home.Upgrades.TryGetValue(order.InstanceId, out var upgrade) || !upgrade.State.IsOver(turn.Now))
            return new Refused("not_finished");
        var building = home.Buildings[order.InstanceId];
        turn.Player.Set(home with
        {
            Buildings = new Dictionary<string, Building>(home.Buildings)
            {
                [order.InstanceId] = building with { Level = building.Level + 1 },
            },
            Upgrades = home.Upgrades.Where(other => other.Key != order.InstanceId).ToDictionary(),
        });
        return "ok";
    }
}
