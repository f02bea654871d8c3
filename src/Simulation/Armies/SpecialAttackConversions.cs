/*
 * Copies one row of a special attack into two separate objects: the ammunition, with its damage
 * and lasting effects, and the data of the strike's flight and bombs.
 */
namespace Kelvarn.Battle;

using Kelvarn.AI.Projectiles;
using Kelvarn.AI.SpecialAttacks;

/// <summary>Makes air strikes of the rows that describe them.</summary>
public static class SpecialAttackConversions
{
    /// <summary>
    /// MissilePrefab fills HitSfx as well, so a change to that column changes what is seen and what
    /// is heard.
    /// </summary>
    public static Ammo ToAmmo(this SpecialAttackDefinition attack) => new(attack.Damage)
    {
        SplashRadius = attack.SplashRadius,
        FireDamagePerSecond = attack.FireDamagePerSecond,
        FireLifeTime = attack.FireLifetime,
        SuppressionPercent = attack.SuppressionPercent,
        SuppressionLifeTime = attack.SuppressionLifetime,
        HideTarget = attack.HideTarget,
        HideTargetLifeTime = attack.HideTargetLifeTime,
        MissilePrefab = attack.MissilePrefab,
        HitSfx = attack.MissilePrefab,
    };

    /// <summary>
    /// The values go in by position, so their order has to follow the constructor's parameters.
    /// </summary>
    public static SpecialAttackData ToSpecialAttackData(this SpecialAttackDefinition attack) => new(
        attack.MissileSpeed,
        attack.NumberOfBombs,
        attack.TimeBetweenBombs,
        attack.PlaneSpeed,
        attack.ThumbnailSprite,
        attack.PlaneStart,
        attack.DamageType);
}
