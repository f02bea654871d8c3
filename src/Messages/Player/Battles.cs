namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>The battles that the player began and didn't end, by their ids.</summary>
[Document]
public sealed partial record OpenBattles([Key("battles")] IReadOnlyDictionary<string, OpenBattle> Battles);

[Document]
public sealed partial record OpenBattle(
    [Key("type")] string Type,
    // In milliseconds since 1970.
    [Key("start_time")] long StartTime,
    // The hero in each place.
    [Key("offense_heroes")] IReadOnlyDictionary<string, string> Heroes)
{
    public const string Base = "pvp_generic";
    public const string Camp = "pve_generic";
    public const string Campaign = "pve_campaign";
    public const string WarDepot = "war_depot";
}

/// <summary>An attack on the player's base.</summary>
[Document]
public sealed partial record ActiveAttack([Key("active_attack")] Attack? Attack = null);

[Document]
public sealed partial record Attack(
    [Key("attacker_key")] long? AttackerKey = null,
    [Key("attack_state")] TimedState? State = null,
    [Key("scouted_currencies")] IReadOnlyDictionary<string, long>? Scouted = null);
