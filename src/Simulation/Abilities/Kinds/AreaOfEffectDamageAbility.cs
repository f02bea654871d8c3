namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>Strikes one enemy hard and everybody around it more lightly, several times. The hero aims only once.</summary>
public sealed class AreaOfEffectDamageAbility(AbilityUse use) : SpecialAbility<AreaOfEffectDamageAbilityData>(use)
{
    readonly List<ITarget> surroundings = [];

    ITarget? target;
    float lifeTime;
    float sinceTick;
    int ticks;
    bool hasAimed;

    public override void Update(float deltaTime)
    {
        if (target is null)
        {
            Search();
            return;
        }
        if (lifeTime > Data.WindupDelay)
            Work(target);
        lifeTime += deltaTime;
        sinceTick += deltaTime;
    }

    void Search()
    {
        if (FindBest(Enemies, Data.TargetingType) is not { TargetableBySpecial: true } best)
        {
            End();
            return;
        }
        target = best;
        surroundings.AddRange(FindExposed(best.Position, Data.DamageRadius));
        Fire();
        Weapon.AimAt(best);
    }

    void Work(ITarget target)
    {
        if (!hasAimed && Hero.Weapon.IsAimed())
        {
            hasAimed = true;
            Tick(target);
            Weapon.Release();
            Mark(target, DamageCause.AoEDamage);
            return;
        }
        // A hero that doesn't get to aim strikes all the same, only later.
        if (ticks < Data.DamageTicks && sinceTick > Data.DamageDuration / Data.DamageTicks)
            Tick(target);
        if (ticks >= Data.DamageTicks)
            End();
    }

    // The target stands in its own surroundings and is hit for both.
    void Tick(ITarget target)
    {
        sinceTick = 0;
        ticks++;
        Strike(target, BaseDamage * Data.DamageMultiplier, DamageCause.AoEDamage);
        foreach (var enemy in surroundings)
            Strike(enemy, BaseDamage * Data.SecondaryDamageMultiplier, DamageCause.AoEDamage);
    }
}
