namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>How far the player has come.</summary>
[Document]
public sealed partial record Progress([Key("player_lvl")] int Level = 1, [Key("player_xp")] int Experience = 0);

/// <summary>How strong the player is, by what made him so.</summary>
[Document]
public sealed partial record Strength([Key("power")] IReadOnlyDictionary<string, int> Power, [Key("medals")] int Medals = 0);

/// <summary>Who leads the player's troops.</summary>
[Document]
public sealed partial record Command([Key("active_commander")] ActiveCommander Commander);

[Document]
public sealed partial record ActiveCommander(
    [Key("commander_id")] string CommanderId,
    [Key("set_id")] string SetId,
    [Key("equipment_sets")] IReadOnlyDictionary<string, EquipmentSet> EquipmentSets);

/// <summary>Which item is worn where.</summary>
[Document]
public sealed partial record EquipmentSet([OtherKeys] IReadOnlyDictionary<string, string>? Items = null);

/// <summary>What the player has for his commander to wear: for each slot the keys of the items by their ids.</summary>
[Document]
public sealed partial record Wardrobe(
    [Key("inventory_gadget")] IReadOnlyDictionary<string, string> Gadgets,
    [Key("inventory_headgear")] IReadOnlyDictionary<string, string> Headgear,
    [Key("inventory_insignia")] IReadOnlyDictionary<string, string> Insignia,
    [Key("inventory_pack")] IReadOnlyDictionary<string, string> Packs,
    [Key("inventory_uniform")] IReadOnlyDictionary<string, string> Uniforms,
    [Key("inventory_weapon")] IReadOnlyDictionary<string, string> Weapons)
{
    public IEnumerable<KeyValuePair<string, string>> All =>
        [.. Gadgets, .. Headgear, .. Insignia, .. Packs, .. Uniforms, .. Weapons];
}

/// <summary>What helps the player for a time, as sums by the kind of help.</summary>
[Document]
public sealed partial record BuffTotals([Key("buff_totals")] IReadOnlyDictionary<string, int> Totals);

/// <summary>The crate that stars open.</summary>
[Document]
public sealed partial record StarCrateStatus([Key("star_crate")] StarCrateState? Crate = null);

[Document]
public sealed partial record StarCrateState(
    [Key("available")] bool IsAvailable,
    [Key("cooldown")] long Cooldown,
    [Key("stars")] int Stars);
