namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Says how long an effect is to be left alone before it is removed. Whoever plays it keeps to that.</summary>
public sealed class FXDestroy : Component
{
    /// <summary>Seconds.</summary>
    public float WaitTimeDestroy { get; init; }
}

/// <summary>Says which of an effect's particles goods leave behind them on their way.</summary>
public sealed class FXResourceCollectionTrail : Component
{
    public required Particles ResourceCollectionTrail { get; init; }
}
