namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>Who defends the player's places, by the names of those.</summary>
[Document]
public sealed partial record Defences([Key("inventory_defenses")] IReadOnlyDictionary<string, DefenceSquad> Squads)
{
    /// <summary>The name of the home base among the places.</summary>
    public const string HomeBase = "player_base";
}

[Document]
public sealed partial record DefenceSquad(
    [Key("defense_type")] string Type,
    // The id of the hero in each place, or "garrison_hero" for one whom the gate provides.
    [Key("defense_heroes")] IReadOnlyDictionary<string, string> Heroes,
    // What is left of their health, 0 to 1.
    [Key("health_percent")] float Health = 1,
    [Key("repair_state")] TimedState? Repair = null)
{
    public const string HomeBaseType = "player_base_defense";
    public const string GarrisonHero = "garrison_hero";
}

/// <summary>Who attacks the player now.</summary>
[Document]
public sealed partial record Attackers([Key("battle_attackers")] IReadOnlyDictionary<string, MsgPackValue> Players);

/// <summary>The war factories that the player holds, by their numbers.</summary>
[Document]
public sealed partial record WarFactories([Key("war_factories")] IReadOnlyDictionary<string, WarFactory> Factories);

[Document]
public sealed partial record WarFactory(
    [Key("arrival_timestamp")] long Arrival,
    [Key("is_primary")] bool IsPrimary,
    [Key("location")] WarFactoryPlace? Place,
    [Key("war_factory_tuning_id")] string TuningId,
    [Key("squad")] WarFactorySquad? Squad = null);

[Document]
public sealed partial record WarFactoryPlace([Key("x")] int X, [Key("y")] int Y);

[Document]
public sealed partial record WarFactorySquad(
    [Key("defense_heroes")] IReadOnlyList<WarFactoryDefender> Heroes,
    [Key("defense_platoons")] IReadOnlyList<WarFactoryDefender> Platoons);

[Document]
public sealed partial record WarFactoryDefender([Key("instance_id")] string InstanceId);
