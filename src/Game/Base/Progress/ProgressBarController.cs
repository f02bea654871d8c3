namespace Kelvarn.Base;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>The bar over a building that is being built or raised.</summary>
public sealed class ProgressBarController : BuildingBar
{
    readonly Button completeButton;
    readonly Button speedUpButton;
    readonly Button guildHelpButton;
    Action? completeAction;
    Action? speedUpClicked;
    Action? guildHelpClicked;

    public ProgressBarController() : base(Tone.Amber, "build")
    {
        speedUpButton = AddButton("SpeedUp", "speed_up", Tone.Amber, OnSpeedUpClick);
        guildHelpButton = AddButton("Help", "help", Tone.Blue, OnHelpClick);
        completeButton = AddButton("Complete", "check", Tone.Green, OnCompleteForFreeClick);
    }

    public enum QuickButtons
    {
        Speedup,

        /// <summary>Asks the alliance.</summary>
        Help,

        /// <summary>So little is left that it costs nothing to finish it.</summary>
        Complete,
    }

    public void Load(int height, Action? complete, Action? speedUp, Action? help)
    {
        (completeAction, speedUpClicked, guildHelpClicked) = (complete, speedUp, help);
        Raise(height);
    }

    public void UpdateButtons(QuickButtons button)
    {
        speedUpButton.Active = button == QuickButtons.Speedup;
        guildHelpButton.Active = button == QuickButtons.Help;
        completeButton.Active = button == QuickButtons.Complete;
    }

    public void OnCompleteForFreeClick() => completeAction?.Invoke();

    public void OnSpeedUpClick() => speedUpClicked?.Invoke();

    public void OnHelpClick() => guildHelpClicked?.Invoke();
}
