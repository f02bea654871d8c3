namespace Kelvarn.Content.Rules;

/// <summary>A hero in numbers of its first level and tier.</summary>
/// <param name="Look">The model that it drives or is.</param>
/// <param name="Ability">A row of the special abilities.</param>
sealed record Hero(
    string Name, string Faction, string Class, string Look, Body Body, Weapon Weapon, string Aim, string Ability, float Health, float Damage)
{
    public string Against { get; init; } = "";

    /// <summary>Seconds until its ability is ready.</summary>
    public float Charge { get; init; } = 20;

    public bool IsCollectible { get; init; } = true;

    const int LastLevel = 50, LastTier = 7, LastCollection = 5;

    public string Key => $"Hero-{Name}";

    public static IReadOnlyList<Hero> All { get; } =
    [
        new("Anvil", "NewMilitia", "Vanguard", "tank", Body.Tracks, Weapon.Cannon, "front", "wall_of_steel", 3_200, 60),
        new("Sparrow", "NewMilitia", "Tactician", "jeep", Body.Wheels, Weapon.LongRifle, "heroes", "one_breath", 2_300, 75) { Against = "AntiHero" },
        new("Mercy", "NewMilitia", "Enforcer", "soldier_medic", Body.Foot, Weapon.Rifle, "front", "field_dressing", 2_700, 62),
        new("Jackal", "DuneRaiders", "Enforcer", "jeep", Body.Wheels, Weapon.MachineGun, "front", "no_prisoners", 2_500, 75) { Against = "AntiTroop" },
        new("Ember", "DuneRaiders", "Tactician", "truck_open", Body.Wheels, Weapon.Flamer, "front", "poisoned_wells", 2_900, 78),
        new("Mirage", "DuneRaiders", "Vanguard", "carrier", Body.Wheels, Weapon.Rockets, "heroes", "scattered_shot", 2_600, 66),
        new("Halberd", "ArdentLegion", "Vanguard", "tank_heavy", Body.HeavyTracks, Weapon.Cannon, "front", "hammer_blow", 3_600, 56),
        new("Vesper", "ArdentLegion", "Tactician", "helicopter", Body.Rotors, Weapon.Rockets, "support", "bomb_run", 2_300, 68) { Against = "AntiTroop" },
        new("Oath", "ArdentLegion", "Enforcer", "tank", Body.Tracks, Weapon.Cannon, "heroes", "marked_target", 3_000, 62) { Against = "AntiHero" },

        new("Crow", "IronOrder", "Tactician", "tank_heavy", Body.HeavyTracks, Weapon.Cannon, "heroes", "iron_rain", 4_000, 70) { IsCollectible = false },
        new("NewMilitiaSoldier", "NewMilitia", "Vanguard", "soldier", Body.Foot, Weapon.Rifle, "front", "field_dressing", 2_200, 50) { IsCollectible = false },
        new("DuneRaiderSoldier", "DuneRaiders", "Enforcer", "soldier_rocket", Body.Foot, Weapon.Rockets, "front", "no_prisoners", 2_000, 52) { IsCollectible = false },
        new("ArdentLegionSoldier", "ArdentLegion", "Tactician", "soldier_gunner", Body.Foot, Weapon.MachineGun, "front", "hammer_blow", 2_200, 50) { IsCollectible = false },
        new("IronOrderSoldier", "IronOrder", "Vanguard", "soldier_gunner", Body.Foot, Weapon.MachineGun, "front", "wall_of_steel", 2_300, 52) { IsCollectible = false },
    ];

    public static object Table() => BaseTables.Table(All, hero => hero.Key, hero =>
    {
        var row = new Rows()
            .With("Localization_Key", $"HERO_{hero.Name.ToUpperInvariant()}")
            .With("Faction", hero.Faction)
            .With("Class_Internal", hero.Class)
            .With("Collection_Type", hero.Faction)
            .With("Special_Ability", hero.Ability)
            .With("Blueprint_ID", hero.IsCollectible ? $"BPTank_{hero.Name}" : "")
            .With("XP_Type", "Hero")
            .With("Tier_Type", "Generic")
            .With("Tier_Start", 1)
            .With("Thumbnail", hero.Look)
            .With("Vehicle", hero.Look)
            .With("Enabled", hero.IsCollectible ? true : null)
            .With("Default", hero.Name == "Anvil" ? true : null)
            .With("Hit_Points", hero.Health)
            .With("Stopping_Distance", hero.Weapon.Range)
            .With("Repair_Time", 600)
            .With("Charge_Required", 100)
            .With("Initial_Charge", 20)
            .With("Charge_Per_Sec", 100 / hero.Charge)
            .With("Defense_Only", hero.IsCollectible ? null : true)
            .With("Targeting_Type", hero.Aim)
            .With("Targeting_Type_Localization_Key", $"TARGETING_{hero.Aim.ToUpperInvariant()}")
            .With("Damage_Type_Localization_Key", hero.Weapon.Splash > 0 ? "DAMAGE_TYPE_AREA" : "DAMAGE_TYPE_SINGLE")
            .With("Rps_Type_Generic_1", hero.Against);
        hero.Body.Write(row);
        hero.Weapon.Write(row, hero.Damage);
        return row;
    });

    /// <summary>The last level is worth seven times the first.</summary>
    public static object Levels() => BaseTables.Table(
        from hero in All from level in Enumerable.Range(1, LastLevel) select (hero.Key, Level: level),
        each => $"{each.Key}_{each.Level}",
        each => Factors(1 + 0.12f * (each.Level - 1)));

    public static object Tiers() => BaseTables.Table(Enumerable.Range(1, LastTier), tier => $"Generic_{tier}", tier =>
        Factors(MathF.Round(MathF.Pow(1.25f, tier - 1), 2))
            .With("Blueprint_Quantity", 10 * tier * tier)
            .With("Critical_Chance", 0.01f * (tier - 1)));

    /// <summary>Sets of parts: those of a faction fit all its heroes. Level 0 has none.</summary>
    public static object Collections() => BaseTables.Table(
        from faction in All.Select(hero => hero.Faction).Distinct() from level in Enumerable.Range(0, LastCollection + 1) select (Faction: faction, Level: level),
        each => $"{each.Faction}_{each.Level}",
        each =>
        {
            var row = Factors(1 + 0.1f * each.Level)
                .With("Collection_Rarity", each.Level switch { < 3 => "bronze", < 5 => "silver", _ => "gold" })
                .With("Localization_key", "HERO_COLLECTION");
            return row;
        });

    public static object DamageStates() => BaseTables.Table(
        [("Incapacitated", 0, 0.1f, 1.5f), ("Damaged_Heavy", 0.1f, 0.5f, 1.2f), ("Damaged_Light", 0.5f, 1, 1), ("Healthy", 1, 1.01f, 0)],
        state => state.Item1,
        state => new Rows()
            .With("Localization_Key", $"HERO_STATE_{state.Item1.ToUpperInvariant()}")
            .With("Min_Value", (float)state.Item2)
            .With("Max_Value", state.Item3)
            .With("Repair_Time_Multiplier", (float)state.Item4)
            .With("Allow_Battle", state.Item1 == "Incapacitated" ? null : true));

    static Rows Factors(float strength) => new Rows()
        .With("Hit_Points", strength)
        .With("Damage", strength)
        .With("Attack_Speed", 1)
        .With("Speed", 1)
        .With("Turn_Speed", 1);
}
