namespace Kelvarn.Definitions;

/// <summary>A speed at which a battle can be watched.</summary>
public sealed class BattleSpeedup(Row row)
{
    public const string DefaultSpeedup = Speed1;
    public const string Speed1 = "speed_x1";
    public const string Speed2 = "speed_x2";
    public const string Speed3 = "speed_x3";
    public const string Speed4 = "speed_x4";

    public string Key { get; } = row.Key;
    public string Display { get; } = row.Text("display");
    public float Multiplier { get; } = row.Float("multiplier");
}

public sealed class BattleSpeedupTable()
    : Table<BattleSpeedup>("battle_speedup", "GetBattleSpeedup", row => new(row), rowName: "battle speedup definition")
{
    /// <summary>From the slowest to the fastest.</summary>
    public IReadOnlyList<BattleSpeedup> Sorted { get; private set; } = [];

    public override void Load(TuningReader tuning, Tables tables)
    {
        base.Load(tuning, tables);
        var sorted = Values.ToArray();
        Array.Sort(sorted, (one, other) => one.Multiplier.CompareTo(other.Multiplier));
        Sorted = sorted;
    }
}
