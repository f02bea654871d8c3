namespace Kelvarn.Content;

using Kelvarn.Engine;
using Kelvarn.Shell;
using Sonnvik;

/// <summary>A part of a scene that can hold back the curtain until it has loaded what it needs.</summary>
public abstract class SceneItem : Component, ISceneItem
{
    /// <summary>Without one, the scene doesn't wait for it.</summary>
    protected Preload? preload { get; init; }

    public bool HasPreload => preload is not null;

    /// <param name="completed">Called once, when it has what it needs.</param>
    public void StartPreload(Action completed) => preload?.StartPreload(completed);

    protected void CompletePreload() => preload?.CompletePreload();
}

/// <summary>Brings together who waits for a part of a scene and that part, whichever is ready first.</summary>
public sealed class Preload : Component
{
    Action? preloadAction;

    public void StartPreload(Action completed) => preloadAction = completed;

    public void CompletePreload()
    {
        if (preloadAction is { } completed)
            completed();
        else
            SonnRoutine.StartRoutine(Object, AwaitAction());
    }

    IEnumerator<Wait> AwaitAction()
    {
        while (preloadAction is null)
            yield return Wait.Frame;
        preloadAction();
    }
}
