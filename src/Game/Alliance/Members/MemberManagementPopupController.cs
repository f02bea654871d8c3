namespace Kelvarn.Alliance;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using static Kelvarn.Alliance.GuildsFullscreenController;

/// <param name="GuildData">The alliance in whose list he was found.</param>
public sealed record GuildMemberAndGuildData(GuildMemberData MemberData, GuildData GuildData);

/// <summary>A member, and what the player may decide about him.</summary>
public sealed class MemberManagementPopupController : Popup<GuildMemberAndGuildData>
{
    readonly Panel panel;
    readonly Photo avatar;
    readonly Label nameText, levelText, rankText, reputationText;
    readonly ActionButton changeRankButton, kickButton;

    public MemberManagementPopupController() => Children =
    [
        panel = new Panel
        {
            Close = Complete,
            Children =
            [
                new ReadingLine
                {
                    Height = 150,
                    Spacing = 18,
                    Children =
                    [
                        avatar = new Photo { Width = 150, Cut = new(10) },
                        new VerticalLayout
                        {
                            Grow = new(1, 0),
                            Spacing = 4,
                            Align = Anchor.Left,
                            Children =
                            [
                                nameText = new Label("", TextKind.Title) { Height = 40 },
                                levelText = new Label { Colour = Palette.Amber, Height = 28 },
                                rankText = new Label { Height = 28 },
                                reputationText = new Label { Height = 28 },
                            ],
                        },
                    ],
                },
                new ActionButton
                {
                    Name = "Profile", Icon = "profile", Label = Phrase.Key("MEMBER_MANAGEMENT_PROFILE_LABEL"), Clicked = OnViewProfile,
                },
                changeRankButton = new ActionButton(Tone.Grey)
                {
                    Name = "ChangeRank", Icon = "rank_3", Label = Phrase.Key("MEMBER_MANAGEMENT_RANK_LABEL"), Clicked = OnChangeRank,
                },
                kickButton = new ActionButton(Tone.Red)
                {
                    Name = "Kick", Icon = "friend_remove", Label = Phrase.Key("MEMBER_MANAGEMENT_KICK_LABEL"), Clicked = OnKick,
                },
            ],
        },
    ];

    static PlayerAlliance Alliance => PlayerSystem.Instance.PlayerAlliance;

    GuildMemberData Member => Data.MemberData;

    public override void StartPopup()
    {
        Load();
        // Whoever has left, or was given another rank, isn't decided on any more.
        PlayerSystem.Instance.AllianceChangedEvent.Subscribe(this, _ => Load());
    }

    void Load()
    {
        var isMyGuild = Alliance.GetPlayerGuildData()?.Id == Data.GuildData.Id;
        var manager = isMyGuild ? Alliance.GetPlayerMemberData() : null;
        var member = isMyGuild ? Alliance.GetMemberData(Member.PlayerKey) : Member;
        if (member is null || (isMyGuild && manager is null))
        {
            Complete();
            return;
        }
        panel.Title = Phrase.Key(isMyGuild ? "MEMBER_MANAGEMENT_TITLE" : "MEMBER_VIEW_TITLE");
        nameText.Phrase = member.Title;
        levelText.Phrase = Phrase.Key("MEMBER_MANAGEMENT_LVL_LABEL", member.Level);
        var tables = DefinitionSystem.Instance.Tables;
        rankText.Phrase = tables.Guild.Roles.GetValueOrDefault(member.Role) is { } role ? Phrase.Key(role.LocalizationKey) : default;
        avatar.ShowCommander(member.Avatar, member.Name);
        var reputation = isMyGuild ? tables.GuildReputations.GetTuningGuildReputation(member.Reputation) : null;
        reputationText.Active = reputation is not null;
        if (reputation is not null)
        {
            reputationText.Phrase = Phrase.Key("MEMBER_MANAGEMENT_REPUTATION_LABEL", Phrase.Key(reputation.LocalizationKey));
            reputationText.Colour = Colour.Hex(reputation.HtmlColor);
        }
        changeRankButton.Active = kickButton.Active = isMyGuild;
        var standsAbove = manager?.StandsAbove(member) == true;
        kickButton.IsInteractable = standsAbove && manager!.May(TuningGuildPermission.KickPermission);
        changeRankButton.IsInteractable = standsAbove
            && (manager!.May(TuningGuildPermission.PromotePermission) || manager.May(TuningGuildPermission.DemotePermission));
    }

    void OnViewProfile()
    {
        var isMyGuild = Alliance.GetPlayerGuildData()?.Id == Data.GuildData.Id;
        var list = isMyGuild
            ? new GuildFullscreenData { View = GuildFullscreenData.GuildView.MemberList }
            : new GuildFullscreenData(ShowGuildWarning: false) { GuildName = Data.GuildData.Id };
        People.OpenProfile(Member.PlayerKey, () => GuildsFullscreenController.Open(list));
        Complete();
    }

    void OnChangeRank() => PopupSystem.Instance.ShowCustomPopup(new ChangeRankController(), Member);

    void OnKick() => PopupSystem.Instance.ShowStandardPopup(
        "GUILD_CONFIRMATION_LABEL",
        "GUILD_KICK_CONFIRMATION_MESSAGE",
        dualAction: true,
        "GENERIC_YES_CAP",
        () => AllianceSystem.Instance.KickPlayer(Member.PlayerKey, People.TellFailure),
        "GENERIC_NO_CAP");
}
