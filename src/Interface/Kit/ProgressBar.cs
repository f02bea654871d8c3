namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>A bar that runs to its value instead of jumping there, and tells every value that it shows.</summary>
public class ProgressBar : Element
{
    readonly Bar bar;
    Tween? running;

    public ProgressBar(Tone tone = Tone.Blue)
    {
        Height = 14;
        AddChildren(bar = new Bar(tone) { Place = Place.Fill });
    }

    /// <summary>Seconds from one end to the other.</summary>
    public float ProgressSpeed { get; init; } = 4;

    /// <summary>0 to 1.</summary>
    public float CurrentValue
    {
        get => bar.Amount;
        private set
        {
            bar.Amount = value;
            ValueUpdated.Raise(value);
        }
    }

    public Event<float> ValueUpdated { get; } = new();

    public void SetProgress(float value)
    {
        running?.Cancel();
        CurrentValue = Math.Clamp(value, 0, 1);
    }

    public void ResetProgress() => SetProgress(0);

    public void CompleteProgress() => SetProgress(1);

    public void SetProgressAnimate(float toValue, Ease tweenType, Action<float>? onUpdate = null, Action? onComplete = null) =>
        ProgressAnimate(CurrentValue, toValue, tweenType, onUpdate, onComplete);

    public void ResetProgressAnimate(Ease tweenType, Action<float>? onUpdate = null, Action? onComplete = null) =>
        SetProgressAnimate(0, tweenType, onUpdate, onComplete);

    public void CompleteProgressAnimate(Ease tweenType, Action<float>? onUpdate = null, Action? onComplete = null) =>
        SetProgressAnimate(1, tweenType, onUpdate, onComplete);

    public void ProgressAnimate(
        float fromValue, float toValue, Ease tweenType, Action<float>? onUpdate = null, Action? onComplete = null)
    {
        running?.Cancel();
        toValue = Math.Clamp(toValue, 0, 1);
        running = Tweens.Value(this, fromValue, toValue, ProgressSpeed * MathF.Abs(toValue - fromValue), value =>
        {
            CurrentValue = value;
            onUpdate?.Invoke(value);
        });
        (running.Ease, running.Completed) = (tweenType, onComplete);
    }
}
