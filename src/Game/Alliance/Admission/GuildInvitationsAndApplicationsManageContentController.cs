namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Manager = Quorvel.App.Manager;

/// <summary>For a player without an alliance: where he has asked to be let in, and who wants him.</summary>
public sealed class GuildInvitationsAndApplicationsManageContentController : Content<GuildsFullscreenController>
{
    readonly ScreenFrame frame;
    readonly GuildElementController guildApplication;
    readonly ActionButton cancel;
    readonly Paragraph messageText;
    readonly ScrollList<PlayerGuildInvitation> list;
    readonly LookUps<string, GuildData> guilds;
    GuildsFullscreenController host = null!;

    public GuildInvitationsAndApplicationsManageContentController()
    {
        AddChildren(frame = new ScreenFrame
        {
            Icon = "mail",
            Title = Phrase.Key("GUILD_INVITATIONS_TITLE"),
            Back = () => host.LoadSearch(),
            Foot =
            [
                new ActionButton
                {
                    Name = "SearchTab",
                    Grow = new(1, 0),
                    Icon = "search",
                    Label = Phrase.Key("GUILDS_FIND_A_GUILD_TEXT"),
                    Clicked = () => host.LoadSearch(),
                },
                new FoundingButton { Name = "CreateTab", Clicked = () => host.LoadCreate() },
            ],
            Children =
            [
                new VerticalLayout
                {
                    Place = Place.Fill,
                    Padding = new Edges(14, 12, 14, 0),
                    Spacing = 8,
                    Children =
                    [
                        new SectionTitle(Phrase.Key("GUILD_PLAYER_APPLICATION_LABEL")) { Height = 28 },
                        guildApplication = new GuildElementController(),
                        cancel = new ActionButton(Tone.Grey)
                        {
                            Name = "CancelApplication", Label = Phrase.Key("GUILD_APP_CANCEL_LABEL"), Clicked = OnCancelClicked,
                        },
                        messageText = new Paragraph(Phrase.Key("GUILD_PLAYER_APPLICATION_NONE")) { IsQuiet = true },
                        new SectionTitle(Phrase.Key("GUILD_PLAYER_INVITATIONS_LABEL")) { Height = 28 },
                        new Holder
                        {
                            Grow = new(0, 1),
                            Children =
                            [
                                list = new ScrollList<PlayerGuildInvitation>(
                                    new VerticalLayout { Spacing = 8, Padding = new Edges(0, 0, 0, 14) })
                                {
                                    KeyOf = invitation => invitation.GuildName,
                                    Rows =
                                    {
                                        {
                                            () => new GuildInvitationItemController(),
                                            (row, invitation) => row.Load(invitation, guilds!.Find(invitation.GuildName))
                                        },
                                    },
                                    Empty = new EmptyNote("mail", Phrase.Key("GUILD_PLAYER_INVITATIONS_NONE")),
                                },
                            ],
                        },
                    ],
                },
            ],
        });
        guilds = new(this, (id, found) => AllianceSystem.Instance.GetAllianceData(id, found, () => found(null)), UpdateData);
    }

    static PlayerAlliance Alliance => PlayerSystem.Instance.PlayerAlliance;

    /// <summary>Where he has asked, as long as an answer can come.</summary>
    static GuildApplication? Application =>
        Alliance.GetPlayerGuildApplication() is { } sent && sent.ExpirationTime > Manager.ServerNowUtc ? sent : null;

    public override void Load(GuildsFullscreenController payload)
    {
        host = payload;
        frame.Close = host.Close;
        UpdateData();
    }

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateData());

    void UpdateData()
    {
        if (Alliance.IsPlayerMemberGuild())
        {
            host.LoadGuild(Alliance.GetPlayerGuildData());
            return;
        }
        list.Items = [.. Alliance.PlayerInvitations.Values.Where(one => one.ExpirationTimestamp > Manager.ServerNowUtc)];
        var application = Application;
        messageText.Active = application is null;
        var guild = application is null ? null : guilds.Find(application.GuildName);
        guildApplication.Active = guild is not null;
        cancel.Active = application is not null;
        cancel.IsInteractable = guild is not null;
        if (guild is not null)
            guildApplication.Load(
                guild.Summary,
                host.LookUp,
                Phrase.Key("GUILD_PLAYER_MANAGE_APPLICATION_APPLIED_TEXT", GuildRules.TimeSince(application!.ExpirationTime)));
    }

    void OnCancelClicked()
    {
        if (Application is not { } application || guilds.Find(application.GuildName) is not { } guild)
            return;
        PopupSystem.Instance.ShowStandardPopupRaw(
            Phrase.Key("GUILD_APP_CANCEL_WARNING_POPUP_TITLE"),
            Phrase.Key("GUILD_APP_CANCEL_WARNING_POPUP_BODY", guild.Name),
            dualAction: true,
            Phrase.Key("GUILD_APP_CANCEL_YES"),
            () => RequestSystem.Instance.RemoveGuildApplication(errorCallback: Refusal.Show),
            Phrase.Key("GUILD_APP_CANCEL_NO"));
    }
}

/// <summary>An alliance that wants the player.</summary>
public sealed class GuildInvitationItemController : GuildElementController
{
    /// <param name="guild">None until it is known.</param>
    public void Load(PlayerGuildInvitation invitation, GuildData? guild)
    {
        if (guild is null)
        {
            Clear();
            return;
        }
        Load(
            guild.Summary,
            _ => PopupSystem.Instance.ShowCustomPopup(new ManageInvitationPopupController(), new ManageInvitationData(invitation, guild)),
            Phrase.Key("GUILD_PLAYER_ACTIVE_INVITATIONS_INVITED_TEXT", GuildRules.TimeSince(invitation.ExpirationTimestamp)));
    }
}
