/*
 * Finds the effects of interface and battle by key and hands them over as templates. Each class
 * picks a kind from AssetKinds and calls its PathOf, Load or Download. For hits, explosions,
 * muzzle flashes and projectiles, the kind is first narrowed with For by vehicle type. Path, load
 * and download of one effect have to use the same type and key, or a download would prepare other
 * art than the load asks for.
 */
namespace Miravoll.Utility;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Miravoll.Assets;

public static class UIFXAsset
{
    /// <summary>
    /// Goes to AssetSystem directly with the kind's path and Name, because this callback takes just
    /// the template. The overload below goes through the kind's Load, whose callback gets a bool as
    /// well; the number of the lambda's parameters decides between the two.
    /// </summary>
    public static AssetId GetUIFXObjectDefault(string key, Action<Template?> completed) =>
        AssetSystem.Instance.LoadAsset(AssetKinds.InterfaceEffects.PathOf(key), AssetKinds.InterfaceEffects.Name, completed);

    public static AssetId GetUIFXObjectDefault(string key, Action<bool, Template?> completed) =>
        AssetKinds.InterfaceEffects.Load(key, completed);

    /// <summary>
    /// Same key and kind as the default effect, but with the second of the kind's names, so the
    /// kind needs at least two.
    /// </summary>
    public static AssetId GetUIFXObjectSecondary(string key, Action<bool, Template?> completed) =>
        AssetKinds.InterfaceEffects.Load(key, completed, AssetKinds.InterfaceEffects.Names[1]);
}

/// <summary>What flies when a building's yield is taken in.</summary>
public static class ResourceCollectionFXAsset
{
    public static AssetId GetResourceCollectionFXObjectDefault(string key, Action<bool, Template?> completed) =>
        AssetKinds.ResourceCollections.Load(key, completed);

    public static AssetId GetResourceCollectionFXObjectSecondary(string key, Action<bool, Template?> completed) =>
        AssetKinds.ResourceCollections.Load(key, completed, AssetKinds.ResourceCollections.Names[1]);
}

public static class GizmoAsset
{
    /// <summary>
    /// Shares its kind with ResourceCollectionFXAsset: the same key gives the same request as
    /// GetResourceCollectionFXObjectDefault, so a change to that kind touches both.
    /// </summary>
    public static AssetId GetGizmoFX(string key, Action<bool, Template?> completed) =>
        AssetKinds.ResourceCollections.Load(key, completed);

    public static AssetId GetRedLightFX(string key, Action<bool, Template?> completed) =>
        AssetKinds.RedLights.Load(key, completed);
}

public static class ShieldAsset
{
    public static AssetId GetShieldFX(string key, Action<bool, Template?> completed) => AssetKinds.Shields.Load(key, completed);
}

/// <summary>What is neither unit nor building and yet takes part in a battle.</summary>
public static class BattleAsset
{
    public static string GetEntityAssetPath(string key) => AssetKinds.SpecialEntities.PathOf(key);

    public static AssetId GetEntitySceneObject(string key, Action<bool, Template?> completed) =>
        AssetKinds.SpecialEntities.Load(key, completed);
}

/// <summary>Answers the player's finger in a battle.</summary>
public static class BattleTapAsset
{
    public static string GetBattleTapPath(string assetName) => AssetKinds.BattleTaps.PathOf(assetName);

    /// <summary>
    /// The asset name serves as the key of the kind, not as a name within it; "Valid" and "Invalid"
    /// below are two such keys.
    /// </summary>
    public static AssetId GetBattleTapFX(string assetName, Action<bool, Template?> completed) =>
        AssetKinds.BattleTaps.Load(assetName, completed);

    public static AssetId GetValidBattleTapFX(Action<bool, Template?> completed) => GetBattleTapFX("Valid", completed);

    public static AssetId GetInvalidBattleTapFX(Action<bool, Template?> completed) => GetBattleTapFX("Invalid", completed);
}

public static class HitsAsset
{
    /// <summary>
    /// One key stands for several effects here: the caller gets a list of ids, one callback and a
    /// dictionary of templates by name, in which a value may be null.
    /// </summary>
    public static IReadOnlyList<AssetId> GetHitFX(
        string key, string vehicleType, Action<bool, IReadOnlyDictionary<string, Template?>> completeAction) =>
        AssetKinds.Hits.For(vehicleType).LoadEach(key, completeAction);
}

public static class ExplosionAsset
{
    /// <summary>
    /// Takes the place of the caller's key for every vehicle type but "Tank" and "Flying", which
    /// are compared with their case.
    /// </summary>
    const string artilleryExplosionKey = "Artillery";

    /// <summary>
    /// All three methods send the key through KeyOf, so they agree on the art. With key "big", type
    /// "Tank" keeps "big", while type "Artillery" turns it into "Artillery".
    /// </summary>
    public static string GetExplosionFXPath(string key, string vehicleType) =>
        AssetKinds.Explosions.For(vehicleType).PathOf(KeyOf(key, vehicleType));

    public static AssetId GetExplosionFX(string key, string vehicleType, Action<bool, Template?> completeAction) =>
        AssetKinds.Explosions.For(vehicleType).Load(KeyOf(key, vehicleType), completeAction);

    public static void LoadExplosionFX(string key, string vehicleType, Action? completeAction) =>
        AssetKinds.Explosions.For(vehicleType).Download(KeyOf(key, vehicleType), completeAction);

    /// <summary>All artillery explodes alike.</summary>
    static string KeyOf(string key, string vehicleType) => vehicleType is "Tank" or "Flying" ? key : artilleryExplosionKey;
}

public static class MuzzleFlashAsset
{
    /// <summary>
    /// Unlike with explosions, the key is kept for every vehicle type; the type only decides which
    /// kind is asked.
    /// </summary>
    public static string GetMuzzleFlashAssetPath(string key, string vehicleType) =>
        AssetKinds.MuzzleFlashes.For(vehicleType).PathOf(key);

    public static AssetId GetMuzzleFlashFX(string key, string vehicleType, Action<bool, Template?> completed) =>
        AssetKinds.MuzzleFlashes.For(vehicleType).Load(key, completed);

    public static void LoadMuzzleFlashFX(string key, string vehicleType, Action? completed) =>
        AssetKinds.MuzzleFlashes.For(vehicleType).Download(key, completed);
}

public static class ProjectileAsset
{
    public static string GetProjectileFXPath(string key, string vehicleType) =>
        AssetKinds.Projectiles.For(vehicleType).PathOf(key);

    public static AssetId GetProjectileFX(string key, string vehicleType, Action<bool, Template?> completed) =>
        AssetKinds.Projectiles.For(vehicleType).Load(key, completed);

    /// <summary>
    /// Fetches through Download and returns no id, so a caller who wants the template still has to
    /// call GetProjectileFX, with the same key and type.
    /// </summary>
    public static void LoadProjectileFX(string key, string vehicleType, Action? completed) =>
        AssetKinds.Projectiles.For(vehicleType).Download(key, completed);
}
