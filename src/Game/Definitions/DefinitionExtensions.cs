namespace Kelvarn.Systems;

using Kelvarn.Definitions;
using Lingrel;
using Quorvel.App;

/// <summary>What records know only together with the tables, for code of the client.</summary>
public static class DefinitionExtensions
{
    static Tables Tables => DefinitionSystem.Instance.Tables;

    static IReadOnlyDictionary<string, float> Bonuses => PlayerSystem.Instance.PlayerBonuses.Bonuses;

    public static InventoryItemDefinition? GetDefinition(this InventoryItem item) => Tables.InventoryItems.Get(item.ItemName);

    public static InventoryItemDefinition? AsInventoryItemDefinition(this RecipeComponent component) =>
        Tables.InventoryItems.Get(component.Id);

    public static long GetInputHardCurrencyCost(this RecipeDefinition recipe) => recipe.GetInputHardCurrencyCost(Tables);

    public static ResearchDefinition? GetPreviousLevelDefinition(this ResearchDefinition definition) =>
        definition.GetPreviousLevelDefinition(Tables);

    /// <summary>How long the research takes the player.</summary>
    public static long GetResearchTimeMilliseconds(this ResearchDefinition research) =>
        research.GetResearchTimeMilliseconds(Tables, Bonuses);

    /// <summary>What the research costs the player, or everybody.</summary>
    public static List<InventoryItem> GetResearchCost(this ResearchDefinition research, bool applyBuff) =>
        research.GetResearchCost(Tables, applyBuff ? Bonuses : null);

    /// <summary>How many of the part the player could make of those he holds.</summary>
    public static int CheckCraftCount(this HeroPartDefinition part) =>
        part.CheckCraftCount(Tables, PlayerSystem.Instance.PlayerHeroParts.GetAvailableHeroPartsCount);

    /// <summary>How far an objective has to come, as the player reads it.</summary>
    public static string GetDisplayValue(this ObjectiveDefinition objective) =>
        objective.IsDisplayLocalized ? Localization.Get(objective.DisplayValue) : objective.DisplayValue;

    /// <summary>Whether the key is that of a hero or of one of his levels.</summary>
    public static bool IsHeroDefinition(this DefinitionSystem definitions, string key) =>
        definitions.GetHeroDefinition(key) is not null || definitions.GetHeroLevelDefinition(key) is not null;

    /// <summary>What an ability can do, in the player's language.</summary>
    public static string GetEffectsLocalizationKeysString(this SpecialAbilityDefinition ability) =>
        string.Join(", ", ability.EffectLocalizationKeys.Select(Localization.Get));

    /// <summary>What a building of this level produces for the player; false when it produces nothing.</summary>
    public static bool TryGetGenerationInfo(this TuningBuildingLevel level, out GenerationInfo generation) =>
        level.TryGetGenerationInfo(Tables, Bonuses, out generation);

    /// <summary>The health that a building of this level gives back to the player's heroes each second, in tenths.</summary>
    public static double GetRepairRate(this TuningBuildingLevel level) => Math.Round(
        HeroRepairRules.GetRate(Tables, PlayerSystem.Instance.PlayerHeroes.HeroesByInstanceId.Count, level.RepairHealthPerSecond, Bonuses), 1);

    /// <summary>How long the upgrade to this level takes the player.</summary>
    public static long GetUpgradeMilliSeconds(this TuningBuildingLevel level) => level.GetUpgradeMilliSeconds(Tables, Bonuses);

    /// <summary>What the upgrade to this level costs the player.</summary>
    public static List<InventoryItem> GetCostUpgrade(this TuningBuildingLevel level) => level.GetCostUpgrade(Tables, Bonuses);

    /// <summary>When the ranking's period began, in seconds since 1970.</summary>
    public static long GetLeaderboardStartTimestampInSeconds(this LeaderboardDefinition leaderboard) =>
        leaderboard.GetLeaderboardStartTimestampInSeconds(Manager.ServerNowUtc);

    public static long GetLeaderboardEndTimestampInSeconds(this LeaderboardDefinition leaderboard) =>
        leaderboard.GetLeaderboardEndTimestampInSeconds(Manager.ServerNowUtc);

    public static long GetCurrentEndTimeWithExtraTimeInSeconds(this LeaderboardDefinition leaderboard) =>
        leaderboard.GetCurrentEndTimeWithExtraTimeInSeconds(Manager.ServerNowUtc);

    /// <summary>Whether the player can be followed in the ranking.</summary>
    public static bool IsValid(this LeaderboardDefinition leaderboard, string trackedKey) =>
        leaderboard.IsValid(trackedKey, PlayerSystem.Instance.PlayerAlliance.IsPlayerMemberGuild());
}
