namespace Kelvarn.Content.Rules;

using System.Globalization;

/// <summary>
/// Events come back all year. At any time one for each day runs, one for beginners, a long one, and one of each kind for alliances.
/// </summary>
static class Events
{
    const int Hour = 60, Day = 24 * Hour, Week = 7 * Day;

    /// <param name="Needed">How often it has to be done for the points.</param>
    /// <param name="Counter">What the service counts for it.</param>
    /// <param name="Kind">What it is about, and whom or what it is about.</param>
    sealed record Work(string Name, string Counter, int Needed, int Points, string Kind, string Target = "");

    /// <param name="Host">Who calls it out.</param>
    /// <param name="From">Minutes after the beginning of the first week, which was a Monday.</param>
    /// <param name="Cycle">After how many minutes it begins anew.</param>
    /// <param name="Points">For its milestones.</param>
    /// <param name="Worth">How much its rewards are worth beside the others'.</param>
    sealed record Contest(
        string Key, string Type, string Host, string Colour, int From, int Length, int Cycle, string Action, int[] Points, int Worth, Work[] Works)
    {
        public int MaxLevel { get; init; }
    }

    // A task means the same wherever it counts.
    static readonly Work
        collect = new("collect", "resources_collected", 50_000, 5, "harvest", "oil"),
        unload = new("unload", "trucks_unloaded", 1, 30, "harvest", "steel"),
        build = new("build", "buildings_upgraded", 1, 40, "build"),
        study = new("research", "researches_started", 1, 40, "research"),
        help = new("help", "helps_given", 1, 5, "guild_help"),
        train = new("train", "troops_trained", 1, 10, "destroy_unit", "Raider"),
        repair = new("repair", "heroes_repaired", 1, 20, "heal_hero"),
        fight = new("fight", "battles", 1, 10, "destroy_unit", "Warwagon"),
        camp = new("camp", "pve_generic_win", 1, 25, "pve_faction", "DuneRaiders"),
        scout = new("scout", "regions_scouted", 1, 25, "spend", "map"),
        raid = new("raid", "pvp_generic_win", 1, 60, "pvp"),
        spend = new("spend", "gold_spent", 10, 5, "spend", "gold"),
        raiders = new("raiders", "camps_DuneRaiders", 1, 25, "pve_faction", "DuneRaiders"),
        order = new("order", "camps_IronOrder", 1, 40, "pve_faction", "IronOrder"),
        legion = new("legion", "camps_ArdentLegion", 1, 60, "pve_faction", "ArdentLegion"),
        anvil = new("anvil", "won_with_Hero-Anvil", 1, 20, "use_hero", "Hero-Anvil"),
        tactician = new("tactician", "won_with_Tactician", 1, 15, "use_hero_class", "Tactician"),
        dig = new("dig", "depot_goods", 500, 10, "wardepot_donation", "titanium"),
        storm = new("storm", "war_depot_win", 1, 80, "destroy_unit", "Guardian"),
        march = new("march", "depot_squads", 1, 30, "destroy_unit", "Armadillo");

    static readonly Contest[] all =
    [
        // One after the other, a day each.
        OfTheDay("bread", "Anvil", "#C98A3A", 0, "LOD1", collect, unload, help),
        OfTheDay("roofs", "Ember", "#B4553F", 1, "LOD1", build, study, help),
        OfTheDay("boots", "Winter", "#5F86B4", 2, "TrainUnit", train, repair, fight),
        OfTheDay("doors", "Jackal", "#9A5A86", 3, "FindPVEBase", camp, scout, raid),

        new("letters", "solo", "Sparrow", "#4F9A8C", 0, 44 * Hour, 2 * Day, "LOD1", [20, 60, 150, 300, 600], 1, [build, train, camp, collect, scout])
        {
            MaxLevel = 10,
        },
        new("season", "solo", "Dune", "#C7A24A", 0, 27 * Day, 28 * Day, "FindPVEBase", [200, 800, 2_000, 5_000, 10_000, 20_000], 4,
            [camp, build, train, study, unload, raid, spend]),

        new("hunt", "guild_bounty", "Halberd", "#5C78A8", 0, 80 * Hour, Week, "FindPVEBase", [500, 1_500, 4_000, 8_000, 15_000], 2,
            [raiders, order, legion, anvil, tactician, repair, help]),
        new("ledger", "guild_bounty", "Crow", "#8A4A4A", 84 * Hour, 80 * Hour, Week, "LOD1", [500, 1_500, 4_000, 8_000, 15_000], 2,
            [unload, build, study, raid, help, collect, spend]),

        new("ice", "war_depot", "Vesper", "#4A8AB0", 36 * Hour, 80 * Hour, Week, "FindWarDepot", [400, 1_200, 3_000, 6_000, 12_000], 3, [dig, storm, march]),
        new("bridge", "war_depot", "Oath", "#6E7F8C", 120 * Hour, 80 * Hour, Week, "FindWarDepot", [400, 1_200, 3_000, 6_000, 12_000], 3, [dig, storm, march]),
    ];

    /// <summary>The heroes who can be won in events.</summary>
    public static IEnumerable<string> Prizes => all.Select(Prize).Distinct();

    public static object Table() => BaseTables.Table(all, contest => contest.Key, contest => new Rows()
        .With("type", contest.Type)
        .With("duration_type", contest.Length <= Day ? "daily" : "multiday")
        .With("action_key", contest.Action)
        .With("leaderboard_time_start", Write(contest.From))
        .With("leaderboard_time_duration_min", contest.Length)
        .With("leaderboards_downtime_min", contest.Cycle - contest.Length)
        .With("leaderboard_repeat_count", -1)
        .With("time_preperation_min", Notice(contest))
        .With("extra_time_min", Math.Min(contest.Cycle - contest.Length - Notice(contest), 20 * Hour))
        .With("player_level_min", 1)
        .With("player_level_max", contest.MaxLevel)
        .With("cc_level_min", 1)
        .With("guild_member_min", contest.Type == "solo" ? 0 : 2)
        .With("leaderboard_type", contest.Type == "solo" ? "player" : "guild")
        .With("leaderboard_solo_tier_type", Rankings.TierOf("players", Prize(contest)))
        .With("leaderboard_allies_tier_type", Rankings.TierOf("alliances", Prize(contest)))
        .With("leaderboard_guild_tier_type", Rankings.TierOf("allies", Prize(contest)))
        .With("leaderboard_mail_reward_key", contest.Type == "solo" ? "leaderboard_player_mail_rewards" : "leaderboard_guild_mail_rewards")
        .With("header_template", $"event_{contest.Key}")
        .With("hud_button_asset", $"Hero-{contest.Host}")
        .With("localization_key", TextOf(contest))
        .With("description_localization_key", $"{TextOf(contest)}_CALL")
        .With("help_localization_key", $"{TextOf(contest)}_HELP")
        .With("go_to_location_localization_key", $"EVENT_GO_{contest.Action.ToUpperInvariant()}"));

    public static object Tasks() => BaseTables.Table(
        all.SelectMany(contest => contest.Works.Index().Select(work => (Contest: contest, Place: work.Index, Work: work.Item))),
        task => $"{task.Contest.Key}_{task.Work.Name}",
        task => new Rows()
            .With("priority", task.Place + 1)
            .With("tracking_key", task.Work.Counter)
            .With("required_quantity", task.Work.Needed)
            .With("reward_points", task.Work.Points)
            .With("target_type", task.Work.Kind)
            .With("target_id", task.Work.Target)
            .With("localization_key", $"EVENT_TASK_{task.Work.Name.ToUpperInvariant()}")
            // Only alliances have a board on which one can look that up.
            .With("description_localization_key", task.Contest.Type == "guild_bounty" ? $"EVENT_TASK_{task.Work.Name.ToUpperInvariant()}_HOW" : ""));

    public static object Milestones() => BaseTables.Table(
        all.SelectMany(contest => contest.Points.Index().Select(points => (Contest: contest, Number: points.Index + 1, Points: points.Item))),
        milestone => $"{milestone.Contest.Key}_{milestone.Number}",
        milestone => new Rows()
            .With("required_points", milestone.Points)
            .With("activity_reward", RewardOf(milestone.Contest, milestone.Number)));

    /// <summary>What is said of each before, while and after it runs.</summary>
    public static Rows Banners() => BaseTables.Table(all, contest => contest.Key, contest => new Rows()
        .With("type", "event")
        .With("id", contest.Key)
        .With("priority", 2)
        .With("promo_header_localization_key", TextOf(contest))
        .With("start_time", Write(contest.From))
        .With("time_duration_min", contest.Length)
        .With("downtime_min", contest.Cycle - contest.Length)
        .With("repeat_count", -1)
        .With("preparation_time_min", Notice(contest))
        .With("extra_time_min", Math.Min(contest.Cycle - contest.Length - Notice(contest), 4 * Hour)));

    public static object Looks() => BaseTables.Table(all, contest => $"event_{contest.Key}", contest => new Rows()
        .With("background_image", $"event_{contest.Key}")
        .With("icon_type", "hero")
        .With("showcased_hero", $"Hero-{contest.Host}")
        .With("content_color", contest.Colour)
        // Beside each other they don't all look the same way.
        .With("template", contest.Type == "solo" ? "left" : "right")
        .With("hero_pos_w", 320).With("hero_pos_h", 330)
        .With("hero_pos_w_small", 230).With("hero_pos_h_small", 220).With("hero_pos_x_small", -36));

    /// <summary>What alliances find more of in war depots while these run.</summary>
    public static object DepotBonuses() => BaseTables.Table(
        all.Where(contest => contest.Type == "war_depot"),
        contest => contest.Key,
        contest => Depots.Bonus(contest.Key == "ice" ? 1.25f : 1.15f));

    public static IEnumerable<(string Key, (string, long)[] Output)> Rewards =>
        from contest in all
        from number in Enumerable.Range(1, contest.Points.Length)
        select (RewardOf(contest, number), Reward(contest, number));

    static Contest OfTheDay(string key, string host, string colour, int day, string action, params Work[] works) =>
        new(key, "solo", host, colour, day * Day, Day, 4 * Day, action, [50, 150, 400, 900, 1_800], 1, works);

    static string RewardOf(Contest contest, int number) => $"event_{contest.Key}_{number}_reward";

    /// <summary>All of it counts as often as the player's level says.</summary>
    static (string, long)[] Reward(Contest contest, int number) => number switch
    {
        1 => [("speedup_1m", 2 * contest.Worth), ("silver_pack_small", 2 * contest.Worth)],
        2 => [("speedup_1m", 3 * contest.Worth), ("oil_pack_small", 4 * contest.Worth)],
        3 => [("speedup_5m", contest.Worth), ("gold", contest.Worth)],
        4 => [("hero_xp_large", contest.Worth), ("steel_pack_large", contest.Worth)],
        5 => [(Heroes.BlueprintOf(Prize(contest)), 2 * contest.Worth), ("gold", 3 * contest.Worth), ("speedup_5m", contest.Worth)],
        _ => [(Heroes.BlueprintOf(Prize(contest)), 3 * contest.Worth), ("gold", 5 * contest.Worth), ("speedup_60m", contest.Worth)],
    };

    /// <summary>How long before a round it is told of. Half of a short pause is left for taking what the last one has brought.</summary>
    static int Notice(Contest contest) => Math.Min((contest.Cycle - contest.Length) / 2, 4 * Hour);

    /// <summary>Not everybody who calls out an event lets himself be won.</summary>
    static string Prize(Contest contest) => contest.Host is "Crow" or "Anvil" or "Sparrow" ? "Dune" : contest.Host;

    static string TextOf(Contest contest) => $"EVENT_{contest.Key.ToUpperInvariant()}";

    static string Write(int minutes) => new DateTime(2024, 1, 1).AddMinutes(minutes).ToString("s", CultureInfo.InvariantCulture) + "Z";
}
