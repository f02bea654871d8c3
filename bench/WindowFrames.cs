namespace Kelvarn.Bench;

using System.Diagnostics;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.Engine.Desktop;
using Kelvarn.Systems;
using Raylib_cs;

/// <summary>
/// The base of the opening picture, and the player's own with its bars, in a real window of 640 x 1136, sun and shadows included.
/// Left out without a display.
/// </summary>
public sealed class WindowFrames : ISubject
{
    static DesktopWindow? window;
    Action? frame;

    // A process has one window at a time.
    internal static DesktopWindow Window => window ??= new DesktopWindow("Kelvarn", 640, 1136);

    internal static bool HasDisplay => !OperatingSystem.IsLinux()
        || Environment.GetEnvironmentVariable("DISPLAY") is not null
        || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is not null;

    public IEnumerable<Measurement> Measurements => !HasDisplay ? [] :
    [
        Measurement.Time("window-frame", () => frame ??= Open()),
        // On a busy machine, and without a graphics card, this tells more.
        new("window-frame-work", "ms of all processors", () => Work(frame ??= Open())),
        new("home-window-frame-work", "ms of all processors", () => Work(HomeFrames.Open(Window))),
        new("map-pan-window-frame-work", "ms of all processors", () => Work(MapFrames.Open(Window, 0.2f))),
        new("map-pan-drawn", "frames a second", () => PerSecond(MapFrames.Open(Window, 0.2f)), Home),
    ];

    /// <summary>How the game feels: other places are as fluent as the base, whatever the machine.</summary>
    internal static readonly Peer Home = new("the base", () => PerSecond(HomeFrames.Open(Window)));

    internal static Func<double> PerSecond(Action frame)
    {
        // The window would wait for the display.
        Raylib.SetTargetFPS(0);
        return () =>
        {
            const int frames = 20;
            var start = Stopwatch.GetTimestamp();
            for (var i = 0; i < frames; i++)
                frame();
            return frames / Stopwatch.GetElapsedTime(start).TotalSeconds;
        };
    }

    internal static Func<double> Work(Action frame) => () =>
    {
        const int frames = 10;
        var before = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < frames; i++)
            frame();
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / frames;
    };

    Action Open()
    {
        var game = GameHost.NewGame(TimeProvider.System);
        using var entered = game.Enter();
        var stage = new Stage(game, Window);
        stage.Instantiate(() => new WorldScene());
        // A second after the last model has come.
        for (var quiet = 0; quiet < 30; quiet = game.Errands.AnyUnderway ? 0 : quiet + 1)
            stage.Frame();
        return () =>
        {
            using var _ = game.Enter();
            stage.Frame();
        };
    }
}
