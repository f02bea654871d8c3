namespace Kelvarn.AI.Abilities;

using System.Numerics;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;
using Kelvarn.Definitions;

/// <summary>
/// Fire falls on a line across the field, level with one enemy. That one burns wherever it stands, and with it all who stood
/// where the fire fell.
/// </summary>
public sealed class FlameDropAbility : SpecialAbility<FlameDropAbilityData>
{
    readonly TickSeries burns;
    readonly List<ITarget> targets = [];

    ITarget? target;
    Vector3 place;
    float lifeTime;
    bool isBurning;

    public FlameDropAbility(AbilityUse use) : base(use)
    {
        var count = Data.DamageInterval > 0 ? (int)MathF.Round(Data.DamageDuration / Data.DamageInterval) : 0;
        burns = new TickSeries(count, Data.DamageInterval);
    }

    public override void Update(float deltaTime)
    {
        if (targets.Count == 0)
        {
            Search();
            return;
        }
        if (lifeTime > Data.WindupDelay)
        {
            if (!isBurning)
                Ignite();
            if (lifeTime > Data.DamageDelay)
                Burn(deltaTime);
        }
        lifeTime += deltaTime;
    }

    // While nobody stands where it would fall, the hero fights on and waits.
    void Search()
    {
        target = FindBest(Enemies, Data.Targeting);
        if (target is null)
        {
            End();
            return;
        }
        place = new Vector3(Data.HorizontalPosition, 0, target.Position.Z);
        targets.AddRange(FindExposed(place, Data.DamageRadius));
        if (targets.Count == 0)
            return;
        Fire();
        Weapon.Take();
    }

    void Ignite()
    {
        isBurning = true;
        Mark(target!, DamageCause.AoEDamage, place - target!.Position);
        var seconds = Math.Max(0, Data.DamageDelay - Data.WindupDelay) + Data.DamageDuration;
        Raise(new GroundAffected(Hero.Id, BuffType.OnFire, place, Data.DamageRadius, seconds));
    }

    void Burn(float deltaTime)
    {
        if (burns.IsDue)
        {
            Hit(target!);
            foreach (var enemy in targets)
                Hit(enemy);
            burns.Next();
        }
        if (burns.IsOver)
            End();
        burns.Pass(deltaTime);
    }

    void Hit(ITarget enemy) => Strike(enemy, BaseDamage * Data.DamageMultiplier, DamageCause.AoEDamage);
}
