/*
 * Damages the most powerful enemy that is no fortification, and blinds it for a time that grows
 * with the level. The first Update chooses, aims and fires, or ends the ability if there is
 * nobody. Aim then waits for the delay and for the weapon to point at the enemy, Throw applies the
 * effects, and Update runs the blindness down to the end.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.Definitions;

/// <summary>Throws smoke at the strongest enemy, which sees nothing for a while.</summary>
public sealed class SmokeAbility : SpecialAbility<SmokeAbilityData>
{
    readonly LastingBuff blindness;

    ITarget? enemy;
    bool isThrown;
    float time;

    public SmokeAbility(AbilityUse use) : base(use) => blindness = Lasting(BuffType.SmokeBlinding);

    public override void Update(float deltaTime)
    {
        if (enemy is null)
        {
            Begin();
            return;
        }
        if (!isThrown)
        {
            Aim(enemy);
            time += deltaTime;
            return;
        }
        blindness.Update(deltaTime);
        if (!blindness.IsActive)
            End();
    }

    void Begin()
    {
        foreach (var candidate in FindRanked(Enemies, Data.TargetingType))
        {
            // Power must be strictly greater, so among equals the one ranked first is kept.
            if (candidate.TargetCategory != TargetableCategory.Fortification
                && (enemy is null || candidate.Power > enemy.Power))
            {
                enemy = candidate;
            }
        }
        if (enemy is null)
        {
            End();
            return;
        }
        Weapon.AimAt(enemy);
        Fire([enemy]);
    }

    // It flies to the one it was meant for, whatever has become of it.
    void Aim(ITarget enemy)
    {
        // Matters before the throw alone. Once the smoke is thrown, the hero's death is not
        // checked here and the blindness runs on.
        if (Hero.IsDead)
            End();
        else if (time > Data.DelayAbility && Hero.Weapon.IsAimed())
            Throw(enemy);
    }

    void Throw(ITarget enemy)
    {
        isThrown = true;
        Strike(enemy, BaseDamage * Data.DamageMultiplier, DamageCause.BlidingSmoke);
        blindness.Give(enemy, 1, Data.Duration + Data.DurationLevelScaling * Level);
        Mark(enemy, DamageCause.BlidingSmoke);
        Weapon.Release();
    }
}
