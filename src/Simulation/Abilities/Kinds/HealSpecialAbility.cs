/*
 * Collects and marks the hurt troops, then heals them all in one go when the delay is over and
 * ends.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>One heal for all hurt troops.</summary>
public sealed class HealSpecialAbility(AbilityUse use) : SpecialAbility<HealSpecialAbilityData>(use)
{
    readonly List<ITarget> hurt = [];

    float time;

    public override void Update(float deltaTime)
    {
        // Searched again while nobody is hurt; troops hurt after the first find are left out.
        if (hurt.Count == 0)
            Choose();
        time += deltaTime;
        if (time < Data.DamageDelay)
            return;
        // The same amount is asked for each troop, whatever it has lost.
        foreach (var troop in hurt)
            Heal(troop, FullHealth * Data.HealMultiplier);
        End();
    }

    void Choose()
    {
        foreach (var ally in FindWithin(Allies, Hero.Position))
        {
            if (ally.HealthPercentage >= 1 || !TargetableCategory.IsTroop(ally.TargetCategory))
                continue;
            hurt.Add(ally);
            Mark(ally, DamageCause.TargetingHeal);
        }
    }
}
