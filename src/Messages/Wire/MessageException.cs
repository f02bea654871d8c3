namespace Kelvarn.Wire;

/// <summary>Bytes that are no message of the kind expected, or a message that lacks what it must have.</summary>
public sealed class MessageException(string message) : Exception(message)
{
    public static MessageException Missing(string field) => new($"required field {field} not set");

    internal static MessageException CutShort() => new("The message ends before its data does");
}
