namespace Kelvarn.Tutorial;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Something that a lesson shows over the game.</summary>
public interface ITutorialScreen
{
    /// <summary>It goes when another one has done its work.</summary>
    bool CanBeAutoDismissed { get; }

    /// <summary>It has done its work.</summary>
    void Finished();

    /// <summary>Ends it without telling <see cref="TutorialScreenSystem"/>.</summary>
    void Cleanup();
}

/// <summary>What all of these have in common. Without an <see cref="AnimationController"/> they come and go at once.</summary>
public abstract class TutorialScreen<T> : Holder, ITutorialScreen
{
    bool animatingOut;

    protected TutorialScreen() => Place = Place.Fill;

    public T Data { get; private set; } = default!;

    public bool CanBeAutoDismissed { get; protected set; }

    public AnimationController? AnimationController { get; init; }

    /// <summary>For <see cref="TutorialScreenSystem"/>, which takes it away.</summary>
    public Event<ITutorialScreen> OnFinishedEvent { get; } = new();

    /// <summary>For the lesson, which goes on.</summary>
    public Event<ITutorialScreen> OnFinishedEventAction { get; } = new();

    public void Initialize(T payload)
    {
        Data = payload;
        AnimationController?.AnimateIn();
    }

    public void Finished()
    {
        OnFinishedEvent.Raise(this);
        OnFinishedEventAction.Raise(this);
        Close();
    }

    public void Cleanup()
    {
        OnFinishedEvent.Unsubscribe(TutorialScreenSystem.Instance);
        Close();
    }

    void Close()
    {
        if (animatingOut)
            return;
        animatingOut = true;
        if (AnimationController is not { } animation)
        {
            Object.Destroy();
            return;
        }
        animation.AnimateOutCompleted.Subscribe(this, _ => Object.Destroy());
        animation.AnimateOut();
    }
}
