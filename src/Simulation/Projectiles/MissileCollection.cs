namespace Kelvarn.AI.Projectiles;

/// <summary>The missiles in flight, in the order they were fired.</summary>
public sealed class MissileCollection(Battlefield battlefield, DamageRPSModifiers damageMods)
{
    readonly List<Missile> missiles = [];

    public void AddMissile(Missile missile) => missiles.Add(missile);

    public void Update(float dt)
    {
        foreach (var missile in missiles)
        {
            if (missile.Update(dt))
                Land(missile);
        }
        missiles.RemoveAll(missile => missile.LifeTime <= 0);
    }

    // Hits the target alone: splash, misses, critical hits, fire and smoke are still to come.
    void Land(Missile missile)
    {
        if (missile.Target is not IDamageable target)
            return;
        var ammo = missile.Ammo;
        var spread = battlefield.Random.Range(-ammo.DamageSpread, ammo.DamageSpread);
        var modifier = damageMods.GetModifier([], missile.Target.TargetTags);
        target.Damage(new Damage(
            (ammo.Damage * (1 + spread) + ammo.BonusDamage) * modifier,
            missile.OwnerId,
            missile.Direction,
            DamageCause.Bullet,
            DamageCategory.Missile,
            DamageType.SimpleDamage,
            modifier > 1,
            1));
    }
}
