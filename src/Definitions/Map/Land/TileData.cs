namespace Miravoll.Services.Mosaiq;

using Kelvarn.Map;

/// <summary>What a map file says of one tile.</summary>
/// <param name="Feature">The ground, a place in the map's palette.</param>
/// <param name="FeatureZone">The climate, a place in the map's list.</param>
/// <param name="Elevation">A place in the map's list of heights.</param>
/// <param name="Prop">What stands there, a place in the map's palette; -1 for nothing.</param>
/// <param name="PropRot">Degrees, or -1 when any will do.</param>
public readonly record struct TileData(
    byte Feature,
    ContourType Contour = ContourType.Center,
    Adjacency Adjacency = Adjacency.Central,
    byte FeatureZone = 0,
    byte Elevation = 0,
    sbyte Prop = TileData.NoProp,
    short PropRot = TileData.AnyRotation)
{
    public const sbyte NoProp = -1;
    public const short AnyRotation = -1;
}
