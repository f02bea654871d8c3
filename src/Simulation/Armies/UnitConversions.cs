/*
 * Turns a unit's definition, together with its computed stats, into the weapon, movement,
 * ammunition and descriptive data of an infantry platoon. Numbers that training or bonuses may
 * change come from the stats; the rest is copied from the definition or fixed here.
 */
namespace Kelvarn.Battle;

using System.Globalization;
using Kelvarn.AI;
using Kelvarn.AI.Nav;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Projectiles;
using Kelvarn.AI.Weapons;
using Kelvarn.Definitions;
using Miravoll.Utility;

/// <summary>Makes infantry of the units that the home base trains.</summary>
public static class UnitConversions
{
    /// <summary>
    /// The stats hold a rate and the weapon wants a gap, hence the reciprocal: 0.5 attacks a second
    /// become 2 seconds between shots.
    /// </summary>
    public static HandheldWeaponData ToWeaponData(this UnitDefinition unit, PlatoonStats stats) => new()
    {
        InitialSpeed = unit.InitialMissileSpeed,
        SecondsBetweenShots = 1 / stats.PlatoonAttacksPerSecond,
        YawLimit = 360,
        AimedThresholdInDegrees = 5,
        Range = unit.AttackRange,
        ProbabilityOfMiss = unit.ProbabilityOfMiss,
        MissRadius = unit.MissRadius,
        DamageFallOff = unit.DamageFallOff,
        MaxShotChain = unit.MaxShotChain,
        DamageType = unit.DamageType,
        AttackType = StringUtility.ParseEnum<TargetType>(unit.AttackType),
        CriticalDamage = stats.PlatoonCriticalDamage,
        CriticalChance = stats.CriticalChance,
        TargetingType = unit.TargetingType,
    };

    /// <summary>
    /// The type matters as much as the numbers: BattleSim.CreatePlatoon picks the state machine,
    /// path finding and traverser for walkers by it.
    /// </summary>
    public static NavData ToNavData(this UnitDefinition unit, PlatoonStats stats) =>
        new BipedNavData(1, stats.Speed, stats.TurnSpeed);

    /// <summary>
    /// Damage and its spread come from the stats, while splash, fire and suppression come straight
    /// from the definition.
    /// </summary>
    public static Ammo ToAmmo(this UnitDefinition unit, PlatoonStats stats) => new(stats.PlatoonDamage)
    {
        SplashRadius = unit.SplashRadius,
        DamageSpread = stats.DamageSpread,
        FireDamagePerSecond = unit.FireDamagePerSecond,
        FireLifeTime = unit.FireLifetime,
        SuppressionPercent = unit.SuppressionPercent,
        SuppressionLifeTime = unit.SuppressionLifetime,
        MissilePrefab = unit.MissileAsset,
        HitSfx = unit.MissileAsset,
    };

    /// <summary>
    /// Any troop type other than FrontTroop counts as support. StationaryTroop is handed on to the
    /// platoon's attack state when it is created.
    /// </summary>
    public static BattleTroopMetaData ToPlatoonMetaData(this UnitDefinition unit)
    {
        // One name serves the single shot, the loop and the death sound; a unit of type "Sniper"
        // gets "Battle_Sniper_Gunfire".
        var gunfire = $"Battle_{unit.Type}_Gunfire";
        return new BattleTroopMetaData
        {
            TargetCategory = unit.TroopType == UnitDefinition.FrontTroop
                ? TargetableCategory.FrontTroop
                : TargetableCategory.SupportTroop,
            MovementType = "Biped",
            ShotType = "SingleShot",
            Faction = unit.Faction.ToString(CultureInfo.InvariantCulture),
            AssetName = unit.AssetName,
            MuzzleAsset = unit.MuzzlePrefab,
            FireAudioAsset = gunfire,
            FireLoopAudioAsset = gunfire,
            DeathAudioAsset = gunfire,
            StationaryTroop = FighterConversions.IsStationary(unit),
            Width = 1,
            Length = 1,
            Height = 1,
        };
    }
}
