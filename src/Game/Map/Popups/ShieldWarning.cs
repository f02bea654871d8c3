namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>What the player gives up with his shield: the protection that is left, and the time that he has to do without one.</summary>
public sealed class AttackerShieldWarningContentController : VerticalLayout, IUpdated
{
    readonly Cell protectionLeftText = new("shield") { Note = Phrase.Key("SHIELD_WARNING_LEFT") };
    readonly Cell penaltyTimeText = new("time") { Note = Phrase.Key("SHIELD_WARNING_PENALTY") };

    public AttackerShieldWarningContentController(Phrase text)
    {
        Spacing = 12;
        AddChildren(new Paragraph(text), new HorizontalLayout { Spacing = 6, Children = [protectionLeftText, penaltyTimeText] });
    }

    static PlayerShield Shield => PlayerSystem.Instance.PlayerShield;

    public void Load() => penaltyTimeText.Amount = TimeUtility.TimeToDisplayClockConverter(Shield.GetPotentialPenaltyTime());

    public void Update() => protectionLeftText.Amount = TimeUtility.TimeToDisplayClockConverter(Shield.GetRemainingTime());
}
