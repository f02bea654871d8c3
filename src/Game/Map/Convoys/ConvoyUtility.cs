namespace Kelvarn.Convoys;

/// <summary>Curves along a way.</summary>
public static class ConvoyUtility
{
    /// <summary>An arch: from the lower bound up to the upper one in the middle, and down again to a little below where it began.</summary>
    public static float ArcValue(float lowerBound, float upperBound, float totalDistance, float currentDistance) =>
        (upperBound - lowerBound) * MathF.Sin(currentDistance / MathF.PI * (1 / (totalDistance / 10))) + lowerBound;

    /// <summary>A ramp, a level stretch and a ramp down.</summary>
    /// <param name="inclineLengthPct">The share of the way that a ramp takes, 0 to 1.</param>
    public static float TrapezoidValue(
        float lowerBound, float upperBound, float inclineLengthPct, float totalDistance, float currentDistance)
    {
        var incline = inclineLengthPct * totalDistance;
        var rise = upperBound - lowerBound;
        return currentDistance < incline ? rise * currentDistance / incline + lowerBound
            : currentDistance < totalDistance - incline ? upperBound
            : rise * (totalDistance - currentDistance) / incline + lowerBound;
    }
}
