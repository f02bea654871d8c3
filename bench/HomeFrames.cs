namespace Kelvarn.Bench;

using Kelvarn.Content;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.Systems;

/// <summary>The home base with everything built, its bars, vehicles and people: what a frame takes without being drawn.</summary>
public sealed class HomeFrames : ISubject
{
    public IEnumerable<Measurement> Measurements =>
    [
        Measurement.Time("home-frame", () => Open(new NoWindow())),
        Measurement.Allocation("home-frame-memory", () => Open(new NoWindow())),
    ];

    public static Action Open(IWindow window)
    {
        // The sample base has no service, and says so.
        using var log = Log.Capture();
        var game = GameHost.NewGame(TimeProvider.System);
        using var entered = game.Enter();
        game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        var stage = new Stage(game, window);
        stage.Instantiate(LocalizationSystem.WithBuiltInTexts);
        var scene = stage.Instantiate(() => new SampleHomeScene());
        // A second after the last model has come.
        for (var quiet = 0; quiet < 60; quiet = scene.IsComplete ? quiet + 1 : 0)
        {
            stage.Frame();
            Thread.Sleep(5);
        }
        return () =>
        {
            using var _ = game.Enter();
            stage.Frame();
        };
    }
}
