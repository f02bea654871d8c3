/*
 * Waits out the wind-up, strikes one enemy for a damage fixed beforehand, then rests for
 * InactiveDuration before it ends.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>One blow, the harder the more health the hero has lost.</summary>
public sealed class BerserkerSpecialAbility : SpecialAbility<BerserkerSpecialAbilityData>
{
    readonly float damage;

    bool hasStruck;
    float time;
    float inactiveTime;

    /// <summary>
    /// Health counts as it is when the ability is made, not when the blow lands. With
    /// DamageMultiplier 1.5, BaseDamage 100, BonusDamage 2 and HealthPercentage 0.25 it is 150 * (1
    /// + 2 * 0.75) = 375.
    /// </summary>
    public BerserkerSpecialAbility(AbilityUse use) : base(use) =>
        damage = Data.DamageMultiplier * BaseDamage * (1 + Data.BonusDamage * (1 - Hero.HealthPercentage));

    public override void Update(float deltaTime)
    {
        if (hasStruck)
        {
            inactiveTime += deltaTime;
            if (inactiveTime >= Data.InactiveDuration)
                End();
            return;
        }
        time += deltaTime;
        if (time < Data.WindupDelay)
            return;
        // Set before the search, so without a fitting enemy the blow is lost, not tried again.
        hasStruck = true;
        var weapon = Use.OwnerData.WeaponData;
        if (FindBest(Enemies, weapon.TargetingType, weapon.AttackType) is not { TargetableBySpecial: true } enemy)
            return;
        Mark(enemy, DamageCause.Berserker);
        Strike(enemy, damage, DamageCause.Berserker);
    }
}
