namespace Kelvarn.Bench;

using Kelvarn.AI.Gamehost.Components;
using Kelvarn.AI.Platoons;
using Kelvarn.Content;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Clock = System.Diagnostics.Stopwatch;

/// <summary>
/// A battle in a full arena whose heroes use their abilities whenever they can: what most of its frames take without being drawn,
/// how much longer the slowest of them takes, and what drawing adds.
/// </summary>
public sealed class BattleFrames : ISubject
{
    /// <summary>The last mission has an enemy in every place.</summary>
    const int Mission = 30;

    /// <summary>Half a minute of the fight.</summary>
    const int Frames = 900;

    public IEnumerable<Measurement> Measurements =>
    [
        new("battle-frame", "ms", () => Fight(frames => frames.Time[Frames / 2])),
        new("battle-slowest-frame", "ms", () => Fight(frames => frames.Time[^1])),
        new("battle-frame-memory", "KB", () => Fight(frames => frames.Memory[Frames / 2])),
        .. WindowFrames.HasDisplay ?
        [
            new Measurement("battle-window-frame-work", "ms of all processors", () => Draw(WindowFrames.Work)),
            new Measurement("battle-drawn", "frames a second", () => Draw(WindowFrames.PerSecond), WindowFrames.Home),
        ]
            : Array.Empty<Measurement>(),
    ];

    static Func<double> Fight(Func<(double[] Time, double[] Memory), double> tell)
    {
        var stand = new Stand(new NoWindow());
        return () =>
        {
            using var _ = stand.Begin();
            var (time, memory) = (new double[Frames], new double[Frames]);
            for (var i = 0; i < Frames; i++)
            {
                var (start, before) = (Clock.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
                stand.Frame();
                time[i] = Clock.GetElapsedTime(start).TotalMilliseconds;
                memory[i] = (GC.GetAllocatedBytesForCurrentThread() - before) / 1024.0;
            }
            Array.Sort(time);
            Array.Sort(memory);
            return tell((time, memory));
        };
    }

    /// <summary>The thick of the fight, as it is seen.</summary>
    static Func<double> Draw(Func<Action, Func<double>> meter)
    {
        var stand = new Stand(WindowFrames.Window);
        var sample = meter(stand.Frame);
        return () =>
        {
            using var _ = stand.Begin();
            // Twelve seconds in a hurry.
            Battle.SimulationSteps = 12;
            for (var i = 0; i < 30; i++)
                stand.Frame();
            Battle.SimulationSteps = 1;
            return sample();
        };
    }

    static BattleInstance Battle => BattleSystem.Instance.CurrentBattleInstance!;

    /// <summary>Where the battle is fought again and again.</summary>
    sealed class Stand
    {
        readonly FrameClock clock = new();
        readonly Game game;
        readonly Stage stage;
        readonly SampleBattleScene scene;

        public Stand(IWindow window)
        {
            // The sample player has no service, and says so.
            using var log = Log.Capture();
            game = GameHost.NewGame(clock);
            using var entered = game.Enter();
            game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
            stage = new Stage(game, window);
            stage.Instantiate(LocalizationSystem.WithBuiltInTexts);
            scene = stage.Instantiate(() => new SampleBattleScene());
            RunUntil(() => scene.IsComplete);
        }

        /// <summary>Until the first shots fall.</summary>
        public IDisposable Begin()
        {
            var entered = game.Enter();
            scene.Show(Mission);
            RunUntil(() => scene.IsComplete && BattleSystem.Instance.CurrentBattleInstance is { Active: true });
            Battle.SwitchAutomatic(BattleRole.Attacker, isOn: true);
            return entered;
        }

        public void Frame()
        {
            clock.Advance();
            stage.Frame();
        }

        void RunUntil(Func<bool> holds)
        {
            while (!holds())
            {
                Frame();
                Thread.Sleep(1);
            }
        }
    }

    /// <summary>Thirty frames a second, however long they take.</summary>
    sealed class FrameClock : TimeProvider
    {
        DateTimeOffset now = TimeProvider.System.GetUtcNow();

        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public void Advance() => now += TimeSpan.FromSeconds(1 / 30.0);

        public override DateTimeOffset GetUtcNow() => now;

        public override long GetTimestamp() => now.Ticks;
    }
}
