namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>Lets a value follow a target like a spring that never swings over. The target may move on at any time.</summary>
public static class Damper
{
    /// <summary>A speed limit holds only from step to step, so long frames are taken in several.</summary>
    const float LongestStep = 0.01f;

    /// <param name="velocity">Kept by the caller from frame to frame.</param>
    /// <param name="smoothTime">Seconds that it lags behind.</param>
    /// <param name="seconds">Seconds since the last call.</param>
    public static Vector3 Follow(
        Vector3 from,
        Vector3 target,
        ref Vector3 velocity,
        float smoothTime,
        float seconds,
        float maxSpeed = float.PositiveInfinity)
    {
        if (smoothTime <= 0)
        {
            velocity = Vector3.Zero;
            return target;
        }
        for (; seconds > 0; seconds -= LongestStep)
            from = Step(from, target, ref velocity, 2 / smoothTime, MathF.Min(seconds, LongestStep), maxSpeed * smoothTime);
        return from;
    }

    public static float Follow(
        float from, float target, ref float velocity, float smoothTime, float seconds, float maxSpeed = float.PositiveInfinity)
    {
        var speed = new Vector3(velocity, 0, 0);
        var reached = Follow(new(from, 0, 0), new(target, 0, 0), ref speed, smoothTime, seconds, maxSpeed);
        velocity = speed.X;
        return reached.X;
    }

    static Vector3 Step(Vector3 from, Vector3 target, ref Vector3 velocity, float stiffness, float seconds, float farthest)
    {
        var way = from - target;
        if (way.Length() > farthest)
            way *= farthest / way.Length();
        var aim = from - way;
        var pull = velocity + stiffness * way;
        var left = MathF.Exp(-stiffness * seconds);
        velocity = (velocity - stiffness * pull * seconds) * left;
        return aim + (way + pull * seconds) * left;
    }
}
