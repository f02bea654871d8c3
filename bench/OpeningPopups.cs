namespace Kelvarn.Bench;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.UI;
using Clock = System.Diagnostics.Stopwatch;

/// <summary>A popup of 60 parts, from the tap that asks for it to the first picture that shows it.</summary>
public sealed class OpeningPopups : ISubject
{
    public IEnumerable<Measurement> Measurements => [new("popup-open", "ms", Prepare)];

    static Func<double> Prepare()
    {
        var game = new Game(TimeProvider.System);
        using var entered = game.Enter();
        var stage = new Stage(game, new NoWindow());
        stage.Instantiate(() => new UISystem());
        var popups = stage.Instantiate(() => new PopupSystem());
        return () =>
        {
            using var _ = game.Enter();
            var start = Clock.GetTimestamp();
            var popup = new Upgrade();
            popups.ShowCustomPopup(popup);
            while (!popup.Canvas.Enabled)
                stage.Frame();
            var time = Clock.GetElapsedTime(start).TotalMilliseconds;
            popup.Complete();
            while (popup.IsAlive)
                stage.Frame();
            return time;
        };
    }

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
