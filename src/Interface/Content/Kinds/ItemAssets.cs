/*
 * Gets pictures of items, crates, store departments and sale banners through Show, which skips
 * what an object already has, and the opening crate as a template, which is loaded on each call
 * without an inventory record.
 */
namespace Miravoll.Utility;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Miravoll.Assets;

public static class InventoryAsset
{
    /// <summary>
    /// Upright sets its flag on a new sprite over the same texture, so the loaded one stays
    /// unchanged. Null goes through as null, both after a failed load and when the item is shown
    /// already.
    /// </summary>
    public static AssetId GetInventoryItemSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.InventoryItems.Show(key, uniqueId, item => completeAction(Upright(item)), tellsWhenShown: true);

    /// <summary>Many of them are watches.</summary>
    static Sprite? Upright(Sprite? item) => item is TextureSprite picture ? new TextureSprite(picture.Texture) { IsUpright = true } : item;
}

public static class CrateAsset
{
    public static AssetId GetCrateSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.Crates.Show(key, uniqueId, completeAction, tellsWhenShown: true);

    /// <summary>One that falls, shakes and opens.</summary>
    public static AssetId GetCrate(string key, Action<bool, Template?> completed) => AssetKinds.OpeningCrates.Load(key, completed);
}

public static class StoreAsset
{
    /// <summary>
    /// A disabled department is look 1 and an open one look 0, so switching loads anew under the
    /// same key.
    /// </summary>
    public static AssetId GetStoreDepartmentSprite(string key, bool disabled, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.Store.Show(key, uniqueId, completeAction, AssetKinds.Store.Names[disabled ? 1 : 0]);
}

public static class SaleBannerAsset
{
    public static AssetId GetSaleBannerSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.SaleBanners.Show(key, uniqueId, completeAction);
}
