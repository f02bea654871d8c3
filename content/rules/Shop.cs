namespace Kelvarn.Content.Rules;

using System.Globalization;

/// <summary>
/// The store: what lies on its shelves, the packs that come and go, and the sales. Nothing costs money. Whoever has no gold earns some
/// with valor and by helping allies.
/// </summary>
static class Shop
{
    const int FirstYear = 2026, LastYear = 2037;

    /// <summary>How often a day's goods can be changed for gold, each time for twice as much.</summary>
    const int Refreshings = 5;

    /// <summary>The rare goods can be changed more often, at the last of these prices. Nobody comes to the end of them in a day.</summary>
    const int RareRefreshings = 20;

    const string PackShelf = "b_iap_packs_department", Gold = "a_iap_gold_department", Goods = "e_gold_items_department";

    /// <summary>One thing on a shelf.</summary>
    /// <param name="Most">How many a player gets a day; -1 is as many as he can pay.</param>
    sealed record Offer(string Item, long Amount, string Currency, long Price, int Most = -1, string Type = "item")
    {
        public bool IsRare { get; init; }

        /// <summary>How much less it costs than one by one, in hundredths; below 1 for what costs as much.</summary>
        public int Less { get; init; }

        public string Key => $"{(IsRare ? "rare_" : "")}{Item}_{Amount}_{Currency}";

        /// <summary>In every third month it costs less for a few days, each resource in another one; -1 for what never does.</summary>
        public int SaleMonth => IsRare || Currency != "gold" ? -1 : Array.IndexOf(onSale, Item);

        /// <summary>There is twice as much in it while heroes train.</summary>
        public bool IsDoubled => Item == "hero_xp_large";
    }

    /// <param name="Id">Also the key of its picture.</param>
    /// <param name="Currency">Whose stock it shows.</param>
    sealed record Shelf(string Id, string Currency, string[] Times, Offer[] Offers);

    /// <param name="More">By how much it is worth more than it costs.</param>
    /// <param name="Most">How often a player gets it while it is there.</param>
    sealed record Pack(string Key, string Banner, float More, int Most, int MaxLevel, (string Item, long Count)[] Items)
    {
        /// <summary>For a pack that a player is offered alone: what he has reached then.</summary>
        public (string Field, object Value)? Trigger { get; init; }

        /// <summary>How long he has it.</summary>
        public int Hours { get; init; }

        public int MinLevel { get; init; }
    }

    static readonly string[] onSale = ["oil_pack_large", "steel_pack_large", "silver_pack_large"];

    static readonly (string Name, string Icon)[] saleLooks = [("OIL", "oil_pallet"), ("STEEL", "steel_stack"), ("SILVER", "silver_hoard")];

    static readonly string[] midnight = ["00:00"], thrice = ["00:00", "08:00", "16:00"];

    static readonly Shelf gold = new(Gold, "iap", midnight,
    [
        new("gold", 25, "valor", 25, 4, "currency"), new("gold", 100, "valor", 100, 1, "currency"),
        new("gold", 25, "guild_currency", 25, 4, "currency"), new("gold", 100, "guild_currency", 100, 1, "currency"),
    ]);

    static readonly Shelf goods = new(Goods, "gold", thrice,
    [
        new("supply", 1, "gold", 250, 2, "crate"),
        ForGold("steel_pack_large"), ForGold("oil_pack_large"),
        ForGold("speedup_60m"), ForGold("hero_xp_large"), ForGold("silver_pack_large"),
        ForGold("speedup_15m"), ForGold("speedup_8h"), ForGold("speedup_24h"),
        ForGold("random_relocate"), ForGold("BaseRelocator_1"), ForGold("MigrationToken_1"), ForGold("rename_item"),
    ]);

    static readonly Shelf shields = new("j_shield_items_department", "gold", [],
        [ForGold("shield_8h"), ForGold("shield_24h"), ForGold("shield_3d")]);

    /// <summary>Costs grow faster than anybody's gold: who needs millions pays far less for each thousand.</summary>
    static readonly Shelf[] resources =
    [
        .. new[] { ("g_oil_items_department", "oil"), ("i_steel_items_department", "steel"), ("h_silver_items_department", "silver") }
            .Select(each => new Shelf(each.Item1, each.Item2, [],
            [
                ForGold($"{each.Item2}_pack_small"), ForGold($"{each.Item2}_pack_large"), ForGold($"{each.Item2}_pack_large", 10, 0.7),
                ForGold($"{each.Item2}_pack_large", 50, 0.4), ForGold($"{each.Item2}_pack_large", 250, 0.2),
            ])),
    ];

    static readonly Shelf combat = new("d_combat_store_department", "valor", midnight,
    [
        For("valor", "speedup_60m", 2), For("valor", "speedup_8h", 1), For("valor", "hero_xp_large", 3), For("valor", "shield_8h", 1),
        new("scrap", 20, "valor", 40, 3), new("officer", 1, "valor", 600, 1, "crate"),
    ]);

    static readonly Shelf allies = new("c_guild_store_department", "guild_currency", midnight,
    [
        // What he gives away again, to his alliance. Its page sends him here for it.
        .. new[] { "titanium", "chromium", "cobalt", "uranium", "hydrogen" }
            .Select(good => new Offer($"guild_pack_{good}", 1, "guild_currency", 60, 2)),
        For("guild_currency", "speedup_15m", 4), For("guild_currency", "speedup_3h", 1),
        For("guild_currency", "steel_pack_large", 3), For("guild_currency", "oil_pack_large", 3), For("guild_currency", "silver_pack_large", 3),
        For("guild_currency", "hero_xp_large", 3), For("guild_currency", "random_relocate", 1),
        For("guild_currency", "BaseRelocator_1", 1), For("guild_currency", "vip_24h", 1),
    ]);

    /// <summary>The service chooses a few of these for each player and day.</summary>
    static readonly Shelf rare = new("f_limited_department", "gold", midnight,
    [
        Cheaper("speedup_60m", 5, 3), Cheaper("speedup_3h", 2, 2), Cheaper("speedup_8h", 1, 2), Cheaper("speedup_24h", 1, 1),
        Cheaper("oil_pack_large", 2, 2), Cheaper("steel_pack_large", 2, 2), Cheaper("silver_pack_large", 2, 2),
        Cheaper("hero_xp_large", 2, 2), Cheaper("shield_24h", 1, 1), Cheaper("random_relocate", 1, 1),
        new("BPTank_Magpie", 5, "gold", 180, 2) { IsRare = true }, Cheaper("vip_24h", 1, 1), Cheaper("vip_points_100", 1, 2),
        new("scrap", 50, "gold", 90, 2) { IsRare = true },
    ]);

    static readonly Shelf[] shelves = [gold, goods, shields, .. resources, combat, allies, rare];

    /// <summary>Each is there for half a month, one after the other, and turns above the goods.</summary>
    static readonly Pack[] featured =
    [
        new("quartermaster", "store_supplies", 0.4f, 2, 0,
            [("speedup_60m", 12), ("steel_pack_large", 3), ("oil_pack_large", 3), ("silver_pack_large", 2), ("speedup_15m", 10)]),
        new("master_builder", "store_builder", 0.5f, 2, 0,
            [("speedup_24h", 1), ("speedup_8h", 2), ("steel_pack_large", 2), ("speedup_60m", 5), ("speedup_15m", 10)]),
        new("drill_sergeant", "store_drill", 0.45f, 2, 0,
            [("hero_xp_large", 8), ("silver_pack_large", 2), ("speedup_3h", 3), ("hero_xp_small", 10)]),
        new("safe_house", "store_shield", 0.4f, 2, 0,
            [("shield_3d", 1), ("shield_24h", 1), ("oil_pack_large", 1), ("random_relocate", 1)]),
    ];

    /// <summary>
    /// Each player is offered each of these once. What they wait for takes longer than two hours: until then he has enough to look at, and
    /// his gold is for the first waits.
    /// </summary>
    static readonly Pack[] special =
    [
        new("new_crew", "store_crew", 1, 1, 0, [("hero_xp_large", 2), ("speedup_60m", 3), ("speedup_15m", 4), ("silver_pack_small", 2)])
        {
            Trigger = ("hero_unlock_trigger", "Hero-Magpie"), Hours = 48,
        },
        new("promotion", "store_drill", 1, 1, 0, [("hero_xp_large", 4), ("speedup_3h", 2), ("vip_24h", 1), ("silver_pack_large", 1)])
        {
            Trigger = ("player_level_trigger", 10), Hours = 48, MinLevel = 10,
        },
        new("new_walls", "store_builder", 1, 1, 0, [("speedup_8h", 2), ("steel_pack_large", 2), ("oil_pack_large", 2), ("speedup_60m", 6)])
        {
            Trigger = ("command_center_level_trigger", 10), Hours = 48,
        },
        new("homecoming", "store_supplies", 1, 1, 0, [("vip_7d", 1), ("speedup_24h", 1), ("shield_24h", 1), ("hero_xp_large", 4)])
        {
            Trigger = ("campaign_completion_trigger", "campaign_1"), Hours = 72,
        },
        new("regroup", "store_regroup", 1, 1, 0, [("hero_xp_large", 1), ("speedup_60m", 2), ("hero_xp_small", 4), ("speedup_15m", 2)])
        {
            // One defeat is a lesson, and needs no consolation.
            Trigger = ("player_loss_trigger", 5), Hours = 24, MinLevel = 9,
        },
        new("resupply", "store_resupply", 1, 1, 0, [("steel_pack_large", 3), ("oil_pack_large", 3), ("silver_pack_large", 2), ("speedup_60m", 4)])
        {
            Trigger = ("player_spend_trigger", 1_000), Hours = 48,
        },
    ];

    /// <summary>These are there all the time, so many for each month.</summary>
    static readonly Pack[] monthly =
    [
        new("first_steps", "store_builder", 1, 1, 10, [("speedup_60m", 2), ("speedup_15m", 4), ("steel_pack_small", 2), ("oil_pack_small", 2)]),
        new("hours", "store_drill", 0.3f, 5, 0, [("speedup_60m", 5), ("speedup_15m", 8), ("speedup_5m", 10)]),
        new("depot", "store_supplies", 0.3f, 5, 0, [("oil_pack_large", 2), ("steel_pack_large", 2), ("silver_pack_large", 2)]),
        new("night_watch", "store_shield", 0.25f, 3, 0, [("shield_8h", 2), ("shield_24h", 1), ("speedup_8h", 1)]),
    ];

    /// <summary>These are worth less, but are there when a player has bought all others of the month.</summary>
    static readonly Pack[] standby =
    [
        new("toolbox", "store_builder", 0.15f, -1, 0, [("speedup_60m", 3), ("speedup_15m", 5), ("speedup_5m", 5)]),
        new("cargo", "store_supplies", 0.15f, -1, 0, [("steel_pack_large", 1), ("oil_pack_large", 1), ("silver_pack_large", 1)]),
    ];

    static IEnumerable<Pack> AllPacks => [.. featured, .. monthly, .. special, .. standby];

    /// <summary>Days.</summary>
    public const int SaleLength = 4;

    /// <summary>The first days of each month, in which a resource costs a quarter less.</summary>
    public static IEnumerable<(string Key, DateTime Start)> SaleDays =>
        Months.Select(month => ($"sale_{month:yyyy_MM}", month));

    /// <summary>In the middle of each month.</summary>
    public static IEnumerable<(string Key, DateTime Start)> TrainingDays =>
        Months.Select(month => ($"training_{month:yyyy_MM}", month.AddDays(14)));

    static IEnumerable<DateTime> Months => Enumerable.Range(0, (LastYear - FirstYear + 1) * 12)
        .Select(month => new DateTime(FirstYear, 1, 1).AddMonths(month));

    public static IEnumerable<(string Key, long Gold)> RefreshCosts =>
        Enumerable.Range(0, Refreshings).Select(level => (RefreshCost(level), 20L << level));

    public static object Layout()
    {
        var turning = Turning();
        var ever = (From: new DateTime(FirstYear, 1, 1), To: new DateTime(LastYear + 1, 1, 1));
        var standing = special.Select(pack => Show(pack, ever.From, ever.To))
            .Concat(Months.SelectMany(month => monthly.Select(pack => Show(pack, month, month.AddMonths(1)))))
            .Concat(standby.Select(ShowAlways)).ToList();
        var all = turning.Concat(standing).ToList();
        return new Rows
        {
            ["routes"] = new Rows
            {
                // Who goes on to the goods from the packs sees first what gold buys.
                ["pack"] = Route("bundle_department", Goods),
                ["gold"] = Route("currency_department", Gold),
                ["supplies"] = Route("currency_department", Goods),
                ["shield"] = Route("shield_department", shields.Id),
                ["oil"] = Route("currency_department", resources[0].Id),
                ["steel"] = Route("currency_department", resources[1].Id),
                ["silver"] = Route("currency_department", resources[2].Id),
                ["valor"] = Route("currency_department", combat.Id),
                ["guild_currency"] = Route("guild_department", allies.Id),
            },
            ["departments"] = new[]
            {
                Department("bundle_department", "bundle_department_template", "PACKS", turning,
                    new Rows { ["id"] = PackShelf, ["refresh_type"] = "Unlimited", ["bundles"] = Array.Empty<object>(), ["packs"] = standing }),
                Department("currency_department", "currency_department_template", "SUPPLIES", all,
                    [.. new[] { goods, gold }.Concat(resources).Append(combat).Select(Show)]),
                Department("shield_department", "shield_department_template", "SHIELDS", all, Show(shields)),
                Department("lto_department", "lto_department_template", "LIMITED", all, Show(rare)),
                Department("guild_department", "currency_department_template", "ALLIANCE", [], Show(allies)),
            },
        };
    }

    /// <summary>At the foot of the inventory stands what turns in the store.</summary>
    public static object Inventories() => new Rows
    {
        ["Main_Inventory"] = new Rows { ["name_localization_key"] = "INVENTORY_TITLE", ["packs"] = Turning() },
    };

    public static object Bundles() => BaseTables.Table(
        shelves.SelectMany(shelf => shelf.Offers).DistinctBy(offer => offer.Key), offer => offer.Key, offer => new Rows()
        .With("cost", new Rows()
            .With("type", offer.Currency)
            .With("sku", offer.Price)
            .With("sku_sale", offer.SaleMonth < 0 ? 0 : offer.Price * 3 / 4))
        .With("items", new[] { Show(offer.Item, offer.Amount, offer.Type, offer.IsDoubled ? offer.Amount * 2 : 0) })
        .With("description_localization_key", offer.Type == "crate" ? $"STORE_CRATE_{offer.Item.ToUpperInvariant()}_TEXT" : "")
        .With("sale", offer.Less > 0 ? $"{offer.Less}%" : "")
        .With("sale_amount_display", offer.SaleMonth < 0 ? 0 : 25)
        .With("bonus_amount_display", offer.IsDoubled ? 2 : 0)
        .With("flash_sales", offer.IsDoubled ? TrainingDays.Select(sale => sale.Key).ToList()
            : offer.SaleMonth < 0 ? null
            : SalesOf(offer.SaleMonth)));

    public static object Packs() => BaseTables.Table(AllPacks, pack => pack.Key, pack => new Rows()
        .With("localized_name", $"STORE_PACK_{pack.Key.ToUpperInvariant()}")
        .With("localized_desc", $"STORE_PACK_{pack.Key.ToUpperInvariant()}_TEXT")
        .With("template", pack.Banner)
        .With("cost", new Rows().With("type", "gold").With("sku", PriceOf(pack)))
        .With("compact", pack.Items.Take(3).Select(item => Show(item.Item, item.Count, "item")).ToList())
        .With("expanded", pack.Items.Skip(3).Select(item => Show(item.Item, item.Count, "item")).ToList()));

    /// <summary>What is sold for gold, at its usual price.</summary>
    public static object Prices()
    {
        var prices = new Rows();
        foreach (var offer in shelves.SelectMany(shelf => shelf.Offers).Where(offer => offer.Currency == "gold"))
            prices[offer.Key] = offer.Price;
        foreach (var pack in AllPacks)
            prices[pack.Key] = PriceOf(pack);
        return prices;
    }

    public static object Refreshes() =>
        BaseTables.Table(
            Enumerable.Range(0, Refreshings).Select(level => (Key: $"Daily_{level}", Level: level))
                .Concat(Enumerable.Range(0, RareRefreshings).Select(level => (Key: $"Rare_{level}", Level: Math.Min(level, Refreshings - 1)))),
            refresh => refresh.Key,
            refresh => new Rows().With("Cost_Refresh", RefreshCost(refresh.Level)));

    public static object Sales() => BaseTables.Table(
        SaleDays.Select(sale => (sale.Key, sale.Start, Look: saleLooks[sale.Start.Month % 3], Words: "SALE_DESCRIPTION"))
            .Concat(TrainingDays.Select(sale => (sale.Key, sale.Start, Look: ("TRAINING", "manuals"), Words: "SALE_TRAINING_DESCRIPTION"))),
        sale => sale.Key,
        sale => new Rows()
            .With("departments", new[] { "currency_department" })
            .With("sale_name", $"SALE_{sale.Look.Item1}")
            .With("description_text", sale.Words)
            .With("sale_icon", sale.Look.Item2)
            .With("start_time", Write(sale.Start))
            .With("end_time", Write(sale.Start.AddDays(SaleLength))));

    static string RefreshCost(int level) => $"store_refresh_{level}";

    static List<string> SalesOf(int month) => [.. SaleDays.Where(sale => sale.Start.Month % 3 == month).Select(sale => sale.Key)];

    /// <summary>Valor and honour are worth as much as gold, whatever one buys with them.</summary>
    static Offer For(string currency, string item, int most) => new(item, 1, currency, Recipes.PriceOf(item), most);

    static Offer ForGold(string item, int amount = 1, double share = 1) =>
        new(item, amount, "gold", (long)Math.Round(Recipes.PriceOf(item) * amount * share))
        {
            Less = (int)Math.Round((1 - share) * 100),
        };

    static Offer Cheaper(string item, int amount, int most) => ForGold(item, amount, 0.7) with { Most = most, IsRare = true };

    static long PriceOf(Pack pack) => (long)(pack.Items.Sum(item => Recipes.PriceOf(item.Item) * item.Count) / (1 + pack.More)) / 10 * 10;

    static Rows Route(string department, string shelf) => new() { ["department"] = department, ["subdepartment"] = shelf };

    static Rows Department(string id, string template, string name, List<Rows> carousel, params Rows[] shelves) => new Rows()
        .With("id", id)
        .With("department_template", template)
        .With("localization_key", $"STORE_DEPARTMENT_{name}")
        .With("carousel", carousel)
        .With("sub_departments", shelves);

    static Rows Show(Shelf shelf) => new Rows()
        .With("id", shelf.Id)
        .With("currency_type", shelf.Currency)
        .With("refresh_type", shelf == rare ? "Rare" : shelf.Times.Length > 0 ? "Daily" : "Unlimited")
        .With("refresh_times", shelf.Times.Length > 0 ? shelf.Times : null)
        .With("bundles", shelf.Offers.Select((offer, i) => new Rows()
            .With("bundle", offer.Key)
            .With("amount_max", offer.Most)
            .With("display", new Rows { ["sort"] = i })).ToList());

    static List<Rows> Turning() =>
    [
        .. Months
            .SelectMany(month => new[] { (From: month, To: month.AddDays(15)), (From: month.AddDays(15), To: month.AddMonths(1)) })
            .Select((half, i) => Show(featured[i % featured.Length], half.From, half.To)),
    ];

    static Rows Show(Pack pack, DateTime from, DateTime to) => new Rows()
        .With("pack", pack.Key)
        .With("type", "timed")
        .With("amount_max", pack.Most)
        .With("display", new Rows()
            .With("start_time", Write(from))
            .With("end_time", Write(to))
            .With("sale_percent_value", (int)Math.Round(pack.More * 100))
            .With("min_level", pack.MinLevel)
            .With("max_level", pack.MaxLevel)
            .With("popup", pack.Trigger is { } trigger
                ? new Rows { [trigger.Field] = trigger.Value, ["duration_hours"] = pack.Hours }
                : null));

    static Rows ShowAlways(Pack pack) => new Rows()
        .With("pack", pack.Key)
        .With("type", "default")
        .With("amount_max", pack.Most)
        .With("display", new Rows { ["sale_percent_value"] = (int)Math.Round(pack.More * 100) });

    static Rows Show(string item, long amount, string type, long onSale = 0) =>
        new Rows().With("type", type).With("id", item).With("amount", amount).With("amount_sale", onSale);

    static string Write(DateTime time) => time.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
}
