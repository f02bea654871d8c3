/*
 * Loads the templates of artillery, drones, tanks, aircraft, convoys and troops, and the pictures
 * of troops. GetSceneObject hands over templates, while the LoadSceneObject methods only download,
 * so that a later request finds the asset there; the path getters name the same asset for the same
 * key. Most kinds load one template, but convoys and troops load all their looks at once and
 * return an id for each load. Troop pictures go through Show and are recorded by uniqueId.
 */
namespace Miravoll.Utility;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Miravoll.Assets;

/// <summary>Artillery.</summary>
public static class VehicleAsset
{
    public static string GetVehicleAssetPath(string key) => AssetKinds.Artillery.PathOf(key);

    public static AssetId GetSceneObject(string key, Action<bool, Template?> completed) =>
        AssetKinds.Artillery.Load(key, completed);

    /// <summary>
    /// The callback tells only that the download is over; it carries neither template nor success.
    /// </summary>
    public static void LoadSceneObject(string key, Action? completed) => AssetKinds.Artillery.Download(key, completed);
}

/// <summary>What takes off from where it stands.</summary>
public static class DroneAsset
{
    public static string GetDroneAssetPath(string key) => AssetKinds.Drones.PathOf(key);

    public static AssetId GetSceneObject(string key, Action<bool, Template?> completed) => AssetKinds.Drones.Load(key, completed);

    public static void LoadSceneObject(string key, Action? completed) => AssetKinds.Drones.Download(key, completed);
}

public static class TankAsset
{
    public static string GetTankAssetPath(string key) => AssetKinds.Tanks.PathOf(key);

    public static AssetId GetSceneObject(string key, Action<bool, Template?> completed) => AssetKinds.Tanks.Load(key, completed);

    public static void LoadSceneObject(string key, Action? completed) => AssetKinds.Tanks.Download(key, completed);

    /// <summary>
    /// Abilities are a kind of their own, with their own keys: the path of a tank says nothing
    /// about that of its effect.
    /// </summary>
    public static string GetTankAbilityFXPath(string key) => AssetKinds.SpecialAbilities.PathOf(key);

    public static AssetId GetTankAbilityFX(string key, Action<bool, Template?> completed) =>
        AssetKinds.SpecialAbilities.Load(key, completed);

    /// <summary>
    /// Downloads the effect only; GetTankAbilityFX hands it over.
    /// </summary>
    public static void LoadTankAbilityFX(string key, Action? completed) => AssetKinds.SpecialAbilities.Download(key, completed);
}

public static class AircraftAsset
{
    public static AssetId GetSceneObject(string key, Action<bool, Template?> completed) =>
        AssetKinds.Aircraft.Load(key, completed);
}

public static class ConvoyAsset
{
    public static IReadOnlyList<string> convoyAssetNames => AssetKinds.Convoys.Names;

    /// <summary>
    /// Loads every look of the convoy but passes on only the one under the kind's usual name. If
    /// that one is missing, the callback gets true with a null template, so check both. The ids of
    /// all the loads come back, not just that of the template passed on.
    /// </summary>
    public static IReadOnlyList<AssetId> GetResourceConvoy(string assetName, Action<bool, Template?> completed) =>
        AssetKinds.Convoys.LoadEach(assetName, (success, trucks) =>
            completed(success, success ? trucks.GetValueOrDefault(AssetKinds.Convoys.Name) : null));
}

/// <summary>Troops: on the player's side, and on the enemy's.</summary>
public static class UnitAsset
{
    public static IReadOnlyList<string> unitAssetNames => AssetKinds.Units.Names;

    public static string GetUnitAssetPath(string key) => AssetKinds.Units.PathOf(key);

    /// <summary>
    /// The dictionary goes to the callback as it comes, keyed by the names in unitAssetNames.
    /// Single templates in it may be null.
    /// </summary>
    public static IReadOnlyList<AssetId> GetSceneObject(
        string key, Action<bool, IReadOnlyDictionary<string, Template?>> completed) =>
        AssetKinds.Units.LoadEach(key, completed);

    /// <summary>
    /// This and the two pictures below call back with null when the object shows them already, so
    /// null alone doesn't mean that the load failed.
    /// </summary>
    public static AssetId GetUnitThumbnail(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.TroopThumbnails.Show(key, uniqueId, completeAction, tellsWhenShown: true);

    public static AssetId GetTroopVehicleSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.TroopVehicles.Show(key, uniqueId, completeAction, tellsWhenShown: true);

    public static AssetId GetSingleTroopSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.SingleTroops.Show(key, uniqueId, completeAction, tellsWhenShown: true);
}
