/*
 * Supplies one faction's collectible heroes as data: class, chassis, gun, sturdiness, and an
 * ability with its own settings. The entries carry neither a faction nor the mark of being
 * collectible, since All copies each of them with both set; other code should therefore read All
 * and not this list. All puts these fifteen after the other two factions, so their blueprints are
 * numbered 29 to 43. A hero's name is also the root of its row key, its ability key, its vehicle,
 * its blueprint and its localization key, so renaming one changes all of these, and two heroes
 * must not share a name.
 */
namespace Kelvarn.Content.Rules;

using static Ability;

/// <summary>Professionals with the best machines: heavy blows, storms and control over the enemy.</summary>
static partial class Heroes
{
    /// <summary>
    /// The number after the weapon is sturdiness, which moves strength between health and damage
    /// without adding any. Halberd with 1.2 gets 2400 * 1.2 = 2880 health and 56 / 1.2 = 46.7
    /// damage, both then divided by the price of its chassis and gun. It must be above zero, as
    /// damage is divided by it. Braces after the closing parenthesis set properties of the hero,
    /// such as Charge, while a "with" inside it changes the ability, as Waiting does for Crescendo.
    /// Gavel sets no Charge and so keeps 20 seconds. Some multipliers are wrapped in Fire and
    /// others are bare numbers, so keep the form when changing a value.
    /// </summary>
    static Hero[] ArdentLegion =>
    [
        new("Halberd", "Vanguard", Body.HeavyTracks, Weapon.Cannon, 1.2f, Attack("deathblow", "blast", new()
        {
            ["damage_multiplier"] = new Fire(7), ["damage_delay"] = 0.8f, ["kill_percent"] = 0.2f,
        })) { Charge = 16 },
        new("Vesper", "Tactician", Body.Rotors, Weapon.Rockets, 0.85f, Attack("bombing", "blast", new()
        {
            ["damage_multiplier"] = new Fire(2.8f), ["damage_delay"] = 1.2f, ["damage_radius"] = 3, ["targets"] = 2,
            ["targeting_type"] = "front", ["damage_type"] = "All",
        })) { Against = "AntiTroop", Charge = 26 },
        new("Oath", "Enforcer", Body.Tracks, Weapon.Cannon, 1.05f, Attack("overload", "storm", new()
        {
            ["damage_multiplier"] = new Fire(4.4f), ["secondary_targets"] = 2,
            ["secondary_targets_damage_multiplier"] = new Fire(1.5f), ["damage_delay"] = 0.8f,
            ["damage_type"] = "All", ["targeting_type"] = "heroes", ["overload_stun_asset"] = "storm_hit",
            ["overload_stun_duration_fx"] = 2,
        })) { Against = "AntiHero", Aim = "heroes", Charge = 23 },
        new("Lantern", "Tactician", Body.Tracks, Weapon.LongRifle, 0.95f, Attack("laserfocus", "shot", new()
        {
            ["damage_multiplier"] = new Fire(1.3f), ["damage_number"] = 5, ["time"] = 3, ["level_scaling"] = 0.02f,
            ["damage_delay"] = 0.6f, ["targeting_type"] = "weakest",
        })) { Charge = 24 },
        new("Tempest", "Tactician", Body.Rotors, Weapon.Rockets, 0.85f, Attack("thunderstorm", "storm", new()
        {
            ["damage_multiplier"] = new Fire(0.9f), ["ticks"] = 2, ["tick_time"] = 0.5f, ["damage_delay"] = 0.3f,
            ["base_stun_chance"] = 0.2f, ["stun_level_scale"] = 0.004f,
            ["stun_seconds"] = 1.5f, ["thunderstorm_stun_asset"] = "storm_hit", ["thunderstorm_stun_duration_fx"] = 1.5f,
        })) { Charge = 27 },
        new("Rampart", "Vanguard", Body.HeavyTracks, Weapon.Cannon, 1.3f, Buff("charging_phalanx", "shield", new()
        {
            ["base_percent"] = 0.3f, ["base_percent_level_scaling"] = 0.002f, ["shield_duration"] = 5,
            ["shield_duration_level_scaling"] = 0.02f, ["delay_ability"] = 0.5f,
            ["damage_multiplier"] = new Fire(1), ["damage_number"] = 3, ["damage_duration"] = 2, ["damage_delay"] = 1,
            ["targeting_type"] = "front",
            ["shield_asset_name"] = "shield_hit", ["shield_duration_fx"] = 5,
        })) { Charge = 19 },
        new("Gavel", "Enforcer", Body.Tracks, Weapon.Cannon, 1.05f, Debuff("crowd_control", "storm", new()
        {
            ["damage_multiplier"] = new Fire(2), ["targets"] = 3, ["base_stun"] = 0.5f, ["stun_level_scale"] = 0.005f,
            ["stun_seconds"] = 2.5f, ["stun_seconds_level_scale"] = 0.02f,
            ["damage_delay"] = 0.6f, ["targeting_type"] = "strongest", ["damage_type"] = "All",
        })),
        new("Mirror", "Vanguard", Body.Tracks, Weapon.Cannon, 1.2f, Buff("reflector", "shield", new()
        {
            ["base_damage_multiplier"] = new Fire(3), ["max_delta_damage"] = 400, ["max_delta_damage_multiplier"] = 1,
            ["absortion_duration"] = 3, ["delay_ability"] = 3,
        })) { Charge = 16 },
        new("Verdict", "Enforcer", Body.Tracks, Weapon.MachineGun, 1, Attack("overkill", "shot", new()
        {
            ["damage_multiplier"] = new Fire(1.1f), ["fire_rate"] = 2.5f, ["duration"] = 3, ["duration_multiplier"] = 0.02f,
            ["damage_delay"] = 0.5f,
        })) { Charge = 14 },
        new("Winter", "Tactician", Body.Wheels, Weapon.Rockets, 0.9f, Debuff("frost_missiles", "frost", new()
        {
            ["damage_multiplier"] = new Fire(1.5f), ["damage_delay"] = 0.6f, ["duration"] = 4, ["maximium_duration"] = 7,
            ["increasing_percent"] = 0.1f, ["failure_chance"] = 0.2f,
            ["radius"] = 3, ["targeting_type"] = "strongest",
        })) { Charge = 22 },
        new("Keystone", "Vanguard", Body.Wheels, Weapon.Cannon, 1.1f, Debuff("lockdown", "storm", new()
        {
            ["windup_delay"] = 0.5f, ["duration"] = 12, ["duration_step_up"] = 0.2f, ["duration_step_down"] = 0.2f,
            ["min_duration"] = 6, ["inactive_duration"] = 0.5f,
        })) { Charge = 13 },
        new("Meteor", "Enforcer", Body.HeavyTracks, Weapon.Howitzer, 0.95f, Attack("aoe_damage", "blast", new()
        {
            ["damage_multiplier"] = new Fire(2.5f), ["secondary_damage_multiplier"] = new Fire(1.2f), ["damage_radius"] = 4,
            ["damage_duration"] = 1.5f, ["damage_ticks"] = 2,
            ["windup_delay"] = 0.8f, ["targeting_type"] = "front",
        })) { Against = "AntiTroop", Charge = 24 },
        new("Tide", "Vanguard", Body.Tracks, Weapon.Rifle, 1.1f, Attack("damage_wave", "blast", new()
        {
            ["damage_multiplier"] = new Fire(3.2f), ["damage_radius_end"] = 18, ["radius_growth_duration"] = 1.5f,
            ["windup_delay"] = 0.5f, ["critical_multiplier"] = 1.5f,
            ["critical_chance"] = 0.2f,
        })) { Charge = 18 },
        new("Eclipse", "Tactician", Body.Rotors, Weapon.Rifle, 0.9f, Debuff("drain_charge", "storm", new()
        {
            ["damage_multiplier"] = 6, ["drain_amount"] = 35, ["drain_amount_level_step"] = 1, ["target_count"] = 2,
            ["windup_delay"] = 0.6f, ["inactive_duration"] = 0.5f,
            ["targeting_type"] = "charged", ["hit_on"] = "end",
        })) { Charge = 19 },
        new("Crescendo", "Enforcer", Body.HeavyTracks, Weapon.Howitzer, 1.1f, Attack("charged_damage", "blast", new()
        {
            ["damage_multiplier_start"] = 0.2f, ["damage_multiplier_max"] = 1, ["max_charge_duration"] = 3,
            ["over_charge_duration"] = 1, ["damage_delay"] = 0.5f,
        }) with { Waiting = "gather" }) { Charge = 25 },
    ];
}
