namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>
/// A screen on a canvas of its own that comes in over the others and goes out again: a popup or a full screen. Its parts stand in
/// the middle column of the window.
/// </summary>
public abstract class Overlay : Screen
{
    const float SlideTime = 0.2f;

    readonly Column column = new() { Name = "Column" };
    readonly Group group;
    readonly bool isUnasked = Unasked.IsOpening;

    protected Overlay() : this(new AnimationController
    {
        DefaultAnimateInDuration = SlideTime,
        DefaultAnimateOutDuration = SlideTime,
    })
    {
    }

    protected Overlay(AnimationController animation)
    {
        Canvas = Object.Add(new Canvas());
        Object.Add(new InputNavigator { Rests = () => IsUnderOthers });
        group = column.Object.Add(new Group());
        AnimationController = column.Object.Add(animation);
        column.Object.SetParent(Object);
    }

    public Canvas Canvas { get; }

    /// <summary>Moves it in and out; without one it is there and gone at once.</summary>
    public AnimationController? AnimationController
    {
        get;
        init
        {
            field?.AnimateInCompleted.Unsubscribe(this);
            field?.AnimateOutCompleted.Unsubscribe(this);
            field = value;
            value?.AnimateInCompleted.Subscribe(this, _ => CompleteAnimateIn());
            value?.AnimateOutCompleted.Subscribe(this, _ => CompleteAnimateOut());
        }
    }

    public Event<Overlay> AnimateInCompleted { get; } = new();

    public Event<Overlay> AnimateOutCompleted { get; } = new();

    /// <summary>It has come up by itself, and nobody can have read it yet: no tap is meant for it, nor for leaving it.</summary>
    public bool IsUnread => isUnasked && double.IsPositiveInfinity(SeenSince);

    /// <summary>From when on a tap can be meant for it, in seconds of the stage's real time.</summary>
    internal double SeenSince { get; private set; } = double.PositiveInfinity;

    /// <summary>Something lies over it that the player works with now.</summary>
    protected virtual bool IsUnderOthers => false;

    /// <summary>Enough of it is in sight to be read.</summary>
    protected virtual bool IsReadable => !IsUnderOthers;

    protected override SceneObject Inside => column.Object;

    /// <summary>When its parts have been started and have asked for what they need.</summary>
    protected internal IEnumerator<Wait> StartPreloadInNextFrame()
    {
        // Enter would press the button that opened it once more.
        Focus.Set(null);
        yield return Wait.Frame;
        if (IsAlive && State == UILoadState.Started)
            StartPreload();
    }

    public virtual void StartAnimateIn()
    {
        State = UILoadState.Entering;
        if (!isUnasked)
            SeenSince = Stage.Current.Time.RealNow;
        if (AnimationController is { } animation)
            animation.AnimateIn();
        else
            CompleteAnimateIn();
    }

    public void CompleteAnimateIn()
    {
        State = UILoadState.Entered;
        if (IsUnread)
            StartRoutine(BeRead());
        AnimateInCompleted.Raise(this);
    }

    public virtual void StartAnimateOut()
    {
        State = UILoadState.Exiting;
        if (AnimationController is { } animation)
            animation.AnimateOut();
        else
            CompleteAnimateOut();
    }

    public void CompleteAnimateOut()
    {
        State = UILoadState.Exited;
        AnimateOutCompleted.Raise(this);
    }

    /// <summary>Whether the player may leave it with Escape or a tap beside it.</summary>
    public virtual bool CanDismiss() => true;

    /// <summary>The player sees it whole.</summary>
    public virtual void OnShow() { }

    IEnumerator<Wait> BeRead()
    {
        group.IsOnItsWay = true;
        for (var read = 0f; read < Unasked.ReadingTime; read += IsReadable ? Stage.Current.Time.Delta : 0)
            yield return Wait.Frame;
        if (State != UILoadState.Entered)
            yield break;
        group.IsOnItsWay = false;
        SeenSince = Stage.Current.Time.RealNow;
    }

    /// <summary>Whatever fails in a screen's own code, it still opens and closes.</summary>
    protected internal void Tell(Action hook)
    {
        try
        {
            hook();
        }
        catch (Exception error)
        {
            Log.Error($"[{GetType().Name}] failed on \"{Object}\"", error);
        }
    }
}
