namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>A blow that takes all the health of whoever has little left. Only protection can save it.</summary>
public sealed class DeathBlowSpecialAbility(AbilityUse use)
    : SingleBlow<DeathBlowSpecialAbilityData>(use, DamageCause.DeathBlow)
{
    protected override float Delay => Data.DamageDelay;

    protected override float GetDamage(ITarget target) =>
        target.HealthPercentage <= Data.KillPercent ? target.Health : BaseDamage * Data.DamageMultiplier;
}
