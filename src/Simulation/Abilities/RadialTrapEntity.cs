namespace Kelvarn.AI.Abilities;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.AI.Targets;

/// <param name="ScanRadius">How near an enemy sets it off.</param>
/// <param name="DamageRadius">How far it hits.</param>
/// <param name="ExpirationTime">Seconds until it goes off by itself.</param>
/// <param name="ExpiredDamage">What it still does then.</param>
/// <param name="ExpiredRadius">How near an enemy has to come when its time was cut short.</param>
/// <param name="Role">The side that it hits.</param>
public sealed record RadialTrapData(
    float Damage,
    Vector3 Position,
    float ScanRadius,
    float DamageRadius,
    float ExpirationTime,
    float ExpiredDamage,
    float ExpiredRadius,
    BattleRole Role)
    : ISpecialEntityData
{
    public SpecialEntityType EntityType => SpecialEntityType.RadialTrap;
}

/// <summary>A mine. It goes off once.</summary>
public sealed class RadialTrapEntity(
    AIGuid entityId, AIGuid ownerId, RadialTrapData data, TargetLocator targetLocator, Battlefield battlefield)
    : ISpecialEntity
{
    readonly List<ITarget> found = [];

    float lifeTime;
    bool hasExploded;

    public AIGuid EntityId => entityId;

    public AIGuid OwnerId => ownerId;

    public bool Expired { get; private set; }

    public ISpecialEntityData EntityData => data;

    public void Update(float delta)
    {
        if (IsSetOff())
        {
            Explode();
        }
        else if (lifeTime >= data.ExpirationTime)
        {
            SetAsExpired();
            Explode();
        }
        lifeTime += delta;
    }

    public void Explode()
    {
        if (hasExploded)
            return;
        var amount = Expired ? data.ExpiredDamage : data.Damage;
        hasExploded = Expired = true;
        targetLocator.FindTargetsInRadius(data.Position, data.DamageRadius, data.Role, found);
        foreach (var target in found)
        {
            ((IDamageable)target).Damage(new Damage(
                amount,
                ownerId,
                Vector3.UnitY,
                DamageCause.Trap,
                DamageCategory.SpecialEntity,
                DamageType.SimpleDamage,
                BoostedDamage: false,
                ProtectionModifier: 1));
        }
        battlefield.Events.Enqueue(new SpecialEntityUsed(entityId));
    }

    /// <summary>Cuts its time short: it is gone after the next step, and goes off only for whoever is very near.</summary>
    public void SetAsExpired() => Expired = true;

    bool IsSetOff()
    {
        targetLocator.FindTargetsInRadius(
            data.Position, Expired ? data.ExpiredRadius : data.ScanRadius, data.Role, found);
        return found.Count > 0;
    }
}
