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

    bool IsMinimised { get; }

    /// <summary>The player has asked to close it.</summary>
    bool WantsToClose { get; }

    ISpeaker Speaker { get; }

    /// <summary>The text that the player cut or copied, here or elsewhere.</summary>
    string Clipboard { get; set; }

    /// <summary>Hands over what the player did since the last call.</summary>
    void Read(InputQueue input);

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

/// <summary>A sound in memory: 16-bit samples, channels interleaved.</summary>
public sealed class Sound(short[] samples, int channels, int rate)
{
    public short[] Samples { get; } = samples;

    public int Channels { get; } = channels;

    public int Rate { get; } = rate;

    /// <summary>Seconds at normal pitch.</summary>
    public float Length => (float)Samples.Length / Channels / Rate;}

public sealed class NoWindow(int width = 640, int height = 1136) : IWindow, ISpeaker
{
    int voices;

    public Vector2 Size { get; set; } = new(width, height);

    public bool IsMinimised { get; set; }

    public bool WantsToClose { get; set; }

    public ISpeaker Speaker => this;

    public string Clipboard { get; set; } = "";

    public void Read(InputQueue input) { }

    public void Show(Picture picture) { }

    public Texture? Capture() => null;

    public int Play(Sound sound, float volume, float pitch, bool loop) => ++voices;

    public void Change(int voice, float volume, float pitch) { }

    public void Stop(int voice) { }

    public void Dispose() { }
}
