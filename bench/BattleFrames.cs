namespace Kelvarn.Bench;

using Kelvarn.AI.Platoons;
using Kelvarn.Content;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Clock = System.Diagnostics.Stopwatch;

/// <summary>
/// A battle in a full arena whose heroes use their abilities whenever they can, without being drawn: what most of its frames take,
/// and how much longer the slowest of them takes.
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
    ];

    static Func<double> Fight(Func<(double[] Time, double[] Memory), double> tell)
    {
        // The sample player has no service, and says so.
        using var log = Log.Capture();
        var clock = new FrameClock();
        var game = new Game(clock);
        using var entered = game.Enter();
        game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        var stage = new Stage(game, new NoWindow());
        stage.Instantiate(LocalizationSystem.WithBuiltInTexts);
        var scene = stage.Instantiate(() => new SampleBattleScene());
        RunUntil(() => scene.IsComplete);
        return () =>
        {
            using var _ = game.Enter();
            scene.Show(Mission);
            RunUntil(() => scene.IsComplete && BattleSystem.Instance.CurrentBattleInstance is { Active: true });
            BattleSystem.Instance.CurrentBattleInstance!.SwitchAutomatic(BattleRole.Attacker, isOn: true);
            var (time, memory) = (new double[Frames], new double[Frames]);
            for (var i = 0; i < Frames; i++)
            {
                var (start, before) = (Clock.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
                Frame();
                time[i] = Clock.GetElapsedTime(start).TotalMilliseconds;
                memory[i] = (GC.GetAllocatedBytesForCurrentThread() - before) / 1024.0;
            }
            Array.Sort(time);
            Array.Sort(memory);
            return tell((time, memory));
        };

        void RunUntil(Func<bool> holds)
        {
            while (!holds())
            {
                Frame();
                Thread.Sleep(1);
            }
        }

        void Frame()
        {
            clock.Advance();
            stage.Frame();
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
