namespace Kelvarn.Base;

using System.Globalization;
using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Lingrel;
using Miravoll.Utility;

/// <summary>A number of a building's level that matters to the player.</summary>
/// <param name="Before">What it was at the level before; 0 when there was none.</param>
readonly record struct LevelGain(string Icon, Phrase Name, double Before, double After)
{
    public bool Grows => After != Before;
}

/// <summary>Something that was impossible before a level.</summary>
/// <param name="Building">Its first level, when it is one.</param>
/// <param name="Icon">Shows what is no building.</param>
/// <param name="IsFurther">The player may have one of its kind already.</param>
readonly record struct Novelty(Phrase Name, TuningBuildingLevel? Building, string Icon = "", bool IsFurther = false);

/// <summary>What the levels of buildings bring.</summary>
static class LevelGains
{
    static readonly (string Icon, Phrase Name, Func<TuningBuildingLevel, double> Amount)[] kinds =
    [
        ("oil", Phrase.Key("LEVEL_OIL_PER_HOUR"), level => Produced(level, "oil").Rate),
        ("steel", Phrase.Key("LEVEL_STEEL_PER_HOUR"), level => Produced(level, "steel").Rate),
        ("silver", Phrase.Key("LEVEL_SILVER_PER_HOUR"), level => Produced(level, "silver").Rate),
        ("crate", Phrase.Key("LEVEL_PRODUCTION_CAPACITY"), level => Produced(level, level.GetResourceGenerationType()).Capacity),
        ("warehouse", Phrase.Key("LEVEL_STORAGE"), level => StoresAllAlike(level) ? level.OilCapacity : 0),
        ("oil", Phrase.Key("LEVEL_OIL_STORAGE"), level => StoresAllAlike(level) ? 0 : level.OilCapacity),
        ("steel", Phrase.Key("LEVEL_STEEL_STORAGE"), level => StoresAllAlike(level) ? 0 : level.SteelCapacity),
        ("silver", Phrase.Key("LEVEL_SILVER_STORAGE"), level => StoresAllAlike(level) ? 0 : level.SilverCapacity),
        ("shield", Phrase.Key("LEVEL_PROTECTED"),
            level => level.ProtectedOilAmount + level.ProtectedSteelAmount + level.ProtectedSilverAmount),
        ("troops", Phrase.Key("LEVEL_TROOPS"), level => level.TroopCapacity),
        ("train", Phrase.Key("LEVEL_TRAINING"), level => level.TroopTrainingQueueCapacity),
        ("repair", Phrase.Key("LEVEL_REPAIR"), level => level.GetRepairRate()),
        ("mine", Phrase.Key("LEVEL_DEPOT_START"), level => level.PlayerResourceStartingCapacity),
    ];

    /// <summary>What a level has, and what it had at the level before if there was one.</summary>
    public static IEnumerable<LevelGain> Compare(TuningBuildingLevel? before, TuningBuildingLevel after) =>
        kinds
            .Select(kind => new LevelGain(kind.Icon, kind.Name, before is null ? 0 : kind.Amount(before), kind.Amount(after)))
            .Where(gain => gain.After > 0);

    /// <summary>What a level brings, in a sentence of its own.</summary>
    public static Phrase Describe(TuningBuildingLevel level) => Phrase.Key(
        level.UpgradeInfoLocalizationKey,
        [level.Level, .. Compare(null, level).Select(gain => Write(gain.After))]);

    /// <summary>Only what is counted in tenths has any.</summary>
    /// <param name="isShort">Thousands are written as such.</param>
    public static string Write(double amount, bool isShort = false) =>
        amount % 1 != 0 ? amount.ToString("0.#", CultureInfo.CurrentCulture)
        : isShort ? StringUtility.FancyFormatCompact((long)amount)
        : StringUtility.FancyFormat((long)amount);

    /// <summary>
    /// What a level of the command centre makes possible: buildings, each of its kind that may stand besides the first, and alliances.
    /// </summary>
    public static IEnumerable<Novelty> OpenedBy(TuningBuildingLevel level)
    {
        if (level.TuningBuildingKey != "CommandCenter")
            return [];
        var definitions = DefinitionSystem.Instance.Lod1Definitions;
        return definitions.TuningBaseProgression.Values
            .Where(plot => plot.CommandCenterLevelRequired == level.Level && !plot.IsStarterBuilding)
            .Select(plot => new Novelty(
                Phrase.Key(definitions.GetTuningBuilding(plot.BuildingType)?.LocalizationKey ?? ""),
                definitions.GetTuningBuildingLevel($"{plot.BuildingType}_1"),
                IsFurther: !plot.PlotInstanceId.EndsWith("_0", StringComparison.Ordinal)))
            .OrderBy(building => building.IsFurther)
            .Concat(AllianceWays
                .Where(way => way.Level == level.Level)
                .Select(way => new Novelty(Phrase.Key(way.Name), Building: null, way.Icon)));
    }

    static (int Level, string Name, string Icon)[] AllianceWays =>
        [(GuildRules.LevelToJoin, "BUILDING_INTERACTION_GUILDS", "alliance"), (GuildRules.LevelToFound, "GUILD_CREATE_TITLE", "flag")];

    static bool StoresAllAlike(TuningBuildingLevel level) =>
        level.OilCapacity == level.SteelCapacity && level.SteelCapacity == level.SilverCapacity;

    static (long Rate, long Capacity) Produced(TuningBuildingLevel level, string resource) =>
        level.TryGetGenerationInfo(out var info) && info.ResourceType == resource ? ((long)info.Rate, info.Capacity) : default;
}
