namespace Kelvarn.Definitions;

/// <summary>How much of a player's goods no attacker can take: a share of them, and an amount on top.</summary>
public readonly record struct Protected(float Share, int Amount)
{
    /// <summary>The goods that there is anything to protect of.</summary>
    public static IReadOnlyList<string> Goods { get; } = ["oil", "steel", "silver"];

    public static Protected operator +(Protected one, Protected other) => new(one.Share + other.Share, one.Amount + other.Amount);

    public long Of(long count) => (long)MathF.Round(Share * count + Amount);
}
