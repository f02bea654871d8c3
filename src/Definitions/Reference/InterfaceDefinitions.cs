namespace Kelvarn.Definitions;

/// <summary>A picture or effect of the interface, by the name that screens have for it.</summary>
public sealed class UIAssetsDefinition(Row row)
{
    public string Name { get; } = row.Key;
    public string Type { get; } = row.Text("Type");
    public string Thumbnail { get; } = row.Art("Asset_Name", AssetKinds.Icons);
}

/// <summary>What is said about a part of the interface: a few words, and more of them.</summary>
public sealed class UIDescriptionsDefinition(Row row)
{
    public string Name { get; } = row.Text("name");
    public string Tip { get; } = row.Text("tip");
    public string Description { get; } = row.Text("description");
}

/// <summary>The descriptions stand in a list, each with its name.</summary>
public sealed class UIDescriptionTable() : Table<UIDescriptionsDefinition>(
    "description", "GetUIDescriptionDefinition", row => new(row))
{
    public override void Load(TuningReader tuning, Tables tables)
    {
        foreach (var row in tuning.Read("description").ItemsOrNone.Where(row => row.IsMap))
        {
            var description = new UIDescriptionsDefinition(row);
            Add(description.Name, description);
        }
    }
}
