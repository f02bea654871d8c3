namespace Kelvarn.Service.People;

using Quorvel;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Storage;

/// <summary>
/// In worlds of earlier versions the people wore the faces of heroes, many the same one. What was written down about them then, on
/// the map and in what they said, gets the faces that they have everywhere else.
/// </summary>
sealed class OldFaces(Store store, Roster players, Bases bases) : IHappening
{
    /// <summary>So many at once keep nobody waiting.</summary>
    const int AtOnce = 50;

    const long Everybody = long.MaxValue;

    long? seen;

    public long Due => Seen == Everybody ? long.MaxValue : 0;

    /// <summary>The last player who was looked at.</summary>
    long Seen => seen ??= Notes.GetNumber("seen") ?? 0;

    Properties Notes => new(store, "faces");

    public void Happen(long now)
    {
        if (Seen == 0)
        {
            store.Run($"""
                UPDATE lines SET text = '/commanderKey ' || substr(text, instr(text, ' /message '))
                WHERE text LIKE '/commanderKey _% /message %' AND player > 0 AND player NOT IN (SELECT player FROM accounts)
                """);
        }
        var next = store.Read(
            $"SELECT key FROM landmarks WHERE type = {(int)AreaEntityType.PLAYER} AND key > {Seen} ORDER BY key LIMIT {AtOnce}",
            row => row.GetInt64(0));
        foreach (var key in next)
            bases.Follow(players.Get(key));
        seen = next.Count < AtOnce ? Everybody : next[^1];
        Notes.SetNumber("seen", seen.Value);
    }
}
