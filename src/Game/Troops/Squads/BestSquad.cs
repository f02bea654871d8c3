namespace Kelvarn.Troops;

using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Systems;

/// <summary>The strongest that the player could send to a battle now, in each of its places.</summary>
static class BestSquad
{
    public static float GetPower(BattleData battle)
    {
        var bonuses = battle.WarDepot?.Bonuses;
        return Find(battle).Values.Sum(key => PlayerSystem.Instance.PlayerHeroes.HeroesByDefinitionKey.GetValueOrDefault(key) is { } hero
            ? HeroStats.GetHeroStats(hero, bonuses).HeroPower
            : TroopStats.FindTroop(key, bonuses)?.Stats.TroopPower ?? 0);
    }

    /// <summary>Those whom a lesson names, each in the next place for his kind.</summary>
    /// <param name="named">The keys of the player's heroes and of troops.</param>
    public static IReadOnlyDictionary<string, string> Fill(BattleData battle, IReadOnlyList<string> named)
    {
        var slots = DefinitionSystem.Instance.GetBattleArenaDefinition(battle.ArenaId)?.OffenseSlots.Values ?? [];
        var heroes = named.Where(PlayerSystem.Instance.PlayerHeroes.HeroesByDefinitionKey.ContainsKey);
        var troops = named.Where(static key => TroopStats.FindTroop(key) is not null);
        return slots.Where(static slot => slot.Type == PlatoonSlotType.Hero).Zip(heroes)
            .Concat(slots.Where(static slot => slot.Type != PlatoonSlotType.Hero).Zip(troops))
            .ToDictionary(static taken => taken.First.Slot, static taken => taken.Second);
    }

    /// <returns>The keys of heroes and troops by their places. Where he has nobody, a place is missing.</returns>
    public static IReadOnlyDictionary<string, string> Find(BattleData battle)
    {
        var (player, bonuses) = (PlayerSystem.Instance, battle.WarDepot?.Bonuses);
        Dictionary<string, string> squad = [];
        if (DefinitionSystem.Instance.GetBattleArenaDefinition(battle.ArenaId) is not { } arena)
            return squad;
        var heroes = new Queue<PlayerHeroData>(player.PlayerHeroes.AllHeroes
            .Where(hero => hero.State == HeroState.Idle && hero.CanFight() && hero.NormalizedHP > HeroDamageStateDefinition.FitHealth
                && hero.Level >= (battle.WarDepot?.MinimumHeroLevel ?? 0))
            .OrderByDescending(hero => HeroStats.GetHeroStats(hero, bonuses).HeroPower));
        var troops = player.PlayerTroopContracts.TroopContracts.Values
            .Select(troop => (troop.TroopId, troop.Count, Found: TroopStats.FindTroop(troop.TroopId, bonuses)))
            .Where(troop => troop.Found is { Definition.DefenseOnly: false })
            .OrderByDescending(troop => troop.Found!.Value.Stats.TroopPower)
            .ToList();
        foreach (var slot in arena.OffenseSlots.Values)
        {
            if (slot.Type == PlatoonSlotType.Hero)
            {
                if (heroes.TryDequeue(out var hero))
                    squad.Add(slot.Slot, hero.DefinitionKey);
                continue;
            }
            var best = troops.Find(troop => slot.Type.Contains(troop.Found!.Value.Definition.BattleSlotType, StringComparison.Ordinal)
                && squad.Values.Count(key => key == troop.TroopId) < troop.Count);
            if (best.TroopId is { } key)
                squad.Add(slot.Slot, key);
        }
        return squad;
    }
}
