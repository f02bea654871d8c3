/*
 * Finds the enemy heroes, strikes them all once after the delay, and then repeats a lighter blow
 * with each tick of the series. Update does at most one of these in a step: the opening blow, a
 * tick or the end.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>One blow on all enemy heroes, and several lighter ones after it.</summary>
public sealed class ExterminateSpecialAbility : SpecialAbility<ExterminateSpecialAbilityData>
{
    readonly List<ITarget> heroes = [];
    readonly TickSeries hits;

    float lifeTime;
    bool hasOpened;

    public ExterminateSpecialAbility(AbilityUse use) : base(use) =>
        hits = GrowingSeries(Data.TickTime, Data.Ticks, Data.LevelScaling);

    public override void Update(float deltaTime)
    {
        // Repeated while no hero has been found; once there is one, the group stays as it is.
        if (heroes.Count == 0)
            Search();
        lifeTime += deltaTime;
        if (lifeTime < Data.DamageDelay)
            return;
        if (hits.IsOver)
        {
            End();
        }
        else if (!hasOpened)
        {
            hasOpened = true;
            Hit(Data.DamageMultiplier);
        }
        else
        {
            // The series gets no time before the opening blow, so the first light hit comes a
            // tick's wait after it.
            hits.Pass(deltaTime);
            if (!hits.IsDue)
                return;
            Hit(Data.DamagePerTickMultiplier);
            hits.Next();
        }
    }

    void Search()
    {
        foreach (var enemy in FindWithin(Enemies, Hero.Position))
        {
            if (enemy.TargetCategory != TargetableCategory.Hero)
                continue;
            heroes.Add(enemy);
            Mark(enemy, DamageCause.Exterminate);
        }
    }

    void Hit(float multiplier)
    {
        foreach (var hero in heroes)
            Strike(hero, BaseDamage * multiplier, DamageCause.Exterminate);
    }
}
