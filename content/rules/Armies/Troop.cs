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

    /// <summary>The first tier that players can have trained; below 1 for one that research brings.</summary>
    public int Tier { get; init; } = 1;

    /// <summary>Every player begins with some.</summary>
    public bool IsStarter { get; init; }

    /// <summary>It never leaves the gate of a player's base.</summary>
    public bool IsGarrison { get; init; }

    /// <summary>Only a hero's ability brings it.</summary>
    public bool IsCalled { get; init; }

    // Who is called comes on top of a whole army.
    float Strength => IsCalled ? 0.5f : 1;

    const int LastTier = 5;

    string Recipe => $"train_{Name}";

    string HireRecipe => $"hire_{Name}";

    public static IReadOnlyList<Troop> All { get; } =
    [
        new("Rifleman", "NewMilitia", "front", "Vanguard", "Rifleman", Body.Foot, Weapon.Rifle, 1.1f) { IsStarter = true },
        new("Gunner", "NewMilitia", "front", "Enforcer", "Gunner", Body.Foot, Weapon.MachineGun, 1) { Against = "AntiTroop", Tier = 0 },
        new("Armadillo", "NewMilitia", "front", "Tactician", "Armadillo", Body.Wheels, Weapon.MachineGun, 1.2f) { Tier = 0 },
        new("Marksman", "NewMilitia", "support", "Tactician", "Marksman", Body.Foot, Weapon.LongRifle, 0.85f)
        {
            Against = "AntiHero", Aim = "heroes", IsStarter = true,
        },
        new("Fieldgun", "NewMilitia", "support", "Enforcer", "Fieldgun", Body.HeavyTracks, Weapon.Howitzer, 0.9f) { Tier = -1 },

        new("Raider", "DuneRaiders", "front", "Enforcer", "Raider", Body.Wheels, Weapon.MachineGun, 0.95f),
        new("Warwagon", "DuneRaiders", "front", "Vanguard", "Warwagon", Body.Wheels, Weapon.Cannon, 1.15f) { Against = "AntiHero", Tier = 0 },
        new("Firebrand", "DuneRaiders", "front", "Tactician", "Firebrand", Body.Foot, Weapon.Flamer, 1.05f) { Against = "AntiTroop", Tier = 0 },
        new("Rockettruck", "DuneRaiders", "support", "Vanguard", "Rockettruck", Body.Wheels, Weapon.Rockets, 0.9f),
        new("Buzzard", "DuneRaiders", "support", "Tactician", "Buzzard", Body.Rotors, Weapon.LongRifle, 0.9f) { Aim = "support", Tier = -1 },

        new("Lancer", "ArdentLegion", "front", "Enforcer", "Lancer", Body.Tracks, Weapon.Cannon, 1) { Tier = 0 },
        new("Guardian", "ArdentLegion", "front", "Vanguard", "Guardian", Body.Tracks, Weapon.Cannon, 1.2f),
        new("Grenadier", "ArdentLegion", "front", "Tactician", "Grenadier", Body.Foot, Weapon.Rockets, 1) { Against = "AntiHero", Tier = 0 },
        new("Thunderer", "ArdentLegion", "support", "Vanguard", "Thunderer", Body.HeavyTracks, Weapon.Howitzer, 0.95f) { Against = "AntiTroop" },
        new("Gunship", "ArdentLegion", "support", "Enforcer", "Gunship", Body.Rotors, Weapon.Rockets, 0.9f) { Tier = -1 },

        new("Ironguard", "IronOrder", "front", "Vanguard", "Ironguard", Body.Foot, Weapon.MachineGun, 1.1f) { IsTrainable = false },
        new("Irontank", "IronOrder", "front", "Enforcer", "Irontank", Body.HeavyTracks, Weapon.Cannon, 1.2f) { IsTrainable = false },
        new("Irondrone", "IronOrder", "support", "Tactician", "Irondrone", Body.Rotors, Weapon.MachineGun, 0.9f) { IsTrainable = false, Aim = "support" },
        new("Sentry", "IronOrder", "support", "Tactician", "turret_cannon_8", Body.Post, Weapon.Howitzer, 1.3f) { IsTrainable = false },

        // What the gate of every player's base brings along.
        new("Rampart", "NewMilitia", "front", "Vanguard", "turret_cannon_3", Body.Post, Weapon.Cannon, 1.3f) { IsTrainable = false, IsGarrison = true },
        new("Battery", "NewMilitia", "front", "Enforcer", "turret_rocket_3", Body.Post, Weapon.Rockets, 1.1f) { IsTrainable = false, IsGarrison = true },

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
            .With("Starter", troop.IsStarter ? true : null)
            .With("Tier_Start", troop.Tier)
            .With("Training_Level_Scaling_Factor", 3)
            .With("Train_Time_Level_Start", 30)
            .With("Train_Time_Level_Step", 12)
            .With("Ops_Level_Scaling_Factor", 3)
            .With("Cost_Recipe", troop.IsTrainable ? troop.Recipe : "")
            .With("Special_Ops_Cost_Recipe", troop.IsTrainable ? troop.HireRecipe : "")
            .With("Max_Level", Building.LastLevel)
            .With("Hit_Points_Level_Step", 0.1f)
            .With("Damage_Level_Step", 0.1f)
            .With("Shot_Type", troop.Weapon.Shot)
            .With("Fire_Loop_Audio_Asset", troop.Weapon.Spraying)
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

    /// <summary>A tier is worth about four levels, but costs as much as many: the best troops are for battles that are worth it.</summary>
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
            .With("Contract_Cost_Multiplier", MathF.Round(MathF.Pow(6f, tier - 1), 2))
            .With("Contract_Time_Multiplier", MathF.Round(MathF.Pow(1.4f, tier - 1), 2))
            .With("Ops_Cost_Multiplier", MathF.Round(MathF.Pow(6f, tier - 1), 2))
            .With("Activity_Points_Multiplier", tier);
    });

    /// <summary>
    /// What one of them costs at the first level and tier. All are worth the same, but each people saves another good: whoever lacks one
    /// can train others. Whoever joins at once for special operations wants twice as much.
    /// </summary>
    public static IEnumerable<(string Key, IEnumerable<(string, long)> Cost)> Costs =>
        from troop in All
        where troop.IsTrainable
        from price in new[] { (troop.Recipe, Factor: 1), (troop.HireRecipe, Factor: 2) }
        let cost = troop.Faction switch
        {
            "NewMilitia" => (Oil: 25, Steel: 40, Silver: 35),
            "DuneRaiders" => (Oil: 55, Steel: 15, Silver: 30),
            _ => (Oil: 50, Steel: 35, Silver: 15),
        }
        select (
            price.Item1,
            (IEnumerable<(string, long)>)
            [
                ("oil", cost.Oil * price.Factor), ("steel", cost.Steel * price.Factor), ("silver", cost.Silver * price.Factor),
            ]);
}
