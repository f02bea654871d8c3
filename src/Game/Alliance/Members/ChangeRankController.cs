/*
 * Lets the player choose another rank for a member and sends the choice off. StartPopup looks up
 * both of them and builds a RankElementController for each role, all in one ToggleGroup, from
 * which OnChangeRank reads the choice back. An unchanged rank only closes the popup, the leader's
 * rank goes through HandOver, and any other needs the right to promote or demote before UpdateRole
 * is requested.
 */
namespace Kelvarn.Alliance;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Gives a member another rank, or makes him the leader.</summary>
public sealed class ChangeRankController : Popup<GuildMemberData>
{
    readonly ToggleGroup group = new();
    readonly Label nameText;
    readonly Photo avatar;
    readonly VerticalLayout ranks;
    readonly ActionButton confirm;
    GuildMemberData member = null!;
    /// <summary>
    /// The player himself, whose rights decide. Like member, it is set in StartPopup and stays null
    /// when that closes early.
    /// </summary>
    GuildMemberData managerMember = null!;

    public ChangeRankController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("CHANGE_RANK_TITLE"),
            Close = Complete,
            Children =
            [
                new ReadingLine
                {
                    Height = 90,
                    Spacing = 16,
                    Children = [avatar = new Photo { Width = 90, Cut = new(8) }, nameText = new Label("", TextKind.Title) { Grow = new(1, 0) }],
                },
                ranks = new VerticalLayout { Spacing = 6 },
                confirm = new ActionButton
                {
                    Name = "Confirm", Height = 68, Label = Phrase.Key("CHANGE_RANK_ACTION_LABEL"), Clicked = OnChangeRank,
                },
            ],
        },
    ];

    static PlayerAlliance Alliance => PlayerSystem.Instance.PlayerAlliance;

    static GuildDefinitions Rules => DefinitionSystem.Instance.Tables.Guild;

    public override void StartPopup()
    {
        // Only the key is taken from Data, and the member is looked up anew. If he or the player
        // is not found in the alliance, there is nothing to decide.
        if (Alliance.GetMemberData(Data.PlayerKey) is not { } current || Alliance.GetPlayerMemberData() is not { } manager)
        {
            Complete();
            return;
        }
        (member, managerMember) = (current, manager);
        nameText.Phrase = member.Title;
        avatar.ShowCommander(member.Avatar, member.Name);
        foreach (var role in Rules.Roles.Values)
        {
            var row = new RankElementController(group);
            ranks.AddChildren(row);
            // A row can be chosen when the player stands above its role. The leader may choose
            // among them all, his own role included, which is how a handover begins.
            row.Load(role, manager.StandsAbove(role) || manager.Role == Rules.TuningGuild.LeaderRole);
            // The present rank starts switched on, so confirming at once counts as no change.
            row.Select(role.RoleId == member.Role);
        }
    }

    void OnChangeRank()
    {
        if ((group.On as RankElementController)?.GuildRole is not { } chosen || chosen.RoleId == member.Role)
        {
            Complete();
            return;
        }
        // Must come before the check of rights: leadership passes by TransferLeadership after a
        // question, not by UpdateRole.
        if (chosen.RoleId == Rules.TuningGuild.LeaderRole)
        {
            HandOver(chosen);
            return;
        }
        // A higher RankOrder is a lower rank: going from 2 to 4 is a demotion, as 2 < 4, and from
        // 4 to 2 a promotion. If the present role is not in the table, the comparison with null is
        // false and the right to promote is asked for.
        var isDemotion = Rules.Roles.GetValueOrDefault(member.Role)?.RankOrder < chosen.RankOrder;
        var needed = isDemotion ? TuningGuildPermission.DemotePermission : TuningGuildPermission.PromotePermission;
        if (!managerMember.May(needed))
        {
            // A permission without a definition is named by its own id.
            var permission = Rules.Permissions.GetValueOrDefault(needed)?.LocalizationKey ?? needed;
            PopupSystem.Instance.ShowStandardPopupRaw(
                Phrase.Key("NOT_ENOUGH_GUILD_PERMISSIONS_POPUP_TITLE"),
                Phrase.Key("NOT_ENOUGH_GUILD_PERMISSIONS_POPUP_BODY", ",", "\n", Phrase.Key(permission)),
                dualAction: false,
                Phrase.Key("GENERIC_OK_CAPS"));
            return;
        }
        // Keeps a second click from sending the request twice. Only an error frees the button
        // again, as success closes the popup.
        confirm.IsInteractable = false;
        RequestSystem.Instance.UpdateRole(
            member.PlayerKey,
            chosen.RoleId,
            _ =>
            {
                if (IsAlive)
                    Complete();
            },
            error =>
            {
                if (IsAlive)
                    confirm.IsInteractable = true;
                // Stands outside the check above, so the player learns of the error even when the
                // popup is gone by then.
                Refusal.Show(error);
            });
    }

    /// <summary>The leader becomes one of the others.</summary>
    void HandOver(TuningGuildRole leader) => PopupSystem.Instance.ShowStandardPopupRaw(
        Phrase.Key("CHANGE_OWNERSHIP_TITLE"),
        Phrase.Key(
            "CHANGE_OWNERSHIP_BODY",
            member.Title.ToString(),
            Phrase.Key(leader.LocalizationKey),
            Phrase.Key(Rules.Roles[Rules.TuningGuild.HighestNonOwnerRole].LocalizationKey)),
        dualAction: true,
        Phrase.Key("CHANGE_RANK_ACTION_LABEL"),
        () => RequestSystem.Instance.TransferLeadership(member.PlayerKey, _ =>
        {
            // Runs only after the player has agreed and the transfer has succeeded; until then the
            // choice of ranks stays open beneath the question.
            if (IsAlive)
                Complete();
        }),
        Phrase.Key("NEVERMIND_ACTION_LABEL"));
}

/// <summary>A rank to choose.</summary>
public sealed class RankElementController : Toggle
{
    readonly Sign icon;
    readonly Label rankNameText;

    public RankElementController(ToggleGroup toggleGroup)
    {
        (Group, Height) = (toggleGroup, 58);
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        Object.Add(new ReadingLine { Padding = new Edges(16, 0), Spacing = 14 });
        var frame = new Image(Plates.Chosen) { Inset = 0, IsFree = true, TakesPointer = false };
        var tick = new Sign("check", 28) { Colour = Palette.Green };
        AddChildren(frame, icon = new Sign("", 28), rankNameText = new Label { Grow = new(1, 0) }, new Holder { Width = 28, Children = [tick] });
        Mark = frame;
        StateChanged = state =>
            icon.Colour = rankNameText.Colour = state == ControlState.Off ? Palette.DarkGrey : Palette.Text;
        Switched = on => tick.Active = on;
        // Hidden until Switched reports that the row is on.
        tick.Active = false;
    }

    /// <summary>
    /// Null until Load has run. OnChangeRank takes the chosen role from here.
    /// </summary>
    public TuningGuildRole? GuildRole { get; private set; }

    public void Load(TuningGuildRole guildRole, bool interactable)
    {
        (GuildRole, Name, icon.Icon, IsInteractable) = (guildRole, guildRole.RoleId, guildRole.AssetName, interactable);
        rankNameText.Phrase = Phrase.Key(guildRole.LocalizationKey);
    }

    public void Select(bool value) => IsOn = value;
}
