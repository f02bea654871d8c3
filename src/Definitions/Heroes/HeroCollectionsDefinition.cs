namespace Kelvarn.Definitions;

/// <summary>One level of a set of six parts, and what the whole set adds to its hero. The key is the set and the level.</summary>
public sealed class HeroCollectionsDefinition(Row row) : UnitStrength(row)
{
    public enum Rarity
    {
        Bronze = 0,
        Silver = 1,
        Gold = 2,
    }

    public string Key { get; } = row.Key;
    public Rarity CollectionRarity { get; } = row.Text("Collection_Rarity") switch
    {
        "silver" => Rarity.Silver,
        "gold" => Rarity.Gold,
        _ => Rarity.Bronze,
    };

    /// <summary>The part for each of the six slots; empty where none belongs.</summary>
    public IReadOnlyList<string> Parts { get; } = [.. Enumerable.Range(1, 6).Select(slot => row.Link($"Part_{slot}", "heroes_parts"))];

    public string Localizationkey { get; } = row.Text("Localization_key");
    public string CollectionType => Key.Split('_')[0];
    public int CollectionLevel => int.Parse(Key.Split('_')[1], System.Globalization.CultureInfo.InvariantCulture);
}
