namespace Kelvarn.Battle;

using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Systems;

/// <summary>Platoons of what the player has.</summary>
public static class PlatoonDataExtensions
{
    static ArmyRules Rules => OwnArmy.Rules;

    extension(PlatoonData)
    {
        /// <summary>His hero, as healthy as it is now.</summary>
        /// <param name="more">What the place where it fights adds to his bonuses.</param>
        public static PlatoonData FromHeroInstance(
            PlayerHeroData heroInstance, int layer, IReadOnlyDictionary<string, float>? more = null) => PlatoonData.FromHeroStats(
            Rules,
            heroInstance.InstanceId,
            HeroStats.GetHeroStats(heroInstance, more),
            DefinitionSystem.Instance.GetHeroDefinition(heroInstance.DefinitionKey)!,
            layer);

        public static PlatoonData FromTroopStats(TroopStats troopStats, TroopDefinition troopDef, int layer) =>
            PlatoonData.FromTroopStats(Rules, troopStats, troopDef, layer);
    }
}
