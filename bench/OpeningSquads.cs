namespace Kelvarn.Bench;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>The screen before each fight, from the tap that asks for it until both squads stand there.</summary>
public sealed class OpeningSquads : ISubject
{
    public IEnumerable<Measurement> Measurements =>
    [
        new("squad-open-work", "ms of all processors", () => Prepare(new NoWindow())),
        .. WindowFrames.HasDisplay
            ? new[] { new Measurement("squad-window-open-work", "ms of all processors", () => Prepare(WindowFrames.Window)) }
            : [],
    ];

    static Func<double> Prepare(IWindow window)
    {
        // The sample base has no service, and says so.
        using var log = Log.Capture();
        var game = GameHost.NewGame(TimeProvider.System);
        using var entered = game.Enter();
        game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        var stage = new Stage(game, window);
        stage.Instantiate(LocalizationSystem.WithBuiltInTexts);
        var gallery = stage.Instantiate(() => new GalleryScene());
        while (!gallery.IsComplete)
            stage.Frame();
        gallery.Show("Game");
        var open = GameScreens.All.First(screen => screen.Name == "Squad").Open;
        return () =>
        {
            using var _ = game.Enter();
            using var quiet = Log.Capture();
            var before = Environment.CpuUsage.TotalTime;
            open();
            var screen = FullscreenSystem.Instance!.Object.FindBelow<Fullscreen>()!;
            for (var still = 0; still < 10; still = screen.State == UILoadState.Entered && !game.Errands.AnyUnderway ? still + 1 : 0)
            {
                // Somewhat like a display, which is waited for.
                Thread.Sleep(10);
                stage.Frame();
            }
            var work = (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
            screen.Complete();
            while (screen.IsAlive)
                stage.Frame();
            return work;
        };
    }
}
