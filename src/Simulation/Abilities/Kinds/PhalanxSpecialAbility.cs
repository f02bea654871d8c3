/*
 * Runs two effects side by side on one clock: a protection buff for the allies and a series of
 * blows on one enemy. The first Update chooses both sides, and those choices stay fixed. Protect
 * starts at DelayAbility and Rain at DamageDelay, and the ability ends when both have run out.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.Definitions;

/// <summary>Protects the whole side for a while, and rains blows on one enemy.</summary>
public sealed class PhalanxSpecialAbility : SpecialAbility<PhalanxAbilityData>
{
    readonly LastingBuff shield;
    readonly TickSeries blows;
    readonly List<ITarget> allies = [];

    ITarget? enemy;
    bool hasChosen;
    bool hasProtected;
    float time;

    public PhalanxSpecialAbility(AbilityUse use) : base(use)
    {
        shield = Lasting(BuffType.ProtectionPercent);
        blows = TickSeries.Within(Data.DamageDuration, Data.DamageNumber);
    }

    public override void Update(float deltaTime)
    {
        if (!hasChosen)
            Choose();
        if (time >= Data.DelayAbility)
            Protect(deltaTime);
        if (time >= Data.DamageDelay && !blows.IsOver)
            Rain(deltaTime);
        time += deltaTime;
        // The shield is inactive before it is given as well, so hasProtected is needed to tell
        // "not yet" from "no longer".
        if (hasProtected && !shield.IsActive && blows.IsOver)
            End();
    }

    void Choose()
    {
        // A flag, since a search may rightly leave no allies and no enemy, and must not be
        // repeated for that.
        hasChosen = true;
        foreach (var ally in FindWithin(Allies, Hero.Position))
        {
            if (!ally.TargetableBySpecial)
                continue;
            allies.Add(ally);
            Mark(ally, DamageCause.PhalanxAlly);
        }
        enemy = FindBest(Enemies, Data.TargetingType);
    }

    void Protect(float deltaTime)
    {
        if (!hasProtected)
        {
            hasProtected = true;
            foreach (var ally in allies)
            {
                // With BasePercent 0.2, a scaling of 0.01 and level 10, the protection is 0.3.
                shield.Give(
                    ally,
                    Data.BasePercent + Data.BasePercentLevelScaling * Level,
                    Data.ShieldDuration + Data.ShieldDurationLevelScaling * Level);
            }
        }
        shield.Update(deltaTime);
    }

    void Rain(float deltaTime)
    {
        blows.Pass(deltaTime);
        if (!blows.IsDue)
            return;
        // Moves on before the check for an enemy, so that the series runs out and the ability can
        // end even with nobody to hit.
        blows.Next();
        if (enemy is null)
            return;
        Strike(enemy, BaseDamage * Data.DamageMultiplier, DamageCause.PhalanxEnemy);
        Mark(enemy, DamageCause.PhalanxEnemy);
    }
}
