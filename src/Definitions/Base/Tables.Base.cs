namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    public Lod1Definitions Lod1 { get; } = new();

    public Table<RoadDefinition> Roads { get; } = new("roads", "GetRoadDefinition", row => new(row));

    public Table<MonumentDefinition> Monuments { get; } = new("monuments", "GetMonumentDefinition", row => new(row));
}

/// <summary>A road of the home base.</summary>
public sealed class RoadDefinition(Row row)
{
    public string RoadKey { get; } = row.Key;

    /// <summary>The level of the command centre from which the road is there.</summary>
    public int CommandCenterLevel { get; } = row.Int("CommandCenter_Level");
}

/// <summary>A monument on the world map.</summary>
public sealed class MonumentDefinition(Row row)
{
    public string MonumentName { get; } = row.Key;
    public string AssetName { get; } = row.Art("Asset_Name", AssetKinds.MapBuildings);
    public string LocalizationKey { get; } = row.Text("Localization_Key");
    public int Width { get; } = row.Int("Width");
    public int Height { get; } = row.Int("Height");
}
