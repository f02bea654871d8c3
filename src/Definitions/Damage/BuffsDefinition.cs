namespace Kelvarn.Definitions;

/// <summary>One value that a buff of the player changes.</summary>
public sealed class BuffsDefinition(Row row)
{
    public const string Ally = "Ally";

    public string Key { get; } = row.Key;

    /// <summary>The kind of thing, and which of its values.</summary>
    public string TargetDef { get; } = row.Text("Target_Def");

    public string TargetField { get; } = row.Text("Target_Field");

    /// <summary>Which thing of that kind; "all" for every one.</summary>
    public string TargetId { get; } = row.Text("Target_Id");

    public string BuffId { get; } = row.Link("Buff_Id", "buffs_types");

    /// <summary>It counts for the player's own side.</summary>
    public bool IsAlly { get; } = row.Text("Target_Buff") == Ally;
}

/// <summary>How the amount of a buff changes a value.</summary>
public sealed class BuffsTypesDefinition(Row row)
{
    public string BuffKey { get; } = row.Key;
    public string Type { get; } = row.Text("Type");
    public string Description { get; } = row.Text("Description");
}

public sealed class BuffsTable() : Table<BuffsDefinition>("buffs", "GetBuffsDefinition", row => new(row))
{
    readonly Dictionary<string, List<BuffsDefinition>> byType = [];

    /// <summary>What a buff changes; nothing for one that the table lacks.</summary>
    public IReadOnlyList<BuffsDefinition> GetBuffsDefinitionsByType(string buffId) =>
        byType.TryGetValue(buffId, out var buffs) ? buffs : [];

    protected override void Add(string key, BuffsDefinition buff)
    {
        base.Add(key, buff);
        if (!byType.TryGetValue(buff.BuffId, out var sameBuff))
            byType.Add(buff.BuffId, sameBuff = []);
        sameBuff.Add(buff);
    }
}
