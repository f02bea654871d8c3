/*
 * Picks an enemy within reach on its first step, waits out the windup, then sets off the hero's
 * earlier mines, queues a new row and ends. The target is kept from the first step, but its
 * position is read only when the row is laid. With nobody in reach it ends at once.
 */
namespace Kelvarn.AI.Abilities;

using System.Numerics;
using Kelvarn.AI.Events;
using Kelvarn.Definitions;

/// <summary>Lays a row of mines between the hero and an enemy. Those of its last row go off first.</summary>
public sealed class TrapSpecialAbility(AbilityUse use) : SpecialAbility<TrapSpecialAbilityData>(use)
{
    const float Reach = 100;

    ITarget? target;
    float lifeTime;

    public override void Update(float deltaTime)
    {
        if (target is null)
        {
            target = FindHurt(Enemies, Hero.Position, Reach, healthWeight: 1).FirstOrDefault();
            if (target is null)
            {
                End();
                return;
            }
            Fire();
        }
        // Time is added after this check, so even a delay of 0 lays the row on the second step at
        // the earliest.
        if (lifeTime > Data.WinupDelay)
        {
            ClearLastRow();
            LayRow(target);
            End();
        }
        lifeTime += deltaTime;
    }

    void ClearLastRow()
    {
        if (!Use.Entities.TryGetEntities(Hero.Id, out var ids))
            return;
        foreach (var id in ids)
        {
            // An exploded mine stays in this list until the collection's next Update, so the loop
            // can go on.
            if (Use.Entities.TryGetEntity(id, out var entity) && entity is RadialTrapEntity mine)
                mine.Explode();
        }
    }

    void LayRow(ITarget target)
    {
        // From z 10 towards a target at 30, a modifier of 0.5 gives 20.
        var z = Hero.Position.Z + (target.Position.Z - Hero.Position.Z) * Data.LaneDistanceModifier;
        foreach (var x in Data.HorizontalPositions)
        {
            var id = Use.Battlefield.NextId();
            var shift = Use.Battlefield.Random.Range(-Data.HorizontalOffsetRange, Data.HorizontalOffsetRange);
            Raise(new SpecialEntityFired(id, Hero.Id, new RadialTrapData(
                Damage: BaseDamage * Data.DamageMultiplier,
                Position: new Vector3(x + shift, 0, z),
                Data.ScanRadius,
                Data.DamageRadius,
                Data.ExpirationTime,
                ExpiredDamage: BaseDamage * Data.ExpiredDamageMultiplier,
                ExpiredRadius: Data.ExpiredScanRadius,
                Role: Enemies)));
        }
    }
}
