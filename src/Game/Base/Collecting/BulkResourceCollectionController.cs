namespace Kelvarn.Base;

using Kelvarn.Engine;

/// <summary>
/// Collects what all buildings of one kind have produced. Its icon shows over the place where it stands once there is enough.
/// </summary>
public sealed class BulkResourceCollectionController : Component
{
    public const string OIL_BUILDING_TYPE = "OilRefinery";
    public const string STEEL_BUILDING_TYPE = "SteelMill";
    public const string SILVER_BUILDING_TYPE = "SilverMine";

    /// <summary>Begins to look after the buildings of this kind.</summary>
    public void Load(string type) { }

    public void TryCollectAllResources() { }
}
