/*
 * Gets the pictures of heroes, their vehicles, dog tags and parts, and those of factions, by
 * choosing an asset kind and a look of it. Each request goes to Show, which compares the path and
 * look with what the inventory has recorded for uniqueId and loads only when they differ. When
 * they match, the caller gets the default id, and the callback gets null or isn't called,
 * depending on tellsWhenShown. The ready checks and the path getters load nothing.
 */
namespace Miravoll.Utility;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Miravoll.Assets;

public static class HeroAsset
{
    /// <summary>
    /// Asks for the same picture as GetHeroProfileSprite, so each counts as already shown for the
    /// other on the same uniqueId. Here the callback then stays uncalled, so nothing that must
    /// happen every time should wait for it.
    /// </summary>
    public static AssetId GetCommanderHeroSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.HeroProfiles.Show(key, uniqueId, completeAction);

    public static AssetId GetCommanderHeroAvatarSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.HeroProfiles.Show(key, uniqueId, completeAction, AssetKinds.HeroProfiles.Names[1]);

    /// <summary>
    /// The callback also runs when the object shows this picture already, but with null. Null
    /// therefore means either nothing new or a failed load, and the returned id tells which: it is
    /// the default one in the first case.
    /// </summary>
    public static AssetId GetHeroProfileSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.HeroProfiles.Show(key, uniqueId, completeAction, tellsWhenShown: true);

    /// <summary>Grey, and with his head down.</summary>
    public static AssetId GetBeatenHeroSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.BeatenHeroes.Show(key, uniqueId, completeAction);

    public static bool IsHeroProfileSpriteReady(string key) => AssetKinds.HeroProfiles.IsReady(key);

    /// <summary>
    /// Gives the usual look only, not the avatar, which is another name under the same path.
    /// </summary>
    public static void GetHeroProfileSpritePaths(string key, out string path, out string assetName) =>
        (path, assetName) = (AssetKinds.HeroProfiles.PathOf(key), AssetKinds.HeroProfiles.Name);

    public static AssetId GetHeroVehicleSprite(string key, int uniqueId, Action<Sprite?> completeAction, bool destroyed) =>
        AssetKinds.HeroVehicles.Show(key, uniqueId, completeAction, VehicleLook(destroyed), tellsWhenShown: true);

    /// <summary>Without the stage on which it is shown elsewhere.</summary>
    public static AssetId GetFreeHeroVehicleSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.HeroVehicles.Show(key, uniqueId, completeAction, AssetKinds.HeroVehicles.Names[2], tellsWhenShown: true);

    /// <summary>
    /// Goes by the path alone, so the answer is the same for the whole, the destroyed and the free
    /// look.
    /// </summary>
    public static bool IsHeroVehicleSpriteReady(string key) => AssetKinds.HeroVehicles.IsReady(key);

    public static void GetHeroVehicleSpritePaths(string key, out string path, out string assetName, bool destroyed) =>
        (path, assetName) = (AssetKinds.HeroVehicles.PathOf(key), VehicleLook(destroyed));

    public static AssetId GetHeroDogTagSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.DogTagFrames.Show(key, uniqueId, completeAction, tellsWhenShown: true);

    public static AssetId GetHeroDogTagBackgroundSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.DogTagBackgrounds.Show(key, uniqueId, completeAction);

    public static AssetId GetHeroThumbnailSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.HeroThumbnails.Show(key, uniqueId, completeAction);

    public static AssetId GetHeroPartSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.HeroParts.Show(key, uniqueId, completeAction, tellsWhenShown: true);

    public static bool IsHeroPartSpriteReady(string key) => AssetKinds.HeroParts.IsReady(key);

    public static void CleanAssetInventoryRecord(int uniqueId) => AssetUtility.CleanAssetInventoryRecord(uniqueId);

    /// <summary>
    /// Look 0 is the whole vehicle and look 1 the destroyed one. The loader and the path getter
    /// both choose through here, so they agree on the name; look 2, the free one, is asked for
    /// directly.
    /// </summary>
    static string VehicleLook(bool destroyed) => AssetKinds.HeroVehicles.Names[destroyed ? 1 : 0];
}

/// <summary>
/// A tinteable mark is look 0 and the coloured one look 1, so an object that goes from one to the
/// other loads again even though the key is the same.
/// </summary>
public static class Faction
{
    /// <param name="tinteable">Without colours of its own.</param>
    public static AssetId GetSprite(string key, int uniqueId, bool tinteable, Action<Sprite?> completeAction) =>
        AssetKinds.Factions.Show(key, uniqueId, completeAction, AssetKinds.Factions.Names[tinteable ? 0 : 1]);

    public static AssetId GetDogtagSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.FactionDogTags.Show(key, uniqueId, completeAction);
}
