/*
 * Gives Tables its hero parts and hero collections, each with a function that builds a definition
 * from a row.
 */
namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    public Table<HeroPartDefinition> HeroParts { get; } = new("heroes_parts", "GetHeroPartsDefinition", row => new(row));

    public Table<HeroCollectionsDefinition> HeroCollections { get; } =
        new("heroes_collections", "GetHeroCollectionsDefinition", row => new(row));
}
