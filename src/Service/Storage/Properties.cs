namespace Kelvarn.Service.Storage;

using System.Buffers;
using Kelvarn.Documents;
using MessagePack;

/// <summary>
/// The properties of something that clients keep a copy of: a player, an alliance, an area, the game. What is changed here is
/// saved with the work at hand.
/// </summary>
/// <param name="owner">Whose they are, such as "player 7".</param>
public sealed class Properties(Store store, string owner)
{
    readonly Dictionary<string, byte[]> stored = store
        .Read(
            $"SELECT name, value FROM properties WHERE owner = {owner}",
            row => (row.GetString(0), row.GetFieldValue<byte[]>(1)))
        .ToDictionary();

    readonly Dictionary<string, byte[]?> news = [];
    Dictionary<string, object>? values;

    public bool HasNews => news.Count > 0;

    /// <summary>Something changed since <see cref="Settle"/>, whether or not the client knows.</summary>
    public bool HasChanged { get; private set; }

    Dictionary<string, object> Values =>
        values ??= stored.ToDictionary(entry => entry.Key, entry => Document.ReadValue(entry.Value)!);

    /// <summary>Some of them, as the document that names them. What is lacking has its default value.</summary>
    public T Get<T>() where T : IDocument<T> => T.Read(Values);

    /// <summary>Replaces those that the document names.</summary>
    public void Set<T>(T document) where T : IDocument<T>
    {
        var entries = Document.Entries(document);
        var lacking = Document.Entries(Get<T>()).Keys
            .Where(name => !entries.ContainsKey(name) && stored.ContainsKey(name));
        foreach (var gone in lacking)
            Keep(gone, null);
        foreach (var (name, value) in entries)
            Change(name, value);
    }

    // For properties whose names are data.

    public T? Find<T>(string name) where T : class, IDocument<T> =>
        Values.GetValueOrDefault(name) is { } value ? new MsgPackValue(value).Document<T>() : null;

    /// <summary>Whatever it holds; nothing when there is none.</summary>
    public object? Find(string name) => Values.GetValueOrDefault(name);

    public void Set(string name, IDocument document) => Change(name, Document.ToBytes(document));

    public void Remove(string name)
    {
        if (stored.ContainsKey(name))
            Keep(name, null);
    }

    public long? GetNumber(string name) => Values.GetValueOrDefault(name) is { } value ? new MsgPackValue(value).Long() : null;

    public void SetNumber(string name, long value) => Change(name, MessagePackSerializer.Serialize(value));

    /// <summary>All of them, for a client that begins.</summary>
    public byte[] All() => ToMap(stored);

    /// <summary>Those whose names begin so; nothing when none of them is new.</summary>
    public byte[]? NewsOf(string beginning) => news.Keys.Any(name => name.StartsWith(beginning, StringComparison.Ordinal))
        ? All(beginning)
        : null;

    public byte[] All(string beginning) =>
        ToMap(stored.Where(entry => entry.Key.StartsWith(beginning, StringComparison.Ordinal)).ToDictionary());

    /// <summary>Those that changed since <see cref="Told"/>, each whole, and nil for each that is gone.</summary>
    public byte[]? News() => HasNews ? ToMap(news) : null;

    /// <summary>Every client knows the present state, or learns it from what is under way.</summary>
    public void Told() => news.Clear();

    /// <summary>Everybody has taken note of the changes.</summary>
    public void Settle() => HasChanged = false;

    void Change(string name, byte[] value)
    {
        if (!stored.TryGetValue(name, out var before) || !before.AsSpan().SequenceEqual(value))
            Keep(name, value);
    }

    void Keep(string name, byte[]? value)
    {
        HasChanged = true;
        news[name] = value;
        if (value is null)
        {
            stored.Remove(name);
            Values.Remove(name);
            store.Run($"DELETE FROM properties WHERE owner = {owner} AND name = {name}");
        }
        else
        {
            stored[name] = value;
            Values[name] = Document.ReadValue(value)!;
            store.Run($"INSERT OR REPLACE INTO properties (owner, name, value) VALUES ({owner}, {name}, {value})");
        }
    }

    static byte[] ToMap<T>(Dictionary<string, T> entries) where T : IEnumerable<byte>?
    {
        var buffer = new ArrayBufferWriter<byte>();
        var writer = new MessagePackWriter(buffer);
        writer.WriteMapHeader(entries.Count);
        foreach (var (name, value) in entries)
        {
            writer.Write(name);
            if (value is byte[] bytes)
                writer.WriteRaw(bytes);
            else
                writer.WriteNil();
        }
        writer.Flush();
        return buffer.WrittenSpan.ToArray();
    }
}
