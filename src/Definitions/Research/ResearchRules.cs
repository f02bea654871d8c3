namespace Kelvarn.Definitions;

public static class ResearchRules
{
    /// <summary>Whether a player may research a level of what a slot holds.</summary>
    /// <param name="buildingLevels">The highest level that he has of each building.</param>
    /// <param name="isStudied">Whether he has researched anything in a slot of the tree.</param>
    public static bool IsOpen(
        Tables tables,
        ResearchDefinition level,
        ResearchTreeDefinition? tree,
        ResearchTreeSlot slot,
        IReadOnlyDictionary<string, int> buildingLevels,
        Func<string, bool> isStudied)
    {
        var building = tables.Lod1.GetTuningBuildingLevel(level.BuildingRequired);
        return building is not null
            && buildingLevels.GetValueOrDefault(building.TuningBuildingKey) >= building.Level
            && (tree?.Slots.GetValueOrDefault(slot.dependencySlotId) is not { } dependency
                || !tables.Research.ContainsKey($"{dependency.researchGroup}_1")
                || isStudied(dependency.slotId));
    }
}
