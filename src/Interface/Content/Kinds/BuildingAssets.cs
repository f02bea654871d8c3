/*
 * Finds the art of buildings for the places where they are shown: home base, world map, battle and
 * icons. Most methods pass the key on to a kind in AssetKinds, where PathOf tells the path, Load
 * hands over a template and returns an id, and Download only fetches. Map plots also depend on the
 * land at a coordinate, and battle buildings on whether they are destroyed.
 */
namespace Miravoll.Utility;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Miravoll.Assets;

/// <summary>Buildings on the player's own base.</summary>
public static class BuildingLOD1Asset
{
    public static string GetBuildingPath(string key) => AssetKinds.HomeBuildings.PathOf(key);

    public static AssetId GetBuildingObject(string key, Action<bool, Template?> completed) =>
        AssetKinds.HomeBuildings.Load(key, completed);

    /// <summary>
    /// Despite its name this calls Download, not Load: the caller gets neither a template nor an
    /// id, just word through the callback.
    /// </summary>
    public static void LoadBuildingObject(string key, Action? completed) => AssetKinds.HomeBuildings.Download(key, completed);
}

/// <summary>Buildings on the world map.</summary>
public static class BuildingLOD2Asset
{
    /// <summary>
    /// Stands in where the map names no zone. It has no case of its own in
    /// GetBuildingAssetNameByFeatureZone and ends in the default there.
    /// </summary>
    const string Usual = "grasslands";

    public static string GetBuildingPath(string key) => AssetKinds.MapBuildings.PathOf(key);

    public static AssetId GetBuildingObject(string key, Action<bool, Template?> completed) =>
        AssetKinds.MapBuildings.Load(key, completed);

    public static void LoadBuildingObject(string key, Action? completed) => AssetKinds.MapBuildings.Download(key, completed);

    /// <summary>
    /// Takes the same key as the whole building; the ruin comes from a kind of its own, not from
    /// another name within MapBuildings.
    /// </summary>
    public static AssetId GetDestroyedBuildingObject(string key, Action<bool, Template?> completed) =>
        AssetKinds.DestroyedMapBuildings.Load(key, completed);

    /// <summary>The ground below a building, as the land around is.</summary>
    public static AssetId GetBuildingLod2PlotObject(string key, Coord coord, Action<bool, Template?> completed) =>
        AssetKinds.MapPlots.Load(key, completed, GetBuildingAssetNameByFeatureZone(GetZoneName(coord)));

    /// <summary>
    /// Never returns null or an empty string, since the pattern lets through only a zone with at
    /// least one character.
    /// </summary>
    public static string GetZoneName(Coord coord) =>
        LOD2MapCollision.GetTerrainFeatureZone(coord.X, coord.Y) is { Length: > 0 } zone ? zone : Usual;

    /// <summary>
    /// Matches exactly, case included: "desert" gives Desert_Prefab_0, while "Desert", "grasslands"
    /// and any unknown zone give Grasslands_Prefab_0. A new kind of land therefore shows grass
    /// until it has a case here.
    /// </summary>
    public static string GetBuildingAssetNameByFeatureZone(string featureZone) => featureZone switch
    {
        "desert" => "Desert_Prefab_0",
        "arctic" => "Arctic_Prefab_0",
        _ => "Grasslands_Prefab_0",
    };
}

/// <summary>Buildings in battle, whole or destroyed.</summary>
public static class BuildingBattleAsset
{
    public static string GetBuildingPath(string key, bool destroyed) => Kind(destroyed).PathOf(key);

    public static AssetId GetBuildingObject(string key, bool destroyed, Action<bool, Template?> completed) =>
        Kind(destroyed).Load(key, completed);

    public static void LoadBuildingObject(string key, bool destroyed, Action? completed) =>
        Kind(destroyed).Download(key, completed);

    /// <summary>
    /// Path, load and download all choose through here, so the same flag leads to the same art in
    /// each of them.
    /// </summary>
    static AssetKind Kind(bool destroyed) => destroyed ? AssetKinds.DestroyedBattleBuildings : AssetKinds.BattleBuildings;
}

/// <summary>What surrounds a building while it is raised.</summary>
public static class ScaffoldingAsset
{
    public static AssetId GetScaffoldingObject(string key, Action<bool, Template?> completed) =>
        AssetKinds.Scaffoldings.Load(key, completed);
}

public static class BuildingAsset
{
    /// <summary>
    /// Puts the path together without asking AssetKinds: the key "wall" gives Buildings/wall, or
    /// Buildings_Destroyed/wall when destroyed. The key goes in as it is, with its case kept.
    /// </summary>
    public static string GetBuildingAssetPath(string key, bool destroyed) =>
        $"{(destroyed ? "Buildings_Destroyed" : "Buildings")}/{key}";

    public static AssetId GetBuildingSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.BuildingIcons.Show(key, uniqueId, completeAction);

    /// <summary>Shows that something can be built on a plot.</summary>
    public static void GetBuildablePlotFX(string assetName, Action<Template?> completeAction) =>
        AssetSystem.Instance.LoadResourceAsset(AssetKinds.BuildablePlots.Folder, assetName, completeAction);

    /// <summary>Celebrates a building that was raised.</summary>
    public static void GetCompleteUpgradeFX(string assetName, Action<Template?> completeAction) =>
        AssetSystem.Instance.LoadResourceAsset(AssetKinds.CompletedUpgrades.Folder, assetName, completeAction);
}

public static class FactionBuildings
{
    public static AssetId GetSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.FactionBuildings.Show(key, uniqueId, completeAction);
}
