/*
 * Joins the heroes of three factions with those of the computer into All, and derives the game's
 * hero tables from it. Table, Abilities, Blueprints and Levels each walk All and build their keys
 * from a hero's own properties, so rows of different tables find each other by equal text. Tiers
 * and DamageStates do not depend on single heroes and hold for all of them. Levels and Tiers share
 * Factors, which scales health and damage and leaves the speeds at 1; HeroParts uses it as well
 * for its collections. A hero added to one of the lists therefore reaches the tables with no
 * further step.
 */
namespace Kelvarn.Content.Rules;

using static Ability;

/// <summary>All heroes, and what makes them stronger.</summary>
static partial class Heroes
{
    /// <summary>
    /// Both bounds are included. Levels run from 1 to 50 for each hero, so the 50 heroes make 2500
    /// rows, the last with a factor of 1 + 0.12 * 49 = 6.88. Tiers run from 0 to 7, which makes 8
    /// rows shared by all heroes.
    /// </summary>
    const int LastLevel = 50, LastTier = 7;

    /// <summary>Whose face players have until they choose one of their heroes.</summary>
    public const string Newcomer = "NewMilitiaSoldier";

    /// <summary>Those that no player can gather.</summary>
    static Hero[] Computers =>
    [
        new("Crow", "Tactician", Body.HeavyTracks, Weapon.Cannon, 1.25f, Attack("strafing", "blast", new()
        {
            ["damage_multiplier"] = new Fire(1), ["damage_radius"] = 2.5f, ["hits"] = 3, ["hit_time"] = 3, ["targets"] = 1,
            ["level_scaling"] = 0.02f, ["damage_delay"] = 0.5f,
            ["targeting_type"] = "front", ["damage_type"] = "All",
        })) { Faction = "IronOrder" },
        new(
            "IronOrderSoldier", "Vanguard", Body.Foot, Weapon.MachineGun, 1.1f,
            Attack("rectangle_damage_area", "fire", new()
            {
                ["damage_multiplier"] = new Fire(0.7f), ["damage_duration"] = 2, ["damage_ticks"] = 4,
                ["damage_area_width"] = 8, ["damage_area_depth"] = 6, ["damage_area_distance"] = 6,
                ["windup_delay"] = 0.5f,
            })) { Faction = "IronOrder" },
        new(Newcomer, "Enforcer", Body.Foot, Weapon.Rifle, 1, Attack("damage_over_time", "fire", new()
        {
            ["damage_multiplier"] = new Fire(0.5f), ["damage_interval"] = 0.5f, ["damage_duration"] = 3, ["target_count"] = 2,
            ["windup_delay"] = 0.5f,
        })) { Faction = "NewMilitia" },
        new(
            "DuneRaiderSoldier", "Tactician", Body.Foot, Weapon.Rockets, 0.95f,
            Debuff("attack_speed_debuff", "poison", new()
            {
                ["slow_percent"] = 0.6f, ["slow_duration"] = 5, ["windup_delay"] = 0.5f,
            })) { Faction = "DuneRaiders" },
        new(
            "ArdentLegionSoldier", "Vanguard", Body.Foot, Weapon.Rifle, 1.1f,
            Attack("arctic_blast", "frost", new()
            {
                ["damage_multiplier"] = new Fire(1.2f), ["damage_interval"] = 1, ["angle"] = 40, ["sweep_speed"] = 30,
                ["duration"] = 3, ["range"] = 14, ["range_angle"] = 16,
                ["checking_interval"] = 0.2f, ["windup_delay"] = 0.5f,
            }) with { Streams = 3 }) { Faction = "ArdentLegion" },
        new("Porter", "Vanguard", Body.Foot, Weapon.MachineGun, 1.2f, Buff("shield", "shield", new()
        {
            ["base_percent"] = 0.5f, ["duration"] = 7, ["self"] = true, ["ally_num"] = 1, ["targeting_type"] = "weakest",
        })) { Faction = "NewMilitia", IsGarrison = true },
        new("Lookout", "Tactician", Body.Foot, Weapon.LongRifle, 0.9f, Attack("single_attack", "shot", new()
        {
            ["damage_multiplier"] = new Fire(8), ["damage_delay"] = 0.8f, ["targeting"] = "heroes",
        }) with { IsAimed = true }) { Faction = "NewMilitia", IsGarrison = true },
    ];

    /// <summary>
    /// Built once, when the class is initialized, and kept. The faction lists are computed
    /// properties and not fields, so it does not matter in which order the parts of this class are
    /// initialized; as static fields in other parts they could still be null here. "with" makes
    /// copies, while Computers is taken as it is, so its entries must name their own faction and
    /// stay uncollectible. The order counts: collectible heroes come first and give blueprints
    /// their numbers.
    /// </summary>
    public static IReadOnlyList<Hero> All { get; } =
    [
        .. NewMilitia.Select(hero => hero with { Faction = "NewMilitia", IsCollectible = true }),
        .. DuneRaiders.Select(hero => hero with { Faction = "DuneRaiders", IsCollectible = true }),
        .. ArdentLegion.Select(hero => hero with { Faction = "ArdentLegion", IsCollectible = true }),
        .. Computers,
    ];

    /// <summary>
    /// The key is "Hero-" and the name, or "Garrison-" and the name for those at the gate, as in
    /// "Garrison-Porter". Levels begins its keys with the same text, so a change of IsGarrison
    /// renames the rows in both tables.
    /// </summary>
    public static object Table() => BaseTables.Table(All, hero => hero.Key, hero => hero.Row());

    /// <summary>
    /// Keyed by the lower-case name of the hero, not by the kind of ability: Anvil and Porter both
    /// have "shield" but get rows of their own with different numbers. Hero.Row writes the same key
    /// to Special_Ability, which links the two tables. The ability is handed its hero, as its row
    /// may depend on it.
    /// </summary>
    public static object Abilities() => BaseTables.Table(All, hero => hero.AbilityKey, hero => hero.Ability.Row(hero));

    /// <summary>What players gather to call a hero and to promote it.</summary>
    public static object Blueprints() => BaseTables.Table(
        All.Where(hero => hero.IsCollectible).Index(), each => each.Item.Blueprint, each => new Rows()
        .With("Item_Type", "Blueprint")
        .With("Type", "none")
        .With("Value_Type", "hero")
        .With("Value", 1)
        .With("Asset_Name", each.Item.Key)
        .With("Category", "Dog_Tags")
        .With("Order", each.Index + 1)
        .With("Localization_Key", $"HERO_{each.Item.Name.ToUpperInvariant()}")
        .With("Description_Localization_Key", "ITEM_BLUEPRINT_DESCRIPTION"));

    /// <summary>
    /// Compares names exactly, including case, and throws if no hero has the name. "Anvil" gives
    /// "BPTank_Anvil". Computer heroes are found too, although Blueprints has rows only for
    /// collectible ones, so pass the name of a collectible hero.
    /// </summary>
    public static string BlueprintOf(string name) => All.First(hero => hero.Name == name).Blueprint;

    /// <summary>The last level is worth seven times the first.</summary>
    public static object Levels() => BaseTables.Table(
        from hero in All from level in Enumerable.Range(1, LastLevel) select (hero.Key, Level: level),
        each => $"{each.Key}_{each.Level}",
        each => Factors(1 + 0.12f * (each.Level - 1)));

    /// <summary>Tier 0 stands for a hero before somebody calls it, which is as good as at its first.</summary>
    public static object Tiers() => BaseTables.Table(Enumerable.Range(0, LastTier + 1), tier => $"Generic_{tier}", tier =>
    {
        // Tier 0 is held at no steps, as otherwise it would get 1.25 to the power of -1, or 0.8,
        // and a negative critical chance. Tier 4 has three steps: a strength of 1.95 after
        // rounding, 0.03 critical chance and 10 * 4 * 4 = 160 blueprints. The blueprints count
        // from the tier itself, so tier 1 costs 10 though it adds no strength.
        var steps = Math.Max(tier - 1, 0);
        return Factors(MathF.Round(MathF.Pow(1.25f, steps), 2))
            .With("Blueprint_Quantity", 10 * tier * tier)
            .With("Critical_Chance", 0.01f * steps);
    });

    /// <summary>
    /// Each entry is a name, the lower and upper bound of its share of health, and a multiplier for
    /// repair time. The ranges must join without gaps: 0.3 falls into Damaged_Heavy with 1.2.
    /// Healthy reaches to 1.01 so that full health, which is 1, lies below its upper bound, and its
    /// multiplier of 0 means no repair time. The name "Incapacitated" is compared below to withhold
    /// Allow_Battle, so both places must change together.
    /// </summary>
    public static object DamageStates() => BaseTables.Table(
        [
            ("Incapacitated", 0f, 0.1f, 1.5f), ("Damaged_Heavy", 0.1f, 0.5f, 1.2f),
            ("Damaged_Light", 0.5f, 1, 1), ("Healthy", 1, 1.01f, 0),
        ],
        state => state.Item1,
        state => new Rows()
            .With("Localization_Key", $"HERO_STATE_{state.Item1.ToUpperInvariant()}")
            .With("Min_Value", state.Item2)
            .With("Max_Value", state.Item3)
            .With("Repair_Time_Multiplier", state.Item4)
            .With("Allow_Battle", state.Item1 == "Incapacitated" ? null : true));

    /// <summary>Health and damage change; hands and wheels stay as fast as they were.</summary>
    public static Rows Factors(float strength) => new Rows()
        .With("Hit_Points", strength)
        .With("Damage", strength)
        .With("Attack_Speed", 1)
        .With("Speed", 1)
        .With("Turn_Speed", 1);
}
