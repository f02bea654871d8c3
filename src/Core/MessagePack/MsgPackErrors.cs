namespace Kelvarn;

using System.Runtime.Serialization;

/// <summary>A MessagePack document stops before all it announced was there.</summary>
public sealed class MsgPackUnexpectedEndOfStreamException : SerializationException
{
    public MsgPackUnexpectedEndOfStreamException() : this("Unexpected end of stream in the MessagePack reader")
    {
    }

    public MsgPackUnexpectedEndOfStreamException(string message, Exception? inner = null) : base(message, inner)
    {
    }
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
