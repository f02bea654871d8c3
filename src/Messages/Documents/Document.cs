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

    /// <summary>Several that are parts of one state.</summary>
    public static byte[] ToBytes(IEnumerable<IDocument> parts)
    {
        var entries = parts.SelectMany(Entries).ToList();
        return ToBytes((ref writer) =>
        {
            writer.WriteMapHeader(entries.Count);
            foreach (var (key, value) in entries)
            {
                writer.Write(key);
                writer.WriteRaw(value);
            }
        });
    }

    /// <summary>The bare value that a script answers.</summary>
    public static byte[] ToBytes<TReply>(IScript<TReply> script, TReply response) =>
        ToBytes((ref writer) => script.WriteReply(ref writer, response));

    /// <summary>What the service answers when it did what the script asked.</summary>
    public static byte[] Accept<TReply>(IScript<TReply> script, TReply response) => Accept(ToBytes(script, response));

    /// <param name="response">The bare value that the script answers.</param>
    public static byte[] Accept(byte[] response) => Answer(true, (ref writer) => writer.WriteRaw(response));

    /// <summary>What the service answers when it won't, with the reason that the player's client acts on.</summary>
    public static byte[] Refuse(string reason) => Answer(false, (ref writer) => writer.Write(reason));

    /// <summary>This game asks for the result, those that stand on the studio's library for the status.</summary>
    static byte[] Answer(bool isDone, Content response) => ToBytes((ref writer) =>
    {
        writer.WriteMapHeader(3);
        writer.Write("result");
        writer.Write(isDone);
        writer.Write("status");
        writer.Write(isDone);
        writer.Write("response");
        response(ref writer);
    });

    /// <summary>
    /// What turns one state into the next at a client that keeps it: each key whose value changed with all of the new value, and
    /// nil for each that is gone.
    /// </summary>
    public static byte[] Changes(IDocument before, IDocument after)
    {
        var (old, current) = (Entries(before), Entries(after));
        var changed = current
            .Where(entry => !old.TryGetValue(entry.Key, out var value) || !value.SequenceEqual(entry.Value))
            .ToList();
        var gone = old.Keys.Except(current.Keys).ToList();
        return ToBytes((ref writer) =>
        {
            writer.WriteMapHeader(changed.Count + gone.Count);
            foreach (var (key, value) in changed)
            {
                writer.Write(key);
                writer.WriteRaw(value);
            }
            foreach (var key in gone)
            {
                writer.Write(key);
                writer.WriteNil();
            }
        });
    }

    /// <exception cref="SerializationException">The bytes are no such document.</exception>
    public static T Read<T>(byte[] bytes) where T : IDocument<T> =>
        T.Read(ReadValue(bytes) as MsgPackMap ?? throw new DocumentException("The document is no map"));

    /// <summary>
    /// Reads properties of which some may be unfit, so that one bad building doesn't hide a whole base: an entry of a map that
    /// can't be read is logged and left out.
    /// </summary>
    public static T ReadWhatFits<T>(Dictionary<string, object> properties) where T : IDocument<T>
    {
        while (true)
        {
            try
            {
                return T.Read(properties);
            }
            catch (DocumentException fault)
            {
                Log.Error($"[{typeof(T).Name}] {fault.Message}");
                properties = Without(properties, fault.Path);
            }
        }
    }

    /// <summary>A single value out of a document, as those who keep its properties hold it.</summary>
    /// <exception cref="SerializationException">The bytes are no MessagePack.</exception>
    public static object? ReadValue(byte[] bytes)
    {
        var reader = threadReader ??= new MsgPackReader();
        reader.Setup(bytes);
        try
        {
            return reader.Parse();
        }
        catch (ArgumentOutOfRangeException lie)
        {
            // A length that no document can have is one more way to be broken.
            throw new SerializationException(lie.Message, lie);
        }
    }

    /// <summary>
    /// For what a peer sent: bytes that are no such document are logged and answered with false. No bytes at all are a document
    /// without keys.
    /// </summary>
    public static bool TryRead<T>(byte[]? bytes, [NotNullWhen(true)] out T? document) where T : class, IDocument<T>
    {
        try
        {
            document = bytes is null ? T.Read(default) : Read<T>(bytes);
            return true;
        }
        catch (SerializationException fault)
        {
            Log.Warning($"[{typeof(T).Name}] {fault.Message}");
            document = null;
            return false;
        }
    }

    /// <summary>The document's keys, each with the bytes of its value.</summary>
    public static Dictionary<string, byte[]> Entries(IDocument document)
    {
        var reader = new MessagePackReader(ToBytes(document));
        var entries = new Dictionary<string, byte[]>();
        for (var left = reader.ReadMapHeader(); left > 0; left--)
            entries.Add(reader.ReadString()!, reader.ReadRaw().ToArray());
        return entries;
    }

    static Dictionary<string, object> Without(Dictionary<string, object> properties, IReadOnlyList<string> path)
    {
        var rest = new Dictionary<string, object>(properties);
        if (path is [var property, var entry, ..] && properties[property] is Dictionary<string, object> entries)
            rest[property] = entries.Where(other => other.Key != entry).ToDictionary();
        else
            rest.Remove(path[0]);
        return rest;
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
