namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.Profile;
using Kelvarn.UI;
using Lingrel;

/// <summary>A player outside the alliance, and what its members can decide about him.</summary>
public abstract class CandidatePopup<T> : Popup<T>
{
    readonly Photo avatarImage = new() { Width = 130, Cut = new(10) };
    readonly Label playerNameText = new("", TextKind.Title) { Height = 40 };
    readonly Label playerLevelText = new() { Colour = Palette.Amber, Height = 28 };

    protected CandidatePopup(string titleKey) => Children =
    [
        new Panel
        {
            Title = Phrase.Key(titleKey),
            Close = Complete,
            Children =
            [
                new ReadingLine
                {
                    Height = 130,
                    Spacing = 18,
                    Children =
                    [
                        avatarImage,
                        new VerticalLayout
                        {
                            Grow = new(1, 0), Spacing = 4, Align = Anchor.Left, Children = [playerNameText, playerLevelText],
                        },
                    ],
                },
                Choices,
            ],
        },
    ];

    protected VerticalLayout Choices { get; } = new() { Spacing = 12 };

    protected long PlayerKey { get; private set; }

    protected void Show(PlayerProfileData profile, string levelKey)
    {
        var player = profile.ProfileBasicInformation;
        PlayerKey = player.PlayerKey;
        playerNameText.Phrase = People.TitleOf(player.PlayerName);
        playerLevelText.Phrase = Phrase.Key(levelKey, player.Level);
        avatarImage.ShowCommander(player.CommanderKey, player.PlayerName);
    }

    protected void OnViewProfileClicked()
    {
        People.OpenProfile(PlayerKey);
        Complete();
    }
}

/// <summary>Lets somebody in who has asked for it, or not.</summary>
public sealed class GuildManageApplicationPopupController : CandidatePopup<PlayerProfileData>
{
    public GuildManageApplicationPopupController() : base("GUILD_APPLICATION_TITLE") => Choices.AddChildren(
        new ActionButton
        {
            Name = "Accept", Height = 68, Icon = "check", Label = Phrase.Key("GUILD_APPLICATION_ACCEPT"), Clicked = OnAcceptClicked,
        },
        new ActionButton(Tone.Grey)
        {
            Name = "Profile", Icon = "profile", Label = Phrase.Key("MEMBER_MANAGEMENT_PROFILE_LABEL"), Clicked = OnViewProfileClicked,
        },
        new ActionButton(Tone.Red)
        {
            Name = "Deny", Icon = "close", Label = Phrase.Key("GUILD_APPLICATION_DENY"), Clicked = OnDenyClicked,
        });

    protected override void Started() => Show(Data, "GUILD_MANAGE_INVITATION_POPUP_LEVEL_TEXT");

    void OnAcceptClicked()
    {
        AllianceSystem.Instance.AcceptApplication(PlayerKey, People.TellFailure);
        Complete();
    }

    void OnDenyClicked()
    {
        AllianceSystem.Instance.RejectApplication(PlayerKey, People.TellFailure);
        Complete();
    }
}

/// <param name="ResendInvitation">The time for an answer is over.</param>
/// <param name="ExpirationTimestamp">When that was, or will be, in milliseconds since 1970.</param>
public sealed record GuildManageInvitationInfo(bool ResendInvitation, long ExpirationTimestamp, PlayerProfileData ProfileData);

/// <summary>Invites somebody once more.</summary>
public sealed class GuildManageInvitationPopupController : CandidatePopup<GuildManageInvitationInfo>
{
    readonly Paragraph descriptionText;
    readonly ActionButton send;

    public GuildManageInvitationPopupController() : base("GUILD_INVITATION_TITLE") => Choices.AddChildren(
        descriptionText = new Paragraph { IsQuiet = true },
        send = new ActionButton { Name = "Resend", Height = 68, Icon = "send", Clicked = OnResendClicked },
        new ActionButton(Tone.Grey)
        {
            Name = "Profile", Icon = "profile", Label = Phrase.Key("MEMBER_MANAGEMENT_PROFILE_LABEL"), Clicked = OnViewProfileClicked,
        });

    protected override void Started()
    {
        Show(Data.ProfileData, "GUILD_MANAGE_INVITATIONS_PLAYER_LEVEL");
        descriptionText.Active = Data.ResendInvitation;
        var ago = TimeUtility.TimeToDisplayFullFormatStringConverter(Quorvel.App.Manager.ServerNowUtc - Data.ExpirationTimestamp);
        descriptionText.Phrase = Phrase.Key("GUILD_MANAGE_INVITATIONS_DESCRIPTION", ",", "\n", ago);
        send.Label = Phrase.Key(
            Data.ResendInvitation ? "GUILD_MANAGE_INVITATIONS_RESEND_BUTTON" : "GUILD_MANAGE_INVITATIONS_SEND_BUTTON");
    }

    void OnResendClicked()
    {
        AllianceSystem.Instance.InvitePlayer(PlayerKey, People.TellFailure);
        Complete();
    }
}
