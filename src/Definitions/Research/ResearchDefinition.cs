namespace Kelvarn.Definitions;

/// <summary>One level of a research: what it takes and the bonus it brings. The key is the group and the level.</summary>
public sealed class ResearchDefinition
{
    public ResearchDefinition(Row row)
    {
        Key = row.Key;
        var end = Key.LastIndexOf('_');
        if (end < 0)
            throw new InvalidDataException($"The research '{Key}' has no level.");
        ResearchGroup = Key[..end];
        ResearchLevel = LevelKey.Number(Key[(end + 1)..]);
        BonusType = row.Link("bonus_type", "research_bonus");
        BonusValue = row.Float("bonus_value");
        BuildingRequired = row.Link("building_required", "building_levels");
        (BuildingNameRequired, BuildingLevelRequired) = LevelKey.Split(BuildingRequired);
        // Whole seconds: the fraction that single precision leaves is cut off.
        ResearchMilliseconds = (long)(row.Float("research_hours") * 60 * 60) * 1000;
        PowerValue = row.Int("power_Value");
        RecipeId = row.Link("recipe_id", "recipes");
        LocalizationKey = row.Text("localization_key");
        DescriptionLocalizationKey = row.Text("description_localization_key");
        ResearchAsset = row.Art("icon_asset", AssetKinds.Research);
        BackgroundAsset = row.Art("background_asset", AssetKinds.Research);
        BackgroundGradientAsset = row.Text("background_gradient_asset");
        ActivityPointsTime = row.Float("activity_points_time");
    }

    public string Key { get; }
    public string ResearchGroup { get; }
    public int ResearchLevel { get; }

    /// <summary>The key of the bonus that this level adds to.</summary>
    public string BonusType { get; }

    public float BonusValue { get; }
    public string BuildingRequired { get; }
    public string BuildingNameRequired { get; }
    public int BuildingLevelRequired { get; }
    public long ResearchMilliseconds { get; }
    public int PowerValue { get; }
    public string RecipeId { get; }
    public string LocalizationKey { get; }
    public string DescriptionLocalizationKey { get; }
    public string ResearchAsset { get; }
    public string BackgroundAsset { get; }
    public string BackgroundGradientAsset { get; }
    public float ActivityPointsTime { get; }

    /// <summary>How long it takes a player with these bonuses.</summary>
    public long GetResearchTimeMilliseconds(Tables tables, IReadOnlyDictionary<string, float> bonuses) =>
        ResearchBonusDefinition.ApplyBuff(ResearchMilliseconds, "Research_Speed", BonusesOf(tables, bonuses));

    /// <summary>What it costs a player with these bonuses, or everybody.</summary>
    public List<InventoryItem> GetResearchCost(Tables tables, IReadOnlyDictionary<string, float>? bonuses = null)
    {
        var cost = tables.Recipes.Get(RecipeId)?.Input.AsInventoryItems() ?? [];
        return bonuses is null ? cost : ResearchBonusDefinition.ApplyBuff(cost, "Research_Cost", BonusesOf(tables, bonuses));
    }

    /// <summary>The level below, nothing for the first.</summary>
    public ResearchDefinition? GetPreviousLevelDefinition(Tables tables) =>
        ResearchLevel < 2 ? null : tables.Research.Get($"{ResearchGroup}_{ResearchLevel - 1}");

    static Dictionary<string, List<ResearchBonus>> BonusesOf(Tables tables, IReadOnlyDictionary<string, float> bonuses) =>
        ResearchBonusDefinition.GetBonuses(tables, "Research", bonuses);
}

public sealed class ResearchTable() : Table<ResearchDefinition>("research", "GetResearchDefinition", row => new(row))
{
    /// <summary>The highest level of each research.</summary>
    public TableIndex<string, ResearchDefinition> Highest { get; } = new("GetMaxLevelResearchDefinitionByGroupKey");

    protected override void Add(string key, ResearchDefinition research)
    {
        base.Add(key, research);
        Highest.KeepHighest(research.ResearchGroup, research, level => level.ResearchLevel);
    }
}
