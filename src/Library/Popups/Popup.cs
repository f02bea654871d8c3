namespace XKCore;

using Kelvarn;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>
/// A window over the screen, shown with <see cref="PopupSystem"/>. It comes in once all is there that it has waited for, and
/// closes itself with <see cref="Complete"/>.
/// </summary>
public abstract class Popup : Overlay, IGenericPreloader
{
    readonly List<Action> pendingAsyncLoads = [];
    int askedCount;

    protected Popup() : base(new AnimationController())
    {
        Object.Add(new GenericPreloader()).Link(this);
        Inside.Add(new VerticalLayout { Padding = new Edges(30, 40), Align = Anchor.Center });
        // Before anybody else hears that it is there.
        AnimateInCompleted.Subscribe(this, _ => pendingAsyncLoads.ForEach(Tell));
    }

    public enum CompleteType
    {
        COMPLETE,

        /// <summary>The player has left it without an answer.</summary>
        DISMISSED,
    }

    public PopupType Type { get; private set; } = PopupType.Generic;

    /// <summary>What lies behind it becomes dark and can't be touched.</summary>
    public bool IsInputBlockerEnabled { get; init; } = true;

    public int SortingOrder
    {
        get => Canvas.SortOrder ?? 0;
        set => Canvas.SortOrder = value;
    }

    /// <summary>It is closed, and goes out.</summary>
    public Event<(Popup Popup, CompleteType CompleteType)> Completed { get; } = new();

    /// <summary>Loaded only while it waits: what is asked for from then on doesn't hold it back.</summary>
    LoadState IGenericPreloader.State => State == UILoadState.Preloading ? LoadState.Loaded : LoadState.NotLoaded;

    public void SetType(PopupType type)
    {
        Type = type;
        SortingOrder = type.SortingOrder;
    }

    /// <summary>Puts it on the screen, still invisible, and begins to wait.</summary>
    public void OnCreated(SceneObject parent)
    {
        Canvas.Enabled = false;
        Stage.Current.Place(Object, parent);
        Tell(StartPopup);
        SonnRoutine.StartRoutine(Object, StartPreloadInNextFrame());
    }

    /// <summary>The place to ask for what it needs before it can be seen.</summary>
    public virtual void StartPopup() { }

    public Action<T?> GetPreloadCallback<T>(Action<T?> callback) =>
        State == UILoadState.Started ? GetPreloadCallback(askedCount++, callback) : callback;

    /// <summary>What arrives while it waits is shown once it has come in.</summary>
    public Action<T?> GetAsyncLoadCallback<T>(Action<T?> callback) => item =>
    {
        if (State == UILoadState.Preloading)
            pendingAsyncLoads.Add(() => callback(item));
        else
            callback(item);
    };

    public override void StartAnimateIn()
    {
        Canvas.Enabled = true;
        base.StartAnimateIn();
    }

    public void Complete() => PopupSystem.Instance.CompletePopup(this, CompleteType.COMPLETE);

    public void OnCompleted(CompleteType completeType)
    {
        Completed.Raise((this, completeType));
        StartAnimateOut();
    }
}

/// <summary>A popup about something: what it was shown with is there from <see cref="Component.Created"/> on.</summary>
public abstract class Popup<T> : Popup
{
    public T Data { get; private set; } = default!;

    public void SetData(T data) => Data = data;

    /// <summary>What it is about has changed while it is open.</summary>
    public virtual void Reload(T newData) { }
}
