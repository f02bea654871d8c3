/*
 * Damages a fixed group of enemy troops at intervals, after an initial delay. Choose gathers and
 * marks them, and the tick series, sized in the constructor from data and level, decides when
 * Update strikes them all. The ability ends on the update after the last tick.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.Definitions;

/// <summary>Wears down every enemy troop. Heroes are immune.</summary>
public sealed class PoisonSpecialAbility : SpecialAbility<PoisonSpecialAbilityData>
{
    readonly TickSeries hits;
    readonly List<ITarget> troops = [];

    float delay;

    public PoisonSpecialAbility(AbilityUse use) : base(use) => hits = TickSeries.Within(
        Data.TickTime + Data.LevelScaling * Level, Data.Ticks + WholeSteps(Data.LevelScaling));

    public override void Update(float deltaTime)
    {
        // Repeated while no troops are found. The delay and the ticks run on meanwhile, so troops
        // found late suffer just the ticks that are left.
        if (troops.Count == 0)
            Choose();
        delay += deltaTime;
        if (delay < Data.DamageDelay)
            return;
        if (hits.IsOver)
        {
            End();
            return;
        }
        hits.Pass(deltaTime);
        if (!hits.IsDue)
            return;
        hits.Next();
        foreach (var troop in troops)
            Strike(troop, BaseDamage * Data.DamagePerTickMultiplier, DamageCause.TroopPoison);
    }

    void Choose()
    {
        foreach (var enemy in FindWithin(Enemies, Hero.Position))
        {
            if (!TargetableCategory.IsTroop(enemy.TargetCategory))
                continue;
            troops.Add(enemy);
            Mark(enemy, DamageCause.TroopPoison);
        }
    }
}
