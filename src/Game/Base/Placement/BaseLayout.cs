namespace Kelvarn.Buildings;

using Kelvarn.AI.Events;
using Kelvarn.AI.Weapons;
using static BuildingPlacementValidator;

/// <summary>A base that is laid out freely on a square of tiles.</summary>
public sealed class BaseLayout(int maxBound, int minBound)
{
    /// <summary>Tiles that stay free around each building.</summary>
    public const int DefaultBuildingBuffer = 1;

    public BuildingPlacementValidator BaseValidator { get; } = new(maxBound, maxBound, minBound, minBound, DefaultBuildingBuffer);

    /// <summary>The free place nearest to the middle.</summary>
    public Anchor GetValidPosition(Size dimensions) => BaseValidator.GetValidPosition(dimensions);

    /// <summary>From where to where it reaches.</summary>
    public (float X0, float X1, float Z0, float Z1) GetLayoutBounds() => BaseValidator.GetBounds();

    /// <summary>Whether something can be dropped on a tile, so far from all buildings.</summary>
    public Error TestDropPoint(Anchor anchor, int dropBuffer) =>
        BaseValidator.IsDropPointValid(anchor, Math.Max(0, dropBuffer - DefaultBuildingBuffer));

    public Error TestPoint(Anchor anchor) => BaseValidator.TestPoint(anchor);

    /// <summary>Whether something could stand there.</summary>
    public Error TestStructure(Structure structure) => BaseValidator.TestStructure(structure);

    /// <summary>Whether a building could be moved there.</summary>
    public Error TestUpdate(string id, Anchor anchor) => BaseValidator.TestUpdate(id, anchor);

    /// <summary>A turret stands on its building, and takes no tile of its own.</summary>
    public void AttachTurret(AIGuid id, IReadOnlyTurret turret) { }

    public Error MoveStructure(string id, Anchor anchor) => BaseValidator.Update(id, anchor);
}
