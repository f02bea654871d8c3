namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>A blow that grows with every enemy that the hero's ability has destroyed in this battle.</summary>
public sealed class ScrapHeapSpecialAbility(AbilityUse use)
    : SingleBlow<ScrapHeapSpecialAbilityData>(use, DamageCause.ScrapHeap)
{
    protected override float Delay => Data.DamageDelay;

    protected override float GetDamage(ITarget target) =>
        BaseDamage * Data.DamageMultiplier * (1 + Data.BonusDamageMultiplier * CountKills());

    int CountKills() => Use.Battalion.GetKills().TryGetValue(Hero.Id, out var victims)
        ? victims.Count(static victim => victim.KillerDamageCategory == DamageCategory.SpecialAbility)
        : 0;
}
