namespace Kelvarn.AI.Platoons;

using System.Numerics;
using Kelvarn.AI.Buffs;
using Kelvarn.AI.Events;

/// <summary>
/// What effects do to a platoon. It keeps no list of them: each sets one state, the last one wins, and whoever set a state
/// gives the neutral value when the effect ends.
/// </summary>
public sealed partial class PlatoonEntity
{
    readonly float initialCriticalChance;
    readonly float initialTurnSpeed;

    bool hidden;
    bool stunned;
    bool invincible;

    // 1, or less while it is freezing.
    float mobility = 1;
    float fireRateModifier = 1;

    public bool Targetable => !hidden && !IsDead;

    public bool Blinded { get; private set; }

    /// <summary>Neither moves nor fires nor changes its target. Whoever is frozen through stays so when a stun ends: a vehicle that
    /// cannot steer would drive off the field.</summary>
    public bool Stunned => stunned || mobility <= 0;

    /// <summary>The share of each hit that is kept off.</summary>
    public float ProtectionPercent { get; private set; }

    public void Buff(BuffType buffType, float amount, AIGuid owner)
    {
        var isOn = amount > float.Epsilon;
        switch (buffType)
        {
            case BuffType.OnFire:
                Burn(amount, owner);
                break;
            case BuffType.Damage:
                Burn(amount * maxHealth, owner);
                break;
            case BuffType.Heal when !IsDead:
                Heal(amount * maxHealth);
                break;
            case BuffType.HealFlat when !IsDead:
                Heal(amount);
                break;
            case BuffType.SmokeScreen:
                hidden = isOn;
                break;
            case BuffType.SmokeBlinding:
                Blinded = amount >= 1;
                Weapon.UpdateMissProbability(Blinded ? 1 : Weapon.InitialMissProbability);
                break;
            case BuffType.ProtectionPercent:
                ProtectionPercent = amount;
                if (isOn)
                    AbsorbedDamage = 0;
                break;
            case BuffType.Invincible:
                invincible = isOn;
                break;
            case BuffType.Stun:
                stunned = isOn;
                break;
            case BuffType.Freezing:
                Freeze(amount);
                break;
            case BuffType.DamageModifier:
                Weapon.Ammo.UpdateDamageModifier(amount);
                break;
            case BuffType.CriticalChangeAdditive:
                Weapon.UpdateCriticalChance(initialCriticalChance + amount);
                break;
            case BuffType.CriticalChanceModifier:
                Weapon.UpdateCriticalChance(initialCriticalChance * amount);
                break;
            case BuffType.FireRateModifier:
                fireRateModifier = amount;
                break;
            case BuffType.TurnSpeed:
                Weapon.TurnSpeed = isOn ? amount : initialTurnSpeed;
                break;
        }
    }

    void Burn(float amount, AIGuid owner) => Damage(
        new Damage(amount, owner, -Vector3.UnitY, DamageCause.Fire, DamageCategory.Missile, DamageType.SimpleDamage, false, 1));

    void Freeze(float amount)
    {
        mobility = Math.Max(0, 1 - amount);
        pathTraverser.UpdateSpeedModifier(mobility);
        stunned = mobility <= 0;
    }
}
