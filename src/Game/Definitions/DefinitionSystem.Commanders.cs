/*
 * Looks up commanders, their equipment and the equipment's buffs in Tables, where a lookup by key
 * can return null and must be checked by the caller.
 */
namespace Kelvarn.Systems;

using Kelvarn.Definitions;

/// <summary>Who leads the player's troops, and what he wears.</summary>
public sealed partial class DefinitionSystem
{
    public IReadOnlyDictionary<string, CommanderDefinition> GetAllCommanderDefinitions() => Tables.Commanders;

    public CommanderDefinition? GetCommanderDefinition(string key) => Tables.Commanders.Get(key);

    public IReadOnlyDictionary<string, EquipmentDefinition> GetAllEquipmentDefinitions() => Tables.Equipment;

    public EquipmentDefinition? GetEquipmentDefinition(string key) => Tables.Equipment.Get(key);

    /// <summary>
    /// Goes through All, whereas the commander and equipment lists are the table objects
    /// themselves.
    /// </summary>
    public IReadOnlyDictionary<string, EquipmentBuffDefinitions> GetEquipmentBuffDefinitions() => Tables.EquipmentBuffs.All;

    public EquipmentBuffDefinitions? GetEquipmentBuffDefinition(string key) => Tables.EquipmentBuffs.Get(key);
}
