/*
 * Splashes the platoon the hero is aiming at, and hurt ones near it, at fixed intervals. Begin
 * builds the list once, or ends the ability if the weapon has no platoon as target; a filled list
 * tells Update that this is done. Sling marks the group on its first call and then splashes it
 * whenever the series is due, with a separate critical roll for each enemy.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>Splashes the hero's target and those around it again and again. Lower levels are hit critically more often.</summary>
public sealed class ScumSlingerAbility : SpecialAbility<ScumSlingerAbilityData>
{
    const float SplashRadius = 10;

    readonly TickSeries splashes;
    readonly List<PlatoonEntity> enemies = [];

    bool isMarked;
    float time;

    public ScumSlingerAbility(AbilityUse use) : base(use) =>
        splashes = new TickSeries(TickSeries.CountIn(Data.Duration, Data.TickInterval), Data.TickInterval);

    public override void Update(float deltaTime)
    {
        if (enemies.Count == 0)
        {
            Begin();
            return;
        }
        // Duration includes the wait for DamageDelay. With 5 and 1 about 4 seconds are left for
        // slinging, and splashes still open at the end are dropped.
        if (time >= Data.Duration)
            End();
        else if (time >= Data.DamageDelay)
            Sling(deltaTime);
        time += deltaTime;
    }

    void Begin()
    {
        if (Hero.Weapon.Target is not PlatoonEntity target)
        {
            End();
            return;
        }
        enemies.Add(target);
        foreach (var enemy in FindHurt(target.Role, target.Position, SplashRadius, healthWeight: 1))
        {
            // The hero's target is already counted, so a TargetCount of 3 adds at most two others.
            if (enemies.Count >= Data.TargetCount)
                break;
            if (enemy is PlatoonEntity platoon && platoon != target)
                enemies.Add(platoon);
        }
        Fire();
        Weapon.Take();
    }

    void Sling(float deltaTime)
    {
        if (!isMarked && Data.TargetCount > 0)
        {
            foreach (var enemy in enemies)
                Mark(enemy, DamageCause.ScumSlinger);
        }
        isMarked = true;
        if (splashes is { IsDue: true, IsOver: false })
        {
            splashes.Next();
            foreach (var enemy in enemies)
                Splash(enemy);
        }
        splashes.Pass(deltaTime);
    }

    void Splash(PlatoonEntity enemy)
    {
        var weapon = Use.OwnerData.WeaponData;
        // With a scaling of 0.02 and a boost of 0.05, level 10 against 7 adds 0.11. Against level
        // 14 the sum is -0.03, which counts as 0 below, so a higher enemy can't push the chance
        // under the weapon's own.
        var boost = (Level - enemy.Level) * Data.CriticalChanceLevelScaling + Data.CriticalChanceBoost;
        var isCritical = Use.Battlefield.Random.Value < weapon.CriticalChance + Math.Max(0, boost);
        Strike(
            enemy,
            Data.DamageMultiplier * (isCritical ? weapon.CriticalDamage : BaseDamage),
            DamageCause.ScumSlinger,
            isCritical ? DamageType.CriticalDamage : DamageType.SimpleDamage);
    }
}
