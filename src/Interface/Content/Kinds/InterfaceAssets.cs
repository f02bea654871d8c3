/*
 * Gets the pictures that the interface puts beside its texts: hints, research, ranks, tutorials,
 * notifications, headers and message banners. Each method ties one asset kind to Show, which
 * records the picture under uniqueId and skips the load when that object has it already. In that
 * case the callback isn't called, except for header backgrounds, where it gets null.
 */
namespace Miravoll.Utility;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Miravoll.Assets;

public static class HintAsset
{
    public static AssetId GetHintSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.Hints.Show(key, uniqueId, completeAction);
}

public static class ResearchAsset
{
    public static AssetId GetResearchSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.Research.Show(key, uniqueId, completeAction);
}

public static class RankAsset
{
    public static AssetId GetRankSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.Ranks.Show(key, uniqueId, completeAction);
}

public static class ContextualTutorialAsset
{
    public static AssetId GetSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.TutorialPictures.Show(key, uniqueId, completeAction);
}

public static class NotificationAsset
{
    public static AssetId GetSpriteAsset(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.Notifications.Show(key, uniqueId, completeAction);
}

public static class HeaderAsset
{
    public static AssetId GetBackgroundSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.Headers.Show(key, uniqueId, completeAction, tellsWhenShown: true);

    /// <summary>
    /// The icon needs an object with another uniqueId than the background: a record holds one
    /// picture, and each would replace the other's.
    /// </summary>
    public static AssetId GetIconSprite(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.HeaderIcons.Show(key, uniqueId, completeAction);
}

public static class SystemMessageBannerAsset
{
    /// <summary>
    /// The id of the load is dropped here, so the callback is the only answer a caller gets.
    /// </summary>
    public static void GetBannerAsset(string key, int uniqueId, Action<Sprite?> completeAction) =>
        AssetKinds.MessageBanners.Show(key, uniqueId, completeAction);
}
