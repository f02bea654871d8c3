/*
 * Lists the collectible heroes of a second faction, each pairing a chassis and a gun with an
 * ability that has its own settings. Heroes.All reads the list, gives each copy the faction
 * "DuneRaiders" and marks it as collectible; that text must equal the one in HeroParts, or the
 * faction's collections would get no parts. Hero.Row later turns chassis, gun and sturdiness into
 * health and damage, while Abilities turns the settings into rows of their own. The order matters
 * too: these fourteen follow the fourteen of NewMilitia and take the blueprint numbers 15 to 28,
 * so a hero inserted here moves all numbers after it.
 */
namespace Kelvarn.Content.Rules;

using static Ability;

/// <summary>Drivers of the desert, fast and without scruples: fire, poison, traps and scrap.</summary>
static partial class Heroes
{
    /// <summary>
    /// Charge is in seconds, and Hero.Row divides 100 by it and rounds to two places: Jackal's 25
    /// becomes 4 a second, Dune's 28 becomes 3.57. A longer charge thus means a slower ability, and
    /// zero would give an infinite rate. Simoom names none and gets the default 20, which is 5 a
    /// second. Aim is whom the hero's gun prefers, and is separate from the "targeting_type" or
    /// "targeting" among the settings of its ability: Viper sets both to heroes, while Firefly sets
    /// only the latter. Against fills a column of its own and stays empty where it is left out.
    /// </summary>
    static Hero[] DuneRaiders =>
    [
        new("Jackal", "Enforcer", Body.Wheels, Weapon.MachineGun, 0.95f, Attack("exterminate", "blast", new()
        {
            ["damage_multiplier"] = new Fire(1.7f), ["damage_per_tick_multiplier"] = new Fire(0.6f), ["ticks"] = 4,
            ["tick_time"] = 3, ["level_scaling"] = 0.02f,
            ["damage_delay"] = 0.5f,
        })) { Against = "AntiHero", Aim = "heroes", Charge = 25 },
        new("Scorpion", "Tactician", Body.Foot, Weapon.Rockets, 0.95f, Attack("poison", "poison", new()
        {
            ["damage_per_tick_multiplier"] = new Fire(0.56f), ["ticks"] = 5, ["tick_time"] = 5, ["level_scaling"] = 0.02f,
            ["damage_delay"] = 0.5f, ["damage_type"] = "All",
        })) { Against = "AntiTroop", Charge = 18 },
        new("Mirage", "Vanguard", Body.Wheels, Weapon.Rockets, 1.05f, Attack("scattershot", "shot", new()
        {
            ["damage_multiplier"] = new Fire(1.6f), ["damage_number"] = 5, ["time"] = 3, ["damage_delay"] = 0.6f,
        })) { Charge = 19 },
        new("Ember", "Vanguard", Body.Wheels, Weapon.Flamer, 1.1f, Buff("inferno_dance", "fire", new()
        {
            ["delay_ability"] = 0.5f, ["base_percent"] = 0.35f, ["base_percent_level_scaling"] = 0.003f, ["shield_duration"] = 5,
            ["buff_duration"] = 7, ["buff_value"] = 0.3f,
        })) { Charge = 18 },
        new("Firefly", "Tactician", Body.Rotors, Weapon.Rifle, 0.85f, Attack("flame_drop", "fire", new()
        {
            // From the middle it reaches both columns.
            ["horizontal_position"] = 25, ["damage_radius"] = 16,
            ["damage_multiplier"] = new Fire(0.43f), ["damage_interval"] = 0.5f, ["damage_duration"] = 3,
            ["windup_delay"] = 0.5f, ["damage_delay"] = 1, ["targeting_type"] = "front",
        })) { Charge = 23 },
        new("Mudlark", "Enforcer", Body.Wheels, Weapon.MachineGun, 1.05f, Attack("scum_slinger", "poison", new()
        {
            ["damage_multiplier"] = new Fire(0.94f), ["target_count"] = 3, ["duration"] = 4.5f, ["damage_interval"] = 0.7f,
            ["damage_delay"] = 0.5f,
            ["critical_chance_boost"] = 0.2f, ["critical_chance_by_level"] = 0.02f,
        })) { Charge = 14 },
        new("Magpie", "Enforcer", Body.Wheels, Weapon.Cannon, 1, Attack("scrap_heap", "blast", new()
        {
            ["damage_multiplier"] = new Fire(4.6f), ["bonus_damage_multiplier"] = 0.5f, ["damage_delay"] = 0.8f,
            ["inactive_time"] = 0.5f,
        })) { Charge = 16 },
        new("Dune", "Vanguard", Body.HeavyTracks, Weapon.MachineGun, 1.35f, Buff("desert_guardian", "shield", new()
        {
            ["delay"] = 0.5f, ["phase_1_duration"] = 2.6f, ["phase_1_shield"] = 0.85f, ["phase_2_duration"] = 2.6f,
            ["phase_2_shield"] = 0.6f,
        })) { Charge = 28 },
        new("Viper", "Tactician", Body.Wheels, Weapon.LongRifle, 0.85f, Attack("sneak_attack", "smoke", new()
        {
            ["damage_multiplier"] = new Fire(6), ["delay_ability"] = 2, ["shield_duration"] = 3, ["targeting_type"] = "heroes",
        })) { Against = "AntiHero", Aim = "heroes", Charge = 24 },
        new("Badger", "Vanguard", Body.Tracks, Weapon.Flamer, 1.2f, Attack("berserker", "rage", new()
        {
            ["damage_multiplier"] = new Fire(5), ["bonus_damage"] = 1.5f, ["windup_delay"] = 0.8f, ["inactive_duration"] = 0.5f,
        })) { Charge = 15 },
        new("Locust", "Enforcer", Body.Wheels, Weapon.Rockets, 0.9f, Buff("ammo_dump", "rage", new()
        {
            ["damage_multiplier"] = 0.2f, ["damage_interval"] = 0.6f, ["time"] = 4, ["windup_delay"] = 0.5f,
            ["ally_fx"] = "rage_hit",
        })) { Charge = 27 },
        new("Snare", "Tactician", Body.Wheels, Weapon.Rifle, 1, Attack("trap_ability", "mine", new()
        {
            ["damage_multiplier"] = new Fire(3.4f), ["scan_radius"] = 1.5f, ["damage_radius"] = 4, ["expiration_time"] = 12,
            ["expired_damage_multiplier"] = new Fire(1.7f),
            ["expired_scan_radius"] = 4, ["lane_distance_modifier"] = 0.7f, ["horizontal_offset_range"] = 1.5f,
            ["windup_delay"] = 0.5f,
            ["horizontal_position_1"] = 10, ["horizontal_position_2"] = 16, ["horizontal_position_3"] = 25,
            ["horizontal_position_4"] = 34, ["horizontal_position_5"] = 40,
        })) { Charge = 21 },
        new("Simoom", "Vanguard", Body.Wheels, Weapon.MachineGun, 1.1f, Attack("choking_fog", "poison", new()
        {
            ["damage_percent"] = 0.2f, ["target_num"] = 3, ["damage_delay"] = 1.5f, ["inactive_time"] = 1,
            ["targeting"] = "strongest",
        })),
        new("Coyote", "Enforcer", Body.Wheels, Weapon.Rifle, 1, Heal("wolfpack", new()
        {
            ["heal_multiplier"] = 0.3f, ["ticks"] = 4, ["tick_time"] = 4, ["level_scaling"] = 0.02f, ["heal_delay"] = 0.5f,
        })) { Charge = 29 },
    ];
}
