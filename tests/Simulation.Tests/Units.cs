/*
 * Builds the platoons and weapons that the tests fight with. Each kind passes its movement, weapon
 * and stats to Unit, which tells heroes from troops by the type of the stats and fills in the
 * rest. Every call builds new data, so a test can change what it got, or copy a weapon using
 * "with", without touching another test's platoon.
 */
namespace Kelvarn.Tests;

using Kelvarn.AI;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.AI.Weapons;
using Kelvarn.Battle;
using Kelvarn.Heroes;

/// <summary>Platoons with round numbers: every shot hits for 10, once a second.</summary>
static class Units
{
    /// <summary>
    /// Health is also the maximum, except that drones stand in for any kind not listed.
    /// </summary>
    public static PlatoonData Of(string kind, float health = 100) => kind switch
    {
        "infantry" => Infantry(health, health),
        "tank" => Tank(health),
        "jeep" => Jeep(health),
        _ => Drone(health),
    };

    /// <summary>
    /// With a maximum of its own, infantry can start wounded: health 20 of 100 is a share of 0.2.
    /// Tanks, jeeps and drones start whole.
    /// </summary>
    public static PlatoonData Infantry(float health = 100, float maxHealth = 100, float damage = 10, string[]? tags = null) =>
        Unit(new BipedNavData(1, 2, 360), Handheld(), damage, Troop(health, maxHealth), tags);

    public static PlatoonData Tank(float health = 100, float damage = 10) =>
        Unit(new TankNavData(1, 2, 90, 2), Turret(), damage, Troop(health, health));

    public static PlatoonData Jeep(float health = 100, float damage = 10) =>
        Unit(new VehicleNavData(1, 3, 120, 2), Turret(), damage, Troop(health, health));

    public static PlatoonData Drone(float health = 100, float damage = 10) =>
        Unit(new FlyingNavData(1, 4, 90, 4), Turret(), damage, Troop(health, health));

    /// <summary>A gun that stays where it is.</summary>
    public static PlatoonData Emplacement(float health = 100, WeaponData? weapon = null) =>
        Unit(new TankNavData(1, 0, 90, 2), weapon ?? Turret(), 10, Troop(health, health));

    /// <summary>
    /// The maximum stays at 1000 whatever the health, so a hero of 360 enters the battle at a share
    /// of 0.36.
    /// </summary>
    public static PlatoonData Hero(
        float health = 1000, float chargeRequired = 100, float chargePerSecond = 10, int level = 1, int power = 0) =>
        Unit(new TankNavData(1, 2, 90, 2), Turret(), 10, new HeroStats
        {
            HeroLevel = level,
            HeroPower = power,
            Damage = 10,
            RawDamage = 5,
            HeroHitPoints = health,
            MaxHeroHitPoints = 1000,
            HeroHealthPercent = health / 1000,
            ChargeRequired = chargeRequired,
            ChargePerSec = chargePerSecond,
        });

    static PlatoonData Unit(
        NavData movement, WeaponData weapon, float damage, IBattleStats stats, string[]? tags = null)
    {
        // The type of the stats decides name, level, tier and metadata together, so these can't
        // contradict each other.
        var isHero = stats is HeroStats;
        return new PlatoonData
        {
            PlatoonId = "",
            Name = isHero ? "Hero" : "Troop",
            Level = stats is HeroStats hero ? hero.HeroLevel : 0,
            // Troops don't rise as high.
            Tier = isHero ? 7 : 1,
            NavData = movement,
            WeaponData = weapon,
            Ammo = new Ammo(damage),
            PlatoonMetaData = isHero
                ? new BattleHeroMetaData { TargetCategory = TargetableCategory.Hero, SpecialAbility = "test" }
                : new BattleTroopMetaData
                {
                    TargetCategory = TargetableCategory.FrontTroop,
                    TargetTags = tags ?? [],
                    StationaryTroop = movement.MaxSpeed <= 0,
                },
            Stats = stats,
        };
    }

    /// <summary>
    /// The share runs from 0 to 1 in spite of its name, and maxHealth must be above zero for it to
    /// mean anything.
    /// </summary>
    static TroopStats Troop(float health, float maxHealth) =>
        new() { TroopHitPoints = health, MaxTroopHitPoints = maxHealth, TroopHealthPercent = health / maxHealth };

    /// <summary>
    /// Weighs by "weakest", the one type in the preferences of TestBattle; a name missing there
    /// would give every target a weight of 0.
    /// </summary>
    public static HandheldWeaponData Handheld() => new()
    {
        SecondsBetweenShots = 1,
        InitialSpeed = 20,
        Range = 8,
        AimedThresholdInDegrees = 5,
        AttackType = TargetType.All,
        TargetingType = "weakest",
    };

    /// <summary>
    /// Equal bounds make the rate of fire steady, with nothing left to chance. Tests that want a
    /// spread set the bounds apart.
    /// </summary>
    public static TurretData Turret() => new()
    {
        MinSecondsBetweenShot = 1,
        MaxSecondsBetweenShot = 1,
        InitialSpeed = 20,
        TurnSpeed = 180,
        YawLimit = 360,
        Range = 8,
        CriticalDamage = 33,
        AttackType = TargetType.All,
        TargetingType = "weakest",
    };
}
