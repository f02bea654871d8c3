namespace Kelvarn.Profile;

using Kelvarn.Alliance;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Rankings;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Manager = Quorvel.App.Manager;
using Tile = Kelvarn.UI.Tile;

/// <summary>A player at a glance: his commander before his base, how far he has come, his alliance, and where he lives.</summary>
public sealed class ProfileController : Content<PlayerProfileData>
{
    /// <summary>The cards below take the same room with an alliance and without, so the scene above is always the same.</summary>
    const float CardHeight = 380;

    readonly ProfileScene scene = new() { Grow = new(0, 1) };
    readonly Label playerLevelText, playerLevelProgressText;
    readonly Bar playerLevelProgressImage;
    readonly GridLayout others;
    readonly ProfileCard guild, vip, server;
    readonly ActionButton inviteButton;
    long playerKey;
    string guildId = "";
    int inviteCount;

    public ProfileController() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            scene,
            new ReadingLine
            {
                Height = 50,
                Padding = new Edges(20, 0),
                Spacing = 16,
                Children =
                [
                    playerLevelText = new Label("", TextKind.Button) { Colour = Palette.Amber, InCapitals = true },
                    new Holder
                    {
                        Grow = new(1, 0),
                        Height = 30,
                        Children =
                        [
                            playerLevelProgressImage = new Bar { Inset = 0 },
                            playerLevelProgressText = new Label("", TextKind.Value) { Inset = new(10, 0), Align = Anchor.Right, HasShadow = true },
                        ],
                    },
                ],
            },
            inviteButton = new ActionButton
            {
                Name = "Invite", Icon = "friend_add", Active = false, Clicked = OnInviteClicked,
            },
            new HorizontalLayout
            {
                Padding = 12,
                Spacing = 12,
                Children =
                [
                    guild = new ProfileCard("alliance_emblem", Rays.Blue) { Name = "Guild", Height = CardHeight, Grow = new(1.7f, 0), Clicked = InspectGuild },
                    others = new GridLayout
                    {
                        Grow = new(1, 0),
                        Spacing = 12,
                        Children =
                        [
                            vip = new ProfileCard("crown", Rays.Sand)
                            {
                                Name = "VIP", Caption = Phrase.Key("HUD_VIP"), Clicked = OnVIPClicked,
                            },
                            server = new ProfileCard("map_piece", Rays.Steel) { Name = "Server", Clicked = OnServerClicked },
                        ],
                    },
                ],
            },
        ],
    });

    static PlayerSystem Own => PlayerSystem.Instance;

    public override void Load(PlayerProfileData profile)
    {
        var (definitions, basics) = (DefinitionSystem.Instance, profile.ProfileBasicInformation);
        var isMine = basics.PlayerKey == Manager.LocalPlayer?.Key;
        (playerKey, guildId) = (basics.PlayerKey, profile.ProfileGuildInformation?.Id ?? "");
        scene.Load(profile, isMine ? EditName : null);
        playerLevelText.Phrase = Phrase.Key("PLAYER_PROFILE_PLAYER_LVL_TEXT", StringUtility.FancyFormat(basics.Level));
        var (done, all) = definitions.Tables.ExperienceLevels.GetProgress(basics.Level, basics.Experience, ExperienceLevelDefinition.Player);
        playerLevelProgressText.Value = $"{done:N0} / {all:N0}";
        playerLevelProgressImage.Amount = all > 0 ? (float)done / all : 1;
        vip.Label = Phrase.Key("PLAYER_PROFILE_VIP_LEVEL_TEXT", definitions.GetVIPLevelByPoints(basics.VIPPoints)?.Level ?? 0);
        vip.IsInteractable = isMine;
        server.Label = Markup.Plain(Own.PlayerLocation.HomeAreaName);
        guild.Active = profile.ProfileGuildInformation is not null;
        (others.Columns, others.Cell) = (guild.Active ? 1 : 2, new(0, guild.Active ? (CardHeight - 12) / 2 : CardHeight));
        if (profile.ProfileGuildInformation is { } alliance)
            ShowGuild(alliance);
        ShowInvitation(isMine || profile.ProfileGuildInformation is not null);
    }

    public void EditName() => PopupSystem.Instance.ShowCustomPopup(new NameEntryPopupController());

    public void OnInviteClicked()
    {
        if (inviteCount >= DefinitionSystem.Instance.Tables.Guild.TuningGuild.MaxActiveInvitations)
        {
            PopupSystem.Instance.ShowStandardPopup(
                "PLAYER_PROFILE_INVITE_ERROR_POPUP_TITLE_TEXT",
                "PLAYER_PROFILE_INVITE_ERROR_POPUP_BODY_TEXT",
                dualAction: false,
                "PLAYER_PROFILE_INVITE_ERROR_POPUP_BUTTON_TEXT",
                OpenInviteList);
            return;
        }
        inviteButton.IsInteractable = false;
        AllianceSystem.Instance.InvitePlayer(playerKey, (isSent, reason) =>
        {
            People.TellFailure(isSent, reason);
            if (IsAlive)
                ShowInviteButton(isSent);
        });
    }

    public void InspectGuild() => GuildsFullscreenController.Open(new() { GuildName = guildId });

    public void OpenInviteList() => GuildsFullscreenController.Open();

    public void OnVIPClicked() => VIPFullscreenController.Open();

    public void OnServerClicked()
    {
        AnalyticsSystem.Existing?.HudClicked("LOD4", false, 0, true, false);
        LOD4FullscreenController.Open();
    }

    void ShowGuild(GuildInformation alliance)
    {
        var rank = alliance.Rank < 1
            ? Phrase.Key("PLAYER_PROFILE_NOT_RANKED_TEXT")
            : Phrase.Key("PLAYER_PROFILE_GUILD_RANK_TEXT", alliance.Rank);
        guild.Label = Markup.Plain(MixedLine.Join("[{0}] {1}", alliance.Tag, alliance.Name));
        guild.Caption = rank;
        AllianceSystem.Instance.GetAllianceData(alliance.Id, data =>
        {
            if (IsAlive && guildId == alliance.Id && data.Members.GetValueOrDefault(playerKey) is { } member
                && DefinitionSystem.Instance.Tables.Guild.Roles.GetValueOrDefault(member.Role) is { } role)
                guild.Caption = Phrase.Key("PLAYER_PROFILE_GUILD_POSITION_TEXT", Phrase.Key(role.LocalizationKey), rank);
        });
    }

    /// <summary>Whoever may invite others to his alliance can do so here.</summary>
    void ShowInvitation(bool isSettled)
    {
        inviteButton.Active = !isSettled && Own.PlayerAlliance.IsPlayerMemberGuild();
        if (!inviteButton.Active || Own.PlayerAlliance.GetPlayerGuildData() is not { } own)
            return;
        ShowInviteButton(isInvited: false);
        inviteButton.IsInteractable = false;
        if (Own.PlayerAlliance.GetPlayerMemberData()?.May(TuningGuildPermission.InvitePermission) != true)
            return;
        AllianceSystem.Instance.GetGuildInvitations(own.Id, invitations =>
        {
            if (!IsAlive)
                return;
            inviteCount = invitations.Count(invitation => invitation.ExpirationTimestamp > Manager.ServerNowUtc);
            ShowInviteButton(invitations.Any(invitation => invitation.InvitedKey == playerKey));
        });
    }

    void ShowInviteButton(bool isInvited)
    {
        inviteButton.Label = Phrase.Key(isInvited ? "PLAYER_PROFILE_INVITE_SENT_TEXT" : "PLAYER_PROFILE_INVITE_TO_GUILD_TEXT");
        inviteButton.IsInteractable = !isInvited;
    }
}

/// <summary>Something that belongs to a player, with a note in its upper corner.</summary>
sealed class ProfileCard : Tile
{
    readonly Label caption;

    public ProfileCard(string picture, Rays light)
    {
        Light = light;
        AddChildren(caption = new Label("", TextKind.Value)
        {
            Place = Place.FillTop,
            Position = new(0, -8),
            Size = new(-28, 28),
            HasShadow = true,
        });
        Assets.Current.Load<Sprite>($"Pictures/{picture}", sprite => Picture.Sprite = sprite);
    }

    public Phrase Caption
    {
        set => caption.Phrase = value;
    }
}
