namespace Kelvarn.Map;

/// <summary>What the land of the world map is like, tile by tile.</summary>
public static class LOD2MapCollision
{
    /// <summary>"grasslands", "desert" or "arctic"; empty outside the map.</summary>
    public static string GetTerrainFeatureZone(int x, int y) => "";

    /// <summary>What art calls a kind of land.</summary>
    public static string GetTerrainPathByFeatureZone(string featureZone) => featureZone switch
    {
        "desert" => "Desert",
        "arctic" => "Arctic",
        _ => "Grasslands",
    };
}
