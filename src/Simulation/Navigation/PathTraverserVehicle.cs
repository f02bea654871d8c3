namespace Kelvarn.AI.Nav;

using System.Numerics;
using Kelvarn.AI.Events;

/// <summary>Drives on wheels: reverses rather than turning on the spot, and never turns only to aim. What slows others down
/// only stiffens its steering.</summary>
public sealed class PathTraverserVehicle(
    AIGuid ownerId, Vector3 initialPosition, Vector3 initialForward, CostMap costMap, VehicleNavData navData)
    : SteeredPathTraverser(navData, handling, initialPosition, initialForward, ownerId, costMap)
{
    static readonly Handling handling =
        new(AngleVision: 90, CarrotAngle: 90, CarrotLead: Helper.SQRT_2, Foresight: 2 * Helper.SQRT_2, Reverses: true);

    protected override float Speed => EngineSpeed;

    public override void RotateTowards(float deltaTime, Vector3 position)
    {
    }
}
