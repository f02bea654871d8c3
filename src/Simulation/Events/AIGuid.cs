namespace Kelvarn.AI.Events;

/// <summary>Names one thing in a battle: a platoon, a building, a missile. New ones come from the battlefield.</summary>
public readonly record struct AIGuid(int Value)
{
    public const int Invalid = -1;

    /// <summary>Names nothing.</summary>
    public static AIGuid Default => new(Invalid);

    public override string ToString() => $"[AIGuid] Guid={Value}";
}
