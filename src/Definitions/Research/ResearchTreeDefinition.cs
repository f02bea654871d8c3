namespace Kelvarn.Definitions;

/// <summary>Researches in three columns, and which of them needs which.</summary>
public sealed class ResearchTreeDefinition
{
    public const string skillSufix = "_skill";
    public const string dependencySufix = "_dependency";

    const int Columns = 3;

    readonly Dictionary<string, ResearchTreeSlot> slots = [];
    readonly Dictionary<string, int> dependencies = [];

    public ResearchTreeDefinition(Row row)
    {
        Key = row.Key;
        BuildingType = row.Link("building_type", "buildings");
        LocalizationKey = row.Text("localization_key");
        // Fields that start with a column and a row are cells. Others, and cells that hold nothing, don't count.
        var cells = new OrderedDictionary<string, string>();
        foreach (var field in row.EntriesOrNone)
        {
            if (field.Value.ToString() is not { Length: > 0 } content || !SlotKeyToCoords(field.Key, out var x, out var y))
                continue;
            TreeSize = Math.Max(TreeSize, x + Columns * (y - 1));
            cells.Add(field.Key, content);
        }
        foreach (var (cell, content) in cells)
        {
            if (!cell.Contains(dependencySufix))
                AddSlot(cell, content, cells);
        }
    }

    public string Key { get; }

    /// <summary>The building whose screen shows the tree.</summary>
    public string BuildingType { get; }

    public string LocalizationKey { get; }
    public IReadOnlyDictionary<string, ResearchTreeSlot> Slots => slots;

    /// <summary>For slots that others need: how many rows below the first of those stands.</summary>
    public IReadOnlyDictionary<string, int> Dependencies => dependencies;

    /// <summary>How many cells there are up to the last one in use.</summary>
    public int TreeSize { get; }

    public static string BuildSkillSlotKey(int x, int y) => $"{x}_{y}{skillSufix}";

    public static string BuildDependencySlotKey(int x, int y) => $"{x}_{y}{dependencySufix}";

    public static bool SlotKeyToCoords(string key, out int x, out int y)
    {
        x = y = 0;
        return key.Split('_') is [var column, var row, ..] && int.TryParse(column, out x) && int.TryParse(row, out y);
    }

    void AddSlot(string cell, string researchGroup, OrderedDictionary<string, string> cells)
    {
        SlotKeyToCoords(cell, out var x, out var y);
        if (slots.ContainsKey(BuildSkillSlotKey(x, y)))
            return;
        var needed = cells.GetValueOrDefault(BuildDependencySlotKey(x, y), "");
        if (needed.Length > 0)
        {
            SlotKeyToCoords(needed, out _, out var neededRow);
            dependencies.TryAdd(needed, y - neededRow);
        }
        slots.Add(cell, new ResearchTreeSlot(cell, x, y, researchGroup, needed));
    }
}

/// <param name="dependencySlotId">The slot that has to be researched before; empty when none has to.</param>
public sealed record ResearchTreeSlot(string slotId, int xPos, int yPos, string researchGroup, string dependencySlotId);

public sealed class ResearchTreeTable()
    : Table<ResearchTreeDefinition>("research_trees", "GetResearchTreeDefinition", row => new(row))
{
    /// <summary>The trees of each building.</summary>
    public TableGroups<string, ResearchTreeDefinition> ByBuilding { get; } = new("GetResearchTreeDefinitionsByBuildingType");

    protected override void Add(string key, ResearchTreeDefinition tree)
    {
        base.Add(key, tree);
        ByBuilding.Add(tree.BuildingType, tree);
    }
}
