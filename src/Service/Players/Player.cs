namespace Kelvarn.Service.Players;

using System.Buffers;
using Kelvarn.Documents;
using MessagePack;
using Quorvel;

/// <summary>
/// A player as the world knows him. Whatever is changed here is saved with the work at hand, and his client is told by itself.
/// </summary>
public sealed class Player
{
    const string Unnamed = "NOT SET";

    readonly Roster roster;
    readonly Dictionary<string, byte[]> stored;
    readonly Dictionary<string, object> values = [];
    readonly Dictionary<string, byte[]?> news = [];
    bool isIntroduced = true;

    internal Player(Roster roster, long key, string? name, int rank, int gold, Dictionary<string, byte[]> stored)
    {
        (this.roster, Key, Name, Rank, Gold, this.stored) = (roster, key, name, rank, gold, stored);
        foreach (var (property, value) in stored)
            values[property] = Document.ReadValue(value)!;
    }

    public long Key { get; }

    /// <summary>None until he has chosen one.</summary>
    public string? Name { get; private set; }

    public int Rank { get; private set; }

    /// <summary>The currency that is bought with money.</summary>
    public int Gold { get; private set; }

    public InfoPlayer Info => new(Key, "1", Name ?? Unnamed, Rank, Gold);

    /// <summary>Some of his properties, as the document that names them. What he lacks has its default value.</summary>
    public T Get<T>() where T : IDocument<T> => T.Read(values);

    /// <summary>Replaces those of his properties that the document names.</summary>
    public void Set<T>(T document) where T : IDocument<T>
    {
        var entries = Document.Entries(document);
        foreach (var gone in Document.Entries(Get<T>()).Keys.Where(name => !entries.ContainsKey(name) && stored.ContainsKey(name)))
            Keep(gone, null);
        foreach (var (name, value) in entries)
        {
            if (!stored.TryGetValue(name, out var before) || !before.SequenceEqual(value))
                Keep(name, value);
        }
    }

    public void Rename(string name)
    {
        Name = name;
        Introduce();
    }

    public void SetGold(int gold)
    {
        Gold = gold;
        Introduce();
    }

    /// <summary>All that his client has to know when it begins.</summary>
    public PayloadPlayer Everything()
    {
        TakeNews();
        return new PayloadPlayer(Info, ToMap(stored), Groups: [], Areas: []);
    }

    /// <summary>What changed since his client was told last; none when nothing did. Who takes it has to tell him.</summary>
    public PayloadPlayer? TakeNews()
    {
        if (isIntroduced && news.Count == 0)
            return null;
        var payload = new PayloadPlayer(isIntroduced ? null : Info, news.Count == 0 ? null : ToMap(news));
        isIntroduced = true;
        news.Clear();
        return payload;
    }

    void Introduce()
    {
        isIntroduced = false;
        roster.Save(this);
    }

    void Keep(string name, byte[]? value)
    {
        news[name] = value;
        if (value is null)
        {
            stored.Remove(name);
            values.Remove(name);
        }
        else
        {
            stored[name] = value;
            values[name] = Document.ReadValue(value)!;
        }
        roster.Save(this, name, value);
    }

    static byte[] ToMap<TValue>(IReadOnlyDictionary<string, TValue> entries) where TValue : IEnumerable<byte>?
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
