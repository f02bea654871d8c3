/*
 * Makes the chosen allies invincible and watches their hit counters, so that those who were hit
 * can shoot back. The first update chooses them; each later one renews the protection until the
 * duration, which grows with level, has run out. The choice is made once, even if it finds nobody.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>A few allies can't be destroyed for a while, and return the fire.</summary>
public sealed class DeathDoorSpecialAbility : SpecialAbility<DeathDoorSpecialAbilityData>
{
    readonly LastingBuff protection;
    /// <summary>
    /// The hit count is the one seen at the last check; a different count means new hits.
    /// </summary>
    readonly List<(PlatoonEntity Ally, int KnownHits)> chosen = [];

    bool hasChosen;
    float time;
    float lastCheck;

    public DeathDoorSpecialAbility(AbilityUse use) : base(use) => protection = Lasting(BuffType.Invincible);

    public override void Update(float deltaTime)
    {
        if (!hasChosen)
            Choose();
        time += deltaTime;
        if (time >= Data.Duration + Data.DurationLevelScaling * Level)
        {
            End();
            return;
        }
        protection.Renew(1);
        // The interval runs from check to check, whether anybody fired or not.
        if (time - lastCheck >= Data.MinimumTimeBetweenShots)
            ReturnFire();
    }

    void Choose()
    {
        hasChosen = true;
        foreach (var ally in FindRanked(Allies, Data.TargetingType))
        {
            if (ally is not PlatoonEntity { TargetableBySpecial: true } platoon)
                continue;
            chosen.Add((platoon, platoon.ReceivedHits));
            protection.Give(platoon, 1);
            Mark(platoon, DamageCause.DamageBuff);
            // No number means all of them.
            if (chosen.Count == Data.NumTarget)
                return;
        }
    }

    // One shot, however many hits there were.
    void ReturnFire()
    {
        lastCheck = time;
        for (var i = 0; i < chosen.Count; i++)
        {
            // With an interval of 0.5 seconds, three hits in that time lead to one shot.
            var (ally, knownHits) = chosen[i];
            if (ally.ReceivedHits == knownHits)
                continue;
            // Noted before the weapon is looked at, so hits taken while it can't fire are not
            // answered later.
            chosen[i] = (ally, ally.ReceivedHits);
            if (ally.Weapon is { Disabled: false, Target: not null } weapon && weapon.IsAimed())
                weapon.Fire();
        }
    }
}
