namespace Kelvarn.Service.Rankings;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Mail;
using Kelvarn.Missions;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Mail;
using Kelvarn.Service.Players;
using Kelvarn.Service.Rewards;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Miravoll.Utility;
using Quorvel;

/// <summary>Pays for the ranks by mail whenever a period of a ranking ends, and tells players when that will be.</summary>
sealed class SeasonRewards(Store store, Rules rules, RankingBook rankings, Roster players, AllianceBook alliances, Post post, TimeProvider time)
    : IHappening, IBeginning, IScripts
{
    Properties? seasons;
    long? due;

    /// <summary>The last period that was paid for, by the ranking.</summary>
    Properties Seasons => seasons ??= new Properties(store, "seasons");

    public long Due => due ??= rules.Tables.Leaderboards.Values
        .Where(ranking => ranking.TimeDuration > 0 && ranking.IsActive(time.Now))
        .Select(ranking => Seasons.GetNumber(ranking.Key) >= ranking.GetPeriod(time.Now) - 1 ? EndOf(ranking, time.Now) : 0)
        .DefaultIfEmpty(long.MaxValue)
        .Min();

    public void Happen(long now)
    {
        // What this work noted is void if it fails.
        (seasons, due) = (null, null);
        foreach (var ranking in rules.Tables.Leaderboards.Values)
        {
            var ended = ranking.GetPeriod(now) - 1;
            var paid = Seasons.GetNumber(ranking.Key);
            if (paid >= ended)
                continue;
            Seasons.SetNumber(ranking.Key, ended);
            // The world has only begun.
            if (paid is null)
                continue;
            foreach (var player in players.Played.Select(players.Get))
                Reward(player, ranking);
        }
    }

    public void Begin(Turn turn)
    {
        var now = turn.Now;
        var times = turn.Tables.Leaderboards.Values.Where(ranking => ranking.IsActive(now)).ToDictionary(
            ranking => ranking.Key, ranking => EndOf(ranking, now));
        turn.Player.Set(turn.Player.Get<FollowedRankings>() with { Times = times });
    }

    public Answer<string> Follow(Turn turn, TrackLeaderboard order)
    {
        if (!turn.Tables.Leaderboards.ContainsKey(order.Leaderboard))
            return new Refused("no_such_leaderboard");
        turn.Player.Set(turn.Player.Get<FollowedRankings>() with { Tracked = order.Leaderboard });
        return "ok";
    }

    public Answer<string> Forget(Turn turn, ClearLeaderboardNotification order)
    {
        var followed = turn.Player.Get<FollowedRankings>();
        turn.Player.Set(followed with { Times = followed.Times?.Without(order.Leaderboard) });
        return "ok";
    }

    static long EndOf(LeaderboardDefinition ranking, long now) => ranking.GetLeaderboardEndTimestampInSeconds(now) * 1000;

    void Reward(Player player, LeaderboardDefinition ranking)
    {
        var alliance = alliances.Of(player);
        var name = ranking.LeaderboardType == "allies"
            ? alliance is null ? null : $"{ranking.Key}_{HashUtility.GetMD5Hash(alliance.Id).ToLowerInvariant()}"
            : $"{ranking.Key}-{player.Areas.FirstOrDefault()}";
        if (name is null || rankings.Find(name) is not { } board)
            return;
        var places = rankings.Read(name, isAscending: false, withProfiles: false).ToList();
        var own = RankingBook.KeyOf(player, board.Type);
        if (places.Find(place => place.SKey == own) is not { } place
            || rules.Tables.LeaderboardsTiers.Find(ranking.TierType)?.Find(place.Rank!.Value) is not { } tier)
            return;
        // The mail names the best, too.
        var told = places.Take(3).Append(place).DistinctBy(each => each.SKey)
            .ToDictionary(each => each.SKey!, each => new RankMailPlace(each.Rank!.Value, each.BigScore ?? 0));
        post.Tell(
            player.Key,
            board.Type == LeaderboardEntityType.GROUP ? MailDefinition.leaderboard_guild : MailDefinition.leaderboard_player,
            new RankMail(new Dictionary<string, RankMailPlaces> { [ranking.Key] = new(told) }, alliance?.Id ?? ""),
            "system_reward",
            Claims.Fill(rules.Tables, tier.Reward, rules.Tables.ExperienceLevels.GetRewardScaling(player.Get<Progress>().Level)));
    }
}
