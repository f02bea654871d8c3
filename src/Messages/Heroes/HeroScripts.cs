namespace Kelvarn.Heroes;

using Kelvarn.Documents;

/// <summary>Calls a hero whose dog tags the player has gathered.</summary>
[Script("heroes_unlock_hero")]
public sealed partial record UnlockHero([Key("hero_type")] string HeroKey) : IScript<string>;

/// <summary>Promotes a hero to its next tier.</summary>
[Script("heroes_add_hero_bp")]
public sealed partial record PromoteHero(
    [Key("instance_id")] string HeroId,
    // The dog tags that the player takes it to cost.
    [Key("bp_amount")] int Blueprints) : IScript<string>;

/// <summary>Gives a hero experience from items.</summary>
[Script("heroes_add_hero_xp")]
public sealed partial record TrainHero(
    [Key("instance_id")] string HeroId,
    // How many of each item.
    [Key("xp_boosts")] IReadOnlyDictionary<string, long> Boosts) : IScript<string>;

/// <summary>Fits a part into a hero's set.</summary>
[Script("heroes_collections_add_part")]
public sealed partial record FitHeroPart(
    [Key("hero_instance_id")] string HeroId,
    // The key of its definition.
    [Key("part_instance_id")] string PartKey,
    [Key("slot_key")] string SlotKey) : IScript<string>;

/// <summary>Makes six fitted parts the next level of a hero's set.</summary>
[Script("heroes_collection_upgrade_collection")]
public sealed partial record UpgradeHeroCollection([Key("hero_instance_id")] string HeroId) : IScript<string>;

/// <summary>Sets what a hero has left, for tests.</summary>
[Script("heroes_set_hero_health")]
public sealed partial record SetHeroHealth(
    [Key("instance_id")] string HeroId, [Key("hp_amount")] float Health, [Key("gp_amount")] int GasPoints) : IScript<string>;

/// <summary>Gives the player a part, for tests.</summary>
[Script("heroes_parts_add_part")]
public sealed partial record AddHeroPart([Key("part_type")] string PartKey) : IScript<string>;
