/*
 * Fires a growing series of critical hits through the base class, which uses ChooseTarget, Launch
 * and Hit. Update steps in only when the series is over, to restart it if the last one hit is
 * dead.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>A series of critical hits on whoever is hurt most. One whose last hit kills may begin anew.</summary>
public sealed class DeadEyeSpecialAbility : AimedSeries<DeadEyeSpecialAbilityData>
{
    ITarget? lastTarget;

    public DeadEyeSpecialAbility(AbilityUse use) : base(use) =>
        Shots = GrowingSeries(Data.Time, Data.DamageNumbers, Data.LevelScaling, Data.DamageDelay);

    protected override TickSeries Shots { get; }

    public override void Update(float deltaTime)
    {
        // A restart takes up this update; the base class goes on with the new series at the next
        // one.
        if (Shots.IsOver && Data.ContinueKill && lastTarget is { IsDead: true })
            Shots.Restart();
        else
            base.Update(deltaTime);
    }

    /// <summary>
    /// Only the first in the list counts: if it can't be targeted, there is no target, even if
    /// others could be.
    /// </summary>
    protected override ITarget? ChooseTarget() =>
        FindHurt(Enemies, Hero.Position) is [{ TargetableBySpecial: true } worst, ..] ? worst : null;

    protected override void Launch(ITarget target) => Fire();

    protected override void Hit(ITarget target)
    {
        lastTarget = target;
        var damage = BaseDamage * Data.CriticalDamageMultiplier * Data.DamageMultiplier;
        Strike(target, damage, DamageCause.DeadEye, DamageType.CriticalDamage);
        Mark(target, DamageCause.DeadEye);
    }
}
