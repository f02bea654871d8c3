namespace Kelvarn.Profile;

using System.Globalization;
using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Manager = Quorvel.App.Manager;
using Row = Kelvarn.UI.Row;

/// <summary>How a player has fared: his battles, his troops, and all that he does better than others.</summary>
public sealed class StatsController : Content<PlayerProfileData>, IUpdated
{
    /// <summary>Who is faster or gets more, by the kinds of research that count; of several the best.</summary>
    static readonly (string Icon, string Note, string[] Bonuses)[] speeds =
    [
        ("build", "STATS_BUILDING", ["building_speed"]),
        ("research", "STATS_RESEARCH", ["research_speed"]),
        ("train", "STATS_TRAINING", ["militia_training_speed", "raider_training_speed", "legion_training_speed"]),
        ("oil", "STATS_OIL", ["oil_production"]),
        ("steel", "STATS_STEEL", ["steel_production"]),
        ("silver", "STATS_SILVER", ["silver_production"]),
        ("convoy", "STATS_CONVOYS", ["convoy_gathering"]),
        ("scout", "STATS_SCOUTS", ["scout_speed"]),
        ("repair", "STATS_REPAIR", ["hero_repair"]),
    ];

    readonly BattleCard players = new("STATS_AGAINST_PLAYERS", Rays.Blue, Palette.Blue), raiders = new("STATS_AGAINST_RAIDERS", Rays.Sand, Palette.Amber);
    readonly IReadOnlyList<FamilyCard> families = [.. TroopFamily.All.Select(family => new FamilyCard(family))];
    readonly Cell heroes = MakeCell("hero", "STATS_HEROES"), lost = MakeCell("skull", "STATS_TROOPS_LOST"), land = MakeCell("map", "STATS_LAND");
    readonly IReadOnlyList<Cell> speedCells = [.. speeds.Select(speed => MakeCell(speed.Icon, speed.Note))];
    readonly VerticalLayout bonusStatContainer = new() { Spacing = 4 };
    readonly Row vipStatus = new() { Icon = "vip", IconColour = Palette.Amber };

    public StatsController() => AddChildren(new Scroller
    {
        Inset = 0,
        Children =
        [
            new VerticalLayout
            {
                Padding = 12,
                Spacing = 12,
                Children =
                [
                    new HorizontalLayout { Spacing = 12, Children = [players, raiders] },
                    new GridLayout { Columns = 3, Cell = new(0, 150), Spacing = 12, Children = [.. families] },
                    new GridLayout { Columns = 3, Cell = new(0, 62), Spacing = 10, Children = [heroes, lost, land, .. speedCells] },
                    bonusStatContainer,
                    vipStatus,
                ],
            },
        ],
    });

    public override void Load(PlayerProfileData profile)
    {
        var (battles, army, bases) = (
            profile.ProfileBattleStats ?? new BattleStats(),
            profile.ProfileArmyStats ?? new ArmyStats(),
            profile.BaseStatsDictionary ?? new Dictionary<string, float>());
        players.Load(
            battles.SuccessfulPvPAttacks,
            battles.FailedPvPAttacks,
            (Phrase.Key("STATS_ATTACKS"), Weigh(battles.SuccessfulPvPAttacks, battles.FailedPvPAttacks)),
            (Phrase.Key("STATS_DEFENSES"), Weigh(battles.SuccessfulPvPDefenses, battles.FailedPvPDefenses)),
            (Phrase.Key("STATS_RANK"), battles.LeaderboardBestRank > 0
                ? $"<color=#F3B63F>{battles.LeaderboardCurrentRank:N0}</color> ({battles.LeaderboardBestRank:N0})"
                : "--"));
        raiders.Load(
            battles.SuccessfulPvEAttacks,
            battles.FailedPvEAttacks,
            (Phrase.Key("STATS_ATTACKS"), $"{battles.SuccessfulPvEAttacks + battles.FailedPvEAttacks:N0}"),
            (Phrase.Key("STATS_WON"), $"<color=green>{battles.SuccessfulPvEAttacks:N0}</color>"),
            (Phrase.Key("STATS_LOST"), $"<color=red>{battles.FailedPvEAttacks:N0}</color>"));
        foreach (var family in families)
            family.Load(army.Trained ?? new Dictionary<string, int>());
        heroes.Amount = StringUtility.FancyFormat(army.HeroesUnlocked);
        lost.Amount = StringUtility.FancyFormat(army.TroopsLost);
        land.Amount = StringUtility.FancyFormat((long)bases.GetValueOrDefault("Uncover_Fog"));
        foreach (var (cell, speed) in speedCells.Zip(speeds))
        {
            var factor = speed.Bonuses.Max(bonus => GetFactor(bonus, bases));
            cell.Amount = factor > 1 ? $"<color=green>x{factor:0.##}</color>" : "x1";
        }
        var isOwn = profile.ProfileBasicInformation.PlayerKey == Manager.LocalPlayer?.Key;
        ShowBonuses(bases, isOwn);
        vipStatus.Active = isOwn;
    }

    public void Update()
    {
        if (!vipStatus.Active)
            return;
        var vip = PlayerSystem.Instance.PlayerVIP;
        var isActive = vip.IsVIPActive();
        vipStatus.Text = Phrase.Key(isActive ? "PLAYER_PROFILE_ACTIVE_VIP_STATE" : "PLAYER_PROFILE_INACTIVE_VIP_STATE");
        vipStatus.Value = isActive ? TimeUtility.TimeToDisplayStringConverter(vip.ExpirationVIPTime - Manager.ServerNowUtc, true) : "";
    }

    static Cell MakeCell(string icon, string note) => new(icon) { Note = Phrase.Key(note) };

    /// <param name="isOwn">What his alliance adds is told to himself alone.</param>
    void ShowBonuses(IReadOnlyDictionary<string, float> bases, bool isOwn)
    {
        var (tables, player) = (DefinitionSystem.Instance.Tables, PlayerSystem.Instance);
        var reputation = isOwn ? tables.GuildReputations.GetTuningGuildReputation(player.PlayerAlliance.GetPlayerReputationData().Reputation) : null;
        foreach (var old in bonusStatContainer.Object.Children.ToArray())
            old.Destroy();
        var shown = tables.ResearchBonuses.Values
            .Where(bonus => bases.GetValueOrDefault(bonus.BonusType) > 0 && !speeds.Any(speed => speed.Bonuses.Contains(bonus.BonusType)))
            .ToList();
        foreach (var (index, bonus) in shown.Index())
        {
            var share = player.PlayerBonuses.GuildBonuses.GetValueOrDefault(bonus.BonusType) * (reputation?.GuildBonusPercent ?? 0);
            var row = new BonusStatController();
            bonusStatContainer.AddChildren(row);
            row.Load(index, Phrase.Key(bonus.LocalizationKey), share, bases[bonus.BonusType], reputation, bonus, bonusUnlocked: true);
        }
        bonusStatContainer.Active = shown.Count > 0;
    }

    static string Weigh(int won, int lost) => $"<color=green>{won:N0}</color> / <color=red>{lost:N0}</color>";

    /// <summary>Half the time is twice as fast.</summary>
    static float GetFactor(string bonus, IReadOnlyDictionary<string, float> bases) =>
        bases.GetValueOrDefault(bonus) is var total
        && DefinitionSystem.Instance.Tables.ResearchBonuses.Find(bonus)?.FormulaType == ResearchBonusDefinition.ReductionType
            ? 1 / Math.Max(1 - total, 0.01f)
            : 1 + total;
}

/// <summary>How often a player wins against one kind of enemy.</summary>
sealed class BattleCard : Holder
{
    readonly Dial dial;
    readonly Label rate = new("", TextKind.Title) { Place = Place.FillTop, Position = new(0, -96), Height = 46, Align = Anchor.Center, HasEdge = true };
    readonly NumberRow[] rows = [new(), new(), new()];

    public BattleCard(string title, Rays light, Colour colour)
    {
        (Height, Grow) = (344, new(1, 0));
        dial = new(150) { Place = Place.Top, Position = new(0, -44), Colour = colour };
        AddChildren(
            new Image(light) { Inset = 0, Cut = new(11), TakesPointer = false },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false },
            new Label(Phrase.Key(title))
            {
                Place = Place.FillTop, Position = new(0, -8), Size = new(-24, 30), Align = Anchor.Center, HasShadow = true,
                InCapitals = true,
            },
            dial,
            rate,
            new VerticalLayout
            {
                Place = Place.FillBottom,
                Position = new(0, 10),
                Size = new(-20, 128),
                Spacing = 4,
                Children = [.. rows],
            });
    }

    public void Load(int successes, int failures, params ReadOnlySpan<(Phrase Name, string Value)> numbers)
    {
        var all = successes + failures;
        dial.Amount = all > 0 ? (float)successes / all : 0;
        dial.Rest = all > 0 ? Palette.Red : Palette.Edge;
        rate.Value = dial.Amount.ToString("P1", CultureInfo.CurrentCulture);
        for (var i = 0; i < rows.Length; i++)
            rows[i].Load(numbers[i].Name, numbers[i].Value, null);
    }
}

/// <summary>How many of a kind of troops a player has had trained, by their stars.</summary>
sealed class FamilyCard : Holder
{
    readonly TroopFamily family;
    readonly HorizontalLayout counts = new() { Place = Place.FillBottom, Height = 32, Padding = new Edges(8, 0), Spacing = 4 };

    public FamilyCard(TroopFamily family)
    {
        this.family = family;
        Name = family.Troop;
        var (picture, name) = (
            new Photo { Inset = new(4, 20, 4, 26) },
            new Label("", TextKind.Value) { Place = Place.FillTop, Position = new(0, -4), Size = new(-16, 26), HasShadow = true });
        AddChildren(new Image(Plates.Card) { Inset = 0, TakesPointer = false }, picture, name, counts);
        Object.Add(new TroopDetailsHelperController { VehicleImage = picture, NameText = name }).Load(family.Troop, 1, 1);
    }

    public void Load(IReadOnlyDictionary<string, int> trained)
    {
        foreach (var old in counts.Object.Children.ToArray())
            old.Destroy();
        foreach (var (grade, statistic) in family.Statistics.Index())
        {
            counts.AddChildren(new HorizontalLayout
            {
                Grow = new(1, 0),
                Spacing = 3,
                Align = Anchor.Center,
                Children =
                [
                    new Label($"{grade + 1}", TextKind.Caption) { Colour = Palette.Amber },
                    new Sign("star", 13) { Colour = Palette.Amber },
                    new Label(StringUtility.FancyFormat(trained.GetValueOrDefault(statistic)), TextKind.Value),
                ],
            });
        }
    }
}
