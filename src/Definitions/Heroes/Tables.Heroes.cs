/*
 * Holds the tables for heroes, commanders and equipment, created together with the Tables object
 * that owns them. Plain tables get a function that builds a definition from a row, while some have
 * a type of their own.
 */
namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    public HeroTable Heroes { get; } = new();

    /// <summary>
    /// HeroPromotion looks tiers up by prefix and number: a hero at tier 2 needs the row
    /// "Generic_3" to rise.
    /// </summary>
    public Table<HeroTierDefinition> HeroTiers { get; } = new("heroes_tiers", "GetHeroTierDefinition", row => new(row));

    /// <summary>
    /// Besides finding levels by key, it keeps the highest level of each hero up to date as rows
    /// are added.
    /// </summary>
    public HeroLevelTable HeroLevels { get; } = new();

    public Table<HeroPartDefinition> HeroParts { get; } = new("heroes_parts", "GetHeroPartsDefinition", row => new(row));

    public Table<HeroCollectionsDefinition> HeroCollections { get; } =
        new("heroes_collections", "GetHeroCollectionsDefinition", row => new(row));

    public Table<HeroDamageStateDefinition> HeroDamageStates { get; } =
        new("hero_damage_states", "GetHeroDamageStateDefinition", row => new(row), rowName: "Hero Damage State definition");

    public Table<CommanderDefinition> Commanders { get; } = new("commanders", "GetCommanderDefinition", row => new(row));

    public Table<EquipmentDefinition> Equipment { get; } = new("equipment", "GetEquipmentDefinition", row => new(row));

    public EquipmentBuffTable EquipmentBuffs { get; } = new();
}
