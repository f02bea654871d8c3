namespace Kelvarn.Base;

using Kelvarn.Documents;

/// <summary>Has a building's research, whose time is over, take effect.</summary>
[Script("research_complete_upgrade")]
public sealed partial record CompleteResearch([Key("building_id")] string BuildingId) : IScript<string>;

/// <summary>Asks the player's alliance to make something faster.</summary>
[Script("guild_help_request")]
public sealed partial record RequestGuildHelp(
    // Such as "construction".
    [Key("help_request_type")] string HelpRequestType,
    // The building that it is about.
    [Key("action_id")] string ActionId) : IScript<string>;

/// <summary>Shortens the training of the troops in a building with items from the inventory.</summary>
[Script("speedup_training_contracts")]
public sealed partial record SpeedUpTraining(
    [Key("building_instance_id")] string BuildingId,
    // How many of each item.
    [Key("speedups")] IReadOnlyDictionary<string, int> SpeedUps,
    // Whether to pay for the items that the player lacks.
    [Key("buy")] bool Buy) : IScript<string>;
