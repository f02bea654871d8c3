/*
 * Tags each Buff with the kind of effect that its target's Buff method receives beside amount and
 * owner.
 */
namespace Kelvarn.AI.Buffs;

public enum BuffType
{
    Unknown,
    OnFire,
    SmokeScreen,
    SmokeBlinding,
    Heal,
    HealFlat,
    ProtectionPercent,
    Speed,
    Damage,
    DamageModifier,
    Armor,
    Stun,
    CriticalChangeAdditive,
    CriticalChanceModifier,
    FireRateModifier,
    Freezing,
    Invincible,
    TurnSpeed,
}
