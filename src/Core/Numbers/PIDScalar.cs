/*
 * Feeds one number through the inherited vector controller on all three axes and reads back X, so
 * gains, running sum and Reset are shared.
 */
namespace Miravoll.Utility;

using System.Numerics;

/// <summary>The same for a single number.</summary>
public sealed class PIDScalar(float p, float i, float d) : PIDVector3(p, i, d)
{
    public float Update(float setpoint, float actual, float timeFrame) =>
        Update(new Vector3(setpoint), new Vector3(actual), timeFrame).X;
}
