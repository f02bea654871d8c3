/*
 * Strengthens the hero and its allies after a wind-up and has them fire extra shots one by one.
 * The first step past the wind-up picks who takes part. From then on each step renews their buff
 * and, once per interval, gives the next in the list a turn, until the duration is over.
 */
namespace Kelvarn.AI.Abilities;

using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;
using Kelvarn.AI.Platoons;
using Kelvarn.Definitions;

/// <summary>All allies hit harder for a while, and in turn each fires a shot beyond its own.</summary>
public sealed class AmmoDumpSpecialAbility : SpecialAbility<AmmoDumpSpecialAbilityData>
{
    readonly LastingBuff strength;
    readonly List<PlatoonEntity> allies = [];

    float lifeTime;
    float lastShot;
    int next;

    public AmmoDumpSpecialAbility(AbilityUse use) : base(use) => strength = Lasting(BuffType.DamageModifier);

    public override void Update(float deltaTime)
    {
        lifeTime += deltaTime;
        if (lifeTime < Data.WinupDelay)
            return;
        // Choose puts the hero in first, so the list is not empty afterwards: this runs once, and
        // the remainder below never divides by zero.
        if (allies.Count == 0)
            Choose();
        strength.Renew(1 + Data.DamageMultiplier);
        if (lifeTime >= Data.WinupDelay + Data.Duration)
        {
            End();
        }
        else if (lifeTime - lastShot >= Data.DamageInterval)
        {
            // The turn is used up even when the ally can't fire. With three allies and an interval
            // of 0.5, each gets one every 1.5.
            lastShot = lifeTime;
            Shoot(allies[next]);
            next = (next + 1) % allies.Count;
        }
    }

    // Heroes whose own ability is at work are left alone.
    void Choose()
    {
        Add(Hero);
        foreach (var ally in FindHurt(Allies, Hero.Position))
        {
            if (ally is not PlatoonEntity { TargetableBySpecial: true } platoon || Use.Abilities.IsAbilityActive(ally.Id))
                continue;
            Add(platoon);
            Mark(ally, DamageCause.AmmoDumpAlly);
        }
    }

    void Add(PlatoonEntity platoon)
    {
        allies.Add(platoon);
        strength.Give(platoon, 1 + Data.DamageMultiplier);
    }

    void Shoot(PlatoonEntity ally)
    {
        if (ally is { IsDead: false, Weapon: { Disabled: false, Target: not null } weapon } && weapon.IsAimed() && weapon.Fire())
            Raise(new PlatoonMemberEvent(ally.Members[0].Id, PlatoonMemberEventType.OnWeaponFired));
    }
}
