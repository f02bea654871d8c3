namespace Kelvarn.Rankings;

using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Missions;
using Kelvarn.Systems;
using Lingrel;
using Quorvel;
using Quorvel.App;

/// <summary>An area in which players live.</summary>
/// <param name="Rank">Its place in the ranking that it was read from.</param>
/// <param name="Age">How long people have lived there, in words.</param>
/// <param name="PopulationLevelLocKey">How full it is.</param>
/// <param name="MapType">The map of its ground.</param>
public sealed record LOD4ServerData(
    string Id,
    string Name,
    int Rank,
    string Age,
    string PopulationLevelLocKey,
    long Population,
    string TopPlayer,
    string MapType,
    IReadOnlyList<TopGuild> TopGuildList)
{
    public const string LOW_POPULATION = "LOD4_TEXT_POPULATION_LOW";
    public const string MEDIUM_POPULATION = "LOD4_TEXT_POPULATION_MED";
    public const string HIGH_POPULATION = "LOD4_TEXT_POPULATION_HIGH";
    public const string FULL_POPULATION = "LOD4_TEXT_POPULATION_FULL";
    public const string NEW_AGE = "LOD4_TEXT_SERVER_AGE_NEW";
    public const string EXPERIENCED_AGE = "LOD4_TEXT_SERVER_AGE_EXPERIENCED";
    public const string VETERAN_AGE = "LOD4_TEXT_SERVER_AGE_VETERAN";

    const long Day = 86_400_000;

    /// <summary>Nobody can move there.</summary>
    public bool IsFull => PopulationLevelLocKey == FULL_POPULATION;

    /// <summary>Nothing for what is no area, or isn't described.</summary>
    public static LOD4ServerData? Read(LeaderboardEntity entity) =>
        entity is { Type: LeaderboardEntityType.AREA, SKey: { } id } && Document.TryRead<AreaProfile>(entity.Profile, out var area)
            ? new(
                id, area.Name, entity.Rank ?? 0, GetAreaAgeLocalization(area.Creation), GetPopulationLocalization(area.Population, area.Map),
                area.Population, area.TopPlayer, area.Map, [.. (area.TopGuilds ?? []).OrderBy(guild => guild.Rank)])
            : null;

    /// <summary>An area on a map that nobody knows counts as full.</summary>
    public static string GetPopulationLocalization(long population, string mapType)
    {
        if (DefinitionSystem.Instance.Tables.Areas.Find(mapType) is not { } map)
            return FULL_POPULATION;
        var filling = map.GetFilling(population);
        return filling >= 0 && filling <= map.LowPopulationMaxPercent ? LOW_POPULATION
            : filling <= map.MedPopulationMaxPercent ? MEDIUM_POPULATION
            : filling <= map.HighPopulationMaxPercent ? HIGH_POPULATION
            : FULL_POPULATION;
    }

    /// <param name="creation">In milliseconds since 1970.</param>
    public static string GetAreaAgeLocalization(long creation)
    {
        var (config, age) = (DefinitionSystem.Instance.Tables.GameConfig, Manager.ServerNowUtc - creation);
        return Localization.Get(
            age < 1 ? VETERAN_AGE
            : age <= config.Get<int>(GameConfigKey.area_age_tier_1_max_days) * Day ? NEW_AGE
            : age <= config.Get<int>(GameConfigKey.area_age_tier_2_max_days) * Day ? EXPERIENCED_AGE
            : VETERAN_AGE);
    }
}
