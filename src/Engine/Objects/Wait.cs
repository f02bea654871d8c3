namespace Kelvarn.Engine;

/// <summary>When a routine wants its next step.</summary>
public enum WaitKind
{
    /// <summary>Nothing was said: the next frame.</summary>
    None,
    Frame,
    Seconds,
    LateInFrame,
}

/// <summary>
/// What a routine yields. A value, so waiting allocates nothing: <c>yield return Wait.For(0.5f)</c>.
/// </summary>
public readonly record struct Wait(WaitKind Kind, float Time = 0)
{
    public static readonly Wait Frame = new(WaitKind.Frame);

    public static readonly Wait Late = new(WaitKind.LateInFrame);

    public static Wait For(float seconds) => new(WaitKind.Seconds, seconds);
}
