namespace Kelvarn.Content.Rules;

/// <summary>
/// Tables that read best as a rule: ladders of levels, costs that grow. Each gives the rows of one tuning asset, keys in
/// order, or a list.
/// </summary>
public static class RuleTables
{
    public static IEnumerable<(string Asset, byte[] Content)> All =>
        all.Select(rule => (rule.Asset, TableWriter.Write(rule.Make())))
            .Append(("quadrant_zone_map", WorldTables.QuadrantZones()));

    /// <summary>Rows that tables have besides those written down.</summary>
    public static IEnumerable<(string Asset, byte[] Content)> Additions =>
        [("inventoryItems", TableWriter.Write(Heroes.Blueprints())), ("dialogs", TableWriter.Write(Dialogues.Table())),
        ("announcements", TableWriter.Write(Promotions.News())), ("headerTemplates", TableWriter.Write(Events.Looks())),
        ("headerTemplates", TableWriter.Write(DailyMissions.Looks())), ("headerTemplates", TableWriter.Write(Objectives.Looks()))];

    static readonly (string Asset, Func<object> Make)[] all =
    [
        ("base_progression", BaseTables.Progression),
        ("plot_types", BaseTables.PlotTypes),
        ("buildings", BaseTables.Buildings),
        ("building_levels", BaseTables.Levels),
        ("battle_buildings", BaseTables.BattleBuildings),
        ("roads", BaseTables.Roads),
        ("recipes", Recipes.All),
        ("store_main", Shop.Layout),
        ("store_packs", Shop.Packs),
        ("store_bundles", Shop.Bundles),
        ("store_refreshes", Shop.Refreshes),
        ("flash_sales", Shop.Sales),
        ("analytics_prices", Shop.Prices),
        ("drop_rates", Recipes.DropRates),
        ("inventory_types", Shop.Inventories),
        ("promo_banners", Promotions.Banners),
        ("research", ResearchTables.Levels),
        ("research_trees", ResearchTables.Trees),
        ("research_bonus", ResearchTables.Bonuses),
        ("research_asset", ResearchTables.Backgrounds),
        ("experience_levels", LevelTables.Experience),
        ("vip_levels", LevelTables.VIPLevels),
        ("vip_bonus", LevelTables.VIPBonuses),
        ("troops", Troop.Table),
        ("troops_tiers", Troop.Tiers),
        ("heroes", Heroes.Table),
        ("heroes_levels", Heroes.Levels),
        ("heroes_tiers", Heroes.Tiers),
        ("heroes_collections", HeroParts.Collections),
        ("heroes_parts", HeroParts.Table),
        ("specialAbilities", Heroes.Abilities),
        ("hero_damage_states", Heroes.DamageStates),
        ("commanders", Equipment.Commanders),
        ("equipment", Equipment.Table),
        ("equipmentBuffs", Equipment.Buffs),
        ("units", Units.Table),
        ("battle_arenas", Battlefields.Arenas),
        ("battle_pve_campaigns", Battlefields.Defences),
        ("battle_pve_generic", Camps.Layouts),
        ("pve_generic", Camps.Table),
        ("campaigns", Campaigns.Table),
        ("pve_campaigns", Campaigns.Missions),
        ("campaign_mission_types", Campaigns.MissionTypes),
        ("objectives", Objectives.Table),
        ("objective_category", Objectives.Categories),
        ("daily_login_rewards", Parcels.Weeks),
        ("missions", DailyMissions.Table),
        ("mission_sets", DailyMissions.Periods),
        ("leaderboards", Rankings.Table),
        ("leaderboards_tiers", Rankings.Tiers),
        ("maps", WorldTables.Areas),
        ("map_0_zones", WorldTables.Zones),
        ("map_0_campaigns", Campaigns.Places),
        ("map_0_monuments", WorldTables.MonumentPlaces),
        ("monuments", WorldTables.Monuments),
        ("war_depots", Depots.Table),
        ("war_depots_lane_types", Depots.LaneTypes),
        ("war_depots_mining_types", Depots.MiningTypes),
        ("war_depots_ruleset_types", Depots.Rulesets),
        ("war_depots_member_bonuses", Depots.MemberBonuses),
        ("war_depot_events", Events.DepotBonuses),
        ("events", Events.Table),
        ("events_tasks", Events.Tasks),
        ("events_milestones", Events.Milestones),
        ("map_0_war_depots", Depots.Places),
        ("fog", WorldTables.Fog),
        ("point_of_interest", WorldTables.PointsOfInterest),
        ("resourceTile", WorldTables.Fields),
        .. Lessons.All,
    ];
}

/// <summary>Fields of a row, or rows of a table, in the order in which they are written down.</summary>
public sealed class Rows : OrderedDictionary<string, object?>
{
    /// <summary>Leaves out what is nothing: readers take that as 0 or an empty text.</summary>
    public Rows With(string field, object? value)
    {
        if (value is not (null or 0 or 0L or 0f or 0d or ""))
            Add(field, value);
        return this;
    }
}
