namespace Kelvarn.Service.Rankings;

using System.Globalization;
using Kelvarn.Service.Sessions;
using Quorvel;

/// <summary>Shows players the rankings, a piece at a time.</summary>
sealed class LeaderboardRequests(RankingBook rankings) : IRequests
{
    public RspLeaderboardList List(Session session, ReqLeaderboardList request) =>
        new(Error.NONE, [.. rankings.Names.Select(Describe).Where(board => request.Type is null || board.Type == request.Type)]);

    public RspLeaderboardInfo Describe(Session session, ReqLeaderboardInfo request) => rankings.Find(request.Name) is null
        ? new RspLeaderboardInfo(Error.NOT_FOUND)
        : new RspLeaderboardInfo(Error.NONE, Describe(request.Name));

    public RspLeaderboardMemberInfo Find(Session session, ReqLeaderboardMemberInfo request)
    {
        var key = request.SKey ?? request.IKey?.ToString(CultureInfo.InvariantCulture);
        return rankings.Find(request.Name) is not null
            && Read(request.Name, request.Inverse, request.IncludeProfile).FirstOrDefault(entry => entry.SKey == key) is { } entry
                ? new RspLeaderboardMemberInfo(Error.NONE, entry)
                : new RspLeaderboardMemberInfo(Error.NOT_FOUND);
    }

    public RspLeaderboardMembersBetweenRanks Read(Session session, ReqLeaderboardMembersBetweenRanks request)
    {
        if (rankings.Find(request.Name) is null)
            return new RspLeaderboardMembersBetweenRanks(Error.NOT_FOUND);
        var (first, last) = (Math.Max(request.Start, 1), request.Finish ?? int.MaxValue);
        var entries = Read(request.Name, request.Inverse, request.IncludeProfile).Take(last).Skip(first - 1);
        return new RspLeaderboardMembersBetweenRanks(Error.NONE, [.. entries]);
    }

    public RspLeaderboardMembersBetweenScores Read(Session session, ReqLeaderboardMembersBetweenScores request)
    {
        if (rankings.Find(request.Name) is null)
            return new RspLeaderboardMembersBetweenScores(Error.NOT_FOUND);
        var (start, finish) = (request.Start, request.Finish ?? int.MaxValue);
        var (low, high) = (Math.Min(start, finish), Math.Max(start, finish));
        var entries = Read(request.Name, request.Inverse, request.IncludeProfile)
            .Where(entry => entry.Score >= low && entry.Score <= high);
        return new RspLeaderboardMembersBetweenScores(Error.NONE, [.. entries]);
    }

    InfoLeaderboard Describe(string name) =>
        new(name, rankings.Find(name)!.Name, Size: rankings.Read(name, isAscending: false, withProfiles: false).Count());

    IEnumerable<LeaderboardEntity> Read(string name, sbyte inverse, sbyte includeProfile) =>
        rankings.Read(name, inverse == 1, includeProfile == 1);
}
