/*
 * Holds the exact texts by which table rows name the kind of an ability. SpecialAbilityData.Read
 * matches a row's type against them, and the data classes pass them to their base class as
 * AbilityType. They must stay constants, because switch patterns accept nothing else, and two with
 * the same text would make the second arm unreachable and fail to compile. The comparison minds
 * case and underscores, so changing a value here without the tables leaves the abilities of that
 * kind without numbers.
 */
namespace Kelvarn.Definitions;

/// <summary>The names of all kinds of hero abilities in the tables.</summary>
public static class SpecialAbilityType
{
    public const string Bombing = "bombing";
    public const string Strafing = "strafing";
    public const string Shield = "shield";
    public const string Poison = "poison";
    /// <summary>
    /// One word without an underscore, unlike "frost_missiles": a row that says "wolf_pack" would
    /// fall through to the null arm of SpecialAbilityData.Read.
    /// </summary>
    public const string WolfPack = "wolfpack";
    public const string Heal = "heal";
    public const string Overload = "overload";
    public const string Relentless = "relentless";
    public const string Scattershot = "scattershot";
    public const string Deadeye = "deadeye";
    public const string Deathblow = "deathblow";
    public const string PrecisionStrikes = "precision_strikes";
    public const string SingleAttack = "single_attack";
    public const string Exterminate = "exterminate";
    public const string LaserFocus = "laserfocus";
    public const string Thunderstorm = "thunderstorm";
    public const string ChargingPhalanx = "charging_phalanx";
    public const string InfernoDance = "inferno_dance";
    public const string CrowdControl = "crowd_control";
    public const string Smoke = "smoke";
    public const string SneakAttack = "sneak_attack";
    public const string Reflector = "reflector";
    public const string Overkill = "overkill";
    public const string Defender = "defender";
    public const string FrostMissiles = "frost_missiles";
    public const string ScumSlinger = "scum_slinger";
    public const string DesertGuardian = "desert_guardian";
    public const string ScrapHeap = "scrap_heap";
    public const string TroopSpawn = "troop_spawn";
    public const string TargetingHeal = "targeting_heal";
    public const string Lockdown = "lockdown";
    public const string AmmoDump = "ammo_dump";
    public const string DamageBuff = "damage_buff";
    public const string DeathDoor = "death_door";
    public const string CounterProtection = "counter_protection";
    public const string AoEDamage = "aoe_damage";
    public const string CriticalChanceBuff = "critical_chance_buff";
    public const string DamageWave = "damage_wave";
    /// <summary>
    /// The value differs from the member's name in spelling and in word order, so the text can't be
    /// worked out from the name by changing case. Search for both when tracing this kind.
    /// </summary>
    public const string RectagleAreaDamage = "rectangle_damage_area";
    public const string ChokingFog = "choking_fog";
    public const string DamageOverTime = "damage_over_time";
    public const string DrainCharge = "drain_charge";
    public const string AttackSpeedDebuff = "attack_speed_debuff";
    public const string ArcticBlast = "arctic_blast";
    public const string Berserker = "berserker";
    public const string TrapAbility = "trap_ability";
    public const string FlameDrop = "flame_drop";
    public const string ChargedDamage = "charged_damage";
}
