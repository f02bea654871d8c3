namespace Kelvarn.Documents;

using System.Buffers;
using System.Diagnostics.CodeAnalysis;
using System.Runtime.Serialization;
using MessagePack;

/// <summary>Turns the documents inside messages into bytes and back.</summary>
public static class Document
{
    [ThreadStatic] static MsgPackReader? threadReader;

    delegate void Content(ref MessagePackWriter writer);

    public static byte[] ToBytes(IDocument document) => ToBytes(document.Write);

    public static byte[] ToBytes(MsgPackMap map) =>
        ToBytes((ref writer) => writer.WriteAny(new MsgPackValue(map)));

    /// <summary>What the service answers when it did what the script asked.</summary>
    public static byte[] Accept<TReply>(IScript<TReply> script, TReply response) => ToBytes((ref writer) =>
    {
        writer.WriteMapHeader(2);
        writer.Write("result");
        writer.Write(true);
        writer.Write("response");
        script.WriteReply(ref writer, response);
    });

    /// <summary>What the service answers when it won't, with the reason that the player's client acts on.</summary>
    public static byte[] Refuse(string reason) => ToBytes((ref writer) =>
    {
        writer.WriteMapHeader(2);
        writer.Write("result");
        writer.Write(false);
        writer.Write("response");
        writer.Write(reason);
    });

    /// <exception cref="SerializationException">The bytes are no such document.</exception>
    public static T Read<T>(byte[] bytes) where T : IDocument<T>
    {
        var reader = threadReader ??= new MsgPackReader();
        reader.Setup(bytes);
        return T.Read(reader.Parse() as MsgPackMap ?? throw new DocumentException("The document is no map"));
    }

    /// <summary>
    /// For what a peer sent: bytes that are no such document are logged and answered with false. No bytes at all are a document
    /// without keys.
    /// </summary>
    public static bool TryRead<T>(byte[]? bytes, [NotNullWhen(true)] out T? document) where T : class, IDocument<T>
    {
        try
        {
            document = bytes is null ? T.Read(new MsgPackMap()) : Read<T>(bytes);
            return true;
        }
        catch (SerializationException fault)
        {
            Log.Warning($"[{typeof(T).Name}] {fault.Message}");
            document = null;
            return false;
        }
    }

    static byte[] ToBytes(Content write)
    {
        var buffer = new ArrayBufferWriter<byte>();
        var writer = new MessagePackWriter(buffer);
        write(ref writer);
        writer.Flush();
        return buffer.WrittenSpan.ToArray();
    }
}
