namespace Kelvarn.Service.Rankings;

using System.Globalization;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Storage;
using Miravoll.Utility;
using Quorvel;

/// <summary>
/// A kind of ranking, such as that of the strongest players. There is one of a kind for each area or alliance, whose id or hash
/// is the end of its name. Each kind is found by itself.
/// </summary>
public interface IRanking : IPart
{
    /// <summary>What the names begin with.</summary>
    string Name { get; }

    /// <summary>What is ranked.</summary>
    LeaderboardEntityType Type { get; }

    /// <summary>Everybody in it, the highest score first.</summary>
    /// <param name="owner">The end of its name.</param>
    IReadOnlyList<Ranked> Read(string owner);
}

/// <param name="Key">The key of a player, or the id of an alliance or an area.</param>
public readonly record struct Ranked(string Key, long Score);

sealed class StrongestPlayers(Store store) : IRanking
{
    public string Name => "player_power-";

    public LeaderboardEntityType Type => LeaderboardEntityType.PLAYER;

    public IReadOnlyList<Ranked> Read(string owner) => store.Read($"""
        SELECT player, power FROM standings JOIN landmarks ON type = 2 AND key = player
        WHERE area = {owner} ORDER BY power DESC, player
        """, row => new Ranked(row.GetInt64(0).ToString(CultureInfo.InvariantCulture), row.GetInt64(1)));
}

/// <summary>The alliances of an area by the medals of all their members.</summary>
sealed class MostHonouredAlliances(Store store, AllianceBook alliances) : IRanking
{
    public string Name => "leaderboard_1_guild-";

    public LeaderboardEntityType Type => LeaderboardEntityType.GROUP;

    public IReadOnlyList<Ranked> Read(string owner)
    {
        var medals = store
            .Read(
                $"SELECT alliance, sum(medals) FROM players JOIN honours ON player = key WHERE alliance IS NOT NULL GROUP BY alliance",
                row => (row.GetString(0), row.GetInt64(1)))
            .ToDictionary();
        return
        [
            .. alliances.In(owner)
                .Select(alliance => new Ranked(alliance.Id, medals.GetValueOrDefault(alliance.Id)))
                .OrderByDescending(entry => entry.Score),
        ];
    }
}

sealed class StrongestAllies(Store store) : IRanking
{
    public string Name => "allies_power_";

    public LeaderboardEntityType Type => LeaderboardEntityType.PLAYER;

    public IReadOnlyList<Ranked> Read(string owner)
    {
        var alliance = store.Read($"SELECT id FROM alliances", row => row.GetString(0))
            .Find(id => HashUtility.GetMD5Hash(id).Equals(owner, StringComparison.OrdinalIgnoreCase));
        return store.Read($"""
            SELECT player, power FROM standings JOIN players ON player = key
            WHERE alliance = {alliance} ORDER BY power DESC, player
            """, row => new Ranked(row.GetInt64(0).ToString(CultureInfo.InvariantCulture), row.GetInt64(1)));
    }
}
