/*
 * Grades hero parts by rarity and gives each grade its glow, text colour and localization key.
 * HeroPartDefinition parses the grade from its row, then asks RarityLook.Of for the look whenever
 * one of its look properties is read.
 */
namespace Kelvarn.Definitions;

using System.Numerics;

public enum HeroPartRarity
{
    Common = 0,
    Uncommon = 1,
    Rare = 2,
    Epic = 3,
    Legendary = 4,
}

/// <summary>How a rarity looks.</summary>
/// <param name="Glow">Red, green, blue and opacity from 0 to 1.</param>
/// <param name="TextColor">A colour for markup.</param>
public sealed record RarityLook(HeroPartRarity Rarity, Vector4 Glow, string TextColor, string LocalizationKey)
{
    /// <summary>
    /// Common has to stay first, because Of falls back to the first entry.
    /// </summary>
    static readonly RarityLook[] all =
    [
        new(HeroPartRarity.Common, new(1, 1, 1, 1), "#726f6f", "PART_RARITY_COMMON"),
        new(HeroPartRarity.Uncommon, new(0.541f, 0.972f, 0.325f, 1), "#5a801f", "PART_RARITY_UNCOMMON"),
        new(HeroPartRarity.Rare, new(0.078f, 0.56f, 1, 1), "#186ca3", "PART_RARITY_RARE"),
        new(HeroPartRarity.Epic, new(0.768f, 0.184f, 1, 1), "#782b95", "PART_RARITY_EPIC"),
        new(HeroPartRarity.Legendary, new(0.866f, 0.67f, 0.172f, 1), "#dca92c", "PART_RARITY_LEGENDARY"),
    ];

    /// <summary>
    /// Searches by the Rarity field, not by position; a value without an entry, such as
    /// (HeroPartRarity)7, gets the look of Common instead of null.
    /// </summary>
    public static RarityLook Of(HeroPartRarity rarity) => Array.Find(all, look => look.Rarity == rarity) ?? all[0];
}
