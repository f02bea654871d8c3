namespace Kelvarn.Profile;

using System.Globalization;
using Kelvarn.Alliance;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Store;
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
    /// <summary>How <see cref="HomeSkill.All"/> are shown.</summary>
    static readonly (string Icon, string Note)[] speeds =
    [
        ("build", "STATS_BUILDING"),
        ("research", "STATS_RESEARCH"),
        ("train", "STATS_TRAINING"),
        ("oil", "STATS_OIL"),
        ("steel", "STATS_STEEL"),
        ("silver", "STATS_SILVER"),
        ("convoy", "STATS_CONVOYS"),
        ("scout", "STATS_SCOUTS"),
        ("repair", "STATS_REPAIR"),
    ];

    readonly BattleCard players = new("STATS_AGAINST_PLAYERS", Rays.Blue, Palette.Blue), raiders = new("STATS_AGAINST_RAIDERS", Rays.Sand, Palette.Amber);
    readonly IReadOnlyList<FamilyCard> families = [.. TroopFamily.All.Select(family => new FamilyCard(family))];
    readonly Cell heroes = MakeCell("hero", "STATS_HEROES"), lost = MakeCell("skull", "STATS_TROOPS_LOST"), land = MakeCell("map", "STATS_LAND");
    readonly IReadOnlyList<Cell> speedCells = [.. speeds.Select(speed => MakeCell(speed.Icon, speed.Note))];
    readonly VerticalLayout bonusStatContainer = new() { Spacing = 4 };
    readonly Row vipStatus = new() { Inset = 0, Icon = "vip", IconColour = Palette.Amber };
    readonly Button vipStatusContainer;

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
                    vipStatusContainer = new Button { Name = "VIP", Height = 56, Clicked = OnVIPClicked, Children = [vipStatus] },
                ],
            },
        ],
    });

    public override void Load(PlayerProfileData profile)
    {
        var stats = GetStaticStats(profile);
        var isOwn = profile.ProfileBasicInformation.PlayerKey == Manager.LocalPlayer?.Key;
        var bonuses = isOwn ? GetBonusDataForPlayer(profile) : profile.BaseStatsDictionary ?? new Dictionary<string, float>();
        players.Load(
            stats["win_rate_pvp"],
            stats["successful_pvp_attacks"] + stats["failed_pvp_attacks"],
            (Phrase.Key("STATS_ATTACKS"), Weigh(stats["successful_pvp_attacks"], stats["failed_pvp_attacks"])),
            (Phrase.Key("STATS_DEFENSES"), Weigh(stats["successful_pvp_defenses"], stats["failed_pvp_defenses"])),
            (Phrase.Key("STATS_RANK"), stats["best_rank"] > 0 ? $"<color=#F3B63F>{stats["current_rank"]:N0}</color> ({stats["best_rank"]:N0})" : "--"));
        raiders.Load(
            stats["win_rate_pve"],
            stats["attacked_pve_bases"],
            (Phrase.Key("STATS_ATTACKS"), $"{stats["attacked_pve_bases"]:N0}"),
            (Phrase.Key("STATS_WON"), $"<color=green>{stats["successful_pve_attacks"]:N0}</color>"),
            (Phrase.Key("STATS_LOST"), $"<color=red>{stats["failed_pve_attacks"]:N0}</color>"));
        foreach (var family in families)
            family.Load(stats);
        heroes.Amount = StringUtility.FancyFormat((long)stats["unlocked_heroes"]);
        lost.Amount = StringUtility.FancyFormat((long)stats["troops_lost"]);
        land.Amount = StringUtility.FancyFormat((long)stats["map_tiles_uncovered"]);
        foreach (var (cell, skill) in speedCells.Zip(HomeSkill.All))
        {
            // What multiplies an amount and what divides a time make it as much faster.
            var factor = 1 + skill.Bonuses.Max(bonus => bonuses.GetValueOrDefault(bonus));
            cell.Amount = factor > 1 ? $"<color=green>x{factor:0.##}</color>" : "x1";
        }
        ShowBonuses(bonuses, isOwn);
        vipStatusContainer.Active = isOwn;
    }

    public void Update()
    {
        if (!vipStatusContainer.Active)
            return;
        var vip = PlayerSystem.Instance.PlayerVIP;
        var isActive = vip.IsVIPActive();
        vipStatus.Text = Phrase.Key(isActive ? "PLAYER_PROFILE_ACTIVE_VIP_STATE" : "PLAYER_PROFILE_INACTIVE_VIP_STATE");
        vipStatus.Value = isActive ? TimeUtility.TimeToDisplayStringConverter(vip.ExpirationVIPTime - Manager.ServerNowUtc, true) : "";
    }

    public void OnVIPClicked() => VIPFullscreenController.Open();

    /// <summary>All that a profile counts, by names like "trained_apc_vet". Rates and speeds are shares.</summary>
    public static IReadOnlyDictionary<string, double> GetStaticStats(PlayerProfileData profile)
    {
        var (battles, army, home) = (
            profile.ProfileBattleStats ?? new BattleStats(),
            profile.ProfileArmyStats ?? new ArmyStats(),
            profile.ProfileBaseStats ?? new BaseStats(new Dictionary<string, float>()));
        var stats = new Dictionary<string, double>
        {
            ["win_rate_pvp"] = ShareOf(battles.SuccessfulPvPAttacks, battles.FailedPvPAttacks),
            ["successful_pvp_attacks"] = battles.SuccessfulPvPAttacks,
            ["failed_pvp_attacks"] = battles.FailedPvPAttacks,
            ["successful_pvp_defenses"] = battles.SuccessfulPvPDefenses,
            ["failed_pvp_defenses"] = battles.FailedPvPDefenses,
            ["current_rank"] = battles.LeaderboardCurrentRank,
            ["best_rank"] = battles.LeaderboardBestRank,
            ["win_rate_pve"] = ShareOf(battles.SuccessfulPvEAttacks, battles.FailedPvEAttacks),
            ["attacked_pve_bases"] = battles.SuccessfulPvEAttacks + battles.FailedPvEAttacks,
            ["successful_pve_attacks"] = battles.SuccessfulPvEAttacks,
            ["failed_pve_attacks"] = battles.FailedPvEAttacks,
            ["unlocked_heroes"] = army.HeroesUnlocked,
            ["troops_lost"] = army.TroopsLost,
            ["construction_speed"] = home.ConstructionSpeed,
            ["research_speed"] = home.ResearchSpeed,
            ["oil_production_speed"] = home.OilProductionSpeed,
            ["silver_production_speed"] = home.SilverProductionSpeed,
            ["steel_production_speed"] = home.SteelProductionSpeed,
            ["map_tiles_uncovered"] = home.MapTilesUncovered,
            ["convoy_collection_speed"] = home.ConvoyCollectionSpeed,
            ["scouting_plane_speed"] = home.ScoutingPlaneSpeed,
            ["hero_healing_speed"] = home.HeroHealingSpeed,
            ["troop_training_speed"] = home.TroopTrainingSpeed,
        };
        foreach (var trained in TroopFamily.All.SelectMany(family => family.Statistics))
            stats[NameOf(trained)] = army.Trained?.GetValueOrDefault(trained) ?? 0;
        return stats;
    }

    /// <summary>What the page calls a statistic of trained troops.</summary>
    /// <param name="statistic">Such as "mortarJeepVet_trained".</param>
    public static string NameOf(string statistic) => $"trained_{string.Concat(statistic[..statistic.IndexOf('_')]
        .Select(letter => char.IsAsciiLetterUpper(letter) ? $"_{char.ToLowerInvariant(letter)}" : $"{letter}"))}";

    /// <summary>What the research of the player's alliance gives, by the kind of bonus.</summary>
    public static IReadOnlyDictionary<string, ResearchDefinition> FindUnlockedGuildBonuses() => GuildBonusData.ReadAll()
        .Where(bonus => bonus.CurLevel > 0)
        .ToDictionary(bonus => bonus.CurrentResearchDefinition.BonusType, bonus => bonus.CurrentResearchDefinition);

    /// <summary>What somebody has by himself, with what the player's alliance adds to it.</summary>
    public static IReadOnlyDictionary<string, float> GetBonusDataForPlayer(PlayerProfileData profile)
    {
        var own = profile.BaseStatsDictionary ?? new Dictionary<string, float>();
        var (shared, share) = (FindUnlockedGuildBonuses(), Standing?.GuildBonusPercent ?? 0);
        return DefinitionSystem.Instance.Tables.ResearchBonuses.Keys.Where(own.ContainsKey)
            .ToDictionary(bonus => bonus, bonus => own[bonus] + (shared.GetValueOrDefault(bonus)?.BonusValue ?? 0) * share);
    }

    static TuningGuildReputation? Standing => DefinitionSystem.Instance.Tables.GuildReputations.GetTuningGuildReputation(
        PlayerSystem.Instance.PlayerAlliance.GetPlayerReputationData().Reputation);

    static Cell MakeCell(string icon, string note) => new(icon) { Note = Phrase.Key(note) };

    /// <param name="isOwn">What his alliance adds is told to himself alone.</param>
    void ShowBonuses(IReadOnlyDictionary<string, float> bonuses, bool isOwn)
    {
        var (reputation, shared) = isOwn ? (Standing, FindUnlockedGuildBonuses()) : (null, new Dictionary<string, ResearchDefinition>());
        foreach (var old in bonusStatContainer.Object.Children.ToArray())
            old.Destroy();
        var shown = DefinitionSystem.Instance.Tables.ResearchBonuses.Values.Where(bonus => bonuses.GetValueOrDefault(bonus.BonusType) > 0).ToList();
        foreach (var (index, bonus) in shown.Index())
        {
            var research = shared.GetValueOrDefault(bonus.BonusType);
            var row = new BonusStatController();
            bonusStatContainer.AddChildren(row);
            row.Load(
                index,
                Phrase.Key(bonus.LocalizationKey),
                (research?.BonusValue ?? 0) * (reputation?.GuildBonusPercent ?? 0),
                bonuses[bonus.BonusType],
                reputation,
                bonus,
                bonusUnlocked: research is not null);
        }
        bonusStatContainer.Active = shown.Count > 0;
    }

    static float ShareOf(int won, int lost) => won + lost > 0 ? (float)won / (won + lost) : 0;

    static string Weigh(double won, double lost) => $"<color=green>{won:N0}</color> / <color=red>{lost:N0}</color>";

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
            // Numbers stand before it, so it is dim.
            new Image(light) { Inset = 0, Cut = new(11), Colour = Colour.Hex("9CA0A4"), TakesPointer = false },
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

    public void Load(double share, double all, params ReadOnlySpan<(Phrase Name, string Value)> numbers)
    {
        dial.Amount = (float)share;
        dial.Rest = all > 0 ? Palette.Red : Palette.Edge;
        rate.Value = dial.Amount.ToString("P1", CultureInfo.CurrentCulture);
        for (var i = 0; i < rows.Length; i++)
            rows[i].Load(numbers[i].Name, numbers[i].Value, null);
    }
}

/// <summary>How many of a kind of troops a player has had trained, by their stars.</summary>
sealed class FamilyCard : Holder
{
    static readonly Rays field = new() { Near = Colour.Hex("8A9C70"), Far = Colour.Hex("2E3B26") };

    readonly TroopFamily family;
    readonly HorizontalLayout counts = new() { Place = Place.FillBottom, Height = 32, Padding = new Edges(8, 0), Spacing = 4 };

    public FamilyCard(TroopFamily family)
    {
        this.family = family;
        Name = family.Troops[0];
        var (picture, name) = (
            new Photo { Inset = new(-14, 6, -14, 8) },
            new Label(Phrase.Key(family.Title), TextKind.Value) { Place = Place.FillTop, Position = new(0, -4), Size = new(-16, 26), HasEdge = true });
        AddChildren(
            new Image(field) { Inset = 0, Cut = new(11), TakesPointer = false },
            picture,
            new Image { Place = Place.FillBottom, Height = 34, Cut = new(0, 11), Colour = Palette.Shade(55), TakesPointer = false },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false },
            name,
            counts);
        Object.Add(new TroopDetailsHelperController { VehicleImage = picture }).Load(family.Troops[0], 1, 1);
    }

    public void Load(IReadOnlyDictionary<string, double> stats)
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
                    new Label(StringUtility.FancyFormat((long)stats[StatsController.NameOf(statistic)]), TextKind.Value),
                ],
            });
        }
    }
}
