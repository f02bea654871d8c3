namespace Kelvarn.Definitions;

/// <summary>What the rows of troops and heroes have in common: what they count as, how they shoot, and how they look.</summary>
public abstract class FighterDefinition : UnitStrength
{
    public const string RPSGenericTagFormat = "Rps_Type_Generic_{0}";
    public const string RPSClassPrerequisiteSuffix = "_claimed";

    /// <param name="kind">The first of the unit's classes.</param>
    protected FighterDefinition(Row row, string kind) : base(row)
    {
        List<string> tags = [kind, Faction = row.Link("Faction", "factions"), ClassInternal = row.Link("Class_Internal", "rps_types")];
        for (var number = 1; row.Link(string.Format(null, RPSGenericTagFormat, number), "rps_types") is { Length: > 0 } tag; number++)
            tags.Add(tag);
        RPSTags = tags;

        VehicleType = row.Text("Vehicle_Type");
        MuzzlePrefab = row.Art("Muzzle_Prefab", AssetKinds.MuzzleFlashes.For(VehicleType));
        MissilePrefab = row.Art("Missile_Prefab", AssetKinds.Projectiles.For(VehicleType));
        TargetingType = row.Link("Targeting_Type", "targeting");
        AttackRange = row.Float("Attack_Range");
        FireRateMin = row.Float("Fire_Rate_Min");
        FireRateMax = row.Float("Fire_Rate_Max");
        BaseAttacksPerSecond = row.Float("Base_Attacks_Per_Second");
        DamageSpread = row.Float("Damage_Spread");
        SplashRadius = row.Float("Splash_Radius");
        ProbabilityOfMiss = row.Float("Probability_Of_Miss");
        MissileSpeed = row.Float("Missile_Speed");
        FireLifetime = row.Float("Fire_Lifetime");
        FireDamagePerSecond = row.Float("Fire_Damage_Per_Second");
        YawLimit = row.Float("Yaw_Limit");
        PitchLimit = row.Float("Pitch_Limit");
        TurretTurnSpeed = row.Float("Turret_Turn_Speed");
        DefaultTurretYaw = row.Float("Default_Turret_Yaw");
        DefaultTurretPitch = row.Float("Default_Turret_Pitch");
        ReturnToForward = row.Flag("Return_To_Forward");
        Acceleration = row.Float("Acceleration");
        DefenseOnly = row.Flag("Defense_Only");
        BattleSquareSize = row.Int("Battle_Square_Size");
        BattleWidth = row.Float("Battle_Width");
        BattleLength = row.Float("Battle_Length");
        BattleHeight = row.Float("Battle_Height");
        FireAudioAsset = row.Art("Fire_Audio_Asset", AssetKinds.Sounds);
        DeathAudioAsset = row.Art("Death_Audio_Asset", AssetKinds.Sounds);
        HitAudioAsset = row.Art("Hit_Audio_Asset", AssetKinds.Sounds);
    }

    public string Faction { get; }

    /// <summary>What it is good for, like Vanguard.</summary>
    public string ClassInternal { get; }

    /// <summary>All that it counts as when the strengths of attacker and target are compared.</summary>
    public IReadOnlyList<string> RPSTags { get; }

    /// <summary>By which research finds those that it makes stronger.</summary>
    public abstract IReadOnlyDictionary<string, string> Properties { get; }

    /// <summary>Flying, Vehicle or Biped; everything else moves like a tank.</summary>
    public string VehicleType { get; }

    public string MuzzlePrefab { get; }
    public string MissilePrefab { get; }

    /// <summary>A row of the targeting table.</summary>
    public string TargetingType { get; }

    public float AttackRange { get; }

    /// <summary>Shots a second, the slowest and the fastest.</summary>
    public float FireRateMin { get; }

    public float FireRateMax { get; }
    public float BaseAttacksPerSecond { get; }
    public float DamageSpread { get; }
    public float SplashRadius { get; }
    public float ProbabilityOfMiss { get; }
    public float MissileSpeed { get; }
    public float FireLifetime { get; }
    public float FireDamagePerSecond { get; }
    public float YawLimit { get; }
    public float PitchLimit { get; }
    public float TurretTurnSpeed { get; }
    public float DefaultTurretYaw { get; }
    public float DefaultTurretPitch { get; }
    public bool ReturnToForward { get; }
    public float Acceleration { get; }

    /// <summary>It defends bases of the computer; players never have it.</summary>
    public bool DefenseOnly { get; }

    /// <summary>The ground it takes, in cells.</summary>
    public int BattleSquareSize { get; }

    public float BattleWidth { get; }
    public float BattleLength { get; }
    public float BattleHeight { get; }
    public string FireAudioAsset { get; }
    public string DeathAudioAsset { get; }
    public string HitAudioAsset { get; }

    /// <summary>What it counts as when it attacks: the class only does once the player has earned that.</summary>
    public IReadOnlyList<string> GetUnlockedRPSTags(bool isClassUnlocked)
    {
        if (isClassUnlocked)
            return RPSTags;
        List<string> tags = [.. RPSTags];
        tags.Remove(ClassInternal);
        return tags;
    }
}
