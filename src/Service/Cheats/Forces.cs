namespace Kelvarn.Service.Cheats;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service.Heroes;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Troops;

/// <summary>Cheats with heroes and troops.</summary>
static class Forces
{
    /// <summary>Also those in the mechanic's bays, who leave them.</summary>
    public static void RepairHeroes(Turn turn)
    {
        turn.Player.Set(new RepairBays(new Dictionary<string, RepairBay>()));
        ChangeHeroes(turn, (hero, _) => hero with
        {
            Health = 1,
            State = hero.State == HeroStates.Repairing ? HeroStates.Idle : hero.State,
        });
    }

    public static void UnlockHeroes(Turn turn)
    {
        foreach (var hero in turn.Tables.Heroes.Collectible.Values)
        {
            if (!hero.DefenseOnly && turn.Player.FindHeroOfKind(hero.Key) is null)
                turn.Enlist(hero);
        }
    }

    public static void ChangeHeroes(Turn turn, Func<OwnedHero, HeroDefinition, OwnedHero> change)
    {
        foreach (var hero in turn.Player.Get<HeroCamp>().Heroes.Values)
        {
            if (turn.Tables.Heroes.Find(hero.Type) is { } kind)
                turn.Player.Keep(change(hero, kind));
        }
    }

    /// <summary>One of each kind, as good as the building of its faction trains it.</summary>
    public static void TrainTroops(Turn turn)
    {
        var (player, tables, _) = turn;
        var levels = player.Get<HomeBase>().Buildings.Values
            .Select(building => (tables.Lod1.GetTuningBuilding(building.Type)?.Faction, building.Level))
            .ToLookup(building => building.Faction, building => building.Level);
        foreach (var troop in tables.Troops.Values.Where(troop => troop.Trainable))
        {
            var level = levels[troop.Faction].DefaultIfEmpty().Max();
            turn.Recruit(new TroopKey(troop.TroopName, Math.Max(level, 1), Math.Max(troop.InitialTier, 1)).ToString(), 1);
        }
    }

    public static void ResetTroops(Turn turn) =>
        turn.Player.Set(new HiredTroops(
            StartingArmy.Muster(turn.Tables), new Dictionary<string, IReadOnlyList<TroopInTraining>>()));
}
