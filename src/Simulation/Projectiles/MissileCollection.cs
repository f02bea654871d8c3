/*
 * Moves the missiles in flight and deals out what they do on impact. AddMissile takes a shot in
 * and announces it; Update advances each one, lands those whose time is up and then drops them, so
 * a missile lands once. Landing runs from the direct hit over the splash to the patches of fire
 * and smoke that go to the area buffs.
 */
namespace Kelvarn.AI.Projectiles;

using System.Numerics;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Targets;

/// <summary>The missiles in flight, in the order they were fired, and what they do where they land.</summary>
public sealed class MissileCollection(
    Battlefield battlefield, TargetLocator targetLocator, AreaBuffCollection areaBuffs, DamageRPSModifiers damageMods)
{
    const float SecondsBetweenBurns = 1;

    readonly List<Missile> missiles = [];
    readonly List<ITarget> nearby = [];

    /// <summary>Sends it off.</summary>
    public void AddMissile(Missile missile)
    {
        missiles.Add(missile);
        battlefield.Events.Enqueue(new MissileSpawned(missile));
    }

    public void Update(float dt)
    {
        // The list must not change during this loop, or the enumeration throws: nothing that a hit
        // sets off may call AddMissile, and landed missiles are removed only afterwards.
        foreach (var missile in missiles)
        {
            if (missile.Update(dt))
                Land(missile);
        }
        missiles.RemoveAll(missile => missile.LifeTime <= 0);
    }

    void Land(Missile missile)
    {
        // A miss spares the target and those around it, but fire and smoke are still left below.
        if (!missile.MissTarget)
        {
            if (missile.Target is not null)
                Hit(missile, missile.Target);
            if (missile.Ammo.SplashRadius > 0)
                HitNearby(missile);
        }
        if (missile.Ammo.FireDamagePerSecond > 0)
            Leave(missile, BuffType.OnFire, missile.Ammo.FireLifeTime, missile.Ammo.FireDamagePerSecond, SecondsBetweenBurns);
        if (missile.Ammo.HideTarget)
            Leave(missile, BuffType.SmokeScreen, missile.Ammo.HideTargetLifeTime, 0, 0);
    }

    // Walls are hurt only by those who aim at them.
    void HitNearby(Missile missile)
    {
        targetLocator.FindTargetsInRadius(missile.Position, missile.Ammo.SplashRadius, missile.TargetRole, nearby);
        foreach (var target in nearby)
        {
            // The missile's own target was already hit in Land and would otherwise be hurt twice.
            if (target != missile.Target && target.TargetCategory != TargetableCategory.Fortification)
                Hit(missile, target);
        }
    }

    void Hit(Missile missile, ITarget target)
    {
        var (ammo, random) = (missile.Ammo, battlefield.Random);
        // Rolled for each target, so one burst can be critical for some and normal for others.
        var isCritical = random.Value <= missile.CriticalStrikeChance;
        // Damage 100, a spread roll of 0.05 and a bonus of 20 give 100 + 5 + 20 = 125. A critical
        // amount replaces all of this, spread and bonus included.
        var amount = isCritical
            ? missile.CriticalStrikeDamage
            : ammo.Damage + ammo.Damage * random.Range(-ammo.DamageSpread, ammo.DamageSpread) + ammo.BonusDamage;
        // Applies to critical hits too: 125 at 1.5 becomes 187.5, and above 1 the hit is marked as
        // boosted.
        var modifier = damageMods.GetModifier(missile.DamageTags, target.TargetTags);
        ((IDamageable)target).Damage(new Damage(
            amount * modifier,
            missile.OwnerId,
            Vector3.Normalize(missile.Direction),
            DamageCause.Bullet,
            DamageCategory.Missile,
            isCritical ? DamageType.CriticalDamage : DamageType.SimpleDamage,
            modifier > 1,
            1));
    }

    // Whoever stands in it gets it, friend or foe.
    void Leave(Missile missile, BuffType type, float lifetime, float amount, float interval)
    {
        var buff = new Buff(type, lifetime, amount, interval, missile.OwnerId);
        areaBuffs.AddAreaBuff(new AreaBuff(missile.Position, missile.Ammo.SplashRadius, buff, BattleRole.All));
    }
}
