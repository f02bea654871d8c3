namespace Kelvarn.UI;

using Kelvarn.Engine;
using Kelvarn.Server;

/// <summary>How far something is, with the time that it still takes inside the bar.</summary>
public sealed class WaitBar : Element, IUpdated
{
    readonly Bar bar;
    readonly Label time;

    public WaitBar(Tone tone = Tone.Blue)
    {
        Height = 34;
        AddChildren(
            bar = new Bar(tone) { Inset = 0 },
            time = new Label { Inset = new(12, 0), Align = Anchor.Right, Colour = Colour.White, HasShadow = true });
    }

    public ITimer? Timer
    {
        get;
        set
        {
            field = value;
            Update();
        }
    }

    public void Update()
    {
        if (Timer is null)
            return;
        bar.Amount = Timer.Progress();
        time.Value = TimeUtility.TimeToDisplayStringConverter(Timer.GetRemainingTime(), false);
    }
}
