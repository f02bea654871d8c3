namespace Kelvarn.Bench;

using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using Kelvarn.Content;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.Systems;

/// <summary>
/// The world map with some forty sites in view, while the player pans over it and new land comes in: what a frame takes of the main
/// thread, how much more the slowest takes than the usual one, and what it takes to draw it in a window.
/// </summary>
public sealed class MapFrames : ISubject
{
    const int Frames = 90;

    /// <summary>Metres in a frame: a quick pan, two tiles in a tenth of a second.</summary>
    const float Pace = 4;

    /// <summary>The length of the way in metres, there and back.</summary>
    const float Way = 380;

    public IEnumerable<Measurement> Measurements =>
    [
        new("map-pan-frame", "ms of the main thread", () => Usual(Open(new NoWindow()))),
        new("map-pan-slowest", "times the usual frame", () => Slowest(Open(new NoWindow()))),
        .. WindowFrames.HasDisplay ? [new Measurement("map-pan-window-frame-work", "ms of all processors", () => Work(Open(WindowFrames.Window)))]
            : Enumerable.Empty<Measurement>(),
    ];

    static Func<double> Usual(Func<double> frame) => () => Pan(frame)[Frames / 2];

    static Func<double> Slowest(Func<double> frame) => () => Pan(frame) is var times ? times[^1] / times[Frames / 2] : 0;

    static Func<double> Work(Func<double> frame) => () =>
    {
        const int frames = 10;
        var before = Environment.CpuUsage.TotalTime;
        for (var i = 0; i < frames; i++)
            frame();
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds / frames;
    };

    static double[] Pan(Func<double> frame)
    {
        var times = new double[Frames];
        for (var i = 0; i < Frames; i++)
            times[i] = frame();
        Array.Sort(times);
        return times;
    }

    static Func<double> Open(IWindow window)
    {
        // The sample map has no service, and says so.
        using var log = Log.Capture();
        var game = GameHost.NewGame(TimeProvider.System);
        using var entered = game.Enter();
        game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        var stage = new Stage(game, window);
        stage.Instantiate(LocalizationSystem.WithBuiltInTexts);
        var scene = stage.Instantiate(() => new SampleMapScene());
        for (var quiet = 0; quiet < 30; quiet = scene.IsComplete ? quiet + 1 : 0)
        {
            stage.Frame();
            Thread.Sleep(5);
        }
        var gone = 0f;
        // There and back once, until the compiler has seen all of it.
        for (var i = 0; i < 2 * Way / Pace; i++)
            Go();
        return Go;

        double Go()
        {
            using var _ = game.Enter();
            using var quiet = Log.Capture();
            gone += Pace;
            var way = gone % (2 * Way) < Way ? Pace : -Pace;
            LOD2Map.Instance.CameraController.PanCamera(new Vector3(way, 0, 0), resetPanTarget: true);
            var start = ThreadClock.Now;
            stage.Frame();
            var time = ThreadClock.Now - start;
            // Between two frames of a window others have their turn.
            Thread.Sleep(15);
            return time;
        }
    }
}

/// <summary>What this thread has taken of a processor: others who keep the machine busy don't count.</summary>
static class ThreadClock
{
    const int OfThread = 3;

    /// <summary>In milliseconds.</summary>
    public static double Now => OperatingSystem.IsLinux() && clock_gettime(OfThread, out var time) == 0
        ? time.Seconds * 1e3 + time.Nanoseconds / 1e6
        : Stopwatch.GetTimestamp() * 1e3 / Stopwatch.Frequency;

    [DllImport("libc")]
    static extern int clock_gettime(int clock, out Moment time);

    [StructLayout(LayoutKind.Sequential)]
    readonly struct Moment
    {
        public readonly long Seconds;
        public readonly long Nanoseconds;
    }
}
