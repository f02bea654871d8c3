namespace Quorvel;

using Kelvarn;
using Kelvarn.Engine;

/// <summary>Tells what happens to the game to those who are no part of its scenes.</summary>
public sealed class GamehostCallbacks : SystemComponent<GamehostCallbacks>, IUpdated
{
    public Event<GameTime> UpdateNotify { get; } = new();

    public Event<GamehostCallbacks> OnDestroyNotify { get; } = new();

    public Event<GamehostCallbacks> OnQuitNotify { get; } = new();

    /// <summary>True when the game is paused, false when it goes on.</summary>
    public Event<bool> OnPauseNotify { get; } = new();

    /// <summary>The same, one frame later.</summary>
    public Event<bool> OnPauseDelayed { get; } = new();

    public void Update() => UpdateNotify.Raise(Stage.Current.Time);

    protected override void Destroyed()
    {
        base.Destroyed();
        OnDestroyNotify.Raise(this);
    }

    protected override void ApplicationQuitting() => OnQuitNotify.Raise(this);

    protected override void ApplicationPaused() => Pause(true);

    protected override void ApplicationResumed() => Pause(false);

    void Pause(bool isPaused)
    {
        OnPauseNotify.Raise(isPaused);
        StartRoutine(Delay(isPaused));
    }

    IEnumerator<Wait> Delay(bool isPaused)
    {
        yield return Wait.Frame;
        OnPauseDelayed.Raise(isPaused);
    }
}

/// <summary>Keeps the one <see cref="GamehostCallbacks"/> of a game, from the first subscription on.</summary>
public static class GamehostUtils
{
    public static SceneObject QuorvelSceneObject => CreateCallbacks().Object;

    public static GamehostCallbacks CreateCallbacks()
    {
        if (GamehostCallbacks.Existing is { } callbacks)
            return callbacks;
        callbacks = new GamehostCallbacks();
        callbacks.Object.Name = "Quorvel";
        callbacks.Object.IsPersistent = true;
        Stage.Current.Place(callbacks.Object);
        return callbacks;
    }

    public static void SubscribeUpdate(object owner, Action<GameTime> del) =>
        CreateCallbacks().UpdateNotify.Subscribe(owner, del);

    public static void SubscribeOnQuit(object owner, Action<GamehostCallbacks> del) =>
        CreateCallbacks().OnQuitNotify.Subscribe(owner, del);

    public static void SubscribeOnPause(object owner, Action<bool> del) => CreateCallbacks().OnPauseNotify.Subscribe(owner, del);

    public static void SubscribeOnPauseDelayed(object owner, Action<bool> del) =>
        CreateCallbacks().OnPauseDelayed.Subscribe(owner, del);

    public static void UnsubscribeUpdate(object owner) => GamehostCallbacks.Existing?.UpdateNotify.Unsubscribe(owner);

    public static void UnsubscribeOnQuit(object owner) => GamehostCallbacks.Existing?.OnQuitNotify.Unsubscribe(owner);

    public static void UnsubscribeOnPause(object owner) => GamehostCallbacks.Existing?.OnPauseNotify.Unsubscribe(owner);

    public static void UnsubscribeOnPauseDelayed(object owner) => GamehostCallbacks.Existing?.OnPauseDelayed.Unsubscribe(owner);

    /// <summary>Ends all subscriptions; the next one starts anew.</summary>
    public static void Release() => GamehostCallbacks.Existing?.Object.Destroy();
}
