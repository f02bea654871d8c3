namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Engine;
using Sonnvik;

/// <summary>
/// What popups, full screens and panes have in common: they stay hidden until the pictures are there that their parts have asked
/// for through <see cref="GetPreloadCallback{T}"/>.
/// </summary>
public abstract class Screen : Element, IGenericPreloader
{
    /// <summary>Seconds after which it opens without what is still missing.</summary>
    public const double Patience = 5;

    readonly HashSet<int> preloadIds = [];
    readonly List<Action> pictures = [];
    int preloadTotal;
    int preloadCurrent;

    protected Screen() => Object.Add(new GenericPreloader()).Link(this);

    public UILoadState State { get; private protected set; }

    public Event<Screen> PreloadCompleted { get; } = new();

    /// <summary>Whether anything was asked for that it has to wait for.</summary>
    private protected bool HasPreload => preloadTotal > 0;

    public virtual void StartPreload()
    {
        State = UILoadState.Preloading;
        SonnRoutine.StartRoutine(Object, AwaitPreload());
    }

    public virtual void CompletePreload()
    {
        // One that was closed meanwhile stays closed.
        if (State < UILoadState.Preloaded)
            State = UILoadState.Preloaded;
        PreloadCompleted.Raise(this);
    }

    public virtual Action<T?> GetPreloadCallback<T>(int uniqueId, Action<T?> callback)
    {
        if (State > UILoadState.Preloading)
        {
            return item =>
            {
                // One that goes out shows nothing new.
                if (IsAlive && State < UILoadState.Exiting)
                    callback(item);
            };
        }
        if (preloadIds.Add(uniqueId))
            preloadTotal++;
        var hasArrived = false;
        // Whoever shows a picture can show another one later: what comes too late still takes the place of the sign for nothing.
        if (callback is Action<Sprite?> show)
        {
            pictures.Add(() =>
            {
                if (!hasArrived)
                    show(Assets.Current.MissingPicture);
            });
        }
        return item =>
        {
            hasArrived = true;
            // Each arrival counts, also of two that were asked for under one id.
            preloadCurrent++;
            if (IsAlive)
                callback(item);
        };
    }

    public virtual Action<T?> GetAsyncLoadCallback<T>(AsyncLoadHandler? handler, int uniqueId, Action<T?> callback)
    {
        handler?.AddPendingAsyncRequest(uniqueId);
        return item =>
        {
            handler?.OnAsyncRequestComplete(uniqueId);
            callback(item);
        };
    }

    IEnumerator<Wait> AwaitPreload()
    {
        var time = Stage.Current.Time;
        var end = time.RealNow + Patience;
        while (preloadCurrent < preloadTotal && time.RealNow < end)
            yield return Wait.Frame;
        if (preloadCurrent < preloadTotal)
        {
            Log.Warning($"[{Name}] opens without {preloadTotal - preloadCurrent} of the {preloadTotal} things it waited for");
            foreach (var showMissing in pictures)
                showMissing();
        }
        pictures.Clear();
        CompletePreload();
    }
}
