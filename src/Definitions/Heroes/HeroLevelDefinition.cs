namespace Kelvarn.Definitions;

using System.Globalization;

/// <summary>What a level makes of one hero: factors on its strength. The key is the hero and the level.</summary>
public sealed class HeroLevelDefinition(Row row) : UnitStrength(row)
{
    public string Key { get; } = row.Key;
    public string HeroKey { get; } = row.Key.Split('_')[0];
    public int HeroLevel { get; } = int.Parse(row.Key.Split('_')[1], CultureInfo.InvariantCulture);
}

public sealed class HeroLevelTable() : Table<HeroLevelDefinition>("heroes_levels", "GetHeroLevelDefinition", row => new(row))
{
    /// <summary>The highest level of each hero.</summary>
    public TableIndex<string, HeroLevelDefinition> Highest { get; } = new("GetMaxHeroLevelDefinition");

    protected override void Add(string key, HeroLevelDefinition level)
    {
        base.Add(key, level);
        Highest.KeepHighest(level.HeroKey, level, other => other.HeroLevel);
    }
}

/// <summary>A tier of heroes, and how many blueprints it takes to reach it.</summary>
public sealed class HeroTierDefinition(Row row) : TierDefinition(row)
{
    public const string HeroTierDefinitionPrefix = "Generic_";

    public int BlueprintQuantity { get; } = row.Int("Blueprint_Quantity");
}
