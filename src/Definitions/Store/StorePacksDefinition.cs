namespace Kelvarn.Definitions;

using Kelvarn.Store;

/// <summary>Several things for one price.</summary>
public sealed class StorePacksDefinition(Row row)
{
    readonly List<StorePacksDefinition> childs = [];

    public string Name { get; } = row.Key;

    /// <summary>The pack that has to be bought first.</summary>
    public string UnlockedByPackId { get; } = row.Link("unlocked_by_pack_id", "store_packs");

    /// <summary>How often this one has to be bought before those that wait for it are on offer.</summary>
    public int UnlockedByAmount { get; } = row.Int("unlocked_by_amount");

    public string NameLocalizationKey { get; } = row.Text("localized_name");
    public string DescriptionLocalizationKey { get; } = row.Text("localized_desc");
    public string Sale { get; } = row.Text("sale");

    /// <summary>The banner that it is shown on.</summary>
    public string TemplateKey { get; } = row.Link("template", "headerTemplates");

    public string Worth { get; } = row.Text("worth");
    public StoreCost Cost { get; } = StoreCost.ParseStoreCost(row["cost"]);

    /// <summary>The things that its banner shows.</summary>
    public IReadOnlyList<StoreItem> Compact { get; } = ReadItems(row, "compact");

    public IReadOnlyList<StoreItem> Expanded { get; } = ReadItems(row, "expanded");

    public IEnumerable<StoreItem> AllItems => Compact.Concat(Expanded);

    public StorePacksDefinition? Parent { get; private set; }

    /// <summary>Those that wait for this one.</summary>
    public IReadOnlyList<StorePacksDefinition> Childs => childs;

    internal void Follow(StorePacksDefinition parent)
    {
        Parent = parent;
        parent.childs.Add(this);
    }

    static List<StoreItem> ReadItems(Row row, string field) =>
        row.Has(field) ? [.. row[field].Items.Select(item => new StoreItem(item))] : [];
}

public sealed class StorePackTable() : Table<StorePacksDefinition>("store_packs", "GetStorePacksDefinition", row => new(row))
{
    public override void Load(TuningReader tuning, Tables tables)
    {
        base.Load(tuning, tables);
        foreach (var pack in Values)
        {
            if (Find(pack.UnlockedByPackId) is { } parent)
                pack.Follow(parent);
        }
    }
}
