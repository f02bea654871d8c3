/*
 * Damages the enemies found in a rectangle ahead of the hero in evenly spaced ticks. Search fixes
 * the group once and ends the ability if it is empty; a filled list is also the sign that the
 * search is done. After the wind-up Work deals the ticks that have fallen due, and Update makes up
 * the rest when the time is over.
 */
namespace Kelvarn.AI.Abilities;

using System.Numerics;
using Kelvarn.AI.AIMath;
using Kelvarn.Definitions;

/// <summary>Strikes all enemies that stand in a field before the hero, several times, wherever they go meanwhile.</summary>
public sealed class RectangleDamageAbility(AbilityUse use) : SpecialAbility<RectagleDamageAbilityData>(use)
{
    readonly List<ITarget> targets = [];

    float lifeTime;
    float sinceTick;
    int ticks;

    public override void Update(float deltaTime)
    {
        if (targets.Count == 0)
        {
            Search();
            return;
        }
        if (lifeTime >= Data.WindupDelay)
            Work(deltaTime);
        // With DamageTicks 5 and four dealt so far, one more is struck here before the end.
        if (lifeTime >= Data.WindupDelay + Data.DamageDuration)
        {
            // The last one would fall behind the end by the length of a step or two.
            Tick(Data.DamageTicks - ticks);
            End();
        }
        lifeTime += deltaTime;
    }

    void Search()
    {
        var centre = Hero.Position + Data.DamageAreaDistance * Vector3Utility.NormalizeOr(Hero.Direction, Vector3.Zero);
        Use.TargetLocator.FindTargetsInPolygon(GetCorners(centre), Enemies, targets);
        targets.RemoveAll(static target => !target.TargetableBySpecial);
        if (targets.MinBy(target => Vector3.Distance(target.Position, centre)) is not { } closest)
        {
            End();
            return;
        }
        Fire(targets);
        Mark(closest, DamageCause.RectangleDamage, centre - closest.Position);
        Weapon.Take();
    }

    // Its sides follow the field, not the hero.
    Vector3[] GetCorners(Vector3 centre)
    {
        var (x, z) = (Vector3.UnitX * Data.DamageAreaWidth / 2, Vector3.UnitZ * Data.DamageAreaDepth / 2);
        // The corners go round the edge in order; swapping two neighbours would make the sides
        // cross. A width of 8 and a depth of 4 put them 4 to either side of the centre and 2
        // before and behind it.
        return [centre - x + z, centre + x + z, centre + x - z, centre - x - z];
    }

    void Work(float deltaTime)
    {
        var interval = Data.DamageDuration / Data.DamageTicks;
        // A DamageDuration of 0 gives an interval of 0, which must not be divided by. All ticks
        // then fall in the closing step of Update.
        if (interval > 0 && sinceTick >= interval)
        {
            // A long update can owe several ticks. With an interval of 0.5 and 1.2 passed, two are
            // struck and 0.2 is carried over.
            var due = (int)(sinceTick / interval);
            sinceTick -= interval * due;
            Tick(due);
        }
        else
        {
            sinceTick += deltaTime;
        }
    }

    void Tick(int times)
    {
        ticks += times;
        for (var i = 0; i < times; i++)
        {
            foreach (var target in targets)
                Strike(target, BaseDamage * Data.DamageMultiplier, DamageCause.RectangleDamage);
        }
    }
}
