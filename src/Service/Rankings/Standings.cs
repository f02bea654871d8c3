namespace Kelvarn.Service.Rankings;

using Kelvarn.Player;
using Kelvarn.Service.Players;
using Kelvarn.Service.Storage;

/// <summary>Notes how strong and how honoured each player is, so that all of them can be put in order at once, and the highest rank of each.</summary>
sealed class Standings(Store store) : IFollower
{
    public void Follow(Player player)
    {
        var strength = player.Get<Strength>();
        var (power, medals) = (strength.Power.Values.Sum(part => (long)part), strength.Medals);
        var hasMoved = store.Run($"""
            INSERT INTO standings (player, power) VALUES ({player.Key}, {power})
            ON CONFLICT (player) DO UPDATE SET power = {power} WHERE power <> {power}
            """) > 0;
        if (hasMoved && FindRank(player) is > 0 and var rank)
        {
            store.Run($"""
                INSERT INTO best_ranks (player, rank) VALUES ({player.Key}, {rank})
                ON CONFLICT (player) DO UPDATE SET rank = {rank} WHERE rank > {rank}
                """);
        }
        store.Run($"""
            INSERT INTO honours (player, medals) VALUES ({player.Key}, {medals})
            ON CONFLICT (player) DO UPDATE SET medals = {medals} WHERE medals <> {medals}
            """);
    }

    /// <summary>How many of his area are at least as strong, himself included; 0 for somebody without a home.</summary>
    public int FindRank(Player player) => (int)store.Count($"""
        SELECT count(*) FROM standings AS own
            JOIN landmarks AS home ON home.type = 2 AND home.key = own.player
            JOIN landmarks AS other ON other.type = 2 AND other.area = home.area
            JOIN standings AS rival ON rival.player = other.key
        WHERE own.player = {player.Key} AND (rival.power > own.power OR (rival.power = own.power AND rival.player <= own.player))
        """);

    /// <summary>The highest that he ever stood; 0 for somebody who was never ranked.</summary>
    public int FindBestRank(Player player)
    {
        var (now, best) = (FindRank(player), (int)store.Count($"SELECT rank FROM best_ranks WHERE player = {player.Key}"));
        // Others may have left the places before him.
        return now == 0 || (best > 0 && best < now) ? best : now;
    }
}
