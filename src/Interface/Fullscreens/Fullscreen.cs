namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>
/// A screen that takes the whole window, one at a time, shown with <see cref="Kelv.Systems.FullscreenSystem"/>. It
/// closes itself with <see cref="Close"/>.
/// </summary>
public abstract class Fullscreen : Overlay
{
    bool cameUnderOthers;

    /// <summary>What it leaves to see of the world lies in the dark.</summary>
    public virtual bool Darkens => true;

    protected override bool IsUnderOthers =>
        PopupSystem.Existing is { } popups && (popups.IsShowingPopup(PopupType.Generic) || popups.IsShowingPopup(PopupType.System));

    /// <summary>
    /// Whoever closes popups that came over it has seen it before, and means it with his next tap. Below those that were there already
    /// it came unseen.
    /// </summary>
    protected override bool IsReadable => !cameUnderOthers || !IsUnderOthers;

    public void Initialize(int sortOrder)
    {
        Canvas.SortOrder = sortOrder;
        Canvas.Enabled = false;
    }

    /// <summary>Goes out and is gone.</summary>
    public void Close() => StartAnimateOut();

    /// <summary>Is gone at once.</summary>
    public void Complete()
    {
        Tell(OnComplete);
        Object.Destroy();
    }

    public override void StartAnimateIn()
    {
        cameUnderOthers = IsUnderOthers;
        base.StartAnimateIn();
        Canvas.Enabled = true;
    }

    /// <summary>It was put on the screen, still invisible. What is asked for from here on is waited for.</summary>
    public virtual void StartFullScreen() { }

    /// <summary>It was asked for while it was open already.</summary>
    public virtual void Reload() { }

    /// <summary>Leads back to the page before, in a screen with pages inside pages and no arrow back; false on its first.</summary>
    public virtual bool LeavePage() => false;

    /// <summary>The last thing before it is destroyed.</summary>
    public virtual void OnComplete() { }
}

/// <summary>
/// A full screen about something: what is passed when it is opened is there from <see cref="Component.Created"/> on.
/// </summary>
public abstract class Fullscreen<T> : Fullscreen
{
    /// <summary>Nothing when it was opened without.</summary>
    public T Data { get; private set; } = default!;

    public void Initialize(T payload, int sortOrder)
    {
        Data = payload;
        Initialize(sortOrder);
    }

    /// <summary>It was asked for while it was open already, about this.</summary>
    public abstract void Reload(T newData);
}

/// <summary>A full screen that needs no code of its own.</summary>
public class LegacyFullscreenController : Fullscreen;
