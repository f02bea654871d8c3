namespace Kelvarn.Definitions;

/// <summary>A level of the player or of the heroes. The key is the track, "Player" or "Hero", and the level.</summary>
public sealed class ExperienceLevel(Row row)
{
    /// <summary>The track with its underscore, as in the key.</summary>
    public string Track { get; } = row.Key.Contains('_')
        ? row.Key[..(row.Key.IndexOf('_') + 1)]
        : throw new InvalidDataException($"The experience level '{row.Key}' has no track.");

    public int Level { get; } = LevelKey.Split(row.Key).Level;

    /// <summary>The total experience at which the level ends.</summary>
    public int XP { get; } = row.Int("XP");

    public int CostValue { get; } = row.Int("Cost");
    public int MissionsScaling { get; } = row.Int("PVE_Missions_Scaling");
    public int RewardScaling { get; } = row.Int("Mission_Reward_Scaling");
}

public sealed class ExperienceLevelDefinition()
    : Table<ExperienceLevel>("experience_levels", "GetExperienceLevel", row => new(row))
{
    public const string Player = "Player_";
    public const string Hero = "Hero_";

    readonly TableGroups<string, ExperienceLevel> byTrack = new("GetExperienceLevels");

    /// <summary>The level with the most experience on each track, by the track's prefix.</summary>
    public TableIndex<string, ExperienceLevel> Highest { get; } = new("GetMaxExperienceLevel");

    /// <summary>How many times a player of a level gets what missions, events and ranks bring.</summary>
    public int GetRewardScaling(long playerLevel) => Math.Max(Find($"{Player}{playerLevel}")?.RewardScaling ?? 1, 1);

    /// <summary>The experience at which a level ends, or a warning and 0.</summary>
    public int GetExperienceLevelRequired(int level, string prefix) =>
        Get($"{prefix}{level}", "GetExperienceLevelRequired")?.XP ?? 0;

    /// <summary>
    /// How much experience somebody has gathered on his level, and how much it takes. Whoever reached it while it asked for less is at
    /// its beginning.
    /// </summary>
    public (int Gained, int Span) GetProgress(int level, int experience, string prefix)
    {
        var floor = level > 1 ? GetExperienceLevelRequired(level - 1, prefix) : 0;
        return (Math.Max(experience - floor, 0), GetExperienceLevelRequired(level, prefix) - floor);
    }

    /// <summary>The level at which so much experience stands; nothing beyond the last or the highest allowed.</summary>
    public ExperienceLevel? GetExperienceLevelDefinitionByExperience(string type, long xp, int maxLevel) =>
        byTrack.Find(type)?.Where(level => level.Level <= maxLevel && level.XP > xp).MinBy(level => level.XP);

    /// <summary>The largest threshold of a track below an amount, or 0.</summary>
    public int GetPrevExperienceLevelDefinitionByXPRequired(long xp, string type) => this
        .Where(level => level.Key.StartsWith(type, StringComparison.Ordinal) && level.Value.XP > 0 && level.Value.XP < xp)
        .Select(level => level.Value.XP).DefaultIfEmpty().Max();

    protected override void Add(string key, ExperienceLevel level)
    {
        base.Add(key, level);
        byTrack.Add(level.Track, level);
        Highest.KeepHighest(level.Track, level, other => other.XP);
    }
}
