/*
 * Sets up a series of shots for the base class, and tells it whom to aim at and what each launch
 * and hit does.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>A series of hits, each on the enemy that is worth most at that moment.</summary>
public sealed class LaserFocusSpecialAbility : AimedSeries<LaserFocusSpecialAbilityData>
{
    /// <summary>
    /// Level adds only whole shots to the number.
    /// </summary>
    public LaserFocusSpecialAbility(AbilityUse use) : base(use) =>
        Shots = TickSeries.Within(Data.Time, Data.DamageNumber + WholeSteps(Data.LevelScaling), Data.DamageDelay);

    protected override TickSeries Shots { get; }

    /// <summary>
    /// If the best one can't be targeted, no second best is tried.
    /// </summary>
    protected override ITarget? ChooseTarget() =>
        FindBest(Enemies, Data.TargetingType) is { TargetableBySpecial: true } best ? best : null;

    protected override void Launch(ITarget target)
    {
        Fire();
        Mark(target, DamageCause.LaserFocus);
    }

    protected override void Hit(ITarget target) =>
        Strike(target, BaseDamage * Data.DamageMultiplier, DamageCause.LaserFocus);
}
