namespace Kelvarn.Content.Rules;

/// <summary>A troop in numbers of its first level and tier.</summary>
/// <param name="Slot">Where it stands in an army: "front" or "support".</param>
/// <param name="Class">Vanguard, Enforcer or Tactician.</param>
/// <param name="Look">The model that shows it.</param>
/// <param name="Aim">Whom it shoots at first.</param>
/// <param name="Damage">What it deals in a second.</param>
sealed record Troop(
    string Name, string Faction, string Slot, string Class, string Look, Body Body, Weapon Weapon, string Aim, float Health, float Damage)
{
    /// <summary>What it is good against besides: AntiTroop or AntiHero.</summary>
    public string Against { get; init; } = "";

    /// <summary>Players can have it trained.</summary>
    public bool IsTrainable { get; init; } = true;

    /// <summary>Only a hero's ability brings it.</summary>
    public bool IsCalled { get; init; }

    public const int LastTier = 5;

    public string Recipe => $"train_{Name}";

    public static IReadOnlyList<Troop> All { get; } =
    [
        new("Rifleman", "NewMilitia", "front", "Vanguard", "soldier", Body.Foot, Weapon.Rifle, "front", 1_100, 34) { Against = "AntiTroop" },
        new("Gunner", "NewMilitia", "front", "Enforcer", "soldier_gunner", Body.Foot, Weapon.MachineGun, "front", 950, 40),
        new("Marksman", "NewMilitia", "support", "Tactician", "soldier_sniper", Body.Foot, Weapon.LongRifle, "heroes", 600, 38) { Against = "AntiHero" },
        new("Fieldgun", "NewMilitia", "support", "Enforcer", "field_gun", Body.HeavyTracks, Weapon.Howitzer, "front", 650, 34),

        new("Raider", "DuneRaiders", "front", "Enforcer", "jeep", Body.Wheels, Weapon.MachineGun, "front", 1_000, 40) { Against = "AntiTroop" },
        new("Warwagon", "DuneRaiders", "front", "Vanguard", "carrier", Body.Wheels, Weapon.Cannon, "front", 1_250, 32),
        new("Scorcher", "DuneRaiders", "front", "Tactician", "soldier_rocket", Body.Foot, Weapon.Flamer, "front", 1_100, 42),
        new("Rockettruck", "DuneRaiders", "support", "Vanguard", "rocket_launcher", Body.Wheels, Weapon.Rockets, "heroes", 650, 36) { Against = "AntiHero" },

        new("Lancer", "ArdentLegion", "front", "Vanguard", "tank_light", Body.Tracks, Weapon.Cannon, "front", 1_150, 36),
        new("Guardian", "ArdentLegion", "front", "Tactician", "tank", Body.Tracks, Weapon.Cannon, "heroes", 1_300, 30) { Against = "AntiHero" },
        new("Thunderer", "ArdentLegion", "support", "Tactician", "howitzer", Body.HeavyTracks, Weapon.Howitzer, "front", 650, 34) { Against = "AntiTroop" },
        new("Gunship", "ArdentLegion", "support", "Enforcer", "helicopter", Body.Rotors, Weapon.Rockets, "support", 700, 36),

        new("Ironguard", "IronOrder", "front", "Vanguard", "soldier_gunner", Body.Foot, Weapon.MachineGun, "front", 1_100, 36) { IsTrainable = false },
        new("Irontank", "IronOrder", "front", "Enforcer", "tank_heavy", Body.HeavyTracks, Weapon.Cannon, "front", 1_400, 34) { IsTrainable = false },
        new("Irondrone", "IronOrder", "support", "Tactician", "drone", Body.Rotors, Weapon.Rifle, "support", 600, 36) { IsTrainable = false },
        new("Sentry", "IronOrder", "support", "Tactician", "turret_cannon_8", Body.Post, Weapon.Howitzer, "front", 1_200, 34) { IsTrainable = false },
        new("Helper", "NewMilitia", "front", "Vanguard", "soldier", Body.Foot, Weapon.Rifle, "front", 400, 20) { IsTrainable = false, IsCalled = true },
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
            .With("Hit_Points", troop.Health)
            .With("Hit_Points_Level_Step", 0.1f)
            .With("Damage_Level_Step", 0.1f)
            .With("Shot_Type", troop.Weapon.Shot)
            .With("Targeting_Type", troop.Aim)
            .With("Class_Internal", troop.Class)
            .With("Class_Localization_Key", $"CLASS_{troop.Class.ToUpperInvariant()}")
            .With("Rps_Type_Generic_1", troop.Against)
            .With("Defense_Only", troop.Body.Speed == 0 ? true : null)
            .With("Is_Hero_Ability", troop.IsCalled ? true : null)
            .With("Battle_Slot_Type", troop.Slot)
            .With("Activity_Points_Base", 2);
        troop.Body.Write(row);
        troop.Weapon.Write(row, troop.Damage);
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

    /// <summary>What one of them costs at the first level, by what it is worth.</summary>
    public static IEnumerable<(string Key, IEnumerable<(string, long)> Cost)> Costs => All.Where(troop => troop.IsTrainable).Select(troop =>
    {
        var worth = troop.Health * 0.1f + troop.Damage * 2;
        return (troop.Recipe, (IEnumerable<(string, long)>)
            [("oil", Building.Round(worth)), ("steel", Building.Round(worth * (troop.Body.Kind == "Biped" ? 0.4f : 1.2f))), ("silver", Building.Round(worth * 0.5f))]);
    });
}
