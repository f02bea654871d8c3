namespace Kelvarn.Content.Rules;

/// <summary>What things cost and what comes out of them. Other tables name a recipe by its key.</summary>
static class Recipes
{
    public static Rows All()
    {
        var all = BaseTables.Table(
            BaseTables.Every, each => UpgradeOf(each.Building, each.Level), each => Make(Cost(each.Building, each.Level), []));
        foreach (var (key, cost) in ResearchTables.Costs.Concat(Troop.Costs).Concat(Units.Costs).Concat(repairs))
            all.Add(key, Make(cost, []));
        all.Add("special_ops_refresh", Make([("gold", 20)], []));
        foreach (var (key, gold) in Shop.RefreshCosts)
            all.Add(key, Make([("gold", gold)], []));
        foreach (var (key, gold) in Prices)
            all.Add($"buy_{key}", Make([("gold", gold)], [(key, 1)]));
        foreach (var (key, reward) in Camps.Rewards.Concat(Campaigns.Rewards).Concat(Objectives.Rewards).Concat(DailyMissions.Rewards)
            .Concat(Rankings.Rewards).Concat(Events.Rewards).Concat(Parcels.Rewards))
            all.Add(key, Make([], reward));
        foreach (var (key, contents) in gifts)
            all.Add(key, Make([], contents));
        foreach (var (key, from, to, scrap) in HeroParts.Crafts)
            all.Add(key, Make([(from, 3), ("scrap", scrap)], [(to, 1)]));
        return all;
    }

    /// <summary>What an item costs in gold.</summary>
    public static long PriceOf(string item) => Prices.First(price => price.Item == item).Gold;

    /// <summary>
    /// The more there is in one, the less costs each hour and each barrel: who builds for days can still afford it. What helps with one
    /// kind of work only costs less, too.
    /// </summary>
    static readonly (string Item, long Gold)[] Prices =
    [
        ("speedup_1m", 2), ("speedup_5m", 8), ("speedup_15m", 20), ("speedup_60m", 60),
        ("speedup_3h", 150), ("speedup_8h", 360), ("speedup_24h", 960),
        .. new[] { "building", "research", "training", "repair" }
            .SelectMany(queue => new[] { ($"speedup_{queue}_15m", 16L), ($"speedup_{queue}_60m", 50L) }),
        ("shield_8h", 150), ("shield_24h", 350), ("shield_3d", 900),
        ("oil_pack_small", 20), ("steel_pack_small", 20), ("silver_pack_small", 24),
        ("oil_pack_large", 120), ("steel_pack_large", 120), ("silver_pack_large", 140),
        ("BaseRelocator_1", 500), ("random_relocate", 120), ("MigrationToken_1", 1_500), ("rename_item", 200),
        ("hero_xp_small", 15), ("hero_xp_large", 120),
        ("vip_points_100", 80), ("vip_points_1000", 640), ("vip_24h", 120), ("vip_7d", 600),
    ];

    /// <summary>What is in crates. Goods come in packs: loose ones would fill small stores.</summary>
    static readonly (string Key, (string, long)[] Output)[] gifts =
    [
        ("crate_supply_contents",
            [("steel", 25_000), ("oil", 25_000), ("speedup_15m", 5), ("gold", 50), ("silver_pack_small", 2)]),
        ("depot_held", [("valor", 5)]),
        // A truck brings five of them.
        ("crate_field_contents", [("scrap", 2), ("hero_xp_small", 1)]),
        ("crate_spoils_poor_contents", [("hero_xp_small", 1), ("scrap", 2)]),
        ("crate_spoils_small_contents", [("valor", 20), ("hero_xp_small", 3), ("speedup_5m", 2)]),
        ("crate_spoils_medium_contents", [("valor", 40), ("hero_xp_small", 8), ("speedup_5m", 2), ("scrap", 20)]),
        ("crate_spoils_large_contents", [("valor", 80), ("hero_xp_large", 3), ("speedup_60m", 2), ("scrap", 60)]),
        ("crate_alliance_gift_contents",
        [
            ("speedup_5m", 2), ("hero_xp_small", 2), ("silver_pack_small", 1), ("guild_pack_titanium", 1), ("guild_pack_cobalt", 1),
            ("guild_pack_chromium", 1), ("guild_pack_hydrogen", 1), ("guild_pack_uranium", 1),
        ]),
        ("crate_fine_contents",
        [
            ("BPTank_Magpie", 5), ("gold", 100), ("speedup_3h", 2), ("shield_8h", 1), ("steel", 50_000), ("oil", 50_000),
            ("silver", 50_000), ("scrap", 100),
        ]),
    ];

    /// <summary>What may be in the crates that the store sells, besides what always is, and in how many of a hundred.</summary>
    static readonly (string Crate, string Contents, (string Item, int Min, int Max, int Chance)[] Lucky)[] odds =
    [
        ("supply", "crate_supply_contents", [("speedup_3h", 1, 2, 25), ("vip_points_100", 1, 1, 20), ("BPTank_Magpie", 2, 5, 10), ("shield_24h", 1, 1, 5)]),
        ("officer", "crate_fine_contents", [("vip_24h", 1, 1, 30), ("hero_xp_large", 2, 4, 25), ("speedup_24h", 1, 1, 10), ("vip_points_1000", 1, 1, 5)]),
    ];

    public static object DropRates() => BaseTables.Table(odds, crate => crate.Crate, crate =>
    {
        var items = new Rows();
        foreach (var (item, count) in gifts.First(gift => gift.Key == crate.Contents).Output)
            Add(item, 100, (int)count, (int)count);
        foreach (var (item, min, max, chance) in crate.Lucky)
            Add(item, chance, min, max);
        return items;

        void Add(string item, int chance, int min, int max)
        {
            var (type, key) = Read(item);
            items[key] = new Rows { ["type"] = type, ["probability"] = chance / 100f, ["min"] = min, ["max"] = max };
        }
    });

    /// <summary>What it costs to repair a hero of the first level from the ground up.</summary>
    static readonly (string Key, IEnumerable<(string, long)> Cost)[] repairs =
    [
        ("hero_nm_base_repair_cost", [("oil", 600), ("steel", 900)]),
        ("hero_dr_base_repair_cost", [("oil", 1_050), ("steel", 450)]),
        ("hero_al_base_repair_cost", [("steel", 1_050), ("silver", 450)]),
    ];

    public static string UpgradeOf(Building building, int level) => $"upgrade_{building.Name}_{level}";

    static IEnumerable<(string Item, long Count)> Cost(Building building, int level) =>
        building.Cost(level).Where(part => part.Count > 0);

    static Rows Make(IEnumerable<(string Item, long Count)> input, IEnumerable<(string Item, long Count)> output) => new()
    {
        ["input"] = input.Select(part => Part(part.Item, part.Count)).ToList(),
        ["output"] = output.Select(part => Part(part.Item, part.Count)).ToList(),
        ["reqs"] = new Rows(),
    };

    static Rows Part(string item, long count)
    {
        var (type, key) = Read(item);
        return new() { ["id"] = key, ["type"] = type, ["count"] = count };
    }

    /// <param name="item">Its key. What is neither an item nor a part of heroes has its kind before that: "crate officer".</param>
    static (string Type, string Key) Read(string item) =>
        item.Split(' ') is [var type, var key] ? (type, key) : (HeroParts.Contains(item) ? "hero_part" : "item", item);
}
