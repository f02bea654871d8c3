namespace Kelvarn.Alliance;

using Kelvarn.Analytics;
using Kelvarn.Engine;
using Kelvarn.Profile;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="GuildData">The alliance that wants the player.</param>
public sealed record ManageInvitationData(PlayerGuildInvitation GuildInvitation, GuildData GuildData);

/// <summary>Whether the player follows an invitation.</summary>
public sealed class ManageInvitationPopupController : Popup<ManageInvitationData>
{
    readonly Photo avatarImage;
    readonly Label guildNameText, fromText, invitedText;
    readonly ActionButton accept;

    public ManageInvitationPopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("GUILD_INVITATION_TITLE"),
            Close = Complete,
            Children =
            [
                new ReadingLine
                {
                    Height = 110,
                    Spacing = 18,
                    Children =
                    [
                        avatarImage = new Photo { Width = 96 },
                        new VerticalLayout
                        {
                            Grow = new(1, 0),
                            Spacing = 4,
                            Align = Anchor.Left,
                            Children =
                            [
                                guildNameText = new Label("", TextKind.Title) { Height = 40 },
                                fromText = new Label { Height = 28 },
                                invitedText = new Label("", TextKind.Value) { IsQuiet = true, Height = 26 },
                            ],
                        },
                    ],
                },
                accept = new ActionButton
                {
                    Name = "Accept", Height = 68, Icon = "check", Label = Phrase.Key("GUILD_JOIN_LABEL"), Clicked = OnAcceptClicked,
                },
                new ActionButton(Tone.Grey)
                {
                    Name = "ViewGuild", Icon = "alliance", Label = Phrase.Key("GUILD_INSPECT_LABEL"), Clicked = OnViewGuildClicked,
                },
                new ActionButton(Tone.Red)
                {
                    Name = "Deny", Icon = "close", Label = Phrase.Key("GUILD_INVITATION_DENY"), Clicked = OnDenyClicked,
                },
            ],
        },
    ];

    string GuildId => Data.GuildInvitation.GuildName;

    protected override void Started()
    {
        guildNameText.Value = Markup.Plain(Data.GuildData.Name);
        avatarImage.Sprite = GuildRules.FlagOf(Data.GuildData.Country);
        invitedText.Phrase = Phrase.Key(
            "GUILD_PLAYER_MANAGE_INVITATION_INVITED_TEXT", GuildRules.TimeSince(Data.GuildInvitation.ExpirationTimestamp));
        PlayerProfileData.GetPlayerProfile(Data.GuildInvitation.InvitedBy, inviter =>
        {
            if (IsAlive && inviter is not null)
                fromText.Phrase = Phrase.Key(
                    "GUILD_PLAYER_MANAGE_INVITATION_FROM_TEXT", People.TitleOf(inviter.ProfileBasicInformation.PlayerName).ToString());
        });
    }

    void OnAcceptClicked()
    {
        accept.IsInteractable = false;
        AllianceSystem.Instance.JoinAlliance(GuildId, joined =>
        {
            if (!joined)
            {
                if (IsAlive)
                    accept.IsInteractable = true;
                GuildEntrance.TellUndone(GuildEntrance.NotJoined);
                return;
            }
            AnalyticsSystem.Existing?.GuildJoined(GuildId);
            OnViewGuildClicked();
        });
    }

    void OnDenyClicked()
    {
        RequestSystem.Instance.Uninvite(GuildId, errorCallback: Refusal.Show);
        Complete();
    }

    void OnViewGuildClicked()
    {
        if (!IsAlive)
            return;
        GuildsFullscreenController.Open(new GuildsFullscreenController.GuildFullscreenData(ShowGuildWarning: false) { GuildName = GuildId });
        Complete();
    }
}
