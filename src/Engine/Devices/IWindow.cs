namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// The window as the game sees it. The desktop opens a real one; without a display <see cref="NoWindow"/> takes its place and the
/// game never knows.
/// </summary>
public interface IWindow : IDisposable
{
    /// <summary>Points of the display, not interface units.</summary>
    Vector2 Size { get; }

    /// <summary>Points of the display for each inch.</summary>
    float DotsPerInch => UsualDotsPerInch;

    /// <summary>Of a display that is neither large nor dense.</summary>
    const float UsualDotsPerInch = 96;

    /// <summary>Points from the lower left where nothing is hidden by the shape of the display.</summary>
    Area SafeArea => new(Vector2.Zero, Size);

    /// <summary>Holes in the display, in points from the lower left.</summary>
    IReadOnlyList<Area> Cutouts => [];

    /// <summary>The maker's name for the device, where its display has a shape that it doesn't tell.</summary>
    string Model => "";

    bool IsMinimised { get; }

    /// <summary>The player has asked to close it.</summary>
    bool WantsToClose { get; }

    /// <summary>The game wants it closed; whoever drives the game sees that as if the player did.</summary>
    void Close();

    ISpeaker Speaker { get; }

    /// <summary>The text that the player cut or copied, here or elsewhere.</summary>
    string Clipboard { get; set; }

    /// <summary>Shows a page, or a letter to write, in the player's own program for it.</summary>
    void Open(Uri address) => Log.Info($"[Browser] would open {address}");

    /// <summary>Has the desktop tell the player something while he does something else.</summary>
    /// <returns>Whether the desktop can do that.</returns>
    bool Notify(string text)
    {
        Log.Info($"[Desktop] would tell \"{text}\"");
        return false;
    }

    /// <summary>Hands over what the player did since the last call.</summary>
    void Read(InputQueue input);

    /// <summary>Set while the player waits for the game: it then does more than one frame for each that is shown.</summary>
    bool IsHurried { get; set; }

    /// <summary>A scene has gone: what only it needed leaves the machine's memory.</summary>
    void LetGo() { }

    /// <summary>Draws a frame and shows it, at the pace of the display.</summary>
    void Show(Picture picture);

    /// <summary>The last frame shown; none without a display.</summary>
    Texture? Capture();
}

/// <summary>Plays samples. When a sound is over is computed from its length, never asked here.</summary>
public interface ISpeaker
{
    /// <summary>Begins a sound and tells the number of its voice.</summary>
    int Play(Sound sound, float volume, float pitch, bool loop);

    void Change(int voice, float volume, float pitch);

    void Stop(int voice);
}

public sealed class NoWindow(int width = 640, int height = 1136) : IWindow, ISpeaker
{
    int voices;

    public Vector2 Size { get; set; } = new(width, height);

    public float DotsPerInch { get; set; } = IWindow.UsualDotsPerInch;

    public Area SafeArea
    {
        get => field.IsEmpty ? new(Vector2.Zero, Size) : field;
        set;
    }

    public IReadOnlyList<Area> Cutouts { get; set; } = [];

    public string Model { get; set; } = "";

    public bool IsMinimised { get; set; }

    public bool IsHurried { get; set; }

    public bool WantsToClose { get; set; }

    public ISpeaker Speaker => this;

    public string Clipboard { get; set; } = "";

    /// <summary>The last page that was opened.</summary>
    public Uri? Opened { get; private set; }

    public void Open(Uri address) => Opened = address;

    /// <summary>What the desktop has told the player.</summary>
    public List<string> Notices { get; } = [];

    /// <summary>The desktop has no way to tell anything.</summary>
    public bool IsMute { get; set; }

    public bool Notify(string text)
    {
        if (!IsMute)
            Notices.Add(text);
        return !IsMute;
    }

    public void Close() => WantsToClose = true;

    public void Read(InputQueue input) { }

    public void Show(Picture picture) { }

    public Texture? Capture() => null;

    /// <summary>The voices that go on until they are stopped.</summary>
    public HashSet<int> Loops { get; } = [];

    public int Play(Sound sound, float volume, float pitch, bool loop)
    {
        voices++;
        if (loop)
            Loops.Add(voices);
        return voices;
    }

    public void Change(int voice, float volume, float pitch) { }

    public void Stop(int voice) => Loops.Remove(voice);

    public void Dispose() { }
}
