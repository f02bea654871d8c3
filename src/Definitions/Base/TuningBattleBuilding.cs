namespace Kelvarn.Definitions;

/// <summary>A building as it defends itself in battle.</summary>
/// <param name="building">What all levels of the building share.</param>
public sealed class TuningBattleBuilding(Row building, Row level)
{
    public string BuildingType { get; } = building.Key;

    /// <summary>The building's name and the level.</summary>
    public string BuildingKey { get; } = level.Key;

    public string ArmorType { get; } = building.Text("Armor_Type");
    public string TargetCategory { get; } = building.Text("Target_Category");
    public string AssetName { get; } = level.Art("Asset_Name", AssetKinds.BattleBuildings, AssetKinds.DestroyedBattleBuildings);
    public int Width { get; } = building.Int("Width");
    public int Length { get; } = building.Int("Length");
    public float HitPoints { get; } = level.Float("Hit_Points");
}

/// <summary>Where a defence stands in a battle.</summary>
public sealed record BuildingSlot(string Slot, float PosX, float PosY, int Layer);
