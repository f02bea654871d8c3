namespace Kelvarn.Debug;

using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;

/// <summary>Who stands in one place of a line-up, as somebody typed it.</summary>
/// <param name="UnitKey">The key of a hero or a troop, its level and its tier, joined by "_".</param>
public sealed record BattleTestSlotData(
    [property: JsonPropertyName("slot")] string Slot,
    [property: JsonPropertyName("unitKey")] string UnitKey,
    [property: JsonPropertyName("count")] int Count);

/// <summary>A line-up that is kept from one start to the next.</summary>
public sealed record BattleTestSquadData(
    [property: JsonPropertyName("arena")] string Arena,
    [property: JsonPropertyName("slotCapacity")] int SlotCapacity,
    [property: JsonPropertyName("offenseSlots")] IReadOnlyList<BattleTestSlotData> OffenseSlots)
{
    /// <summary>Nothing when none was kept, or when somebody has spoilt it.</summary>
    public static BattleTestSquadData? GetSquad(string preferenceKey)
    {
        try
        {
            return Preferences.Current.GetString(preferenceKey, "") is { Length: > 0 } text
                ? JsonSerializer.Deserialize<BattleTestSquadData>(text)
                : null;
        }
        catch (JsonException error)
        {
            Log.Warning($"[BattleTest] {preferenceKey} can't be read: {error.Message}");
            return null;
        }
    }

    public void SaveSquad(string preferenceKey)
    {
        Preferences.Current.SetString(preferenceKey, JsonSerializer.Serialize(this));
        Preferences.Current.Save();
    }

    /// <summary>By their places; of two in the same place the later counts.</summary>
    public Dictionary<string, BattleTestSlotData> GetSquadSlots()
    {
        var slots = new Dictionary<string, BattleTestSlotData>();
        foreach (var slot in OffenseSlots ?? [])
            slots[slot.Slot] = slot;
        return slots;
    }
}

/// <summary>What somebody types into a place: a hero or a troop, its level and its tier.</summary>
static class BattleTestEntry
{
    /// <summary>Nothing for what isn't three parts, the last two of them numbers.</summary>
    public static BattleArenaSlot? Read(string slot, string entry, int count) =>
        entry.Split('_') is [var key, var level, var tier]
        && int.TryParse(level, CultureInfo.InvariantCulture, out var height)
        && int.TryParse(tier, CultureInfo.InvariantCulture, out var rank)
            ? new BattleArenaSlot(slot, key, height) { Tier = rank, Count = count, Health = 1, CollectionLevel = 1 }
            : null;

    /// <summary>Why a unit can't stand in a place; nothing when it can.</summary>
    public static string? FindFault(Tables tables, PlatoonSlot place, BattleArenaSlot unit, string entry) => place.Type switch
    {
        PlatoonSlotType.Hero =>
            tables.Heroes.ContainsKey(unit.Type)
            && tables.HeroLevels.ContainsKey($"{unit.Type}_{unit.Level}")
            && tables.HeroTiers.ContainsKey($"{HeroTierDefinition.HeroTierDefinitionPrefix}{unit.Tier}")
                ? null
                : $"Unknow offense hero {entry} for slot {place.Slot}",
        PlatoonSlotType.FrontUnit or PlatoonSlotType.SupportUnit =>
            tables.Troops.Find(unit.Type) is { } troop
            && troop.GetTier(tables, unit.Tier) is not null
            && place.Type.Contains(troop.BattleSlotType, StringComparison.Ordinal)
                ? null
                : $"Unknow offense unit {entry} for slot {place.Slot} and type {place.Type}",
        _ => $"Invalid offense slot - slot {place.Slot}, type {place.Type}, troop {entry}, count {unit.Count}",
    };
}
