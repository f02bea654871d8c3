/*
 * Spreads a fixed total of healing over a series of ticks, choosing an allied troop ahead of each
 * one and healing it when the tick is due.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>Several heals, each for the troop that needs it most at that moment.</summary>
public sealed class WolfPackSpecialAbility : SpecialAbility<WolfPackSpecialAbilityData>
{
    readonly TickSeries heals;
    readonly float heal;

    ITarget? chosen;

    public WolfPackSpecialAbility(AbilityUse use) : base(use)
    {
        heals = GrowingSeries(Data.TickTime, Data.Ticks, Data.LevelScaling, lead: Data.HealDelay);
        // More ticks make each one smaller: a total of 1000 over 5 gives 200.
        heal = FullHealth * Data.HealMultiplier / heals.Count;
    }

    public override void Update(float deltaTime)
    {
        if (heals.IsOver)
        {
            End();
            return;
        }
        heals.Pass(deltaTime);
        if (chosen is null && heals.IsNear)
            Choose();
        if (!heals.IsDue)
            return;
        if (chosen is not null)
            Heal(chosen, heal);
        // A tick without a troop still counts; clearing the choice makes the next tick search
        // afresh.
        chosen = null;
        heals.Next();
    }

    void Choose()
    {
        chosen = FindHurt(Allies, Hero.Position).Find(static ally => TargetableCategory.IsTroop(ally.TargetCategory));
        if (chosen is not null)
            Mark(chosen, DamageCause.WolfPack);
    }
}
