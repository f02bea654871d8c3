namespace Kelvarn.Content;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Miravoll.Assets;
using Miravoll.Utility;

public static class PictureLoading
{
    /// <summary>
    /// Loads a picture into its place on a screen: <c>icon.Load(AssetLoadMethod.AsyncLoad, (id, show) =>
    /// InventoryAsset.GetInventoryItemSprite(key, id, show))</c>. Where there is none, a sign says so.
    /// </summary>
    /// <param name="method">Whether the screen waits for it, or shows a spinner and lets it fade in.</param>
    public static AssetId Load(this Image image, AssetLoadMethod method, Func<int, Action<Sprite?>, AssetId> ask)
    {
        var id = image.Object.Id;
        var handler = AsyncLoadHandler.GetAsyncLoadHandler(image.Object);
        if (method == AssetLoadMethod.AsyncLoad)
            handler?.RegisterImageForFade(image);
        var screen = GenericPreloaderUtility.GetGenericPreloaderOrDefault(image.Object);
        var arrived = screen.GetLoadCallback<Sprite>(method, handler, id, sprite =>
        {
            if (image.IsAlive)
                image.Sprite = sprite ?? AssetSystem.Instance.DefaultSprite;
        });
        var (shown, isAsking) = (image.Sprite, true);
        var asked = ask(id, sprite =>
        {
            if (!isAsking)
                arrived(sprite);
        });
        isAsking = false;
        // It shows that picture already. Some kinds say so at once and some are silent, but whoever waits has to hear it.
        if (asked == AssetUtility.defaultAssetId)
            arrived(shown);
        return asked;
    }
}
