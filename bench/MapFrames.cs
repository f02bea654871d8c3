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
/// thread, and how much more the slowest takes than the usual one.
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
    ];

    static Func<double> Usual(Action frame) => () => Pan(frame)[Frames / 2];

    static Func<double> Slowest(Action frame) => () => Pan(frame) is var times ? times[^1] / times[Frames / 2] : 0;

    static double[] Pan(Action frame)
    {
        var times = new double[Frames];
        for (var i = 0; i < Frames; i++)
        {
            var start = ThreadClock.Now;
            frame();
            times[i] = ThreadClock.Now - start;
            // Between two frames of a window others have their turn.
            Thread.Sleep(15);
        }
        Array.Sort(times);
        return times;
    }

    /// <summary>Each call pans a little.</summary>
    /// <param name="laps">How often it goes there and back before, until the compiler has seen all of it.</param>
    public static Action Open(IWindow window, float laps = 1)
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
        for (var i = 0; i < laps * 2 * Way / Pace; i++)
            Go();
        return Go;

        void Go()
        {
            using var _ = game.Enter();
            using var quiet = Log.Capture();
            gone += Pace;
            var way = gone % (2 * Way) < Way ? Pace : -Pace;
            LOD2Map.Instance.CameraController.PanCamera(new Vector3(way, 0, 0), resetPanTarget: true);
            stage.Frame();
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
