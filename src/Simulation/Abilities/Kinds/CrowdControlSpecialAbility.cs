/*
 * Picks its targets first, strikes them all in one update once the delay has passed, and then
 * stays alive only as long as a stun it gave is active. Update moves from the first stage to the
 * second through hasStruck, which is never reset.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.Definitions;

/// <summary>Strikes a few enemies and stuns some of them. The hero holds its fire until the last one is awake again.</summary>
public sealed class CrowdControlSpecialAbility : SpecialAbility<CrowdControlSpecialAbilityData>
{
    readonly LastingBuff stun;
    readonly List<ITarget> enemies = [];

    bool hasStruck;
    float time;

    public CrowdControlSpecialAbility(AbilityUse use) : base(use) => stun = Lasting(BuffType.Stun);

    public override void Update(float deltaTime)
    {
        if (hasStruck)
        {
            stun.Update(deltaTime);
        }
        else
        {
            // An empty choice is tried again at each update until the delay is over.
            if (enemies.Count == 0)
                Choose();
            time += deltaTime;
            if (time < Data.DamageDelay)
                return;
            StrikeAll();
        }
        // Also reached right after the strike, so the ability ends at once if nobody was stunned.
        if (!stun.IsActive)
            End();
    }

    void Choose()
    {
        foreach (var enemy in FindRanked(Enemies, Data.TargetingType))
        {
            if (enemies.Count >= Data.Targets)
                return;
            if (enemy.TargetCategory != TargetableCategory.Fortification)
                enemies.Add(enemy);
        }
    }

    void StrikeAll()
    {
        hasStruck = true;
        Weapon.Take();
        var chance = Data.BaseStun + Data.StunLevelScale * Level;
        foreach (var enemy in enemies)
        {
            // Someone chosen at the start may have died during the delay.
            if (enemy.IsDead)
                continue;
            Strike(enemy, BaseDamage * Data.DamageMultiplier, DamageCause.CrowdControl);
            // Each enemy gets a roll of its own: a base of 0.3 and a scale of 0.02 at level 10
            // give a chance of 0.5.
            if (Use.Battlefield.Random.Value > chance)
                continue;
            Mark(enemy, DamageCause.CrowdControl);
            stun.Give(enemy, 1, Data.StunSeconds + Data.StunSecondsLevelScale * Level);
        }
    }
}
