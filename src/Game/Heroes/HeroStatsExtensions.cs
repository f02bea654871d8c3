namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Systems;

/// <summary>The numbers of heroes for the screens.</summary>
public static class HeroStatsExtensions
{
    static Tables Tables => DefinitionSystem.Instance.Tables;

    extension(HeroStats)
    {
        /// <summary>A hero of the player with all that makes it stronger.</summary>
        public static HeroStats GetHeroStats(PlayerHeroData heroInstance) =>
            HeroStats.GetHeroStats(
                Tables,
                heroInstance.NormalizedHP,
                Tables.Heroes.Get(heroInstance.DefinitionKey)!,
                Tables.HeroLevels.Get(heroInstance.LevelDefinitionKey)!,
                Tables.HeroTiers.Get(heroInstance.TierDefinitionKey)!,
                Tables.HeroCollections.Get(heroInstance.CollectionDefinitionKey)!,
                heroInstance.Collection.Parts,
                PlayerSystem.Instance.PlayerBonuses.Bonuses)
            with
            { HeroXP = heroInstance.XP };

        /// <summary>A hero as it is when it joins somebody.</summary>
        /// <param name="bonuses">What its owner's research brings; nothing for everybody's numbers.</param>
        public static HeroStats GetStartingStats(HeroDefinition hero, IReadOnlyDictionary<string, float>? bonuses = null) =>
            HeroStats.GetHeroStats(
                Tables,
                1,
                hero,
                Tables.HeroLevels.Get($"{hero.Key}_1")!,
                Tables.HeroTiers.Get($"{hero.TierType}_{hero.TierStart}")!,
                Tables.HeroCollections.Get($"{hero.CollectionType}_1")!,
                null,
                bonuses ?? new Dictionary<string, float>());
    }
}
