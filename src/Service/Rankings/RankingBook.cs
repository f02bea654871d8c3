namespace Kelvarn.Service.Rankings;

using System.Globalization;
using Kelvarn.Documents;
using Kelvarn.Missions;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Events;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Quorvel;

/// <summary>All rankings by their names.</summary>
sealed class RankingBook(
    IEnumerable<IRanking> rankings, EventRankings events, Land land, Roster players, AllianceBook alliances, Census census) : IScripts
{
    readonly IReadOnlyList<IRanking> rankings = [.. rankings];

    /// <summary>Those that belong to everybody.</summary>
    public IReadOnlyList<string> Names =>
    [
        .. land.Areas.SelectMany(area => rankings
            .Where(ranking => ranking.Name.EndsWith('-'))
            .Select(ranking => ranking.Name + area.Name)),
        .. rankings.Where(ranking => ranking.Type == LeaderboardEntityType.AREA).Select(ranking => ranking.Name),
    ];

    public Answer<Standing> LookUp(Turn turn, LookUpRank question)
    {
        if (Find(question.Leaderboard) is not { } ranking)
            return new Refused("no_such_leaderboard");
        var own = KeyOf(turn.Player, ranking.Type);
        var entries = Read(question.Leaderboard, isAscending: false, withProfiles: false);
        return entries.FirstOrDefault(entry => entry.SKey == own) is { } found
            ? new Standing(found.Rank!.Value, found.Score!.Value)
            : new Refused("not_ranked");
    }

    public IRanking? Find(string name) =>
        rankings.FirstOrDefault(ranking => name.StartsWith(ranking.Name, StringComparison.Ordinal)) ?? events.Find(name);

    /// <summary>A whole ranking, from rank 1. Its profiles are made when somebody looks at them.</summary>
    public IEnumerable<LeaderboardEntity> Read(string name, bool isAscending, bool withProfiles)
    {
        var ranking = Find(name)!;
        var all = ranking.Read(name[ranking.Name.Length..]);
        return (isAscending ? all.Reverse() : all).Select((entry, index) => new LeaderboardEntity(
            ranking.Type,
            (int)Math.Min(entry.Score, int.MaxValue),
            index + 1,
            ranking.Type == LeaderboardEntityType.PLAYER ? long.Parse(entry.Key, CultureInfo.InvariantCulture) : null,
            entry.Key,
            withProfiles ? Document.ToBytes(Describe(ranking.Type, entry.Key)) : null,
            BigScore: entry.Score));
    }

    /// <summary>Under what a player is found in a ranking of this type; nothing when he can't be in it.</summary>
    internal static string? KeyOf(Player player, LeaderboardEntityType type) => type switch
    {
        LeaderboardEntityType.PLAYER => player.Key.ToString(CultureInfo.InvariantCulture),
        LeaderboardEntityType.GROUP => player.Alliance,
        _ => player.Areas.FirstOrDefault(),
    };

    IDocument Describe(LeaderboardEntityType type, string key)
    {
        if (type == LeaderboardEntityType.AREA)
            return census.Describe(key);
        if (type == LeaderboardEntityType.GROUP)
            return new RankedProfile(GuildName: alliances.Find(key)!.Facts.Name);
        var player = players.Get(long.Parse(key, CultureInfo.InvariantCulture));
        return new RankedProfile(
            player.Info.Name, player.GetFace(), alliances.Of(player)?.Facts.Name);
    }
}
