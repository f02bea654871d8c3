/*
 * Keeps the objectives and sorts them into those of the zones and the regular ones, by the ending
 * of their category. Add groups each objective by category, while Load draws up the four lists
 * afterwards. Guide asks ZoneMastery first and Regular only when that offers nothing.
 */
namespace Kelvarn.Definitions;

public sealed class ObjectiveTable() : Table<ObjectiveDefinition>("objectives", "GetObjectiveDefinition", row => new(row))
{
    public TableGroups<string, ObjectiveDefinition> ByCategory { get; } = new("GetObjectivesDefinitionsByCategory");

    public IReadOnlyList<ObjectiveDefinition> Regular { get; private set; } = [];

    public IReadOnlyList<ObjectiveDefinition> ZoneMastery { get; private set; } = [];

    public IReadOnlyList<string> RegularCategories { get; private set; } = [];

    public IReadOnlyList<string> ZoneMasteryCategories { get; private set; } = [];

    /// <summary>
    /// The lists are copies of what Values holds at this moment. They stay empty until the base has
    /// loaded the rows, and an objective added later would be missing from them.
    /// </summary>
    public override void Load(TuningReader tuning, Tables tables)
    {
        base.Load(tuning, tables);
        Regular = [.. Values.Where(objective => !objective.IsZoneMastery)];
        ZoneMastery = [.. Values.Where(objective => objective.IsZoneMastery)];
        RegularCategories = [.. Regular.Select(objective => objective.Category).Distinct()];
        ZoneMasteryCategories = [.. ZoneMastery.Select(objective => objective.Category).Distinct()];
    }

    /// <summary>
    /// An empty name is turned down before the groups are asked.
    /// </summary>
    public bool IsZoneMasteryCategoryValid(string categoryName) =>
        categoryName.Length > 0 && ByCategory.Find(categoryName) is not null;

    protected override void Add(string key, ObjectiveDefinition objective)
    {
        base.Add(key, objective);
        ByCategory.Add(objective.Category, objective);
    }
}

public sealed partial class Tables
{
    public ObjectiveTable Objectives { get; } = new();

    public Table<ObjectiveCategoryDefinition> ObjectiveCategories { get; } =
        new("objective_category", "GetObjectiveCategoryDefinition", row => new(row));
}
