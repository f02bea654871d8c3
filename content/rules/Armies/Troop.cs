namespace Kelvarn.Content.Rules;

/// <summary>A troop in numbers of its first level and tier.</summary>
/// <param name="Slot">Where it stands in an army: "front" or "support".</param>
/// <param name="Class">Vanguard, Enforcer or Tactician.</param>
/// <param name="Look">The model that shows it.</param>
/// <param name="Sturdiness">How much more it withstands than others; it deals as much less.</param>
sealed record Troop(
    string Name, string Faction, string Slot, string Class, string Look, Body Body, Weapon Weapon, float Sturdiness)
{
    const float Health = 1_400, Damage = 44;

    /// <summary>What it is good against besides: AntiTroop or AntiHero.</summary>
    public string Against { get; init; } = "";

    /// <summary>Whom it shoots at first.</summary>
    public string Aim { get; init; } = "front";

    /// <summary>Players can have it trained.</summary>
    public bool IsTrainable { get; init; } = true;

    /// <summary>Only a hero's ability brings it.</summary>
    public bool IsCalled { get; init; }

    // Who is called comes on top of a whole army.
    float Strength => IsCalled ? 0.5f : 1;

    const int LastTier = 5;

    string Recipe => $"train_{Name}";

    public static IReadOnlyList<Troop> All { get; } =
    [
        new("Rifleman", "NewMilitia", "front", "Vanguard", "Rifleman", Body.Foot, Weapon.Rifle, 1.1f),
        new("Gunner", "NewMilitia", "front", "Enforcer", "Gunner", Body.Foot, Weapon.MachineGun, 1) { Against = "AntiTroop" },
        new("Armadillo", "NewMilitia", "front", "Tactician", "Armadillo", Body.Wheels, Weapon.MachineGun, 1.2f),
        new("Marksman", "NewMilitia", "support", "Tactician", "Marksman", Body.Foot, Weapon.LongRifle, 0.85f) { Against = "AntiHero", Aim = "heroes" },
        new("Fieldgun", "NewMilitia", "support", "Enforcer", "Fieldgun", Body.HeavyTracks, Weapon.Howitzer, 0.9f),

        new("Raider", "DuneRaiders", "front", "Enforcer", "Raider", Body.Wheels, Weapon.MachineGun, 0.95f),
        new("Warwagon", "DuneRaiders", "front", "Vanguard", "Warwagon", Body.Wheels, Weapon.Cannon, 1.15f) { Against = "AntiHero" },
        new("Firebrand", "DuneRaiders", "front", "Tactician", "Firebrand", Body.Foot, Weapon.Flamer, 1.05f) { Against = "AntiTroop" },
        new("Rockettruck", "DuneRaiders", "support", "Vanguard", "Rockettruck", Body.Wheels, Weapon.Rockets, 0.9f),
        new("Buzzard", "DuneRaiders", "support", "Tactician", "Buzzard", Body.Rotors, Weapon.LongRifle, 0.9f) { Aim = "support" },

        new("Lancer", "ArdentLegion", "front", "Enforcer", "Lancer", Body.Tracks, Weapon.Cannon, 1),
        new("Guardian", "ArdentLegion", "front", "Vanguard", "Guardian", Body.Tracks, Weapon.Cannon, 1.2f),
        new("Grenadier", "ArdentLegion", "front", "Tactician", "Grenadier", Body.Foot, Weapon.Rockets, 1) { Against = "AntiHero" },
        new("Thunderer", "ArdentLegion", "support", "Vanguard", "Thunderer", Body.HeavyTracks, Weapon.Howitzer, 0.95f) { Against = "AntiTroop" },
        new("Gunship", "ArdentLegion", "support", "Enforcer", "Gunship", Body.Rotors, Weapon.Rockets, 0.9f),

        new("Ironguard", "IronOrder", "front", "Vanguard", "Ironguard", Body.Foot, Weapon.MachineGun, 1.1f) { IsTrainable = false },
        new("Irontank", "IronOrder", "front", "Enforcer", "Irontank", Body.HeavyTracks, Weapon.Cannon, 1.2f) { IsTrainable = false },
        new("Irondrone", "IronOrder", "support", "Tactician", "Irondrone", Body.Rotors, Weapon.MachineGun, 0.9f) { IsTrainable = false, Aim = "support" },
        new("Sentry", "IronOrder", "support", "Tactician", "turret_cannon_8", Body.Post, Weapon.Howitzer, 1.3f) { IsTrainable = false },

        new("Volunteer", "NewMilitia", "front", "Vanguard", "Volunteer", Body.Foot, Weapon.Rifle, 0.6f) { IsTrainable = false, IsCalled = true },
    ];

    public static object Table() => BaseTables.Table(All, troop => troop.Name, troop =>
    {
        var text = $"TROOP_{troop.Name.ToUpperInvariant()}";
        var row = new Rows()
            .With("Faction", troop.Faction)
            .With("Troop_Type", troop.Name)
            .With("TroopTier", "Troop")
            .With("Troop_Asset", troop.Look)
            .With("Localized_Name", text)
            .With("Description_Localization_Key", $"{text}_DESCRIPTION")
            .With("Trainable", troop.IsTrainable ? true : null)
            .With("Tier_Start", 1)
            .With("Training_Level_Scaling_Factor", 0.12f)
            .With("Train_Time_Level_Start", 30)
            .With("Train_Time_Level_Step", 12)
            .With("Ops_Level_Scaling_Factor", 0.12f)
            .With("Cost_Recipe", troop.IsTrainable ? troop.Recipe : "")
            .With("Special_Ops_Cost_Recipe", troop.IsTrainable ? troop.Recipe : "")
            .With("Max_Level", Building.LastLevel)
            .With("Hit_Points_Level_Step", 0.1f)
            .With("Damage_Level_Step", 0.1f)
            .With("Shot_Type", troop.Weapon.Shot)
            .With("Fire_Loop_Audio_Asset", troop.Weapon.Shot == "SingleShot" ? "" : troop.Weapon.Sound)
            .With("Targeting_Type", troop.Aim)
            .With("Class_Internal", troop.Class)
            .With("Class_Localization_Key", $"CLASS_{troop.Class.ToUpperInvariant()}")
            .With("Rps_Type_Generic_1", troop.Against)
            .With("Defense_Only", troop.Body.Speed == 0 ? true : null)
            .With("Is_Hero_Ability", troop.IsCalled ? true : null)
            .With("Battle_Slot_Type", troop.Slot)
            .With("Activity_Points_Base", 2);
        Fighter.Write(
            row,
            troop.Body,
            troop.Weapon,
            Health * troop.Strength * troop.Sturdiness,
            Damage * troop.Strength / troop.Sturdiness);
        return row;
    });

    /// <summary>A tier is worth about four levels, and costs as much.</summary>
    public static object Tiers() => BaseTables.Table(Enumerable.Range(1, LastTier), tier => $"Troop_{tier}", tier =>
    {
        var strength = MathF.Round(MathF.Pow(1.3f, tier - 1), 2);
        return new Rows()
            .With("Hit_Points", strength)
            .With("Damage", strength)
            .With("Attack_Speed", 1)
            .With("Speed", 1)
            .With("Turn_Speed", 1)
            .With("Critical_Chance", 0.01f * (tier - 1))
            .With("Contract_Cost_Multiplier", MathF.Round(MathF.Pow(1.8f, tier - 1), 2))
            .With("Contract_Time_Multiplier", MathF.Round(MathF.Pow(1.4f, tier - 1), 2))
            .With("Ops_Cost_Multiplier", MathF.Round(MathF.Pow(1.8f, tier - 1), 2))
            .With("Activity_Points_Multiplier", tier);
    });

    /// <summary>What one of them costs at the first level and tier. All are worth the same; machines take more steel.</summary>
    public static IEnumerable<(string Key, IEnumerable<(string, long)> Cost)> Costs =>
        All.Where(troop => troop.IsTrainable).Select(troop => (
            troop.Recipe,
            (IEnumerable<(string, long)>)(troop.Body == Body.Foot
                ? [("oil", 120), ("steel", 80), ("silver", 100)]
                : [("oil", 100), ("steel", 160), ("silver", 40)])));
}
