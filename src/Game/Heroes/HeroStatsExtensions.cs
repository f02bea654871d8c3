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
        /// <param name="more">What the place where it fights adds to the player's bonuses.</param>
        public static HeroStats GetHeroStats(PlayerHeroData heroInstance, IReadOnlyDictionary<string, float>? more = null) =>
            HeroStats.GetHeroStats(
                Tables,
                heroInstance.DefinitionKey,
                heroInstance.Level,
                heroInstance.Tier,
                heroInstance.Collection.Level,
                heroInstance.Collection.Parts,
                heroInstance.NormalizedHP,
                PlayerSystem.Instance.PlayerBonuses.With(more))
            with
            { HeroXP = heroInstance.XP };

        /// <summary>A hero as it is when it joins somebody.</summary>
        /// <param name="bonuses">What its owner's research brings; nothing for everybody's numbers.</param>
        public static HeroStats GetStartingStats(HeroDefinition hero, IReadOnlyDictionary<string, float>? bonuses = null) =>
            HeroStats.GetHeroStats(
                Tables, hero.Key, 1, hero.TierStart, 1, null, 1, bonuses ?? new Dictionary<string, float>());
    }
}
