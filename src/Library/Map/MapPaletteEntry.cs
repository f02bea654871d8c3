namespace XKCore;

using Kelvarn;
using Kelvarn.Engine;
using Kelvarn.Map;
using Miravoll.Utility;

public enum MapTileLoaderError
{
    None,
    AssetMissingFromBundle,
    AssetBundleNotFound,
    InvalidPaletteKey,
}

/// <summary>One kind of ground, and its tiles once they are loaded.</summary>
public sealed class MapPaletteEntry
{
    /// <summary>The only climate in which it occurs; empty when it does in all.</summary>
    public string FeatureZone { get; init; } = "";

    /// <summary>What stands for it in pictures of maps.</summary>
    public Colour Color { get; init; } = Colour.White;

    /// <summary>What the folder with its tiles is called in that of each climate.</summary>
    public string AssetBundle { get; init; } = "";

    public bool IsHabitable { get; init; } = true;

    public bool IsWater { get; init; }

    /// <summary>Its tiles by climate; none before they are loaded.</summary>
    public IReadOnlyDictionary<string, MapTilePrefabs>? TilePrefabZones { get; private set; }

    /// <summary>Loads its tiles at once, unless that was done. Without climates there is nothing to load yet.</summary>
    public void LoadPrefabForTile(
        string rootPath, IReadOnlyList<string> featureZones, Action<Result<MapTileLoaderError>> onLoad)
    {
        if (FeatureZone.Length > 0)
            featureZones = [FeatureZone];
        if (TilePrefabZones is null && featureZones.Count > 0)
        {
            TilePrefabZones = featureZones.Distinct().ToDictionary(
                zone => zone, zone => MapTilePrefabs.Load($"{rootPath}/{zone}/{AssetBundle}"));
        }
        onLoad(Result<MapTileLoaderError>.Create());
    }

    /// <summary>One of its tiles; nothing when there is none.</summary>
    /// <param name="variationSeed">The same number always gives the same tile.</param>
    /// <param name="variation">Which of the tiles that end alike it is.</param>
    public Template? GetTilePrefab(ContourType contour, string featureZone, uint variationSeed, out byte variation)
    {
        variation = 0;
        if (TilePrefabZones is not { Count: > 0 })
        {
            Log.Error("No tile zones found in the Map Palette entry!");
            return null;
        }
        var tiles = TilePrefabZones.GetValueOrDefault(featureZone) ?? TilePrefabZones.Values.First();
        var fitting = tiles.Of(contour);
        if (fitting.Count > 0)
        {
            variation = (byte)(variationSeed % fitting.Count);
            return fitting[variation];
        }
        Log.Error("Tileset found with no entries!   Attempting to Fall back to Center Prefab but this is Bad!");
        return tiles.CenterPrefabs.FirstOrDefault();
    }
}
