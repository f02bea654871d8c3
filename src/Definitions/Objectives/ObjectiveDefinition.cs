namespace Kelvarn.Definitions;

/// <summary>A goal of the player: something that is counted, how far it has to come, and what that earns.</summary>
public sealed class ObjectiveDefinition(Row row)
{
    /// <summary>How the names of the categories end that belong to a zone of the map.</summary>
    public const string zoneMasterySuffix = "_mastery";

    /// <summary>How the counted amount has to compare with the required one.</summary>
    public enum RequiredCriteriaType
    {
        Equal = 0,
        Greater = 1,
        Less = 2,
        GreaterOrEqual = 3,
        LessOrEqual = 4,
    }

    public string Name { get; } = row.Key;

    /// <summary>The counter that the objective follows.</summary>
    public string TrackingKey { get; } = row.Text("Tracking_Key");

    public string DisplayTextLocalizationKey { get; } = row.Text("Display_Text_Localization_Key");

    /// <summary>A text, or the key of one when <see cref="IsDisplayLocalized"/> is set.</summary>
    public string DisplayValue { get; } = row.Text("Display_Value");

    public int RequiredQuantity { get; } = row.Int("Required_Quantity");

    /// <summary>The key of the recipe that the player gets.</summary>
    public string Reward { get; } = row.Link("Reward", "recipes");

    public bool IsRecommended { get; } = row.Flag("Is_Recommended");
    public int RecommendedOrder { get; } = row.Int("Order");
    public string Category { get; } = row.Link("Category", "objective_category");
    public string Action { get; } = row.Text("Action");
    public string Target { get; } = row.Text("Target");
    public string AssetName { get; } = row.Art("Asset_Name", AssetKinds.Objectives);
    public int PowerValue { get; } = row.Int("PowerValue");
    public int VictoryPoints { get; } = row.Int("Victory_Points");
    public bool IsDisplayLocalized { get; } = row.Flag("Display_Value_Localized");
    public bool TriggerCTA { get; } = row.Flag("Trigger_CTA");
    public RequiredCriteriaType RequiredCriteria { get; } = ParseCriteriaType(row.Text("Required_Criteria"));
    public string RequiredObjective1 { get; } = row.Link("Required_Objective_1", "objectives");
    public string RequiredObjective2 { get; } = row.Link("Required_Objective_2", "objectives");
    public string RequiredObjective3 { get; } = row.Link("Required_Objective_3", "objectives");

    /// <summary>The objectives to reach before this one. A field may name several.</summary>
    public IReadOnlyList<string> RequiredObjectives { get; } = string
        .Join(',', row.Text("Required_Objective_1"), row.Text("Required_Objective_2"), row.Text("Required_Objective_3"))
        .Split(',', StringSplitOptions.RemoveEmptyEntries);

    public bool IsZoneMastery => Category.EndsWith(zoneMasterySuffix, StringComparison.Ordinal);

    /// <summary>Whether an amount is what the objective asks for.</summary>
    public bool IsReachedBy(int progress) => RequiredCriteria switch
    {
        RequiredCriteriaType.Equal => progress == RequiredQuantity,
        RequiredCriteriaType.Greater => progress > RequiredQuantity,
        RequiredCriteriaType.Less => progress < RequiredQuantity,
        RequiredCriteriaType.LessOrEqual => progress <= RequiredQuantity,
        _ => progress >= RequiredQuantity,
    };

    public static RequiredCriteriaType ParseCriteriaType(string criteria) => criteria.ToLowerInvariant() switch
    {
        "less_or_equal" => RequiredCriteriaType.LessOrEqual,
        "less" => RequiredCriteriaType.Less,
        "greater" => RequiredCriteriaType.Greater,
        "equal" => RequiredCriteriaType.Equal,
        _ => RequiredCriteriaType.GreaterOrEqual,
    };
}

public sealed class ObjectiveCategoryDefinition(Row row)
{
    public string Name { get; } = row.Key;
    public int ViewableItems { get; } = row.Int("Viewable_items");
    public int Order { get; } = row.Int("Order");
    public string NameLocalizationKey { get; } = row.Text("Name_Localization_Key");

    /// <summary>The key of the recipe for reaching all objectives of the category.</summary>
    public string RecipeReward { get; } = row.Link("Reward", "recipes");

    public string HeaderTemplate { get; } = row.Link("Header_Template", "headerTemplates");
}
