namespace Kelvarn.Definitions;

using System.Numerics;
using Kelvarn.Heroes;

/// <summary>A part that can be fitted to a hero, for what it adds to the hero's strength.</summary>
public sealed class HeroPartDefinition(Row row) : UnitStrength(row)
{
    public string Key { get; } = row.Key;
    public IReadOnlyList<PartLocationComponent> Locations { get; } =
        [.. row["Locations"].ItemsOrNone.Where(place => place.IsMap).Select(PartLocationComponent.Read)];
    public int HeroLevelRequired { get; } = row.Int("Hero_Level_Required");
    public string LocalizationKey { get; } = row.Text("Localization_key");

    /// <summary>The key of the recipe that makes it; empty for one that can't be made.</summary>
    public string Recipe { get; } = row.Link("Recipe", "recipes");

    public string AssetName { get; } = row.Art("Asset_Name", AssetKinds.HeroParts);
    public string Faction { get; } = row.Link("Faction", "factions");
    public string RarityString { get; } = row.Text("Rarity");
    public HeroPartRarity Rarity { get; } = ParseAsRarity(row.Text("Rarity"));
    public Vector4 RarityGlowColor => RarityLook.Of(Rarity).Glow;
    public string RarityTextColorString => RarityLook.Of(Rarity).TextColor;
    public string RarityLocalizationString => RarityLook.Of(Rarity).LocalizationKey;

    public static HeroPartRarity ParseAsRarity(string text) => text switch
    {
        "Uncommon" => HeroPartRarity.Uncommon,
        "Rare" => HeroPartRarity.Rare,
        "Epic" => HeroPartRarity.Epic,
        "Legendary" => HeroPartRarity.Legendary,
        _ => HeroPartRarity.Common,
    };

    /// <summary>Whether all that its recipe takes is there.</summary>
    /// <param name="partCount">How many parts of a key the player holds.</param>
    public bool CheckCraftRequirements(Tables tables, Func<string, long> partCount) =>
        tables.Recipes.Get(Recipe) is { } recipe && recipe.Input.All(part => partCount(part.Id) >= part.Count);

    /// <summary>How many could be made of the parts that are there.</summary>
    public int CheckCraftCount(Tables tables, Func<string, long> partCount) =>
        tables.Recipes.Get(Recipe) is { Input.Count: > 0 } recipe
            ? recipe.Input.Min(part => part.Count == 0 ? 0 : (int)(partCount(part.Id) / part.Count))
            : 0;
}
