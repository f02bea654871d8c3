namespace Kelvarn.Alliance;

using Kelvarn.Analytics;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel;

/// <summary>How a player comes into an alliance, and out of it again.</summary>
static class GuildEntrance
{
    public const string NotJoined = "GUILD_GENERIC_JOIN_ERROR";

    static PlayerAlliance Alliance => PlayerSystem.Instance.PlayerAlliance;

    static bool IsHighEnough => PlayerSystem.Instance.PlayerHomebase.GetCommandCenterLevel() >= GuildRules.LevelToJoin;

    /// <summary>Makes a button do what a player without an alliance can do about one: join it, or ask to be let in.</summary>
    public static void Load(ActionButton button, GuildData guild, GuildsFullscreenController host)
    {
        var isSent = Alliance.GetPlayerGuildApplication()?.GuildName == guild.Id;
        var isOpen = guild.RecruitmentType == RecruitmentType.Open || Alliance.IsInvitedTo(guild.Id);
        button.Label = Phrase.Key(isSent ? "GUILD_REQUEST_SENT_LABEL" : isOpen ? "GUILD_JOIN_LABEL" : "GUILD_APPLY_LABEL");
        button.IsInteractable = !isSent;
        (button.Icon, button.Tone) = isSent || IsHighEnough ? ("", Tone.Amber) : ("lock", Tone.Grey);
        button.Clicked = isOpen ? () => Join(guild) : () => Apply(guild, host);
    }

    /// <summary>Asks the player first. With its last member an alliance ends.</summary>
    public static void Leave(GuildData guild, Action? left = null) => PopupSystem.Instance.ShowStandardPopup(
        "GUILD_CONFIRMATION_LABEL",
        guild.MemberCount > 1 ? "GUILD_LEAVE_CONFIRMATION_MESSAGE" : "GUILD_DISBAND_POPUP_BODY",
        dualAction: true,
        "GENERIC_YES_CAP",
        () => EventLeaveGuildPopupController.Ask(() => AllianceSystem.Instance.LeaveAlliance((done, text) =>
        {
            if (!done)
            {
                Log.Error($"Couldn't Leave!{text}");
                TellUndone("GUILD_LEAVE_ERROR");
                return;
            }
            AnalyticsSystem.Existing?.GuildLeave();
            if (guild.MemberCount <= 1)
                AnalyticsSystem.Existing?.GuildDissolved();
            PlayerSystem.Instance.OnGroupUpdated(guild.Id);
            left?.Invoke();
        })),
        "GENERIC_NO_CAP");

    static void Join(GuildData guild)
    {
        if (ZoneMasteryWarningPopupController.Forbids(MapZoneGroupDefinition.GUILD_JOIN) || LacksLevel())
            return;
        if (guild.IsFull)
            Tell("GUILD_FULL_JOIN_ERROR");
        else if (!Alliance.CanJoin(guild.Id))
            Tell("GUILD_BLACKLIST_JOIN_ERROR");
        else
            AllianceSystem.Instance.JoinAlliance(guild.Id, joined =>
            {
                if (joined)
                    AnalyticsSystem.Existing?.GuildJoined(guild.Id);
                else
                    TellUndone(NotJoined);
            });
    }

    static void Apply(GuildData guild, GuildsFullscreenController host)
    {
        if (ZoneMasteryWarningPopupController.Forbids(MapZoneGroupDefinition.GUILD_JOIN) || LacksLevel())
            return;
        if (Alliance.GetPlayerGuildApplication() is not null)
        {
            PopupSystem.Instance.ShowStandardPopup(
                "GUILD_APPLICATION_ALREADY_USED_TITLE",
                "GUILD_APPLICATION_ALREADY_USED_BODY",
                dualAction: true,
                "GUILD_APPLICATION_ALREADY_USED_VIEW_PENDING",
                host.LoadManage,
                "GUILD_APPLICATION_ALREADY_USED_BACK");
            return;
        }
        // The player's own record then tells that it is sent.
        PopupSystem.Instance.ShowStandardPopupRaw(
            Phrase.Key("GUILD_APPLY_POPUP_TITLE_LABEL"),
            Phrase.Key("GUILD_APPLY_POPUP_BODY_TEXT", guild.Tag, guild.Name),
            dualAction: true,
            Phrase.Key("GUILD_APPLY_POPUP_APPLY_LABEL"),
            () => RequestSystem.Instance.SubmitGuildApplication(guild.Id),
            Phrase.Key("GUILD_APPLY_POPUP_REMIND_LABEL"));
    }

    /// <summary>Tells a beginner what he has to build first.</summary>
    static bool LacksLevel()
    {
        if (IsHighEnough)
            return false;
        LeadToCommandCenter(Phrase.Key("BUILDING_INTERACTION_GUILDS"), Phrase.Key("GUILD_JOIN_COMMAND_CENTER_REQUIRED", GuildRules.LevelToJoin));
        return true;
    }

    /// <summary>Says which level is missing, and offers the way to where it is reached.</summary>
    public static void LeadToCommandCenter(Phrase title, Phrase need) => PopupSystem.Instance.ShowStandardPopupRaw(
        title,
        need,
        dualAction: true,
        Phrase.Key("ATTACK_SQUAD_POPUP_GO_BUTTON_TEXT"),
        static () => BuildingWays.GoToBuilding("CommandCenter"),
        Phrase.Key(PopupSystem.GenericCancelCapsKey));

    /// <summary>When only the answer got lost it may have been done.</summary>
    public static void TellUndone(string bodyKey)
    {
        var error = AllianceSystem.Instance.EntranceError.Name();
        if (Refusal.IsOpen(error))
            Refusal.Show(error);
        else
            Tell(bodyKey);
    }

    static void Tell(string bodyKey) =>
        PopupSystem.Instance.ShowStandardPopup("GENERIC_ERROR_POPUP_TITLE", bodyKey, dualAction: false);
}
