namespace Kelvarn.Inbox;

using Kelvarn.Analytics;
using Kelvarn.Crates.Serialization;
using Kelvarn.Player;
using Kelvarn.Systems;

/// <summary>What a mail of the rewards brings.</summary>
public sealed class RewardMailData
{
    public string MailId { get; private init; } = "";

    public string TuningKey { get; private init; } = "";

    /// <summary>The recipes whose results it brings.</summary>
    public List<string> RecipeKeys { get; } = [];

    public List<CrateRewards> CrateRewardList { get; } = [];

    public DailyLoginMailData DailyLoginData { get; private init; } = new();

    /// <summary>All that it brings, in one crate.</summary>
    public CrateRewards Rewards => CrateRewards.UnifyCrates(
        [.. RecipeKeys.Select(recipe => CrateRewards.RecipeAsCrate(recipe, DailyLoginData.StreakMultiplier)), .. CrateRewardList]);

    /// <param name="StreakIndex">The day, from 0.</param>
    /// <param name="StreakMultiplier">So many times it brings what its recipes make.</param>
    public sealed record DailyLoginMailData(
        int StreakIndex = 0, bool StreakStatus = false, string StreakId = "", int StreakMultiplier = 1);

    /// <summary>The player has got it.</summary>
    public void ReportClaim()
    {
        if (DefinitionSystem.Instance.GetMailDefinition(TuningKey) is { } definition)
            AnalyticsSystem.Existing?.InboxRewardClaim(definition.GetInboxRewardSource(), Rewards, "", -1, -1);
    }

    public static RewardMailData Decode(MsgPackMap msgDic)
    {
        var mail = new RewardMailData
        {
            MailId = msgDic.GetString("mail_key", "")!,
            TuningKey = msgDic.GetString("tuning_key", "")!,
            DailyLoginData = DecodeDailyLoginMailData(msgDic),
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
