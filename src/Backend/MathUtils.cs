namespace Quorvel;

public static class MathUtils
{
    public static float Floor(float val) => MathF.Floor(val);

    /// <summary>To the nearest whole number; a half goes to the even one.</summary>
    public static float Round(float val) => MathF.Round(val);

    public static float Max(float a, float b) => Math.Max(a, b);

    public static int Max(int a, int b) => Math.Max(a, b);

    public static long Max(long a, long b) => Math.Max(a, b);

    public static float Min(float a, float b) => Math.Min(a, b);

    public static int Min(int a, int b) => Math.Min(a, b);

    public static long Min(long a, long b) => Math.Min(a, b);
}
