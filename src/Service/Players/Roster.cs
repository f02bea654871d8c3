namespace Kelvarn.Service.Players;

using Kelvarn.Service.Storage;
using Quorvel;

/// <summary>All players of the world.</summary>
public sealed class Roster(Store store, Online online, Rules rules, TimeProvider time) : IKeeper
{
    readonly Dictionary<long, Player> known = [];

    /// <summary>Those whom the work at hand has changed.</summary>
    public IReadOnlyList<Player> Changed => [.. known.Values.Where(player => player.HasChanged)];

    /// <summary>Somebody who must exist, such as whoever acts.</summary>
    public Player Get(long key) => Find(key) ?? throw new KeyNotFoundException($"There is no player {key}.");

    public Player? Find(long key)
    {
        if (known.TryGetValue(key, out var player))
            return player;
        player = store.Read(
            $"SELECT key, name, rank, gold, last_active, alliance, role FROM players WHERE key = {key}",
            row => new Player(store, rules, time, row)).FirstOrDefault();
        if (player is not null)
            known.Add(key, player);
        return player;
    }

    /// <summary>Whether somebody plays him; the service plays the others.</summary>
    public bool IsPlayed(long key) => store.Count($"SELECT count(*) FROM accounts WHERE player = {key}") > 0;

    /// <summary>The keys of those whom somebody plays.</summary>
    public IReadOnlyList<long> Played => store.Read($"SELECT DISTINCT player FROM accounts", row => row.GetInt64(0));

    /// <summary>Whether nobody else is called so.</summary>
    public bool IsNameFree(string name, Player wanting) =>
        store.Count($"SELECT count(*) FROM players WHERE name = {name} AND key <> {wanting.Key}") == 0;

    public Player Add()
    {
        store.Run($"INSERT INTO players DEFAULT VALUES");
        return Get(store.Count($"SELECT last_insert_rowid()"));
    }

    void IKeeper.TellNews()
    {
        foreach (var player in Changed)
        {
            if (player.TakeNews() is { } news)
                online.Push(player.Key, new MsgPlayerUpdate(player.Key, news));
            player.Settle();
        }
    }

    void IKeeper.Forget() => known.Clear();
}
