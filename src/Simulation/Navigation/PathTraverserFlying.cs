namespace Kelvarn.AI.Nav;

using System.Numerics;
using Kelvarn.AI.Events;

/// <summary>Flies at one height over everything, and only gathers speed straight ahead.</summary>
public sealed class PathTraverserFlying(Vector3 initialPosition, Vector3 initialForward, FlyingNavData navData)
    : SteeredPathTraverser(navData, handling, initialPosition with { Y = Height }, initialForward, AIGuid.Default, costMap: null)
{
    const float Height = 0.5f;

    static readonly Handling handling = new(AngleVision: 1, CarrotAngle: 90, CarrotLead: 1, Foresight: 2);

    protected override float JudgedSpeed => Speed;
}
