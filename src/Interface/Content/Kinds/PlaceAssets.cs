/*
 * Gets what places are made of: terrains, battle intros and ambient people as templates, points of
 * interest and the world map as sprites, and the relocation effect from the resources. For
 * terrains and intros, the path getter, GetSceneObject and LoadSceneObject build on the same key
 * and so speak of the same asset. Sprites go through Show and are recorded by uniqueId; templates
 * are not, so each call asks the asset system again.
 */
namespace Miravoll.Utility;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Miravoll.Assets;

/// <summary>The land on which the player's base stands, by what grows there.</summary>
public static class LOD1TerrainAsset
{
    public static string GetTerrainAssetPath(string featureZone) => AssetKinds.HomeTerrains.PathOf(featureZone);

    /// <summary>
    /// Hands the template to the callback, with a flag for success; the template can be null.
    /// </summary>
    public static AssetId GetSceneObject(string featureZone, Action<bool, Template?> completed) =>
        AssetKinds.HomeTerrains.Load(featureZone, completed);

    /// <summary>
    /// Only downloads, despite its name: the callback gets no template and no word of success.
    /// GetSceneObject has to follow to get the terrain itself.
    /// </summary>
    public static void LoadSceneObject(string featureZone, Action? completed) =>
        AssetKinds.HomeTerrains.Download(featureZone, completed);
}

/// <summary>The land on which a battle is fought.</summary>
public static class BattleTerrainAsset
{
    public static string GetTerrainAssetPath(string key) => AssetKinds.BattleTerrains.PathOf(key);

    public static AssetId GetSceneObject(string key, Action<bool, Template?> completed) =>
        AssetKinds.BattleTerrains.Load(key, completed);

    /// <summary>
    /// Downloads ahead of GetSceneObject and hands over nothing.
    /// </summary>
    public static void LoadSceneObject(string key, Action? completed) => AssetKinds.BattleTerrains.Download(key, completed);
}

/// <summary>What is seen while a battle begins.</summary>
public static class BattleIntroAnimationAsset
{
    public static string GetAnimationAssetPath(string key) => AssetKinds.BattleIntros.PathOf(key);

    public static AssetId GetSceneObject(string key, Action<bool, Template?> completed) =>
        AssetKinds.BattleIntros.Load(key, completed);

    /// <summary>
    /// Downloads only; the intro itself comes from GetSceneObject with the same key.
    /// </summary>
    public static void LoadSceneObject(string key, Action? completed) => AssetKinds.BattleIntros.Download(key, completed);
}

/// <summary>People who give life to the player's base.</summary>
public static class AmbientAnimationsLOD1
{
    public static AssetId GetActorObjectDefault(string key, Action<bool, Template?> completed) =>
        AssetKinds.AmbientCharacters.Load(key, completed);
}

public static class PointOfInterestAsset
{
    public static AssetId GetPointOfInterestSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.PointsOfInterest.Show(key, uniqueId, completeAction);
}

/// <summary>The map of the whole world, in one piece from afar and in four pieces from nearer.</summary>
public static class LOD3MapAsset
{
    /// <summary>
    /// The key of the whole map from afar. Image names repeat under both keys: "image_1" is the
    /// water here and the upper left piece under Near, so a name means nothing without its key.
    /// </summary>
    const string Far = "map_0";
    const string Near = "map_1";

    /// <summary>
    /// Does the same as GetLevel2Asset; the level lies only in the key that the caller passes. An
    /// object that shows the named image already gets no callback.
    /// </summary>
    public static AssetId GetLevel1Asset(string key, int uniqueId, string assetName, Action<Sprite?> completeAction) =>
        AssetKinds.MapBackgrounds.Show(key, uniqueId, completeAction, assetName);

    public static AssetId GetLevel2Asset(string key, int uniqueId, string assetName, Action<Sprite?> completeAction) =>
        AssetKinds.MapBackgrounds.Show(key, uniqueId, completeAction, assetName);

    /// <summary>
    /// Background, overlay and water each need an object with its own uniqueId, since Show keeps
    /// one picture for an id and a second layer would take the place of the first.
    /// </summary>
    public static AssetId GetLOD3MapDetail1BackgroundAsset(int uniqueId, Action<Sprite?> completeAction) =>
        GetLevel1Asset(Far, uniqueId, "image_0", completeAction);

    public static AssetId GetLOD3MapDetail1OverlayAsset(int uniqueId, Action<Sprite?> completeAction) =>
        GetLevel1Asset(Far, uniqueId, "image_0_Overlay", completeAction);

    public static AssetId GetLOD3MapDetail1WaterAsset(int uniqueId, Action<Sprite?> completeAction) =>
        GetLevel1Asset(Far, uniqueId, "image_1", completeAction);

    /// <summary>
    /// The four pieces are numbered row by row from the top: 1 and 2 above, 3 and 4 below. Each
    /// overlay has the name of its piece with "_Overlay" behind it.
    /// </summary>
    public static AssetId GetLOD3MapDetail2UpperLeftAsset(int uniqueId, Action<Sprite?> completeAction) =>
        GetLevel2Asset(Near, uniqueId, "image_1", completeAction);

    public static AssetId GetLOD3MapDetail2UpperLeftOverlayAsset(int uniqueId, Action<Sprite?> completeAction) =>
        GetLevel2Asset(Near, uniqueId, "image_1_Overlay", completeAction);

    public static AssetId GetLOD3MapDetail2UpperRightAsset(int uniqueId, Action<Sprite?> completeAction) =>
        GetLevel2Asset(Near, uniqueId, "image_2", completeAction);

    public static AssetId GetLOD3MapDetail2UpperRightOverlayAsset(int uniqueId, Action<Sprite?> completeAction) =>
        GetLevel2Asset(Near, uniqueId, "image_2_Overlay", completeAction);

    public static AssetId GetLOD3MapDetail2LowerLeftAsset(int uniqueId, Action<Sprite?> completeAction) =>
        GetLevel2Asset(Near, uniqueId, "image_3", completeAction);

    public static AssetId GetLOD3MapDetail2LowerLeftOverlayAsset(int uniqueId, Action<Sprite?> completeAction) =>
        GetLevel2Asset(Near, uniqueId, "image_3_Overlay", completeAction);

    public static AssetId GetLOD3MapDetail2LowerRightAsset(int uniqueId, Action<Sprite?> completeAction) =>
        GetLevel2Asset(Near, uniqueId, "image_4", completeAction);

    public static AssetId GetLOD3MapDetail2LowerRightOverlayAsset(int uniqueId, Action<Sprite?> completeAction) =>
        GetLevel2Asset(Near, uniqueId, "image_4_Overlay", completeAction);
}

/// <summary>
/// The effect has a fixed path instead of a key and a kind. No id comes back, and the callback has
/// no success flag, so a missing effect can show only as null.
/// </summary>
public static class RelocateAsset
{
    /// <summary>Shows where a base will be moved to.</summary>
    public static void GetRelocateFX(Action<Template?> completeAction) =>
        AssetSystem.Instance.LoadResourceAsset("FX/Selection/Relocate", "FX_Prefab_0", completeAction);
}
