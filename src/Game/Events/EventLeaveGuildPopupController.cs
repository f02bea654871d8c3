namespace Kelvarn.Missions;

using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Warns a player who is about to leave his alliance while an event of alliances runs.</summary>
public static class EventLeaveGuildPopupController
{
    /// <param name="leave">Leaves the alliance; at once when nothing is lost by that.</param>
    public static void Ask(Action leave)
    {
        if (DefinitionSystem.Instance.FindEventLostByLeaving() is { } contest)
            PopupSystem.Instance.ShowStandardPopupRaw(
                Phrase.Key("EVENT_LEAVE_GUILD_TITLE"),
                Phrase.Key("EVENT_LEAVE_GUILD_BODY_TEXT", Phrase.Key(contest.LocalizationKey)),
                dualAction: true,
                Phrase.Key("EVENT_LEAVE_GUILD_BUTTON").InCapitals,
                leave,
                Phrase.Key("GENERIC_CANCEL_CAPS"));
        else
            leave();
    }
}
