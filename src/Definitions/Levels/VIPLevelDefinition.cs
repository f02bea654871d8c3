namespace Kelvarn.Definitions;

/// <summary>A VIP level. The key is "VIP_" and the level.</summary>
public sealed class VIPLevelDefinition(Row row)
{
    public const string VIP_Key_Prefix = "VIP_";

    public string KeyName { get; } = row.Key;
    public int Level { get; } = LevelKey.Number(row.Key.Replace(VIP_Key_Prefix, ""));

    /// <summary>The points at which the level ends. The last has no end.</summary>
    public long VIPPoints { get; } = row.Long("VIP_Points") is not 0 and var points ? points : long.MaxValue;

    /// <summary>How long whoever reaches it is a VIP for nothing, in seconds.</summary>
    public long VIPTime { get; } = row.Long("VIP_Time_Seconds");
}

public sealed class VIPLevelTable() : Table<VIPLevelDefinition>("vip_levels", "GetVIPLevelDefinition", row => new(row))
{
    public VIPLevelDefinition? Highest { get; private set; }

    public override void Load(TuningReader tuning, Tables tables)
    {
        base.Load(tuning, tables);
        Highest = Values.MaxBy(level => level.Level);
    }

    /// <summary>The level at which so many points stand.</summary>
    public VIPLevelDefinition? GetVIPLevelByPoints(long vipPoints) =>
        Values.Where(level => level.VIPPoints > vipPoints && level.VIPPoints < long.MaxValue).MinBy(level => level.VIPPoints)
        ?? Highest;

    /// <summary>How many points somebody of this level has gathered on it, and how many it takes; none is a level without any.</summary>
    public (long Gained, long Span) GetProgress(int level, long vipPoints)
    {
        var floor = Find($"{VIPLevelDefinition.VIP_Key_Prefix}{level - 1}")?.VIPPoints ?? 0;
        var gained = vipPoints - floor;
        return (gained, Find($"{VIPLevelDefinition.VIP_Key_Prefix}{level}") is { } own ? own.VIPPoints - floor : gained);
    }
}

/// <summary>A bonus that players of a VIP level have.</summary>
public sealed class VIPBonusDefinition(Row row)
{
    public string Key { get; } = row.Key;
    public int VIPLevel { get; } = row.Int("VIP_Level");

    /// <summary>The key of the bonus.</summary>
    public string BonusType { get; } = row.Link("Bonus_Type", "research_bonus");

    /// <summary>What the player gets of it.</summary>
    public float BonusMinValue { get; } = row.Float("Bonus_Min_Value");

    public float BonusMaxValue { get; } = row.Float("Bonus_Max_Value");
}

public sealed class VIPBonusTable() : Table<VIPBonusDefinition>("vip_bonus", "GetVIPBonusDefinition", row => new(row))
{
    public TableGroups<int, VIPBonusDefinition> ByLevel { get; } = new("GetVIPBonusDefinitionsByLevel", "definitions, level");

    protected override void Add(string key, VIPBonusDefinition bonus)
    {
        base.Add(key, bonus);
        ByLevel.Add(bonus.VIPLevel, bonus);
    }
}

public sealed partial class Tables
{
    public ExperienceLevelDefinition ExperienceLevels { get; } = new();

    public VIPLevelTable VIPLevels { get; } = new();

    public VIPBonusTable VIPBonuses { get; } = new();
}
