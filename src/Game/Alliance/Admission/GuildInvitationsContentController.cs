namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.Profile;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Manager = Quorvel.App.Manager;

/// <summary>Whom the player's alliance has invited. Those who let the time pass can be invited again.</summary>
public sealed class GuildInvitationsContentController : CandidatesPage
{
    readonly CandidateList<GuildInvitation> list;
    readonly Label invitationsSentText;

    public GuildInvitationsContentController() : base("mail", "GUILD_INVITATIONS_TITLE") => Frame.AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            new Holder
            {
                Height = 48,
                Children = [invitationsSentText = new Label { Inset = new(18, 0), IsQuiet = true }],
            },
            new Holder
            {
                Grow = new(0, 1),
                Children =
                [
                    list = new CandidateList<GuildInvitation>(
                        invitation => invitation.InvitedKey,
                        () => new GuilManageItemController(),
                        new EmptyNote("mail", Phrase.Key("GUILD_INVITATIONS_EMPTY"))),
                ],
            },
        ],
    });

    protected override void UpdateData()
    {
        if (Alliance.GetPlayerGuildData() is { } own)
            AllianceSystem.Instance.GetGuildInvitations(own.Id, Show);
    }

    void Show(IReadOnlyList<GuildInvitation> invitations)
    {
        if (!IsAlive)
            return;
        list.Items = invitations;
        var active = invitations.Count(invitation => invitation.ExpirationTimestamp > Manager.ServerNowUtc);
        var most = DefinitionSystem.Instance.Tables.Guild.TuningGuild.MaxActiveInvitations;
        invitationsSentText.Phrase = Phrase.Key("GUILD_INVITATIONS_SENT", StringUtility.FancyFormat(active), StringUtility.FancyFormat(most));
    }
}

/// <summary>Somebody whom the alliance has invited.</summary>
public sealed class GuilManageItemController : CandidateRow<GuildInvitation>
{
    GuildInvitation invitation = null!;

    public GuilManageItemController() : base("GUILD_INVITATIONS_LAST_ONLINE") => Action.Name = "Invited";

    bool IsExpired => invitation.ExpirationTimestamp < Manager.ServerNowUtc;

    public override void Load(GuildInvitation item, PlayerProfileData? profile)
    {
        invitation = item;
        base.Load(item, profile);
        WaitText.Phrase = Phrase.Key("GUILD_INVITATIONS_APPLIED", GuildRules.TimeSince(item.ExpirationTimestamp));
        WaitText.Colour = IsExpired ? Palette.Red : Palette.Text;
        Action.Label = Phrase.Key(IsExpired ? "GUILD_MANAGE_INVITATIONS_RESEND_BUTTON" : "GUILD_MANAGE_LABEL");
    }

    protected override void OnManageClicked(PlayerProfileData profile) => PopupSystem.Instance.ShowCustomPopup(
        new GuildManageInvitationPopupController(),
        new GuildManageInvitationInfo(IsExpired, invitation.ExpirationTimestamp, profile));
}
