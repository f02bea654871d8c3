namespace Kelvarn.Inbox;

using System.Globalization;
using Kelvarn.Analytics;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Mail;
using Kelvarn.Player;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>What a mail of the rewards brings.</summary>
public sealed class RewardMailData
{
    public string MailId { get; private init; } = "";

    public string TuningKey { get; private init; } = "";

    /// <summary>The recipes whose results it brings.</summary>
    public List<string> RecipeKeys { get; } = [];

    public List<CrateRewards> CrateRewardList { get; } = [];

    public DailyLoginMailData DailyLoginData { get; private init; } = new();

    public LeaderboardMailData LeaderboardData { get; private init; } = new();

    public MilestoneMail EventMilestoneData { get; private init; } = new("", 0, 0);

    /// <summary>All that it brings, in one crate.</summary>
    public CrateRewards Rewards => CrateRewards.UnifyCrates(
        [.. RecipeKeys.Select(recipe => CrateRewards.RecipeAsCrate(recipe, DailyLoginData.StreakMultiplier)), .. CrateRewardList]);

    /// <param name="StreakIndex">The day, from 0.</param>
    /// <param name="StreakMultiplier">So many times it brings what its recipes make.</param>
    public sealed record DailyLoginMailData(
        int StreakIndex = 0, bool StreakStatus = false, string StreakId = "", int StreakMultiplier = 1);

    /// <summary>Places in the rankings of a week or of an event, by who holds them.</summary>
    /// <param name="EventKey">Empty for a ranking outside events.</param>
    /// <param name="GuildName">The id of the alliance that the mail is about.</param>
    public sealed record LeaderboardMailData(string EventKey = "", string GuildName = "")
    {
        public Dictionary<long, RankMailPlace> TopPlayers { get; } = [];

        public Dictionary<string, RankMailPlace> TopGuilds { get; } = [];

        public Dictionary<long, RankMailPlace> TopAllies { get; } = [];
    }

    /// <summary>The player has got it.</summary>
    public void ReportClaim()
    {
        if (DefinitionSystem.Instance.GetMailDefinition(TuningKey) is not { } definition)
            return;
        var events = DefinitionSystem.Instance.Tables.Events;
        var (ranked, reached) = (events.Find(LeaderboardData.EventKey), events.Find(EventMilestoneData.EventId));
        var own = Manager.LocalPlayer?.Key ?? 0;
        var medals = ranked is null ? -1
            : ranked.Type == EventDefinition.GUILD_EVENT_TYPE && LeaderboardData.TopAllies.TryGetValue(own, out var ally) ? ally.Score
            : LeaderboardData.TopPlayers.GetValueOrDefault(own)?.Score ?? -1;
        AnalyticsSystem.Existing?.InboxRewardClaim(
            definition.GetInboxRewardSource(ranked),
            Rewards,
            (ranked ?? reached)?.Type ?? "",
            ranked is null && reached is not null ? EventMilestoneData.Points : -1,
            medals);
    }

    public static RewardMailData Decode(MsgPackMap msgDic)
    {
        var mail = new RewardMailData
        {
            MailId = msgDic.GetString("mail_key", "")!,
            TuningKey = msgDic.GetString("tuning_key", "")!,
            DailyLoginData = DecodeDailyLoginMailData(msgDic),
            LeaderboardData = DecodeLeaderboardMailData(msgDic),
            EventMilestoneData = MilestoneMail.Read(msgDic),
        };
        foreach (var (recipe, crates) in msgDic.GetMap("rewards") ?? new MsgPackMap())
        {
            mail.AddRecipe(recipe);
            mail.AddCrates(crates as MsgPackList);
        }
        mail.AddRecipe(msgDic.GetString("recipe_id", "")!);
        mail.AddCrates(msgDic.GetList("crates"));
        return mail;
    }

    public static DailyLoginMailData DecodeDailyLoginMailData(MsgPackMap msgDic) => new(
        msgDic.GetInt("daily_login_streak_index", 0),
        msgDic.GetBoolean("daily_login_streak_is_active", false),
        msgDic.GetString("id", "")!,
        msgDic.GetInt("streak_multiplier", 1));

    /// <summary>A ranking is known by its row, or called after an event and who stands in it.</summary>
    public static LeaderboardMailData DecodeLeaderboardMailData(MsgPackMap msgDic)
    {
        var boards = DefinitionSystem.Instance.Tables.Leaderboards;
        var mail = RankMail.Read(msgDic);
        var eventKey = "";
        List<(string Type, string Id, RankMailPlace Place)> places = [];
        foreach (var (board, ranked) in mail.Placements ?? new Dictionary<string, RankMailPlaces>())
        {
            var type = boards.Find(board)?.LeaderboardType ?? "";
            if (type.Length == 0 && board.LastIndexOf('_') is > 0 and var end)
                (eventKey, type) = (board[..end], board[(end + 1)..]);
            places.AddRange((ranked.Places ?? new Dictionary<string, RankMailPlace>())
                .Where(each => each.Value.Rank > 0).Select(each => (type, each.Key, each.Value)));
        }
        var data = new LeaderboardMailData(eventKey, msgDic.TryGetValue("mail_key_guild_id", out var guild) ? guild as string ?? "" : "");
        if (msgDic.GetInt("rank", 0) is > 0 and var rank && Manager.LocalPlayer is { } own)
            data.TopPlayers[own.Key] = new RankMailPlace(rank, 0);
        foreach (var (type, id, place) in places)
        {
            if (type == "guild")
                data.TopGuilds[id] = place;
            else if (long.TryParse(id, CultureInfo.InvariantCulture, out var player) && type is "player" or "allies")
                (type == "player" ? data.TopPlayers : data.TopAllies)[player] = place;
        }
        return data;
    }

    void AddRecipe(string key)
    {
        if (key.Length > 0)
            RecipeKeys.Add(key);
    }

    void AddCrates(MsgPackList? crates)
    {
        foreach (var crate in crates ?? [])
            CrateRewardList.Add(CrateRewards.Decode(crate is MsgPackMap map ? Crate.Read(map) : null));
    }
}

/// <summary>What a system message is about.</summary>
/// <param name="GuildName">The id of an alliance.</param>
/// <param name="PlayerKey">Who ended it, if somebody did.</param>
public sealed record InfoMailData(string MailId, string TuningKey, string GuildName, long PlayerKey)
{
    public static InfoMailData Decode(MsgPackMap msgDic) => new(
        msgDic.GetString("mail_key", "")!,
        msgDic.GetString("tuning_key", "")!,
        msgDic.GetMap("mail_key_guild_id")?.GetString("guild_id", "") ?? "",
        msgDic.GetLong("mail_key_disbanded_by_pkey", 0));
}
