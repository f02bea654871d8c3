/*
 * Chooses a fixed group of enemies by the hero's own weapon settings, waits for the windup, and
 * then strikes the whole group each time the tick series is due. Begin fills the list and takes
 * the weapon; Wear runs the series and ends the ability when it is over.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>Hits a few enemies again and again.</summary>
public sealed class DamageOverTimeAbility : SpecialAbility<DamageOverTimeAbilityData>
{
    readonly TickSeries hits;
    readonly List<ITarget> enemies = [];

    bool isMarked;
    float time;

    public DamageOverTimeAbility(AbilityUse use) : base(use) =>
        hits = new TickSeries(TickSeries.CountIn(Data.Duration, Data.DamageInterval), Data.DamageInterval);

    public override void Update(float deltaTime)
    {
        if (enemies.Count == 0)
            Begin();
        if (enemies.Count == 0)
        {
            End();
            return;
        }
        if (time >= Data.WindupDelay)
            Wear(deltaTime);
        time += deltaTime;
    }

    void Begin()
    {
        // The weapon's targeting and attack type decide the ranking here, not the ability's data.
        var weapon = Use.OwnerData.WeaponData;
        foreach (var enemy in FindRanked(Enemies, weapon.TargetingType, weapon.AttackType))
        {
            if (enemies.Count >= Data.TargetCount)
                break;
            if (enemy.TargetableBySpecial)
                enemies.Add(enemy);
        }
        if (enemies.Count == 0)
            return;
        Weapon.Take();
        Fire(enemies);
    }

    // Either every enemy is marked once, or the first one at each hit.
    void Wear(float deltaTime)
    {
        if (!isMarked && !Data.TriggerInterval)
        {
            foreach (var enemy in enemies)
                Mark(enemy, DamageCause.DamageOverTime);
        }
        // Set in both modes, so the marking above can happen only on the first call.
        isMarked = true;
        // Checked before time passes, so the end comes on the update after the last hit.
        if (hits.IsOver)
        {
            End();
            return;
        }
        hits.Pass(deltaTime);
        if (!hits.IsDue)
            return;
        // Moves the series on before the strikes, so that this hit is counted once.
        hits.Next();
        foreach (var enemy in enemies)
            Strike(enemy, BaseDamage * Data.DamageMultiplier, DamageCause.DamageOverTime);
        if (Data.TriggerInterval)
            Mark(enemies[0], DamageCause.DamageOverTime);
    }
}
