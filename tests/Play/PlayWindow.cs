namespace Kelvarn.Play;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A window, or none, whose player is a script as well: what it does arrives like any other input.</summary>
sealed class PlayWindow(IWindow shown, PlayClock clock) : IWindow
{
    readonly Queue<InputEvent> coming = new();
    DateTimeOffset lastAct;

    public Vector2 Size => shown.Size;

    public bool IsMinimised => shown.IsMinimised;

    public bool WantsToClose => shown.WantsToClose;

    public void Close() => shown.Close();

    public bool IsHurried
    {
        get => shown.IsHurried;
        set => shown.IsHurried = value;
    }

    public ISpeaker Speaker => shown.Speaker;

    public string Clipboard
    {
        get => shown.Clipboard;
        set => shown.Clipboard = value;
    }

    public void Do(InputEvent act) => coming.Enqueue(act);

    /// <summary>
    /// No hand is faster than thirty acts a second. Frames may be, while anything is on its way: with an act in each, a slow drag would
    /// be a flick that carries the land away.
    /// </summary>
    public void Read(InputQueue input)
    {
        shown.Read(input);
        var now = clock.GetUtcNow();
        if ((now - lastAct).Duration() < PlayClock.Frame || !coming.TryDequeue(out var act))
            return;
        input.Add(act);
        lastAct = now;
    }

    public bool IsBusy => coming.Count > 0;

    public void LetGo() => shown.LetGo();

    public void Show(Picture picture) => shown.Show(picture);

    public Texture? Capture() => shown.Capture();

    public void Dispose() => shown.Dispose();
}
