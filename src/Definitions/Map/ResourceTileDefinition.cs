namespace Kelvarn.Definitions;

/// <summary>A field on the map from which trucks bring goods.</summary>
public sealed class ResourceTileDefinition(Row row)
{
    /// <summary>The type of those that trucks dig; others hold crates.</summary>
    public const string ResourceType = "resource";

    /// <summary>What comes out of each of those crates, for every tier of the field.</summary>
    public const string Crate = "field";

    public string ResourceKey { get; } = row.Key;
    public int Id { get; } = row.Int("ID");
    public string LocalizationKey { get; } = row.Text("Localization_Key");
    public int Tier { get; } = row.Int("Tile_Tier");
    public string TileType { get; } = row.Text("Tile_Type");
    public bool HoldsCrates => !TileType.Equals(ResourceType, StringComparison.OrdinalIgnoreCase);

    /// <summary>What it gives.</summary>
    public string Type { get; } = row.Link("Output_Type", "inventoryItems");

    public int Amount { get; } = row.Int("Output_Max");
    public float ConvoyHarvestSeconds { get; } = row.Float("Convoy_Harvest_Seconds");
    public string AssetName { get; } = row.Art("Asset_Name", AssetKinds.MapBuildings);
    public string DestroyedAssetName { get; } = row.Art("Destroyed_Asset_Name", AssetKinds.DestroyedMapBuildings);

    /// <summary>For bonuses that only some fields get.</summary>
    public IReadOnlyDictionary<string, string> Properties { get; } =
        new Dictionary<string, string> { ["ResourceType"] = row.Link("Output_Type", "inventoryItems") };
}
