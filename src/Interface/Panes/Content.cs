namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Engine;

/// <summary>
/// A pane: one of several that share an area of a screen, shown by a <see cref="ContentDirector"/>. While the screen around it
/// still loads, that waits for what the pane asks for; later the pane waits by itself.
/// </summary>
public abstract class Content : Screen
{
    protected Content()
    {
        Place = Place.Fill;
        Canvas = Object.Add(new Canvas());
    }

    /// <summary>Off until everything is there.</summary>
    public Canvas Canvas { get; }

    /// <summary>The number of its latest load, by which its director knows whether it is still wanted.</summary>
    public int Id { get; internal set; }

    public abstract void Load();

    /// <summary>Loads it with what it was chosen with.</summary>
    protected internal virtual void Initialize(object? payload) => Load();

    /// <summary>Nobody shall see it half done before it begins to wait.</summary>
    internal void HideUnfinished()
    {
        if (State == UILoadState.Started && HasPreload)
            Canvas.Enabled = false;
    }

    public override void StartPreload()
    {
        // Chosen again before it was there: it goes on waiting, also for what it has asked for now.
        if (State == UILoadState.Preloading)
        {
            Active = true;
            return;
        }
        if (State != UILoadState.Started || !HasPreload)
        {
            Activate();
            return;
        }
        Canvas.Enabled = false;
        // One that was made before it was wanted has slept until now.
        Active = true;
        base.StartPreload();
    }

    public override void CompletePreload()
    {
        base.CompletePreload();
        Show();
    }

    public void Activate()
    {
        CompletePreload();
        Active = true;
    }

    public void Show()
    {
        Canvas.Enabled = true;
        State = UILoadState.Entered;
    }

    public void Deactivate() => Active = false;

    public void Complete() => Object.Destroy();

    public override Action<T?> GetPreloadCallback<T>(int uniqueId, Action<T?> callback) where T : default
    {
        var around = GenericPreloaderUtility.GetGenericPreloader(Object.Parent);
        return around is { Preloader.State: not UILoadState.Entered }
            ? around.GetPreloadCallback(uniqueId, callback)
            : base.GetPreloadCallback(uniqueId, callback);
    }
}

/// <summary>A pane about something.</summary>
public abstract class Content<T> : Content
{
    /// <summary>It was chosen without saying what about.</summary>
    public override void Load() { }

    public abstract void Load(T payload);

    protected internal override void Initialize(object? payload)
    {
        if (payload is null)
            Load();
        else
            Load((T)payload);
    }
}
