namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>What keeps others from attacking the player. Times are milliseconds since 1970.</summary>
[Document]
public sealed partial record Protection([Key("shield")] Shield? Shield = null);

[Document]
public sealed partial record Shield(
    // The item that was used.
    [Key("shield_active_key")] string ItemKey,
    [Key("shield_expiration_timestamp")] long Expiration,
    [Key("shield_deactivation_timestamp")] long Deactivation,
    // How often the player lately gave up a shield to attack somebody.
    [Key("shield_deactivation_count")] int DeactivationCount,
    // Until when he can't use another one.
    [Key("penalty_expiration_timestamp")] long PenaltyExpiration);
