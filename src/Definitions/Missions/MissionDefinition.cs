/*
 * Defines the daily missions, the names of the places and actions to which they lead, and the sets
 * into which a day is divided. Missions come from table rows through the constructor that takes a
 * Row. MissionSetTable loads the sets by itself, from a plain list, and finds them by position or
 * by id. Guide compares the action names with those of objectives, so they matter beyond missions.
 */
namespace Kelvarn.Definitions;

/// <summary>A short task for one day.</summary>
public sealed record MissionDefinition(string Id)
{
    // Where a mission leads the player.
    public const string PlayerLevelUp = "PlayerLevelUp";
    public const string GuildFullscreen = "GuildFullscreen";
    public const string FindFogTile = "FindFogTile";
    /// <summary>
    /// Guide looks for objectives with this action when the builders need long and the player can
    /// fight.
    /// </summary>
    public const string FindPVEBase = "FindPVEBase";
    public const string FindPVPBase = "FindPVPBase";
    public const string LOD2 = "LOD2";
    public const string LOD1 = "LOD1";
    public const string ResourceGeneration = "ResourceGeneration";
    public const string BuildAction = "Build";
    public const string EquipParts = "EquipParts";
    public const string GoToZone = "GoToZone";
    public const string UpgradeAction = "Upgrade";
    public const string TrainUnitAction = "TrainUnit";
    /// <summary>
    /// Guide puts this before training when the player can't fight but a garage is free for a hero.
    /// The text has to match an objective's Action exactly, including case.
    /// </summary>
    public const string RepairHeroAction = "RepairHero";
    public const string RelocateToZoneAction = "RelocateToZone";
    public const string HeroFullscreen = "HeroFullscreen";
    public const string ResearchFullscreen = "ResearchFullscreen";
    public const string QueueManagerTrainingSection = "QueueManagerTrainingSection";
    public const string QueueManagerRepairSection = "QueueManagerRepairSection";
    public const string QueueManagerTasksSection = "QueueManagerTasksSection";
    public const string LOD1ResourceArea = "LOD1ResourceArea";
    public const string BuildingPrefix = "Building";

    /// <summary>After these follows a group of zones, or a building.</summary>
    public const string ZoneStringSeparator = "GoToZone_", BuildingStringSeparator = "Building_";

    /// <summary>
    /// Goes through the primary constructor, as a record's other constructors must, and then fills
    /// in the rest. A mission made from an Id alone keeps zeros, false and empty texts instead.
    /// </summary>
    public MissionDefinition(Row row) : this(row.Key)
    {
        CCLevelMultiplier = row.Float("CC_Level_Multiplier");
        TrackingBaseRequirement = row.Int("Tracking_Base_Requirement");
        TrackingKey = row.Art("Tracking_Key", AssetKinds.Deeds);
        DisplayTextLocalizationKey = row.Text("Display_Text_Localization_Key");
        Reward = row.Link("Reward", "recipes");
        ActionKey = row.Text("Action_Key");
        ScalingType = row.Text("Scaling_Type");
        MinRequirementMultiplier = row.Float("Min_Requirement_Multiplier");
        MaxRequirementMultiplier = row.Float("Max_Requirement_Multiplier");
        InfoKey = row.Text("Info_Key");
        TutorialMission = row.Flag("Tutorial_Mission");
    }

    public float CCLevelMultiplier { get; init; }
    public int TrackingBaseRequirement { get; init; }

    /// <summary>The counter that the mission follows.</summary>
    public string TrackingKey { get; init; } = "";

    public string DisplayTextLocalizationKey { get; init; } = "";
    public string Reward { get; init; } = "";
    public string ActionKey { get; init; } = "";
    public string ScalingType { get; init; } = "";
    public float MinRequirementMultiplier { get; init; }
    public float MaxRequirementMultiplier { get; init; }
    public string InfoKey { get; init; } = "";
    public bool TutorialMission { get; init; }
}

/// <summary>A stretch of the day that has missions of its own.</summary>
public sealed class MissionSetDefinition(Row row)
{
    /// <summary>
    /// Taken from a field of the entry and not from the row's key, unlike the Id of a mission.
    /// </summary>
    public string Id { get; } = row.Text("id");
    /// <summary>
    /// Stays the text of the table; nothing is parsed or checked when the row is read.
    /// </summary>
    public string StartTime { get; } = row.Text("start_time");
    public int DurationHours { get; } = row.Int("duration_hours");
    public string CompletionReward { get; } = row.Link("completion_reward", "recipes");
    public string Template { get; } = row.Link("template", "headerTemplates");
}

public sealed class MissionSetTable : ITuningTable
{
    /// <summary>
    /// Keeps the order of loading beside the keys, so one collection serves both forms of Get.
    /// </summary>
    readonly OrderedDictionary<string, MissionSetDefinition> sets = [];

    public IReadOnlyList<MissionSetDefinition> All => sets.Values;

    /// <summary>
    /// Positions start at 0: with three sets, 0 to 2 are found, while -1 and 3 log a warning and
    /// give null. Callers have to expect that null.
    /// </summary>
    public MissionSetDefinition? Get(int index)
    {
        if (index >= 0 && index < sets.Count)
            return sets.GetAt(index).Value;
        Log.Warning($"[GetMissionPeriodDefinition]Could not get definition, index={index}");
        return null;
    }

    /// <summary>
    /// An unknown key logs a warning and gives null, but a null key throws.
    /// </summary>
    public MissionSetDefinition? Get(string key)
    {
        if (sets.TryGetValue(key, out var set))
            return set;
        Log.Warning($"[GetMissionPeriodDefinition]Could not get definition, key={key}");
        return null;
    }

    public void Load(TuningReader tuning, Tables tables)
    {
        // Entries that aren't maps are skipped and use up no position: of a map, a plain value and
        // another map, the second map gets index 1.
        foreach (var row in tuning.Read("mission_sets").ItemsOrNone.Where(row => row.IsMap))
        {
            var set = new MissionSetDefinition(row);
            // Add throws on an id that is there already, so ids have to be unique and the same
            // sets can't be loaded twice into one table.
            sets.Add(set.Id, set);
        }
    }
}
