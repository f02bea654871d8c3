namespace Kelvarn.Service.Missions;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;

static class Standing
{
    /// <summary>Milliseconds of a work during which there is time for a battle and the way there.</summary>
    const long LongWait = 5 * 60_000;

    /// <summary>One alone loses against most.</summary>
    const int HeroesToFight = 2;

    /// <summary>What decides which tasks the player can do.</summary>
    public static PlayerStanding GetStanding(this Turn turn)
    {
        var (player, tables, _) = turn;
        var home = player.Get<HomeBase>();
        var (heroes, bays) = (player.Get<HeroCamp>().Heroes.Values, player.Get<RepairBays>().Bays);
        var (studies, troops) = (player.Get<Studies>().Queue, player.Get<HiredTroops>());
        var fit = heroes.Count(hero => hero.State != HeroStates.Repairing && hero.Health > HeroDamageStateDefinition.FitHealth);
        var hasTroops = troops.Troops.Values.Any(count => count > 0);
        return new PlayerStanding(
            [.. home.Buildings.Values.Select(building => new StandingBuilding(
                building.PlotId, building.Type, building.Level, IsAtWork(building.InstanceId)))],
            home.Upgrades.Count > 0,
            player.Get<Progress>().Level,
            player.Alliance is not null)
        {
            CanFight = hasTroops && fit > 0 && fit >= Math.Min(heroes.Count(), HeroesToFight),
            HasTroops = hasTroops,
            AreScoutsAway = player.Get<Scouts>().All.Count >= ScoutRules.CountPlanes(tables, turn.GetBonuses()),
            CanRepair = heroes.Any(hero => hero.State == HeroStates.Idle && hero.Health <= HeroDamageStateDefinition.FitHealth)
                && home.Buildings.Values.Any(building => building is { Type: "Garage", Level: > 0 }
                    && !bays.ContainsKey(building.InstanceId) && !home.Upgrades.ContainsKey(building.InstanceId)),
            IsWaitLong = home.Upgrades.Values.Any(upgrade => upgrade.State.FinalTime - upgrade.State.InitialTime > LongWait),
        };

        bool IsAtWork(string building) =>
            studies.ContainsKey(building) || bays.ContainsKey(building) || troops.Queues.GetValueOrDefault(building, []).Count > 0;
    }
}
