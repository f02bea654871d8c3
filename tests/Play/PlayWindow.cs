namespace Kelvarn.Play;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A window, or none, whose player is a script as well: what it does arrives like any other input.</summary>
sealed class PlayWindow(IWindow shown) : IWindow
{
    readonly Queue<InputEvent> coming = new();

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

    /// <summary>One act a frame, as no hand is faster.</summary>
    public void Read(InputQueue input)
    {
        shown.Read(input);
        if (coming.TryDequeue(out var act))
            input.Add(act);
    }

    public bool IsBusy => coming.Count > 0;

    public void LetGo() => shown.LetGo();

    public void Show(Picture picture) => shown.Show(picture);

    public Texture? Capture() => shown.Capture();

    public void Dispose() => shown.Dispose();
}
