/*
 * Puts two widgets through their changes: a progress bar driven by buttons, and badges driven by
 * endless routines. The bar's buttons go through Animate or Set, which note the target in
 * progress, log it and hand it to the bar; what the bar reports through ValueUpdated then goes to
 * the row and the log. Badges are collected while their buttons are built in the constructor, so
 * that Started finds them all and can give each a routine of its own.
 */
namespace Kelvarn.Debug;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Has a bar run to a value, or jump there.</summary>
sealed class ProgressBarDemoController : DemoPart
{
    readonly ProgressBar progressBar = new() { Height = 20 };
    readonly Row shown = new() { Text = "Value" };
    /// <summary>
    /// The target last asked for, not what the bar shows midway. Two quick taps on "+ 0.1" from 0
    /// thus aim at 0.1 and then 0.2, even if the first run has not ended.
    /// </summary>
    float progress;

    public ProgressBarDemoController() : base("PROGRESS")
    {
        AddChildren(
            progressBar,
            shown,
            Line(
                Button("+ 0.1", () => Animate("OnSetProgressAnimate", progress + 0.1f)),
                Button("+ ?", () => Animate("OnSetProgressAnimateRandom", progress + Random.Shared.NextSingle())),
                Button("0.9", () => Animate("OnSetProgressIndeterminateAnimate", 0.9f)),
                Button("1", () => Animate("OnCompleteProgressAnimate", 1)),
                Button("0", () => Animate("OnResetProgressAnimate", 0))),
            Line(
                Button("Jump to 0", () => Set("OnResetProgressStatic", 0)),
                Button("Jump to 0.25", () => Set("OnSetProgressStatic", 0.25f))));
        progressBar.ValueUpdated.Subscribe(this, value =>
        {
            shown.Value = $"{value:0.00}";
            Log.Info($"OnValueUpdated.value: {value}");
        });
    }

    void Animate(string operation, float to)
    {
        progress = to;
        Log.Info($"[{operation}]value : {to}");
        progressBar.SetProgressAnimate(
            to, Eases.Linear, value => Log.Info($"[{operation}]onUpdate : {value}"), () => Log.Info($"[{operation}]onComplete"));
    }

    void Set(string operation, float to)
    {
        progress = to;
        Log.Info($"[{operation}]value : {to}");
        progressBar.SetProgress(to);
    }
}

/// <summary>Badges whose numbers change all the time.</summary>
sealed class BadgeDemoController : DemoPart
{
    readonly List<BadgeController> badges = [];

    /// <summary>
    /// Make also adds to badges, and the spread runs it here, once for each icon.
    /// </summary>
    public BadgeDemoController() : base("BADGES") => AddChildren(Line([.. new[] { "mail", "chat", "store", "heroes" }.Select(Make)]));

    protected override void Started()
    {
        foreach (var badge in badges)
            StartRoutine(Count(badge));
    }

    static IEnumerator<Wait> Count(BadgeController badge)
    {
        while (true)
        {
            // NextSingle stays below 1, so the wait is at least 0.5 and less than 2; a draw of 0.5
            // gives 1.25. The draw is made anew each round, which keeps the badges out of step.
            yield return Wait.For(0.5f + Random.Shared.NextSingle() * 1.5f);
            badge.SetCount(Random.Shared.Next(1000));
        }
    }

    SquareButton Make(string icon)
    {
        var button = new SquareButton(icon, "");
        badges.Add(button.Object.Add(new BadgeController { Offset = new(4, -4) }));
        return button;
    }
}
