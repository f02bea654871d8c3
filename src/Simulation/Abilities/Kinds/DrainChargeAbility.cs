/*
 * Chooses enemies by rank, drains their charge and strikes them once after the windup, then waits
 * out an inactive time before it ends. Begin fills the list and takes or aims the weapon,
 * hasStruck keeps Drain from running twice, and the HitOn setting decides whether the hits are
 * shown at the choice or at the drain.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>Critical hits on some enemy heroes, which lose a part of their charge. It may strike troops, too.</summary>
public sealed class DrainChargeAbility(AbilityUse use) : SpecialAbility<DrainChargeAbilityData>(use)
{
    // When its hits are shown.
    const string HitOnStartEvent = "start", HitOnEndEvent = "end";

    readonly List<ITarget> enemies = [];

    bool hasStruck;
    float time;

    public override void Update(float deltaTime)
    {
        if (enemies.Count == 0)
        {
            Begin();
            return;
        }
        // Strike and end are separate branches, so at least one more update follows the strike.
        if (time > Data.WindupDelay && !hasStruck)
        {
            hasStruck = true;
            foreach (var enemy in enemies)
                Drain(enemy);
        }
        else if (time > Data.WindupDelay + Data.InactiveDuration)
        {
            End();
        }
        time += deltaTime;
    }

    static bool IsHero(ITarget enemy) => enemy.TargetCategory == TargetableCategory.Hero;

    void Begin()
    {
        foreach (var enemy in FindRanked(Enemies, Data.TargetingType))
        {
            if (enemies.Count >= Data.TargetCount)
                break;
            // Without AffectTroops, whatever isn't a hero is passed over and takes up no place in
            // the count.
            if (!enemy.TargetableBySpecial || !(Data.AffectTroops || IsHero(enemy)))
                continue;
            enemies.Add(enemy);
            if (Data.HitOn == HitOnStartEvent)
            {
                Raise(new SpecialAbilityTargetedEvent(
                    Hero.Id, enemy.Id, Use.Definition.Key, DamageCause.DrainCharge));
            }
        }
        if (enemies.Count == 0)
        {
            End();
            return;
        }
        // A single target is aimed at; with several, the weapon is only taken.
        Fire();
        if (enemies.Count == 1)
            Weapon.AimAt(enemies[0]);
        else
            Weapon.Take();
    }

    void Drain(ITarget enemy)
    {
        var drain = Data.DrainAmount + Data.DrainAmountLevelStep * Level;
        // A hero's damage follows from the drain: 20 plus 2 per level is 30 at level 5, and a
        // multiplier of 10 makes it 300. Others are hurt by the troop base damage instead.
        var damage = Data.DamageMultiplier * (IsHero(enemy) ? drain : Data.TroopBaseDamage);
        if (enemy is PlatoonEntity)
            Strike(enemy, damage, DamageCause.DrainCharge, DamageType.CriticalDamage);
        // Only targets with an ability timer have charge to lose; this doesn't depend on the
        // strike above.
        if (Use.Abilities.TryGetAbilityTimer(enemy.Id, out var charge))
        {
            charge.ApplyDelta(-drain);
            // A hit charges whom it hurts; this one must not.
            charge.ApplyDamageTaken(-damage);
        }
        if (Data.HitOn == HitOnEndEvent)
            Mark(enemy, DamageCause.DrainCharge);
    }
}
