namespace Kelvarn.Service.Players;

using Kelvarn.Documents;
using Kelvarn.Service.Storage;
using Microsoft.Data.Sqlite;
using Quorvel;

/// <summary>
/// A player as the world knows him. Whatever is changed here is saved with the work at hand, and his client is told by itself.
/// </summary>
public sealed class Player
{
    const string Unnamed = "NOT SET";

    readonly Store store;
    readonly Properties properties;
    bool isIntroduced = true;

    internal Player(Store store, Rules rules, TimeProvider time, SqliteDataReader row)
    {
        this.store = store;
        Key = row.GetInt64(0);
        Name = row.IsDBNull(1) ? null : row.GetString(1);
        Rank = row.GetInt32(2);
        Gold = row.GetInt32(3);
        LastActive = row.GetInt64(4);
        properties = new Properties(store, $"player {Key}");
        Inventory = new Inventory(this, properties, rules, time);
    }

    public long Key { get; }

    /// <summary>None until he has chosen one.</summary>
    public string? Name { get; private set; }

    public int Rank { get; private set; }

    /// <summary>The currency that is bought with money.</summary>
    public int Gold { get; private set; }

    /// <summary>When he was last there, in milliseconds since 1970.</summary>
    public long LastActive { get; private set; }

    public Inventory Inventory { get; }

    public InfoPlayer Info => new(Key, "1", Name ?? Unnamed, Rank, Gold);

    /// <summary>Some of his properties, as the document that names them. What he lacks has its default value.</summary>
    public T Get<T>() where T : IDocument<T> => properties.Get<T>();

    /// <summary>Replaces those of his properties that the document names.</summary>
    public void Set<T>(T document) where T : IDocument<T> => properties.Set(document);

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

    public void SetActive(long now)
    {
        LastActive = now;
        store.Run($"UPDATE players SET last_active = {now} WHERE key = {Key}");
    }

    /// <summary>All that his client has to know when it begins.</summary>
    public PayloadPlayer Everything()
    {
        TakeNews();
        return new PayloadPlayer(Info, properties.All(), Groups: [], Areas: []);
    }

    /// <summary>
    /// What changed since his client was told last; none when nothing did. A reply that carries it spares him another message.
    /// </summary>
    public PayloadPlayer? TakeNews()
    {
        if (isIntroduced && !properties.HasNews)
            return null;
        var payload = new PayloadPlayer(isIntroduced ? null : Info, properties.News());
        isIntroduced = true;
        properties.Told();
        return payload;
    }

    void Introduce()
    {
        isIntroduced = false;
        store.Run($"UPDATE players SET name = {Name}, rank = {Rank}, gold = {Gold} WHERE key = {Key}");
    }
}
