/*
 * Builds the leaderboards of events whenever they are asked for, and stores none of them. Find
 * turns a ranking's name into one of three rankings per event, each holding a function that reads
 * the entries for an area or for the hash of an alliance. Players and allies go through Rank,
 * which takes stored points for those who are played and computed ones from Rivals for the rest,
 * while alliances get their sums from Scores. InOrder then drops whoever has no points and sorts.
 */
namespace Kelvarn.Service.Events;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Players;
using Kelvarn.Service.Rankings;
using Kelvarn.Service.Storage;
using Miravoll.Utility;
using Quorvel;

/// <summary>Who is how good in events: players and alliances of an area, and the members of an alliance.</summary>
sealed class EventRankings(Store store, Rules rules, Roster players, AllianceBook alliances, Scores scores, Rivals rivals, TimeProvider time)
    : IPart
{
    public const string Players = "player", Alliances = "guild", Allies = "allies";

    /// <summary>By its name, which is made of the event, whom it ranks, and an area or the hash of an alliance.</summary>
    public IRanking? Find(string name) => rules.Tables.Events.Values
        .Where(contest => name.StartsWith($"{contest.EventId}_", StringComparison.Ordinal))
        .SelectMany(List)
        .FirstOrDefault(ranking => name.StartsWith(ranking.Name, StringComparison.Ordinal));

    /// <summary>
    /// The names are beginnings that Find compares with the wanted name; what follows them is the
    /// owner. An alliance is found by hashing one id after another until one matches, in upper or
    /// lower case, and an unknown hash gives an empty ranking.
    /// </summary>
    IEnumerable<IRanking> List(EventDefinition contest) =>
    [
        new EventRanking($"{contest.EventId}_{Players}-", LeaderboardEntityType.PLAYER, area => ReadPlayers(contest, area, time.Now)),
        new EventRanking($"{contest.EventId}_{Alliances}-", LeaderboardEntityType.GROUP, area => ReadAlliances(contest, area, time.Now)),
        new EventRanking($"{contest.EventId}_{Allies}_", LeaderboardEntityType.PLAYER, hash =>
            alliances.All.FirstOrDefault(id => HashUtility.GetMD5Hash(id).Equals(hash, StringComparison.OrdinalIgnoreCase)) is { } id
                ? ReadAllies(contest, alliances.Find(id)!, time.Now)
                : []),
    ];

    public IReadOnlyList<Ranked> ReadPlayers(EventDefinition contest, string area, long now) => Rank(contest, now, store.Read(
        $"SELECT landmarks.key FROM landmarks WHERE type = 2 AND area = {area}", row => row.GetInt64(0)));

    public IReadOnlyList<Ranked> ReadAllies(EventDefinition contest, Alliance alliance, long now) => Rank(contest, now, alliance.Members);

    public IReadOnlyList<Ranked> ReadAlliances(EventDefinition contest, string area, long now) =>
        InOrder(alliances.In(area).Select(alliance => new Ranked(alliance.Id, scores.GetPoints(alliance, contest, now))));

    /// <summary>
    /// Keys are sorted first, and the later sort by score is stable, so equal scores keep the lower
    /// key ahead at every reading: with 50 points each, 4 stands before 9.
    /// </summary>
    IReadOnlyList<Ranked> Rank(EventDefinition contest, long now, IEnumerable<long> keys)
    {
        var played = players.Played.ToHashSet();
        return InOrder(keys.Order().Select(key => new Ranked(
            key.ToString(CultureInfo.InvariantCulture),
            played.Contains(key)
                ? Scores.FindCurrent(players.Get(key), contest, now)?.Points ?? 0
                : rivals.GetPoints(key, contest, now))));
    }

    /// <summary>Whoever has done nothing isn't ranked.</summary>
    static IReadOnlyList<Ranked> InOrder(IEnumerable<Ranked> all) =>
        [.. all.Where(entry => entry.Score > 0).OrderByDescending(entry => entry.Score)];
}

/// <summary>One of the rankings that an event brings along.</summary>
readonly record struct EventRanking(string Name, LeaderboardEntityType Type, Func<string, IReadOnlyList<Ranked>> ReadOf) : IRanking
{
    public IReadOnlyList<Ranked> Read(string owner) => ReadOf(owner);
}
