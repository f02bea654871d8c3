namespace Kelvarn.Alliance;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <param name="TotalBonus">What the alliance has of it, whoever asks.</param>
public sealed record GuildBonusStatData(string LocalizedName, float TotalBonus);

/// <summary>All bonuses of the alliance, and how much of them reaches the player by his name in it.</summary>
public sealed class GuildBonusStatsContentController : OwnGuildPage
{
    readonly ScrollList<(int Index, GuildBonusStatData Bonus)> list;

    public GuildBonusStatsContentController() => AddChildren(Frame = new ScreenFrame
    {
        Icon = "shield",
        Children =
        [
            new VerticalLayout
            {
                Place = Place.Fill,
                Padding = new Edges(14, 14, 14, 0),
                Spacing = 14,
                Children =
                [
                    new ReputationInformationController(),
                    new Holder
                    {
                        Grow = new(0, 1),
                        Children =
                        [
                            list = new()
                            {
                                KeyOf = stat => stat.Index,
                                Rows = { { () => new BonusStatController(), (row, stat) => Load(row, stat.Index, stat.Bonus) } },
                            },
                        ],
                    },
                ],
            },
        ],
    });

    protected override void LoadGuild()
    {
        Frame.Title = Phrase.Key("GUILD_BONUS_STATS_TITLE");
        Frame.Back = Host.LoadBonuses;
        var totals = PlayerSystem.Instance.PlayerBonuses.GuildBonuses;
        list.Items =
        [
            .. GuildBonusData.ReadAll().Select(bonus => bonus.CurrentResearchDefinition).Select((research, index) => (
                index,
                new GuildBonusStatData(Localization.Get(research.LocalizationKey), totals.GetValueOrDefault(research.BonusType)))),
        ];
    }

    static void Load(BonusStatController row, int index, GuildBonusStatData bonus) => row.Load(
        index,
        bonus.LocalizedName,
        bonus.TotalBonus,
        DefinitionSystem.Instance.Tables.GuildReputations.GetTuningGuildReputation(
            PlayerSystem.Instance.PlayerAlliance.GetPlayerReputationData().Reputation),
        bonusUnlocked: true);
}

/// <summary>A bonus as a number, with what of it the alliance brings the player.</summary>
public sealed class BonusStatController : ReadingLine
{
    readonly Image background;
    readonly Label nameText, guildBonusText, totalText;

    public BonusStatController()
    {
        (Height, Padding, Spacing) = (46, new Edges(16, 0), 14);
        background = Object.Add(new Image { TakesPointer = false });
        AddChildren(
            nameText = new Label { Grow = new(1, 0) },
            guildBonusText = new Label("", TextKind.Value) { Align = Anchor.Right },
            totalText = new Label("", TextKind.Button) { Width = 90, Align = Anchor.Right });
    }

    /// <param name="guildBonusPercentage">What of it the alliance brings.</param>
    /// <param name="bonusDefinition">Says how it is written; without one it is a share.</param>
    public void Load(
        int index,
        Phrase name,
        float guildBonusPercentage,
        float total,
        TuningGuildReputation? reputation,
        ResearchBonusDefinition? bonusDefinition,
        bool bonusUnlocked)
    {
        background.Colour = Palette.Shade(index % 2 == 1 ? 28 : 12);
        nameText.Phrase = name;
        totalText.Value = Write(total, bonusDefinition);
        guildBonusText.Active = guildBonusPercentage > 0 && reputation is not null && bonusUnlocked;
        if (guildBonusText.Active)
            guildBonusText.Value = $"<color=#{reputation!.HtmlColor}>{guildBonusPercentage.ToString("P1", CultureInfo.CurrentCulture)}</color>";
    }

    /// <summary>For a bonus of the alliance alone: as much of it reaches the player as his reputation allows.</summary>
    public void Load(int index, Phrase name, float total, TuningGuildReputation? reputation, bool bonusUnlocked) =>
        Load(index, name, (reputation?.GuildBonusPercent ?? 0) * total, total, reputation, null, bonusUnlocked);

    public static string Write(float total, ResearchBonusDefinition? bonus)
    {
        var sign = bonus?.FormulaType switch { "additive" => "+", "reduction" => "-", _ => "" };
        var isShare = bonus?.FormulaType is null or "percent_multiplier" or "reduction";
        var unit = isShare ? "%" : "";
        // Rounded first: a share of 0.29 is a little less in single precision.
        var number = isShare ? Math.Round(total * 100.0, 3) : total;
        // Chances are added in parts of one, and of a small bonus only a part may reach the player.
        return number < 1
            ? $"{sign}{number.ToString("0.###", CultureInfo.CurrentCulture)}{unit}"
            : $"{sign}{StringUtility.FancyFormat((long)number)}{unit}";
    }
}
