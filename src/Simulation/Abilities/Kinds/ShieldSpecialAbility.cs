/*
 * Gives a protection buff to the best ranked allies, the hero or both, as the data asks. This
 * happens in the constructor, before any Update. Update then renews the buff until Duration is
 * reached and ends the ability.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.Definitions;

/// <summary>Protects some allies, the hero or both for a while.</summary>
public sealed class ShieldSpecialAbility : SpecialAbility<ShieldSpecialAbilityData>
{
    readonly LastingBuff shield;
    readonly float protection;

    float time;

    public ShieldSpecialAbility(AbilityUse use) : base(use)
    {
        shield = Lasting(BuffType.ProtectionPercent);
        protection = Data.BasePercent + Data.LevelScaling * Level;
        // ProtectAllies counts down and stops at exactly 0. Started with 0 it would step to -1 and
        // go through all the allies.
        if (Data.AllyNum > 0)
            ProtectAllies();
        if (Data.Self)
            shield.Give(Hero, protection);
    }

    public override void Update(float deltaTime)
    {
        if (time >= Data.Duration)
        {
            End();
            return;
        }
        time += deltaTime;
        shield.Renew(protection);
    }

    void ProtectAllies()
    {
        var left = Data.AllyNum;
        foreach (var ally in FindRanked(Allies, Data.TargetingType))
        {
            // Skipped allies don't use up a place.
            if (ally.Id == Hero.Id || !ally.TargetableBySpecial)
                continue;
            shield.Give(ally, protection);
            Mark(ally, DamageCause.ArmorUp);
            if (--left == 0)
                return;
        }
    }
}
