namespace Kelvarn.Alliance;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Quorvel.App;

/// <summary>Which ranks an alliance has, and what each may do.</summary>
public sealed class RankInformationPopupController : Popup
{
    internal const float ColumnWidth = 44;

    readonly HorizontalLayout rankRectTransform;
    readonly VerticalLayout permissionRectTransform, names;

    public RankInformationPopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("RANK_INFORMATION_TITLE"),
            Close = Complete,
            Spacing = 10,
            Children =
            [
                new ReputationInformationController(),
                names = new VerticalLayout { Spacing = 2 },
                rankRectTransform = new HorizontalLayout { Height = 38, Align = Anchor.Right },
                permissionRectTransform = new VerticalLayout(),
            ],
        },
    ];

    protected override void Started()
    {
        var rules = DefinitionSystem.Instance.Tables.Guild;
        var legend = new HorizontalLayout { Height = 26, Spacing = 14, Align = Anchor.Center };
        names.AddChildren(legend);
        foreach (var role in rules.Roles.Values)
        {
            legend.AddChildren(new RankInfoElementController(role));
            rankRectTransform.AddChildren(
                new Holder { Width = ColumnWidth, Children = [new Sign(role.AssetName, 26) { Colour = Palette.Amber }] });
        }
        foreach (var (index, permission) in rules.Permissions.Values.Index())
            permissionRectTransform.AddChildren(new PermissionInfoElementController(permission, rules.Roles.Values, index % 2 == 1));
    }
}

/// <summary>The sign of a rank and its name.</summary>
public sealed class RankInfoElementController : ReadingLine
{
    public RankInfoElementController(TuningGuildRole role)
    {
        Spacing = 5;
        AddChildren(
            new Sign(role.AssetName, 20) { Colour = Palette.Amber },
            new Label(Phrase.Key(role.LocalizationKey), TextKind.Caption));
    }
}

/// <summary>Something that only some ranks may do, with a dot for each rank.</summary>
public sealed class PermissionInfoElementController : HorizontalLayout
{
    /// <param name="isStriped">Every other row is darker, to be followed across.</param>
    public PermissionInfoElementController(TuningGuildPermission permission, IEnumerable<TuningGuildRole> roles, bool isStriped)
    {
        (Height, Padding) = (36, new Edges(10, 0, 0, 0));
        AddChildren(
            new Image(Plates.Row) { Place = Place.Fill, IsFree = true, TakesPointer = false, Active = isStriped },
            new Label(Phrase.Key(permission.LocalizationKey), TextKind.Value) { Grow = new(1, 0) });
        foreach (var role in roles)
            AddChildren(new RankPermissionInfoElementController(role.CheckPermission(permission.PermissionId)));
    }
}

public sealed class RankPermissionInfoElementController : Holder
{
    static readonly Colour activeColor = Palette.Green, deactiveColor = Palette.Shade(45);

    public RankPermissionInfoElementController(bool active)
    {
        Width = RankInformationPopupController.ColumnWidth;
        AddChildren(new Sign("dot", 18) { Colour = active ? activeColor : deactiveColor });
    }
}

/// <summary>How good a name the player has in his alliance, what that brings him, and what is missing to a better one.</summary>
public sealed class ReputationInformationController : VerticalLayout
{
    readonly Label reputationText, bonusPercentText, reputationProgressText, nextBonus;
    readonly Bar reputationProgressImage;

    public ReputationInformationController()
    {
        Spacing = 4;
        AddChildren(
            new ReadingLine
            {
                Height = 30,
                Children =
                [
                    reputationText = new Label("", TextKind.Button) { Grow = new(1, 0) },
                    bonusPercentText = new Label("", TextKind.Value),
                ],
            },
            reputationProgressImage = new Bar(Tone.Green) { Height = 16 },
            reputationProgressText = new Label("", TextKind.Caption) { Height = 22 },
            nextBonus = new Label("", TextKind.Caption) { IsQuiet = true, Height = 22 });
    }

    protected override void Started()
    {
        var alliance = PlayerSystem.Instance.PlayerAlliance;
        var tables = DefinitionSystem.Instance.Tables;
        var standings = tables.GuildReputations;
        var (reputation, bonuses, last, _) = alliance.GetPlayerReputationData();
        var current = alliance.IsPlayerMemberGuild() ? standings.GetTuningGuildReputation(reputation) : null;
        Active = current is not null;
        if (current is null)
            return;
        reputationText.Phrase = Phrase.Key(current.LocalizationKey);
        bonusPercentText.Phrase = Phrase.Key("RANK_INFORMATION_BONUS", current.GuildBonusPercent.ToString("P1"));
        reputationText.Colour = bonusPercentText.Colour = Colour.Hex(current.HtmlColor);
        var (reached, needed) = Progress(reputation, current, standings.GetNextTuningGuildReputation(reputation));
        reputationProgressImage.Amount = needed is { } all ? (float)reached / all : 1;
        reputationProgressText.Value = $"<color=#{current.HtmlColor}>{reached}</color>" + (needed is null ? "" : $"/{needed}");
        nextBonus.Active = false;
        if (tables.FindReputationBonus(reputation - bonuses, bonuses, last) is not var (bonus, due))
            return;
        nextBonus.Active = true;
        ShowBonus();
        Every(1, ShowBonus);

        void ShowBonus() => nextBonus.Phrase = DescribeBonus(bonus, due - Manager.ServerNowUtc);
    }

    static Phrase DescribeBonus(int bonus, long wait) => wait > 0
        ? Phrase.Key("RANK_INFORMATION_LATER_BONUS", bonus, TimeUtility.TimeToDisplayStringConverter(wait, false))
        : Phrase.Key("RANK_INFORMATION_NEXT_BONUS", bonus);

    /// <summary>How far he is on the way to the next standing; at the highest, all that he has.</summary>
    internal static (int Reached, int? Needed) Progress(int reputation, TuningGuildReputation current, TuningGuildReputation? next) =>
        next is null ? (reputation, null) : (reputation - current.Threshold, next.Threshold - current.Threshold);
}
