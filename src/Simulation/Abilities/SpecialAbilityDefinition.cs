namespace Kelvarn.AI.Abilities;

/// <summary>A hero's ability as the tables describe it.</summary>
public sealed record SpecialAbilityDefinition
{
    public required string Key { get; init; }

    public string Type { get; init; } = "";

    /// <summary>A blinded hero misses with it.</summary>
    public bool RequiredAiming { get; init; }

    /// <summary>The kind's own numbers; none when the row is incomplete.</summary>
    public ISpecialAbilityData? Data { get; init; }
}

/// <summary>The numbers of one kind of ability.</summary>
public interface ISpecialAbilityData
{
    /// <summary>The row that owns them.</summary>
    string AbilityKey { get; }

    /// <summary>The kind.</summary>
    string AbilityType { get; }
}
