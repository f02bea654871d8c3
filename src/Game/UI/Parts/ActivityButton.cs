namespace Kelvarn.UI;

using Kelvarn.Engine;
using Kelvarn.Server;
using Lingrel;
using SoundType = Kelvarn.Content.ButtonSFXController.SoundType;

/// <summary>
/// The best that the player can do about something that takes time: end it for nothing, ask his allies, or make it faster. When its
/// time is over, he takes what it brought.
/// </summary>
public sealed class ActivityButton : ActionButton, IUpdated
{
    Activity? activity;

    public ActivityButton() => (Clicked, IgnoresRepeats) = (OnClicked, true);

    /// <summary>Where several stand side by side, none of them is the one thing to do next.</summary>
    public bool IsOneOfMany { get; init; }

    public void Load(Activity shown)
    {
        activity = shown;
        Update();
    }

    public void Update()
    {
        if (activity is null)
            return;
        var (name, icon, label, tone) = this switch
        {
            _ when activity.Timer.IsExpired() => ("Complete", "check", "ACTIVITY_COMPLETE", IsOneOfMany ? Tone.Green : Tone.Amber),
            _ when activity.CanFinishForFree => ("Free", "finish_now", "SPEEDUP_POPUP_FREE", Tone.Green),
            _ when activity.CanAskForHelp => ("Help", "help", "HUD_HELP", IsOneOfMany ? Tone.Grey : Tone.Amber),
            _ => ("SpeedUp", "speed_up", "BUILDING_INTERACTION_SPEEDUP_LABEL", IsOneOfMany ? Tone.Grey : Tone.Amber),
        };
        if (Name == name)
            return;
        (Name, Icon, Tone, Label) = (name, icon, tone, Phrase.Key(label).InCapitals);
        Sound = name == "Complete" && activity.Kind == ActivityKind.Research ? SoundType.ResearchComplete : SoundType.Default;
    }

    void OnClicked()
    {
        switch (Name)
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
