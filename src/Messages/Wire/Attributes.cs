namespace Kelvarn.Wire;

using Quorvel;

/// <summary>
/// Marks a partial record that client and service exchange; the compiler writes its encoding, its decoding and its text.
/// Its parameters are its fields: one without a default value is required, one that is null stays out of the message.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class MessageAttribute : Attribute
{
    /// <summary>For a record that only travels inside others.</summary>
    public MessageAttribute() { }

    /// <summary>For a message with a number of its own.</summary>
    public MessageAttribute(CommType type) => Type = type;

    public CommType? Type { get; }
}

/// <summary>The number under which a field travels. It never changes, and a dropped number is never given again.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class FieldAttribute(int number) : Attribute
{
    public int Number { get; } = number;
}

/// <summary>Keeps a field out of every log.</summary>
[AttributeUsage(AttributeTargets.Parameter)]
public sealed class SecretAttribute : Attribute;
