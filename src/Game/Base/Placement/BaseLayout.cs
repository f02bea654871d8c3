namespace Kelvarn.Buildings;

using static BuildingPlacementValidator;

/// <summary>A base that is laid out freely on a square of tiles.</summary>
public sealed class BaseLayout(int maxBound, int minBound)
{
    /// <summary>Tiles that stay free around each building.</summary>
    public const int DefaultBuildingBuffer = 1;

    public BuildingPlacementValidator BaseValidator { get; } = new(maxBound, maxBound, minBound, minBound, DefaultBuildingBuffer);

    /// <summary>The free place nearest to the middle.</summary>
    public Anchor? GetValidPosition(Size dimensions) => BaseValidator.GetValidPosition(dimensions);

    /// <summary>Whether something can be dropped on a tile, so far from all buildings.</summary>
    public Error TestDropPoint(Anchor anchor, int dropBuffer) =>
        BaseValidator.IsDropPointValid(anchor, Math.Max(0, dropBuffer - DefaultBuildingBuffer));

    public Error MoveStructure(string id, Anchor anchor) => BaseValidator.Update(id, anchor);
}
