namespace Kelvarn.Map;

using Kelvarn.Battle;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Systems;

/// <summary>The strongest that the player could send now.</summary>
static class BestSquad
{
    public static float GetPower()
    {
        var player = PlayerSystem.Instance;
        var heroes = player.PlayerHeroes.AllHeroes.Where(hero => hero.State == HeroState.Idle && hero.NormalizedHP > 0)
            .Select(hero => (float)HeroStats.GetHeroStats(hero).HeroPower).OrderDescending().Take(2);
        var troops = player.PlayerTroopContracts.TroopContracts.Values
            .SelectMany(troop => DefinitionSystem.Instance.GetTroopDefinition(troop.TroopName) is { DefenseOnly: false } definition
                ? Enumerable.Repeat(
                    (definition.BattleSlotType, Power: (float)TroopStats.GetTroopStats(definition, troop.Level, troop.Tier).TroopPower),
                    Math.Min(troop.Count, 2))
                : [])
            .ToList();
        return heroes.Sum()
            + troops.Where(troop => troop.BattleSlotType == TroopDefinition.FrontTroop).Select(troop => troop.Power).OrderDescending().Take(2).Sum()
            + troops.Where(troop => troop.BattleSlotType != TroopDefinition.FrontTroop).Select(troop => troop.Power).OrderDescending().Take(1).Sum();
    }
}
