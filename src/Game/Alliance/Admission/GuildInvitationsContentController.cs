namespace Kelvarn.Alliance;

using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Profile;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Manager = Quorvel.App.Manager;

/// <summary>Whom the player's alliance has invited. Those who let the time pass can be invited again.</summary>
public sealed class GuildInvitationsContentController : Content<Action<GuildData>>
{
    readonly ScreenFrame frame;
    readonly ScrollList<GuildInvitation> list;
    readonly LookUps<long, PlayerProfileData> profiles;
    readonly Label invitationsSentText;

    public GuildInvitationsContentController()
    {
        AddChildren(frame = new ScreenFrame
        {
            Icon = "mail",
            Title = Phrase.Key("GUILD_INVITATIONS_TITLE"),
            Close = () => FullscreenSystem.Instance?.DismissCurrentFullscreen(),
            Children =
            [
                new VerticalLayout
                {
                    Place = Kelvarn.Engine.Place.Fill,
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
                                list = new ScrollList<GuildInvitation>(
                                    new InfinityVerticalScrollRect(new VerticalLayout { Spacing = 8, Padding = new Edges(14, 0, 14, 14) })
                                    {
                                        Scrollbar = new ListBar(),
                                    })
                                {
                                    KeyOf = invitation => invitation.InvitedKey,
                                    Rows =
                                    {
                                        {
                                            () => new GuilManageItemController(),
                                            (row, invitation) => row.Load(invitation, profiles!.Find(invitation.InvitedKey))
                                        },
                                    },
                                    Empty = new EmptyNote("mail", Phrase.Key("GUILD_INVITATIONS_EMPTY")),
                                },
                            ],
                        },
                    ],
                },
            ],
        });
        profiles = new(PlayerProfileData.GetPlayerProfile, () =>
        {
            if (IsAlive)
                list.Refresh();
        });
    }

    static PlayerAlliance Alliance => PlayerSystem.Instance.PlayerAlliance;

    public override void Load(Action<GuildData> payload)
    {
        frame.Back = () =>
        {
            if (Alliance.GetPlayerGuildData() is { } own)
                payload(own);
        };
        UpdateData();
    }

    protected override void Started() => PlayerSystem.Instance.AllianceChangedEvent.Subscribe(this, _ => UpdateData());

    void UpdateData()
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
public sealed class GuilManageItemController : PersonRow
{
    readonly Label appliedText = new("", TextKind.Value) { Height = 24 };
    readonly Label onlineText = new("", TextKind.Caption) { IsQuiet = true, Height = 22 };
    GuildInvitation invitation = null!;
    PlayerProfileData? profile;

    public GuilManageItemController()
    {
        Notes.AddChildren(appliedText, onlineText);
        (Action.Name, Action.Clicked) = ("Invited", OnManageClicked);
    }

    bool IsExpired => invitation.ExpirationTimestamp < Manager.ServerNowUtc;

    /// <param name="found">None until it is known who he is.</param>
    public void Load(GuildInvitation sent, PlayerProfileData? found)
    {
        (invitation, profile) = (sent, found);
        ShowProfile(found, onlineText, "GUILD_INVITATIONS_LAST_ONLINE");
        appliedText.Phrase = Phrase.Key("GUILD_INVITATIONS_APPLIED", GuildRules.TimeSince(sent.ExpirationTimestamp));
        appliedText.Colour = IsExpired ? Palette.Red : Palette.Text;
        Action.Label = Phrase.Key(IsExpired ? "GUILD_MANAGE_INVITATIONS_RESEND_BUTTON" : "GUILD_MANAGE_LABEL");
        Action.IsInteractable = found is not null;
    }

    void OnManageClicked()
    {
        if (profile is not null)
            PopupSystem.Instance.ShowCustomPopup(
                new GuildManageInvitationPopupController(),
                new GuildManageInvitationInfo(IsExpired, invitation.ExpirationTimestamp, profile));
    }
}
