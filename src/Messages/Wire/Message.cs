namespace Kelvarn.Wire;

using System.Buffers;
using System.Diagnostics.CodeAnalysis;

/// <summary>Turns messages into bytes and back.</summary>
public static class Message
{
    /// <summary>Appends the message to a frame. The frame is worthless when this fails.</summary>
    public static void Write(IRecord message, IBufferWriter<byte> frame)
    {
        var writer = new MessageWriter(frame);
        message.Write(ref writer);
        writer.Flush();
    }

    public static byte[] ToBytes(IRecord message)
    {
        var buffer = new ArrayBufferWriter<byte>();
        Write(message, buffer);
        return buffer.WrittenSpan.ToArray();
    }

    /// <summary>Reads one message; bytes behind it are ignored.</summary>
    /// <exception cref="MessageException">The bytes are no such message.</exception>
    public static T Read<T>(ReadOnlySpan<byte> body) where T : IRecord<T>
    {
        var reader = new MessageReader(body);
        return T.Read(ref reader);
    }

    /// <summary>For what a peer sent: bytes that are no such message are logged and answered with false.</summary>
    public static bool TryRead<T>(ReadOnlySpan<byte> body, [NotNullWhen(true)] out T? message) where T : class, IRecord<T>
    {
        try
        {
            message = Read<T>(body);
            return true;
        }
        catch (MessageException fault)
        {
            Log.Warning($"[{typeof(T).Name}] {fault.Message}");
            message = null;
            return false;
        }
    }
}
