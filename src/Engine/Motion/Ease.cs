namespace Kelvarn.Engine;

/// <summary>How a movement begins and ends. Each takes the share of time gone, 0 to 1, to the share of way done.</summary>
public delegate float Ease(float share);

public static class Eases
{
    const float Overshoot = 1.70158f;

    public static float Linear(float t) => t;

    public static float In(float t) => t * t;

    public static float Out(float t) => 1 - (1 - t) * (1 - t);

    public static float InOut(float t) => t < 0.5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t);

    public static float OutCubic(float t) => 1 - MathF.Pow(1 - t, 3);

    public static float OutSine(float t) => MathF.Sin(t * MathF.PI / 2);

    public static float InOutSine(float t) => (1 - MathF.Cos(t * MathF.PI)) / 2;

    public static float OutExpo(float t) => t >= 1 ? 1 : 1 - MathF.Pow(2, -10 * t);

    /// <summary>Takes a run-up.</summary>
    public static float InBack(float t) => RunUp(t, Overshoot);

    /// <summary>Goes a little too far and comes back.</summary>
    public static float OutBack(float t) => 1 - RunUp(1 - t, Overshoot);

    /// <summary>Swings to its end like a spring.</summary>
    public static float OutElastic(float t) =>
        t is <= 0 or >= 1 ? Math.Clamp(t, 0, 1) : MathF.Pow(2, -10 * t) * MathF.Sin((t * 10 - 0.75f) * MathF.Tau / 3) + 1;

    /// <summary>Falls, and jumps up again three times.</summary>
    public static float OutBounce(float t)
    {
        const float fall = 7.5625f, part = 1 / 2.75f;
        return t switch
        {
            < part => fall * t * t,
            < 2 * part => fall * (t -= 1.5f * part) * t + 0.75f,
            < 2.5f * part => fall * (t -= 2.25f * part) * t + 0.9375f,
            _ => fall * (t -= 2.625f * part) * t + 0.984375f,
        };
    }

    /// <summary><see cref="InBack"/> with a share of the usual run-up.</summary>
    public static Ease InBackBy(float share) => t => RunUp(t, Overshoot * share);

    public static Ease OutBackBy(float share) => t => 1 - RunUp(1 - t, Overshoot * share);

    static float RunUp(float t, float overshoot) => t * t * ((overshoot + 1) * t - overshoot);
}
