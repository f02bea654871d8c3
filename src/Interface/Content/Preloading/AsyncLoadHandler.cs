namespace Kelvarn.Content;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>
/// Shows that pictures of a part of the screen are on their way, and lets them appear together. When all of them come in a blink,
/// nothing moves.
/// </summary>
public class AsyncLoadHandler : Component
{
    public const float IMAGE_FADE_TIME = 0.35f;
    public const float ASYNC_WAIT_THRESHOLD = 0.05f;

    readonly HashSet<int> uniqueAssetIDs = [];
    readonly List<Image> fadeImages = [];
    int totalAsyncLoadsPending;
    int currentAsyncLoadCount;

    public enum AsyncLoadState
    {
        Ready,
        Loading,
        Loaded,
    }

    public AsyncLoadState loadState { get; private set; }

    /// <summary>Makes what turns meanwhile.</summary>
    public Func<Component> UILoadingObjectPrefab { get; init; } = () => new LoadingSpinner { IsFree = true };

    /// <summary>Where it turns; here, without one.</summary>
    public SceneObject? UILoadingObjectParent { get; init; }

    public Component? UILoadingObject { get; private set; }

    /// <summary>The nearest one on the object or above it.</summary>
    public static AsyncLoadHandler? GetAsyncLoadHandler(SceneObject? from)
    {
        for (var each = from; each is not null; each = each.Parent)
        {
            if (each.Find<AsyncLoadHandler>() is { } handler)
                return handler;
        }
        return null;
    }

    /// <summary>Hides a picture until all are there.</summary>
    public void RegisterImageForFade(Image? image)
    {
        if (image is null || fadeImages.Contains(image))
            return;
        SetOpacity(image, 0);
        fadeImages.Add(image);
    }

    public void AddPendingAsyncRequest(int uniqueId)
    {
        if (totalAsyncLoadsPending == 0)
            OnStart();
        if (uniqueAssetIDs.Add(uniqueId))
            totalAsyncLoadsPending++;
    }

    public void OnAsyncRequestComplete(int uniqueId)
    {
        if (uniqueAssetIDs.Remove(uniqueId) && ++currentAsyncLoadCount == totalAsyncLoadsPending)
            OnComplete();
    }

    void OnStart()
    {
        if (loadState != AsyncLoadState.Ready)
            return;
        UILoadingObject ??= Stage.Current.Instantiate(UILoadingObjectPrefab, UILoadingObjectParent ?? Object);
        UILoadingObject.Active = true;
        Tweens.After(this, ASYNC_WAIT_THRESHOLD, () =>
        {
            if (loadState == AsyncLoadState.Ready)
                loadState = AsyncLoadState.Loading;
        });
    }

    void OnComplete()
    {
        UILoadingObject?.Active = false;
        foreach (var image in fadeImages.Where(image => image.IsAlive))
        {
            if (loadState == AsyncLoadState.Loading)
                Tweens.Value(image, 0, 1, IMAGE_FADE_TIME, opacity => SetOpacity(image, opacity));
            else
                SetOpacity(image, 1);
        }
        loadState = AsyncLoadState.Loaded;
    }

    static void SetOpacity(Image image, float opacity) =>
        image.Colour = image.Colour with { A = (byte)MathF.Round(opacity * 255) };
}
