namespace Kelvarn.Service;

using Kelvarn.Definitions;

/// <summary>The numbers that the world is played by, the same that its players' clients have.</summary>
public sealed record Rules(Tables Tables)
{
    /// <summary>How items come back and how many players can hold. What isn't among them does neither.</summary>
    public IReadOnlyDictionary<string, ItemTuning> Items { get; init; } = new Dictionary<string, ItemTuning>();
}
