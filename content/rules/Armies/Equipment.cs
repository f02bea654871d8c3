namespace Kelvarn.Content.Rules;

/// <summary>Who can lead a player's troops, and what commanders wear.</summary>
static class Equipment
{
    const int LastLevel = 5;

    /// <summary>Each kind comes in all of these.</summary>
    static readonly string[] rarities = ["Legendary", "Rare", "Exotic", "Uncommon", "Common"];

    /// <param name="Slot">Where it is worn.</param>
    /// <param name="Look">Its icon.</param>
    sealed record Kind(string Name, string Slot, string Look);

    static readonly Kind[] kinds =
    [
        new("Binoculars", "gadget", "target"),
        new("Helmet", "headgear", "shield"),
        new("Medal", "insignia", "target"),
        new("Rucksack", "pack", "ammunition"),
        new("Coat", "uniform", "shield"),
        new("FlarePistol", "weapon", "explosion"),
    ];

    /// <summary>Every hero that players can have can lead, and so does whoever stands for a newcomer.</summary>
    public static object Commanders() => BaseTables.Table(
        Heroes.All.Where(hero => hero.IsCollectible || hero.Name == Heroes.Newcomer).Index(), each => each.Item.Key, each => new Rows()
            .With("ID", each.Index + 1)
            .With("Asset_Name", each.Item.Key)
            .With("CommanderSprite", each.Item.Key)
            .With("Portrait", each.Item.Key)
            .With("Display_Name", $"HERO_{each.Item.Name.ToUpperInvariant()}"));

    public static object Table() => BaseTables.Table(
        from kind in kinds
        from rarity in rarities
        from level in Enumerable.Range(1, LastLevel)
        select (Kind: kind, Rarity: rarity, Level: level),
        each => $"{each.Kind.Name}_{each.Rarity}_{each.Level}",
        each => new Rows()
            .With("Asset_Name", each.Kind.Look)
            .With("Display_Name", $"EQUIPMENT_{each.Kind.Name.ToUpperInvariant()}")
            .With("Equipment_Type", each.Kind.Name)
            .With("Rarity", each.Rarity)
            .With("Level", each.Level)
            .With("Slot_Type", each.Kind.Slot)
            .With("UI_Category", each.Kind.Slot)
            .With("Power_Value", 20 * (rarities.Length - Array.IndexOf(rarities, each.Rarity)) * each.Level));

    /// <summary>What equipment improves. Nothing does so far.</summary>
    public static object Buffs() => new Rows();
}
