namespace XKCore;

using Kelvarn.UI;

/// <summary>A page: one of several that share an area of the screen, shown by a <see cref="ContentDirector"/>.</summary>
public abstract class Content : Kelvarn.UI.Content, IGenericPreloader
{
    readonly List<Action> early = [];
    int askedCount;

    protected Content() => Object.Add(new GenericPreloader()).Link(this);

    LoadState IGenericPreloader.State => State < UILoadState.Preloaded ? LoadState.NotLoaded : LoadState.Loaded;

    public Action<T?> GetPreloadCallback<T>(Action<T?> callback) => GetPreloadCallback(askedCount++, callback);

    /// <summary>What arrives before the page can be seen is shown together with it.</summary>
    public Action<T?> GetAsyncLoadCallback<T>(Action<T?> callback) => item =>
    {
        if (State < UILoadState.Preloaded)
            early.Add(() => callback(item));
        else
            callback(item);
    };

    public override void CompletePreload()
    {
        base.CompletePreload();
        var arrived = early.ToArray();
        early.Clear();
        foreach (var apply in arrived)
            apply();
    }
}

/// <summary>A page about something.</summary>
public abstract class Content<T> : Content
{
    /// <summary>It was chosen without saying what about.</summary>
    public override void Load() { }

    public abstract void Load(T payload);

    protected override void Initialize(object? payload)
    {
        if (payload is null)
            Load();
        else
            Load((T)payload);
    }
}
