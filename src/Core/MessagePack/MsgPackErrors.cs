namespace Kelvarn;

using System.Runtime.Serialization;

/// <summary>A MessagePack document stops before all it announced was there.</summary>
public sealed class MsgPackUnexpectedEndOfStreamException : SerializationException
{
    public MsgPackUnexpectedEndOfStreamException(MsgPackReader? reader) : this("Unexpected end of stream in the MessagePack reader") =>
        Reader = reader;

    public MsgPackUnexpectedEndOfStreamException(string message, Exception? inner = null) : base(message, inner)
    {
    }

    /// <summary>Who was reading it.</summary>
    public MsgPackReader? Reader { get; init; }
}

/// <summary>A MessagePack document holds a value of a kind that the game doesn't use.</summary>
public sealed class UnknownMsgPackFormatException : SerializationException
{
    public UnknownMsgPackFormatException(byte format)
        : this($"Unknown MessagePack format '{format}' was readed from stream.")
    {
    }

    public UnknownMsgPackFormatException(string message, Exception? inner = null) : base(message, inner)
    {
    }
}
