namespace Kelvarn.Service.Players;

using Kelvarn.Service.Storage;
using Quorvel;

/// <summary>All players of the world.</summary>
public sealed class Roster(Store store, Online online)
{
    readonly Dictionary<long, Player> known = [];
    readonly HashSet<Player> changed = [];

    /// <summary>Somebody who must exist, such as whoever acts.</summary>
    public Player Get(long key) => Find(key) ?? throw new KeyNotFoundException($"There is no player {key}.");

    public Player? Find(long key)
    {
        if (known.TryGetValue(key, out var player))
            return player;
        player = store.Read($"SELECT name, rank, gold FROM players WHERE key = {key}", row => new Player(
            this, key, row.IsDBNull(0) ? null : row.GetString(0), row.GetInt32(1), row.GetInt32(2), ReadProperties(key))).FirstOrDefault();
        if (player is not null)
            known.Add(key, player);
        return player;
    }

    public Player Add()
    {
        store.Run($"INSERT INTO players DEFAULT VALUES");
        return Get(store.Count($"SELECT last_insert_rowid()"));
    }

    /// <summary>Tells those players whom the work at hand has changed and whose reply didn't say so.</summary>
    internal void TellNews()
    {
        foreach (var player in changed)
        {
            if (player.TakeNews() is { } news)
                online.Push(player.Key, new MsgPlayerUpdate(player.Key, news));
        }
        changed.Clear();
    }

    /// <summary>What the work at hand did was taken back, so the store alone knows how players are.</summary>
    internal void Forget()
    {
        known.Clear();
        changed.Clear();
    }

    internal void Save(Player player)
    {
        store.Run($"UPDATE players SET name = {player.Name}, rank = {player.Rank}, gold = {player.Gold} WHERE key = {player.Key}");
        changed.Add(player);
    }

    internal void Save(Player player, string property, byte[]? value)
    {
        if (value is null)
            store.Run($"DELETE FROM properties WHERE player = {player.Key} AND name = {property}");
        else
            store.Run($"INSERT OR REPLACE INTO properties (player, name, value) VALUES ({player.Key}, {property}, {value})");
        changed.Add(player);
    }

    Dictionary<string, byte[]> ReadProperties(long player) => store
        .Read($"SELECT name, value FROM properties WHERE player = {player}", row => (row.GetString(0), row.GetFieldValue<byte[]>(1)))
        .ToDictionary();
}
