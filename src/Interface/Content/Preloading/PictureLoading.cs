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
        var wish = image.Object.Find<Wish>() ?? image.Object.Add(new Wish());
        // A place that was emptied meanwhile shows nothing any more, whatever it has shown before.
        if (image.Sprite is null && !wish.IsOpen)
            AssetSystem.Instance.AssetInventory.Remove(id);
        AssetId asked = default;
        var arrived = screen.GetLoadCallback<Sprite>(method, handler, id, sprite =>
        {
            // What was asked for last is shown, whatever comes last.
            if (image.IsAlive && wish.Newest == asked)
                image.Sprite = sprite ?? AssetSystem.Instance.DefaultSprite;
        });
        var isAsking = true;
        asked = ask(id, sprite =>
        {
            // Some kinds say at once that the image shows that picture already, and some are silent.
            if (isAsking)
                return;
            arrived(sprite);
            if (wish.Newest == asked)
                wish.Fulfil();
        });
        isAsking = false;
        if (asked != AssetUtility.defaultAssetId)
            wish.Newest = asked;
        else
            wish.Await(() => arrived(image.Sprite));
        return asked;
    }

    /// <summary>Shows what is there already; whatever was asked for before comes too late.</summary>
    public static void Show(this Image image, Sprite? sprite)
    {
        AssetSystem.Existing?.AssetInventory.Remove(image.Object.Id);
        image.Sprite = sprite;
        if (image.Object.Find<Wish>() is not { } wish)
            return;
        wish.Newest = AssetUtility.defaultAssetId;
        wish.Fulfil();
    }

    /// <summary>What an image shall show, and who waits for that although somebody else has asked for it.</summary>
    sealed class Wish : Component
    {
        AssetId newest;
        Action? waiting;

        public bool IsOpen { get; private set; }

        public AssetId Newest
        {
            get => newest;
            set => (newest, IsOpen) = (value, true);
        }

        public void Await(Action fulfilled)
        {
            if (IsOpen)
                waiting += fulfilled;
            else
                fulfilled();
        }

        public void Fulfil()
        {
            var fulfilled = waiting;
            (IsOpen, waiting) = (false, null);
            fulfilled?.Invoke();
        }
    }
}
