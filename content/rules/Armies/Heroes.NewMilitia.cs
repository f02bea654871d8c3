/*
 * Defines the first faction's collectible heroes, from which Heroes.All makes the first fourteen
 * entries of the common list. All adds the faction and the collectible mark to copies, and those
 * marks decide whether a hero gets a blueprint, is enabled and is free of the defense-only flag.
 * Since this block comes first, its blueprints are numbered 1 to 14, and adding or removing a hero
 * here shifts those of both other factions. Two heroes are also known by name elsewhere: Hero.Row
 * marks "Anvil" and "Sparrow" as default, so renaming either here alone would silently take that
 * mark away.
 */
namespace Kelvarn.Content.Rules;

using static Ability;

/// <summary>Citizens who took up arms. They hold, heal and help each other.</summary>
static partial class Heroes
{
    /// <summary>
    /// Each read builds a new array, which costs little because All reads it once and keeps the
    /// result. The settings are looked up by text, so the compiler finds no mistake in a key, nor
    /// in a value such as "Volunteer", by which Rally names its troop. Abilities of the same kind
    /// may use different settings: Mercy heals by a multiplier, Stitch by a fixed 60 with a level
    /// scaling of 10. IsAimed is set on the ability of Fogbank, Needle and Hammer and not on the
    /// hero, hence the "with" before the last parenthesis. Needle leaves out Charge and so takes 20
    /// seconds.
    /// </summary>
    static Hero[] NewMilitia =>
    [
        new("Anvil", "Vanguard", Body.Tracks, Weapon.Cannon, 1.25f, Buff("shield", "shield", new()
        {
            ["base_percent"] = 0.5f, ["level_scaling"] = 0.004f, ["duration"] = 5, ["self"] = true, ["ally_num"] = 2,
            ["targeting_type"] = "weakest",
        })) { Charge = 22 },
        new("Mercy", "Tactician", Body.Foot, Weapon.Rifle, 1.1f, Heal("heal", new()
        {
            ["heal_multiplier"] = 0.12f, ["damage_delay"] = 1,
        })) { Charge = 26 },
        new("Sparrow", "Tactician", Body.Wheels, Weapon.LongRifle, 0.85f, Attack("deadeye", "shot", new()
        {
            ["critical_damage_multiplier"] = 1.1f, ["damage_multiplier"] = new Fire(1.2f), ["damage_number"] = 3,
            ["time"] = 3, ["damage_delay"] = 1, ["continue_kill"] = true,
        })) { Charge = 22 },
        new("Rally", "Enforcer", Body.Foot, Weapon.MachineGun, 1, Buff("troop_spawn", "drop", new()
        {
            ["troop_key"] = "Volunteer", ["troop_amount"] = 2, ["x_offset"] = 2, ["y_offset"] = 1, ["max_time"] = 15,
        })) { Charge = 32 },
        new("Warden", "Vanguard", Body.HeavyTracks, Weapon.Cannon, 1.3f, Buff("defender", "shield", new()
        {
            ["damage_blocked_percent"] = 0.7f, ["minimum_duration"] = 4, ["maximum_duration"] = 9,
            ["blocked_damage_threshold"] = 800,
            ["blocked_damage_multiplier"] = 100, ["damage_delay"] = 0.5f, ["targeting_type"] = "weakest",
        })) { Charge = 18 },
        new("Drummer", "Enforcer", Body.Wheels, Weapon.MachineGun, 1, Buff("relentless", "rage", new()
        {
            ["delay_time"] = 0.5f, ["duration"] = 8, ["duration_level_scaling"] = 0.04f, ["damage_multiplier"] = 0.7f,
            ["damage_level_scaling"] = 0.002f,
            ["targeting_type"] = "heroes",
        })) { Charge = 16 },
        new("Fogbank", "Tactician", Body.Wheels, Weapon.MachineGun, 0.95f, Debuff("smoke", "smoke", new()
        {
            ["damage_multiplier"] = new Fire(2), ["delay_ability"] = 0.5f, ["duration"] = 5, ["duration_level_scaling"] = 0.04f,
            ["targeting_type"] = "strongest",
        }) with { IsAimed = true }) { Charge = 17 },
        new("Needle", "Tactician", Body.Foot, Weapon.LongRifle, 0.9f, Attack("precision_strikes", "shot", new()
        {
            ["damage_multiplier"] = new Fire(5.8f), ["damage_delay"] = 0.5f, ["interrupt_chance"] = 0.5f,
            ["targeting_type"] = "heroes",
        }) with { IsAimed = true }) { Against = "AntiHero", Aim = "heroes" },
        new("Stitch", "Vanguard", Body.Wheels, Weapon.Rifle, 1.15f, Heal("targeting_heal", new()
        {
            ["heal"] = 60, ["level_scaling"] = 10, ["heal_interval"] = 1, ["time"] = 6, ["heal_delay"] = 0.5f,
            ["can_heal_heroes"] = true, ["targeting_type"] = "weakest",
        })) { Charge = 15 },
        new("Vigil", "Enforcer", Body.Foot, Weapon.MachineGun, 1.05f, Buff("death_door", "shield", new()
        {
            ["duration"] = 4, ["duration_level_scaling"] = 0.04f, ["minimum_time_between_shots"] = 0.5f, ["num_target"] = 2,
            ["targeting_type"] = "weakest",
        })) { Charge = 17 },
        new("Banner", "Vanguard", Body.Tracks, Weapon.Cannon, 1.1f, Buff("damage_buff", "rage", new()
        {
            ["damage_multiplier"] = 0.4f, ["damage_level_scaling"] = 0.002f, ["windup_delay"] = 0.5f, ["duration"] = 6,
            ["ally_fx"] = "rage_hit",
        })) { Charge = 17 },
        new("Falcon", "Tactician", Body.Rotors, Weapon.MachineGun, 0.9f, Buff("critical_chance_buff", "rage", new()
        {
            ["critical_chance_multiplier"] = 12, ["critical_chance_level_scaling"] = 0.04f, ["windup_delay"] = 0.5f,
            ["duration"] = 7, ["ally_fx"] = "rage_hit",
        })) { Charge = 15 },
        new("Wrench", "Enforcer", Body.Wheels, Weapon.Cannon, 1.05f, Attack("counter_protection", "blast", new()
        {
            ["damage_multiplier"] = new Fire(1.6f), ["windup_delay"] = 1, ["fail_chance"] = 0.6f, ["fail_chance_level_step"] = 0.02f,
        })) { Charge = 17 },
        new("Hammer", "Enforcer", Body.HeavyTracks, Weapon.Howitzer, 0.95f, Attack("single_attack", "blast", new()
        {
            ["damage_multiplier"] = new Fire(7), ["damage_delay"] = 0.8f, ["targeting"] = "front",
        }) with { IsAimed = true }) { Against = "AntiTroop", Charge = 21 },
    ];
}
