namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>Aircraft come over the field several times. Before each pass its targets are chosen.</summary>
public sealed class StrafingSpecialAbility : AirRaid<StrafingSpecialAbilityData>
{
    readonly TickSeries passes;

    public StrafingSpecialAbility(AbilityUse use) : base(use, DamageCause.StrafingRun) =>
        passes = GrowingSeries(Data.HitTime, Data.Hits, Data.LevelScaling, Data.DamageDelay);

    public override void Update(float deltaTime)
    {
        if (passes.IsOver)
        {
            End();
            return;
        }
        passes.Pass(deltaTime);
        if (!HasTargets && passes.IsNear)
            Choose(Data.Targets, Data.TargetingType, Data.DamageType);
        if (!passes.IsDue)
            return;
        Attack(Data.DamageRadius);
        passes.Next();
    }

    // Protection that is given back begins anew to count what it keeps off.
    protected override void Hit(ITarget target, DamageCause cause)
    {
        if (target is not PlatoonEntity platoon)
            return;
        var protection = platoon.ProtectionPercent;
        platoon.Buff(BuffType.ProtectionPercent, Data.IgnoringProtection ? 0 : protection, Hero.Id);
        Strike(platoon, BaseDamage * Data.DamageMultiplier, cause);
        platoon.Buff(BuffType.ProtectionPercent, protection, Hero.Id);
    }
}
