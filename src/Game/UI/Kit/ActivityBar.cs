namespace Kelvarn.UI;

using Kelvarn.Engine;
using Kelvarn.Server;
using Lingrel;

/// <summary>
/// How long something of the player's still takes, and the best that he can do about it: end it for nothing, ask his allies, or
/// make it faster. When its time is over, he takes what it brought.
/// </summary>
public sealed class ActivityBar : ReadingLine, IUpdated
{
    readonly WaitBar wait;
    readonly ActionButton button;
    Activity? activity;

    public ActivityBar()
    {
        (Height, Spacing) = (68, 12);
        AddChildren(
            wait = new WaitBar(Tone.Amber) { Height = 42, Grow = new(1, 0) },
            button = new ActionButton { Height = 68, Clicked = OnClicked });
    }

    public void Load(Activity shown)
    {
        activity = shown;
        wait.Timer = shown.Timer;
        Update();
    }

    public void Update()
    {
        if (activity is null)
            return;
        var isOver = activity.Timer.IsExpired();
        wait.Active = !isOver;
        button.Grow = new(isOver ? 1 : 0, 0);
        var (name, icon, label, tone) = this switch
        {
            _ when isOver => ("Complete", "check", "ACTIVITY_COMPLETE", Tone.Amber),
            _ when activity.CanFinishForFree => ("Free", "finish_now", "SPEEDUP_POPUP_FREE", Tone.Green),
            _ when activity.CanAskForHelp => ("Help", "help", "HUD_HELP", Tone.Amber),
            _ => ("SpeedUp", "speed_up", "BUILDING_INTERACTION_SPEEDUP_LABEL", Tone.Amber),
        };
        if (button.Name == name)
            return;
        (button.Name, button.Icon, button.Tone, button.Label) = (name, icon, tone, Phrase.Key(label).InCapitals);
    }

    void OnClicked()
    {
        switch (button.Name)
        {
            case "Complete":
                activity?.Complete?.Invoke();
                break;
            case "Free":
                activity?.FinishForFree?.Invoke();
                break;
            case "Help":
                activity?.AskForHelp();
                break;
            default:
                activity?.OpenSpeedUp();
                break;
        }
    }
}
