namespace Kelvarn.Map;

using Kelvarn.Engine;

/// <summary>What the land of the world map is like, tile by tile. The grid of one map is held at a time.</summary>
public static class LOD2MapCollision
{
    /// <summary>Where the maps lie.</summary>
    public const string Root = "LOD2_Maps/";

    static Held Current => Game.Current.GetOrCreate<Held>();

    /// <summary>Loads a map's grid, unless it is there already.</summary>
    /// <param name="mapWidth">Tiles in a row.</param>
    public static void Read(string mapCollisionAsset, int mapWidth)
    {
        if (IsAlreadyLoaded(mapCollisionAsset))
            return;
        (Current.Asset, Current.Grid) = ("", null);
        if (Assets.Current.Find<byte[]>(mapCollisionAsset) is not { } grid || mapWidth <= 0)
        {
            Log.Error($"Error loading Map Collision Asset File: {mapCollisionAsset}");
            return;
        }
        (Current.Asset, Current.Grid) = (mapCollisionAsset, new MapCollision(grid, mapWidth));
    }

    public static bool IsAlreadyLoaded(string mapCollisionAsset) => Current.Grid is not null && Current.Asset == mapCollisionAsset;

    /// <summary>Whether something can stand there. Outside the map nothing can.</summary>
    public static bool IsTerrainAvailable(int x, int y, bool ignoreProps = false, bool ignoreWater = false) =>
        Current.Grid?.IsTerrainAvailable(x, y, ignoreProps, ignoreWater) == true;

    public static bool IsWater(int x, int y) =>
        !IsTerrainAvailable(x, y, ignoreProps: true) && IsTerrainAvailable(x, y, ignoreProps: true, ignoreWater: true);

    /// <summary>"grasslands", "desert" or "arctic"; empty outside the map.</summary>
    public static string GetTerrainFeatureZone(int x, int y) => Current.Grid?.GetTerrainFeatureZone(x, y) ?? "";

    /// <summary>What art calls a kind of land.</summary>
    public static string GetTerrainPathByFeatureZone(string featureZone) => MapCollision.GetTerrainPathByFeatureZone(featureZone);

    sealed class Held
    {
        public string Asset { get; set; } = "";

        public MapCollision? Grid { get; set; }
    }
}
