/*
 * Gives the steering loop of SteeredPathTraverser a tank's handling and overrides nothing.
 */
namespace Kelvarn.AI.Nav;

using System.Numerics;
using Kelvarn.AI.Events;

/// <summary>Turns on the spot and then sets off.</summary>
public sealed class PathTraverserTank(
    AIGuid ownerId, Vector3 initialPosition, Vector3 initialForward, CostMap costMap, TankNavData navData)
    : SteeredPathTraverser(navData, handling, initialPosition, initialForward, ownerId, costMap)
{
    /// <summary>
    /// Wants half speed at 30 degrees off its carrot, none from 60.
    /// </summary>
    static readonly Handling handling =
        new(AngleVision: 60, CarrotAngle: 30, CarrotLead: Helper.SQRT_2, Foresight: 2 * Helper.SQRT_2);
}
