namespace Kelvarn.UI;

using Kelvarn.Engine;
using Kelvarn.Server;

/// <summary>How long something of the player's still takes, and the best that he can do about it.</summary>
public sealed class ActivityBar : ReadingLine, IUpdated
{
    readonly WaitBar wait;
    readonly ActivityButton button;
    Activity? activity;

    public ActivityBar()
    {
        (Height, Spacing) = (68, 12);
        AddChildren(
            wait = new WaitBar(Tone.Amber) { Height = 42, Grow = new(1, 0) },
            button = new ActivityButton { Height = 68 });
    }

    public void Load(Activity shown)
    {
        activity = shown;
        wait.Timer = shown.Timer;
        button.Load(shown);
        Update();
    }

    public void Update()
    {
        if (activity is null)
            return;
        var isOver = activity.Timer.IsExpired();
        wait.Active = !isOver;
        button.Grow = new(isOver ? 1 : 0, 0);
    }
}
