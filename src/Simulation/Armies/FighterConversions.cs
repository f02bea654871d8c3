/*
 * Builds the navigation, turret, ammunition and metadata objects that a platoon fights with, from
 * its table row and its computed stats. The FromTroopStats and FromHeroStats factories of
 * PlatoonData call one method of each kind while they fill a new platoon. What level and bonuses
 * can raise, such as speed, damage and critical values, is read from the stats, while sizes,
 * limits and asset names come from the row. Weapons and ammunition of troops and heroes end in the
 * same two private builders, which take as arguments what differs between them. Nothing is kept
 * between calls.
 */
namespace Kelvarn.Battle;

using Kelvarn.AI;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.AI.Weapons;
using Kelvarn.Definitions;
using Kelvarn.Heroes;

/// <summary>Makes of the rows of troops and heroes, and of their computed numbers, what they fight with.</summary>
public static class FighterConversions
{
    /// <param name="isClassUnlocked">Its class counts when it attacks.</param>
    public static TurretData ToWeaponData(this TroopDefinition troop, TroopStats stats, bool isClassUnlocked) =>
        ToTurret(troop, stats, stats.TroopFireRateMin, stats.TroopFireRateMax, isClassUnlocked);

    /// <param name="isClassUnlocked">Its class counts when it attacks.</param>
    public static TurretData ToWeaponData(this HeroDefinition hero, HeroStats stats, bool isClassUnlocked) =>
        ToTurret(hero, stats, stats.HeroFireRateMin, stats.HeroFireRateMax, isClassUnlocked);

    /// <summary>
    /// The type strings must match exactly, case included; any other value, null too, falls through
    /// to tank navigation. Bipeds are the one kind that gets no acceleration.
    /// </summary>
    public static NavData ToNavData(this TroopDefinition troop, TroopStats stats) => troop.VehicleType switch
    {
        "Flying" => new FlyingNavData(troop.BattleSquareSize, stats.Speed, stats.TurnSpeed, troop.Acceleration),
        "Vehicle" => new VehicleNavData(troop.BattleSquareSize, stats.Speed, stats.TurnSpeed, troop.Acceleration),
        "Biped" => new BipedNavData(troop.BattleSquareSize, stats.Speed, stats.TurnSpeed),
        _ => new TankNavData(troop.BattleSquareSize, stats.Speed, stats.TurnSpeed, troop.Acceleration),
    };

    /// <summary>Heroes move like tanks, whatever they look like.</summary>
    public static NavData ToNavData(this HeroDefinition hero, HeroStats stats) =>
        new TankNavData(hero.BattleSquareSize, stats.Speed, stats.TurnSpeed, hero.Acceleration);

    public static Ammo ToAmmo(this TroopDefinition troop, TroopStats stats) =>
        ToAmmo(troop, stats.BaseDamage, stats.DamageSpread, stats.BonusDamage);

    /// <summary>
    /// BaseDamage already lacks the parts' share, and BonusDamage is just that share, so nothing is
    /// counted twice. A hero with 200 damage, 20 of it from parts, hands over 180 and 20 if no
    /// bonus applies.
    /// </summary>
    public static Ammo ToAmmo(this HeroDefinition hero, HeroStats stats) =>
        ToAmmo(hero, stats.BaseDamage, stats.DamageSpread, stats.BonusDamage);

    /// <summary>
    /// Any slot type but FrontTroop counts as support. Flies repeats the "Flying" test of
    /// ToNavData, so a change to that string has to reach both. Whether the troop is stationary is
    /// judged by the speed in its row, before bonuses.
    /// </summary>
    public static BattleTroopMetaData ToPlatoonMetaData(this TroopDefinition troop) => new()
    {
        TargetTags = troop.RPSTags,
        TargetCategory = troop.BattleSlotType == TroopDefinition.FrontTroop
            ? TargetableCategory.FrontTroop
            : TargetableCategory.SupportTroop,
        MovementType = troop.VehicleType,
        Flies = troop.VehicleType == "Flying",
        ShotType = troop.ShotType,
        Faction = troop.Faction,
        AssetName = troop.TroopAsset,
        MuzzleAsset = troop.MuzzlePrefab,
        FireAudioAsset = troop.FireAudioAsset,
        FireLoopAudioAsset = troop.FireLoopAudioAsset,
        DeathAudioAsset = troop.DeathAudioAsset,
        StationaryTroop = IsStationary(troop),
        Width = troop.BattleWidth,
        Length = troop.BattleLength,
        Height = troop.BattleHeight,
    };

    /// <summary>
    /// The movement type is fixed to agree with the TankNavData that heroes get. Flies and
    /// BipedHero still follow the row's vehicle type, so a hero can be marked as flying and yet
    /// move like a tank.
    /// </summary>
    public static BattleHeroMetaData ToPlatoonMetaData(this HeroDefinition hero) => new()
    {
        SpecialAbility = hero.SpecialAbility,
        TargetTags = hero.RPSTags,
        TargetCategory = TargetableCategory.Hero,
        MovementType = "Tank",
        Flies = hero.VehicleType == "Flying",
        Faction = hero.Faction,
        AssetName = hero.Vehicle,
        MuzzleAsset = hero.MuzzlePrefab,
        FireAudioAsset = hero.FireAudioAsset,
        DeathAudioAsset = hero.DeathAudioAsset,
        StationaryTroop = IsStationary(hero),
        BipedHero = hero.VehicleType == "Biped",
        Width = hero.BattleWidth,
        Length = hero.BattleLength,
        Height = hero.BattleHeight,
    };

    /// <summary>Whether it never leaves its place.</summary>
    internal static bool IsStationary(UnitStrength unit) => unit.Speed <= float.Epsilon;

    /// <summary>
    /// Fire rates arrive as shots a second and are turned into pauses: a rate of 4 becomes 0.25
    /// seconds. They are passed in separately because IBattleStats has no fire rate, while the
    /// critical values can be read through it for both kinds of unit.
    /// </summary>
    static TurretData ToTurret(
        FighterDefinition fighter, IBattleStats stats, float fireRateMin, float fireRateMax, bool isClassUnlocked) => new()
        {
            MinSecondsBetweenShot = 1 / fireRateMin,
            MaxSecondsBetweenShot = 1 / fireRateMax,
            InitialSpeed = fighter.MissileSpeed,
            TurnSpeed = fighter.TurretTurnSpeed,
            DefaultTurretYaw = fighter.DefaultTurretYaw,
            DefaultTurretPitch = fighter.DefaultTurretPitch,
            PitchLimit = fighter.PitchLimit,
            ReturnToForward = fighter.ReturnToForward,
            YawLimit = fighter.YawLimit,
            ProbabilityOfMiss = fighter.ProbabilityOfMiss,
            Range = fighter.AttackRange,
            DamageTags = fighter.GetUnlockedRPSTags(isClassUnlocked),
            AttackType = TargetType.All,
            CriticalDamage = stats.CriticalDamage,
            CriticalChance = stats.CriticalChance,
            TargetingType = fighter.TargetingType,
        };

    /// <summary>
    /// Splash and fire values come straight from the row, so neither level nor bonuses change them.
    /// Each call makes a new Ammo, which matters because damage buffs change a platoon's ammunition
    /// during battle.
    /// </summary>
    static Ammo ToAmmo(FighterDefinition fighter, float damage, float spread, float bonusDamage) => new(damage)
    {
        SplashRadius = fighter.SplashRadius,
        DamageSpread = spread,
        BonusDamage = bonusDamage,
        FireDamagePerSecond = fighter.FireDamagePerSecond,
        FireLifeTime = fighter.FireLifetime,
        MissilePrefab = fighter.MissilePrefab,
        HitSfx = fighter.HitAudioAsset,
    };
}
