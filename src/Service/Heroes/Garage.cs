namespace Kelvarn.Service.Heroes;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;

/// <summary>
/// Repairs heroes, one in each building that can. Whoever is whole again stays there until the player takes him back.
/// </summary>
sealed class Garage : IScripts
{
    public Answer<string> Repair(Turn turn, RepairHero order)
    {
        var (player, tables, now) = turn;
        var (home, bays) = (player.Get<HomeBase>(), player.Get<RepairBays>().Bays);
        if (!home.Buildings.TryGetValue(order.BuildingId, out var building)
            || tables.Lod1.GetTuningBuildingLevel(building.Type, building.Level) is not { RepairHealthPerSecond: > 0 } garage)
            return new Refused("unknown_building");
        if (bays.ContainsKey(order.BuildingId) || home.Upgrades.ContainsKey(order.BuildingId))
            return new Refused("building_busy");
        if (player.FindHero(order.HeroId) is not { } owned || tables.Heroes.Find(owned.Type) is not { } hero)
            return new Refused("unknown_hero");
        if (owned.Health >= 1)
            return new Refused("hero_healthy");
        // Nobody is whole again before he has come home from his battle.
        if (!turn.IsFree(owned))
            return new Refused("hero_busy");
        var bonuses = turn.GetBonuses();
        var level = HeroTraining.GetLevel(tables, owned.XP);
        var worn = owned.Collection;
        var stats = HeroStats.GetHeroStats(
            tables, hero.Key, level, owned.Tier, worn?.Level ?? 0, worn?.Parts, owned.Health, bonuses);
        var seconds = HeroRepairRules.GetSeconds(
            tables,
            player.Get<HeroCamp>().Heroes.Count,
            owned.Health,
            stats.MaxHeroHitPoints - stats.HeroHitPoints,
            garage.RepairHealthPerSecond);
        var cost = HeroRepairRules.GetCost(tables, hero, level, owned.Health, bonuses, player.Get<BuffTotals>().Totals);
        if (!player.Inventory.TryTake(cost))
            return new Refused("not_enough_resources");
        var duration = Math.Max(HeroRepairRules.GetMilliseconds(tables, hero, seconds, bonuses), 1);
        player.Set(new RepairBays(bays.With(order.BuildingId, new RepairBay(owned.InstanceId, now, now + duration, duration))));
        player.Keep(owned with { State = HeroStates.Repairing });
        return "ok";
    }

    public Answer<string> SpeedUp(Turn turn, SpeedUpHeroRepair order)
    {
        var bays = turn.Player.Get<RepairBays>().Bays;
        if (Find(bays, order.HeroId, order.BuildingId) is not { } bay)
            return new Refused("not_repairing");
        var state = new TimedState(bay.HeroId, "Repairing", bay.StartTime, bay.EndTime, 0, bay.Duration);
        if (turn.SpeedUp(ref state, InventoryItemDefinition.Repair, order.SpeedUps, order.Buy) is { } refused)
            return refused;
        turn.Player.Set(new RepairBays(bays.With(order.BuildingId, bay with { EndTime = state.FinalTime })));
        return "ok";
    }

    public Answer<string> Complete(Turn turn, CompleteHeroRepair order)
    {
        var (player, _, now) = turn;
        var bays = player.Get<RepairBays>().Bays;
        if (Find(bays, order.HeroId, order.BuildingId) is not { } bay)
            return new Refused("not_repairing");
        if (now < bay.EndTime)
            return new Refused("not_finished");
        player.Set(new RepairBays(bays.Without(order.BuildingId)));
        player.Count(Deeds.HeroesRepaired);
        if (player.FindHero(bay.HeroId) is { } hero)
            player.Keep(hero with { Health = 1, State = HeroStates.Idle });
        return "ok";
    }

    static RepairBay? Find(IReadOnlyDictionary<string, RepairBay> bays, string heroId, string buildingId) =>
        bays.GetValueOrDefault(buildingId) is { } bay && bay.HeroId == heroId ? bay : null;
}
