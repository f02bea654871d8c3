/*
 * Supplies what sets this series of aimed shots apart: its timing, a random pick among the exposed
 * enemies, the firing and the damage. AimedSeries calls these parts.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>A series of hits, each on any enemy.</summary>
public sealed class ScatterSpecialAbility : AimedSeries<ScatterSpecialAbilityData>
{
    public ScatterSpecialAbility(AbilityUse use) : base(use) =>
        Shots = GrowingSeries(Data.Time, Data.DamageNumbers, Data.LevelScaling, Data.DamageDelay);

    protected override TickSeries Shots { get; }

    protected override bool NeedsTarget => true;

    protected override ITarget? ChooseTarget()
    {
        // Looked up anew on each call, so the same enemy can be picked repeatedly. Null means that
        // nobody is exposed.
        var enemies = FindExposed(Hero.Position);
        return enemies.Count > 0 ? enemies[Use.Battlefield.Random.Range(0, enemies.Count)] : null;
    }

    protected override void Launch(ITarget target) => Fire([target]);

    protected override void Hit(ITarget target)
    {
        Mark(target, DamageCause.ScatterShot);
        Strike(target, BaseDamage * Data.DamageMultiplier, DamageCause.ScatterShot);
    }
}
