namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    public ResearchTable Research { get; } = new();

    public ResearchTreeTable ResearchTrees { get; } = new();

    public Table<ResearchBonusDefinition> ResearchBonuses { get; } =
        new("research_bonus", "GetResearchBonusDefinition", row => new(row));

    /// <summary>The art of each kind of bonus, by the kind's name in lower case.</summary>
    public Table<CategoryBackground> ResearchAssets { get; } = new("research_asset", "GetCategoryBackground", row => new(row));
}
