namespace Kelvarn.Service.Players;

using Kelvarn.Documents;
using Kelvarn.Player;
using Kelvarn.Service.Storage;
using Microsoft.Data.Sqlite;
using Quorvel;

/// <summary>
/// A player as the world knows him. Whatever is changed here is saved with the work at hand, and his client is told by itself.
/// </summary>
public sealed class Player
{
    const string Unnamed = "NOT SET";

    /// <summary>What the counts of his deeds begin with. Clients look for them in his profile.</summary>
    const string Counts = "tracking_";

    readonly Store store;
    readonly Properties properties;
    readonly Dictionary<string, int> done = [];
    bool isIntroduced = true;
    bool hasChanged;

    internal Player(Store store, Rules rules, TimeProvider time, SqliteDataReader row)
    {
        this.store = store;
        Key = row.GetInt64(0);
        Name = row.IsDBNull(1) ? null : row.GetString(1);
        Rank = row.GetInt32(2);
        Gold = row.GetInt32(3);
        LastActive = row.GetInt64(4);
        Alliance = row.IsDBNull(5) ? null : row.GetString(5);
        Role = row.GetString(6);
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

    /// <summary>The id of his alliance; none when he has none.</summary>
    public string? Alliance { get; private set; }

    /// <summary>What he is in his alliance.</summary>
    public string Role { get; private set; }

    public Inventory Inventory { get; }

    public IReadOnlyList<string> Groups => Alliance is null ? [] : [Alliance];

    public IReadOnlyList<string> Areas => [.. Get<Places>().Locations.Keys];

    /// <summary>Whether the work at hand changed him.</summary>
    public bool HasChanged => hasChanged || properties.HasChanged;

    public InfoPlayer Info => new(Key, "1", Name ?? Unnamed, Rank, Gold);

    /// <summary>Some of his properties, as the document that names them. What he lacks has its default value.</summary>
    public T Get<T>() where T : IDocument<T> => properties.Get<T>();

    /// <summary>Replaces those of his properties that the document names.</summary>
    public void Set<T>(T document) where T : IDocument<T> => properties.Set(document);

    /// <summary>How often he has done something, such as won a mission.</summary>
    public int GetCount(string deed) => (int)(properties.GetNumber(Counts + deed) ?? 0);

    public void Count(string deed, int times = 1)
    {
        properties.SetNumber(Counts + deed, Math.Min((long)GetCount(deed) + times, int.MaxValue));
        done[deed] = done.GetValueOrDefault(deed) + times;
    }

    /// <summary>What was counted in the work at hand.</summary>
    public IReadOnlyDictionary<string, int> Done => done;

    /// <summary>All that it brings about has been drawn, and doesn't come twice.</summary>
    internal void ForgetDone() => done.Clear();

    /// <summary>How he stands in an event; nothing when he has done nothing in it yet.</summary>
    public EventData? FindEvent(string id) => EventData.Decode(properties.Find(EventData.PropertyOf(id)));

    public void Set(EventData standing) => properties.Set(EventData.PropertyOf(standing.TuningId), standing);

    public void ForgetEvent(string id) => properties.Remove(EventData.PropertyOf(id));

    /// <summary>Notes how far he has come with something. He never falls back.</summary>
    public void Reach(string deed, int amount)
    {
        if (amount > GetCount(deed))
            properties.SetNumber(Counts + deed, amount);
    }

    public void Rename(string name)
    {
        Name = name;
        isIntroduced = false;
        Save();
    }

    public void SetGold(int gold)
    {
        Gold = gold;
        isIntroduced = false;
        Save();
    }

    public void SetActive(long now)
    {
        LastActive = now;
        Save();
    }

    /// <summary>
    /// He is still there. Only a service that starts after a crash has to know it, so nobody is told, and <see cref="LastActive"/> stays.
    /// </summary>
    internal void NotePresence(long now) => store.Run($"UPDATE players SET last_active = {now} WHERE key = {Key}");

    /// <summary>The alliance says where he belongs, and what he is there.</summary>
    internal void Belong(string? alliance, string role)
    {
        (Alliance, Role) = (alliance, role);
        Save();
    }

    /// <summary>Whoever shows him looks at him anew, because something changed that he belongs to.</summary>
    internal void Touch() => hasChanged = true;

    /// <summary>All that his client has to know when it begins.</summary>
    public PayloadPlayer Everything()
    {
        TakeNews();
        return new PayloadPlayer(Info, properties.All(), properties.All(Counts), Groups: Groups, Areas: Areas);
    }

    /// <summary>
    /// What changed since his client was told last; none when nothing did. A reply that carries it spares him another message.
    /// </summary>
    public PayloadPlayer? TakeNews()
    {
        if (isIntroduced && !properties.HasNews)
            return null;
        var payload = new PayloadPlayer(isIntroduced ? null : Info, properties.News(), properties.NewsOf(Counts));
        isIntroduced = true;
        properties.Told();
        return payload;
    }

    /// <summary>The same for a reply to whoever comes somewhere or leaves, with where he belongs now.</summary>
    internal PayloadPlayer TakeNewsAndPlaces() => (TakeNews() ?? new PayloadPlayer()) with { Groups = Groups, Areas = Areas };

    /// <summary>Everybody has taken note of the changes.</summary>
    internal void Settle()
    {
        hasChanged = false;
        done.Clear();
        properties.Settle();
    }

    void Save()
    {
        hasChanged = true;
        // He may have been noted as present since.
        store.Run($"""
            UPDATE players
            SET name = {Name}, rank = {Rank}, gold = {Gold}, last_active = max(last_active, {LastActive}), alliance = {Alliance}, role = {Role}
            WHERE key = {Key}
            """);
    }
}
