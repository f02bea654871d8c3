namespace Kelvarn.Base;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Lingrel;
using Miravoll.Utility;

/// <summary>The numbers of a building's level that matter to the player.</summary>
static class LevelGains
{
    static readonly (Phrase Name, Func<TuningBuildingLevel, long> Amount)[] kinds =
    [
        (Phrase.Key("LEVEL_OIL_PER_HOUR"), level => Produced(level, "oil").Rate),
        (Phrase.Key("LEVEL_STEEL_PER_HOUR"), level => Produced(level, "steel").Rate),
        (Phrase.Key("LEVEL_SILVER_PER_HOUR"), level => Produced(level, "silver").Rate),
        (Phrase.Key("LEVEL_PRODUCTION_CAPACITY"), level => Produced(level, level.GetResourceGenerationType()).Capacity),
        (Phrase.Key("LEVEL_OIL_STORAGE"), level => level.OilCapacity),
        (Phrase.Key("LEVEL_STEEL_STORAGE"), level => level.SteelCapacity),
        (Phrase.Key("LEVEL_SILVER_STORAGE"), level => level.SilverCapacity),
        (Phrase.Key("LEVEL_PROTECTED"),
            level => level.ProtectedOilAmount + level.ProtectedSteelAmount + level.ProtectedSilverAmount),
        (Phrase.Key("LEVEL_TROOPS"), level => level.TroopCapacity),
        (Phrase.Key("LEVEL_TRAINING"), level => level.TroopTrainingQueueCapacity),
        (Phrase.Key("LEVEL_BATTLE_SLOTS"), level => level.BattleSlotCapacity),
        (Phrase.Key("LEVEL_REPAIR"), level => level.RepairHealthPerSecond),
        (Phrase.Key("LEVEL_DEPOT_START"), level => level.PlayerResourceStartingCapacity),
    ];

    /// <summary>What a level has, and what it had at the level before if there was one.</summary>
    public static IEnumerable<(Phrase Name, long Before, long After)> Compare(
        TuningBuildingLevel? before, TuningBuildingLevel after) =>
        kinds
            .Select(kind => (kind.Name, Before: before is null ? 0 : kind.Amount(before), After: kind.Amount(after)))
            .Where(gain => gain.After > 0);

    /// <summary>What a level brings, in a sentence of its own.</summary>
    public static Phrase Describe(TuningBuildingLevel level) => Phrase.Key(
        level.UpgradeInfoLocalizationKey,
        [level.Level, .. Compare(null, level).Select(gain => StringUtility.FancyFormat(gain.After))]);

    static (long Rate, long Capacity) Produced(TuningBuildingLevel level, string resource) =>
        level.TryGetGenerationInfo(out var info) && info.ResourceType == resource ? ((long)info.Rate, info.Capacity) : default;
}
