namespace Kelvarn.Service.Rankings;

using System.Globalization;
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

/// <summary>Alliances by the medals of all their members. They belong to the area of their leader.</summary>
sealed class MostHonouredAlliances(Store store) : IRanking
{
    public string Name => "leaderboard_1_guild-";

    public LeaderboardEntityType Type => LeaderboardEntityType.GROUP;

    public IReadOnlyList<Ranked> Read(string owner) => store.Read($"""
        SELECT alliances.id, coalesce(sum(medals), 0) AS all_medals
        FROM alliances
            JOIN landmarks ON landmarks.type = 2 AND landmarks.key = alliances.owner
            JOIN players ON players.alliance = alliances.id
            LEFT JOIN honours ON honours.player = players.key
        WHERE area = {owner} GROUP BY alliances.id ORDER BY all_medals DESC, alliances.id
        """, row => new Ranked(row.GetString(0), row.GetInt64(1)));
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
