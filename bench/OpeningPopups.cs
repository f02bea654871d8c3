namespace Kelvarn.Bench;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.Server;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Clock = System.Diagnostics.Stopwatch;

/// <summary>Popups, from the tap that asks for one to the first picture that shows it. The first has 60 parts.</summary>
public sealed class OpeningPopups : ISubject
{
    public IEnumerable<Measurement> Measurements =>
    [
        new("popup-open", "ms", Prepare),
        new("speedup-open", "ms", () => PrepareAtHome(() => SpeedupPopup.Open(Work))),
        new("missing-goods-open", "ms", () => PrepareAtHome(() => PopupSystem.Instance.ShowCustomPopup(
            new NotEnoughResourcesPopup(),
            new NotEnoughResourcesInfo("", "Building Upgrade", null, [new("oil", 90_000, 0), new("steel", 90_000, 0)])))),
    ];

    static Activity Work => PlayerSystem.Instance.Activities.First(activity => activity.Kind == ActivityKind.Construction);

    static Func<double> Prepare()
    {
        var game = GameHost.NewGame(TimeProvider.System);
        using var entered = game.Enter();
        var stage = new Stage(game, new NoWindow());
        stage.Instantiate(() => new UISystem());
        var popups = stage.Instantiate(() => new PopupSystem());
        return Open(game, stage, popups, () => popups.ShowCustomPopup(new Upgrade()));
    }

    /// <summary>The player has a base, in which something is being built.</summary>
    static Func<double> PrepareAtHome(Action open)
    {
        // The sample base has no service, and says so.
        using var log = Log.Capture();
        var game = GameHost.NewGame(TimeProvider.System);
        using var entered = game.Enter();
        game.Set(new Preferences(Path.Combine(Path.GetTempPath(), Path.GetRandomFileName())));
        var stage = new Stage(game, new NoWindow());
        stage.Instantiate(LocalizationSystem.WithBuiltInTexts);
        stage.Instantiate(() => new AssetSystem());
        stage.Instantiate(() => new UISystem());
        var popups = stage.Instantiate(() => new PopupSystem());
        var isHome = false;
        stage.Instantiate(() => new SampleBase(() => isHome = true));
        while (!isHome)
            stage.Frame();
        return Open(game, stage, popups, open);
    }

    static Func<double> Open(Game game, Stage stage, PopupSystem popups, Action open) => () =>
    {
        // A sample player has no goods on record, and each look for them says so.
        using var _ = game.Enter();
        using var log = Log.Capture();
        var start = Clock.GetTimestamp();
        open();
        var popup = popups.Object.FindBelow<Popup>()!;
        while (!popup.Canvas.Enabled)
            stage.Frame();
        var time = Clock.GetElapsedTime(start).TotalMilliseconds;
        popup.Complete();
        while (popup.IsAlive)
            stage.Frame();
        return time;
    };

    sealed class Upgrade : Popup
    {
        public Upgrade() => Children =
        [
            new Panel
            {
                Title = "OIL REFINERY",
                Close = Complete,
                Children =
                [
                    .. Enumerable.Range(1, 13).Select(level =>
                        new NeedRow("steel", $"Level {level}", level % 2 == 0) { Value = $"{level * 317:N0}" }),
                    new ActionButton { Label = "UPGRADE", Icon = "upgrade" },
                ],
            },
        ];
    }
}
