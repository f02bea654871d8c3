/*
 * Lists the members of an alliance and, in the player's own, leads to managing them. Load keeps
 * the host and the alliance, then Reload fills the frame, button, badge and list and asks who is
 * online. A change in the player's alliance brings newer data and runs Reload again. The button
 * opens GuildManageMembersPopupController, which goes on through the same host to the applications
 * or invitations.
 */
namespace Kelvarn.Alliance;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="GuildData">The alliance whose members are listed.</param>
public sealed record GuildMemberListPayload(GuildsFullscreenController GuildsFullscreen, GuildData GuildData);

/// <summary>Everybody in an alliance. In his own, the player sees who is there, and decides on those below him.</summary>
public sealed class GuildMemberListContentController : Content<GuildMemberListPayload>
{
    readonly ScreenFrame frame;
    readonly MemberListController memberList;
    readonly ActionButton allMemberActionButton;
    readonly BadgeController badge;
    GuildsFullscreenController host = null!;
    GuildData guildData = null!;

    public GuildMemberListContentController()
    {
        AddChildren(frame = new ScreenFrame
        {
            Icon = "people",
            Title = Phrase.Key("GUILD_MENU_OPTION_MEMBER_LIST"),
            Back = OnBackClicked,
            Info = OnInfoClicked,
            Foot =
            [
                allMemberActionButton = new ActionButton(Tone.Grey)
                {
                    Name = "ManageMembers",
                    Grow = new(1, 0),
                    Icon = "friend_add",
                    Label = Phrase.Key("GUILD_MANAGE_MEMBERS_LABEL"),
                    Clicked = OnManageClicked,
                },
            ],
            Children = [memberList = new MemberListController()],
        });
        badge = allMemberActionButton.Object.Add(new BadgeController { Offset = new(-8, -8) });
    }

    static PlayerAlliance Alliance => PlayerSystem.Instance.PlayerAlliance;

    /// <summary>
    /// Worked out anew at each call, so it turns false when the player leaves while the page is
    /// open. Without an alliance the left side is null and matches no id.
    /// </summary>
    bool IsMyGuild => Alliance.GetPlayerGuildData()?.Id == guildData.Id;

    public override void Load(GuildMemberListPayload payload)
    {
        (host, guildData) = (payload.GuildsFullscreen, payload.GuildData);
        frame.Close = host.Close;
        Reload();
    }

    protected override void Started() => PlayerSystem.Instance.AllianceChangedEvent.Subscribe(this, _ =>
    {
        // The event concerns the player's own alliance; without this check its data would replace
        // that of another alliance on show.
        if (!IsMyGuild)
            return;
        guildData = Alliance.GetPlayerGuildData()!;
        Reload();
    });

    void Reload()
    {
        frame.Note = GuildRules.SizeOf(guildData.MemberCount);
        // Null for another alliance, which turns the button off and sets the badge to 0.
        var own = IsMyGuild ? Alliance.GetPlayerMemberData() : null;
        // One of the two rights is enough here; the popup behind the button checks each for its
        // own entry.
        allMemberActionButton.IsInteractable =
            own?.May(TuningGuildPermission.InvitePermission) == true || own?.May(TuningGuildPermission.ManageApplications) == true;
        badge.SetCount(own is null ? 0 : Alliance.ApplicationCount);
        memberList.Load(guildData, IsMyGuild, OnManageMemberClicked);
        // Kept for the answer, since guildData may have been replaced by then. An answer for
        // another alliance, or after the page has gone, is dropped.
        var asked = guildData.Id;
        // Asked after the list is loaded, because ShowOnline marks members in a list that must
        // already be there.
        AllianceSystem.Instance.GetOnlineMembers(asked, keys =>
        {
            if (IsAlive && guildData.Id == asked)
                memberList.ShowOnline(keys);
        });
    }

    /// <summary>
    /// The host goes along as the popup's Data, through which it opens the next page.
    /// </summary>
    void OnManageClicked() => PopupSystem.Instance.ShowCustomPopup(new GuildManageMembersPopupController(), host);

    void OnManageMemberClicked(GuildMemberData member) => PopupSystem.Instance.ShowCustomPopup(
        new MemberManagementPopupController(), new GuildMemberAndGuildData(member, guildData));

    static void OnInfoClicked() => PopupSystem.Instance.ShowCustomPopup(new RankInformationPopupController());

    // It may have changed since the list was opened, or be no more the player's own.
    void OnBackClicked() => host.LoadGuild(IsMyGuild ? Alliance.GetPlayerGuildData() : guildData);
}

/// <summary>Leads those who may decide on it to whoever wants to join, and who was asked to.</summary>
public sealed class GuildManageMembersPopupController : Popup<GuildsFullscreenController>
{
    readonly ActionButton applicationsButton, invitationsButton;
    readonly BadgeController applicationBadge;

    /// <summary>
    /// The click handlers read Data only when clicked. It cannot be read here, as the popup is
    /// constructed before ShowCustomPopup receives the host.
    /// </summary>
    public GuildManageMembersPopupController()
    {
        Children =
        [
            new Panel
            {
                Title = Phrase.Key("GUILD_MANAGE_MEMBERS_LABEL"),
                Close = Complete,
                Children =
                [
                    applicationsButton = new ActionButton
                    {
                        Name = "Applications",
                        Height = 72,
                        Icon = "request",
                        Label = Phrase.Key("GUILD_APPLICATIONS_TITLE").InCapitals,
                        Clicked = () => Go(Data.LoadApplications),
                    },
                    invitationsButton = new ActionButton(Tone.Grey)
                    {
                        Name = "Invitations",
                        Height = 72,
                        Icon = "mail",
                        Label = Phrase.Key("GUILD_INVITATIONS_TITLE").InCapitals,
                        Clicked = () => Go(Data.LoadInvitations),
                    },
                ],
            },
        ];
        applicationBadge = applicationsButton.Object.Add(new BadgeController { Offset = new(-8, -8) });
    }

    /// <summary>
    /// Rights and count are read once, when the popup starts. A player without member data gets
    /// both buttons turned off.
    /// </summary>
    protected override void Started()
    {
        var alliance = PlayerSystem.Instance.PlayerAlliance;
        var own = alliance.GetPlayerMemberData();
        applicationsButton.IsInteractable = own?.May(TuningGuildPermission.ManageApplications) == true;
        invitationsButton.IsInteractable = own?.May(TuningGuildPermission.InvitePermission) == true;
        // Shows the count even to those who may not decide on applications.
        applicationBadge.SetCount(alliance.ApplicationCount);
    }

    /// <summary>
    /// The caller has already bound load to the host, so it still works after Complete has closed
    /// the popup. Closing first keeps the popup from lying over the new page.
    /// </summary>
    void Go(Action load)
    {
        Complete();
        load();
    }
}
