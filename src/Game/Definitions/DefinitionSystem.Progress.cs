/*
 * Covers the player's growth: research, experience, VIP levels, daily missions and objectives.
 * Nearly everything is read from Tables, either by key or through an index such as Highest,
 * ByBuilding, ByLevel or ByCategory. The daily missions also need the player's state: PlayerSystem
 * says which missions he has, and the Missions table says what they are. Methods that take points
 * or experience leave the search to the table.
 */
namespace Kelvarn.Systems;

using Kelvarn.Definitions;

/// <summary>What the player builds up: the base, research, levels and objectives.</summary>
public sealed partial class DefinitionSystem
{
    public Lod1Definitions Lod1Definitions => Tables.Lod1;

    public IReadOnlyDictionary<string, RoadDefinition> GetRoadDefinitions() => Tables.Roads;

    public ConvoyDefinition GetConvoyDefinition() => Tables.Convoys;

    /// <summary>A group of all that takes the player time, by its name.</summary>
    public QueueManagerDefinition? GetQueueManagerDefinition(string key) => Tables.QueueManagers.Find(key);

    public MonumentDefinition? GetMonumentDefinition(string key) => Tables.Monuments.Get(key);

    public IReadOnlyDictionary<string, ResearchDefinition> GetResearchDefinitions() => Tables.Research;

    public ResearchDefinition? GetResearchDefinition(string key) => Tables.Research.Get(key);

    /// <summary>
    /// Needs the key of a research group, since Highest keeps one entry for each group and not one
    /// for each level.
    /// </summary>
    public ResearchDefinition? GetMaxLevelResearchDefinitionByGroupKey(string key) => Tables.Research.Highest.Get(key);

    /// <summary>
    /// The type is compared with ResearchGroup, exactly and with regard to case. Each call walks
    /// the whole table and builds a new list, which is empty when nothing matches.
    /// </summary>
    public List<ResearchDefinition> GetAllResearchDefinitionsOfType(string type) =>
        [.. Tables.Research.Values.Where(research => research.ResearchGroup == type)];

    public IReadOnlyDictionary<string, ResearchTreeDefinition> GetAllResearchTreeDefinition() => Tables.ResearchTrees;

    public ResearchTreeDefinition? GetResearchTreeDefinition(string key) => Tables.ResearchTrees.Get(key);

    /// <summary>
    /// One building can have several trees, so each key leads to a list;
    /// GetResearchTreeDefinitionsByBuildingType returns just one of these lists.
    /// </summary>
    public IReadOnlyDictionary<string, List<ResearchTreeDefinition>> GetAllResearchTreeDefinitionsByBuildingType() =>
        Tables.ResearchTrees.ByBuilding.All;

    public IReadOnlyList<ResearchTreeDefinition> GetResearchTreeDefinitionsByBuildingType(string key) =>
        Tables.ResearchTrees.ByBuilding.Get(key);

    public IReadOnlyDictionary<string, ResearchBonusDefinition> GetAllResearchBonusDefinitions() => Tables.ResearchBonuses;

    public ResearchBonusDefinition? GetResearchBonusDefinition(string key) => Tables.ResearchBonuses.Get(key);

    public CategoryBackground? GetCategoryBackground(string key) => Tables.ResearchAssets.Find(key);

    /// <summary>
    /// The key is the prefix with the level right behind it: "abc_" and 12 give "abc_12". No
    /// separator is added, so the prefix must bring its own.
    /// </summary>
    public ExperienceLevel? GetExperienceLevel(int level, string prefix) => Tables.ExperienceLevels.Get($"{prefix}{level}");

    public int GetExperienceLevelRequired(int level, string prefix) =>
        Tables.ExperienceLevels.GetExperienceLevelRequired(level, prefix);

    /// <summary>
    /// Reads the same table as GetExperienceLevel, but wants the finished key. Nothing here limits
    /// the result to heroes; that depends on the key.
    /// </summary>
    public ExperienceLevel? GetHeroExperienceLevelDefinition(string key) => Tables.ExperienceLevels.Find(key);

    public ExperienceLevel? GetMaxExperienceLevel(string type) => Tables.ExperienceLevels.Highest.Get(type);

    /// <summary>
    /// Starts from the experience gained, not from a level, and maxLevel goes along to the table's
    /// search.
    /// </summary>
    public ExperienceLevel? GetExperienceLevelDefinitionByExperience(string type, long xp, int maxLevel) =>
        Tables.ExperienceLevels.GetExperienceLevelDefinitionByExperience(type, xp, maxLevel);

    /// <summary>
    /// Returns a number, not a definition, and takes the experience before the type, the reverse of
    /// GetExperienceLevelDefinitionByExperience. The compiler rejects swapped arguments because
    /// their types differ.
    /// </summary>
    public int GetPrevExperienceLevelDefinitionByXPRequired(long xp, string type) =>
        Tables.ExperienceLevels.GetPrevExperienceLevelDefinitionByXPRequired(xp, type);

    public IReadOnlyDictionary<string, VIPLevelDefinition> GetAllVIPLevelDefinitions() => Tables.VIPLevels;

    public VIPLevelDefinition? GetVIPLevelDefinition(string key) => Tables.VIPLevels.Get(key);

    /// <summary>
    /// For a player's points; GetVIPLevelDefinition is for when the level's key is already known.
    /// </summary>
    public VIPLevelDefinition? GetVIPLevelByPoints(long vipPoints) => Tables.VIPLevels.GetVIPLevelByPoints(vipPoints);

    public IReadOnlyDictionary<string, VIPBonusDefinition> GetAllVIPBonusDefinitions() => Tables.VIPBonuses;

    public VIPBonusDefinition? GetVIPBonusDefinition(string key) => Tables.VIPBonuses.Get(key);

    /// <summary>
    /// The index is keyed by the level as a number, and one level can have several bonuses.
    /// </summary>
    public IReadOnlyList<VIPBonusDefinition> GetVIPBonusDefinitionsByLevel(int level) => Tables.VIPBonuses.ByLevel.Get(level);

    /// <summary>The player's missions of the day, each under the id that it has for him.</summary>
    public IReadOnlyList<MissionDefinition> GetActiveDailyMissions() =>
        [.. PlayerSystem.Instance.PlayerDailyMissions.DailyMissionSets.Keys.SelectMany(GetActiveDailyMissionBySet)];

    /// <summary>
    /// Joins the player's missions in one set with their definitions. A set he doesn't have gives
    /// an empty list, and a mission whose definition is missing is left out. The "with" makes a
    /// copy, so the shared table keeps its own Id: a mission "m7" with DefinitionId "d3" comes back
    /// as d3's data under the Id "m7". To find the table's entry again, use the DefinitionId, not
    /// this Id.
    /// </summary>
    public IReadOnlyList<MissionDefinition> GetActiveDailyMissionBySet(string setId) =>
    [
        .. from mission in PlayerSystem.Instance.PlayerDailyMissions.DailyMissionSets.GetValueOrDefault(setId)?.Missions.Values ?? []
           let definition = Tables.Missions.Get(mission.DefinitionId)
           where definition is not null
           select definition with { Id = mission.MissionId },
    ];

    public IReadOnlyDictionary<string, ObjectiveDefinition> GetAllObjectivesDefinitions() => Tables.Objectives;

    public ObjectiveDefinition? GetObjectiveDefinition(string key) => Tables.Objectives.Get(key);

    /// <summary>
    /// Can return null instead of an empty list, so check before looping; the lists by building
    /// type and by VIP level are declared as never null.
    /// </summary>
    public IReadOnlyList<ObjectiveDefinition>? GetObjectivesDefinitionsByCategory(string category) =>
        Tables.Objectives.ByCategory.Find(category);

    public IReadOnlyDictionary<string, List<ObjectiveDefinition>> GetObjectivesGroupedByCategory() =>
        Tables.Objectives.ByCategory.All;

    /// <summary>
    /// Regular and zone mastery objectives are kept apart by the table, each with its own list of
    /// categories.
    /// </summary>
    public IReadOnlyList<ObjectiveDefinition> GetRegularObjectives() => Tables.Objectives.Regular;

    public IReadOnlyList<ObjectiveDefinition> GetZoneMasteryObjectives() => Tables.Objectives.ZoneMastery;

    public IReadOnlyList<string> GetRegularObjectiveCategories() => Tables.Objectives.RegularCategories;

    public IReadOnlyList<string> GetZoneMasteryObjectiveCategories() => Tables.Objectives.ZoneMasteryCategories;

    public bool IsZoneMasteryCategoryValid(string categoryName) => Tables.Objectives.IsZoneMasteryCategoryValid(categoryName);

    public IReadOnlyDictionary<string, ObjectiveCategoryDefinition> GetAllObjectiveCategoryDefinitions() =>
        Tables.ObjectiveCategories;

    public ObjectiveCategoryDefinition? GetObjectiveCategoryDefinition(string key) => Tables.ObjectiveCategories.Get(key);
}
