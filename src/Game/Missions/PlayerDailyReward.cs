namespace Kelvarn.DailyReward;

using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>How far the player's days in a row have come, by the service's clock. Times are milliseconds since 1970.</summary>
/// <param name="ActiveStreakIndex">The day, from 0, whose reward comes next.</param>
/// <param name="LastDeliveredIndex">The day of the last reward; -1 before the first one.</param>
/// <param name="LastActive">When the player last came.</param>
public sealed record DailyReward(
    string ActiveStreakId,
    int ActiveStreakIndex,
    string LastDeliveredStreakId,
    int LastDeliveredIndex,
    int LoginStreakCount,
    long NextAvailable,
    long LastActive);

/// <summary>What the player gets for coming back every day.</summary>
public sealed class PlayerDailyReward
{
    DailyReward? dailyReward;
    long owner;

    static GameConfigDefinition Config => DefinitionSystem.Instance.Tables.GameConfig;

    /// <summary>Nothing until the service has told it.</summary>
    public DailyReward? GetDailyReward() => dailyReward;

    public bool IsRewardAvailable() => dailyReward?.NextAvailable < Manager.ServerNowUtc;

    /// <summary>A reward can be had, or waits in its mail.</summary>
    public bool HasSomethingToTake()
    {
        var (streak, day) = GetShownDay();
        return IsRewardAvailable() || PlayerSystem.Instance.PlayerMails.ExistInDailyLoginRewardMails(streak, day);
    }

    public long InactivityThreshold() => Config.Get<int>(GameConfigKey.inactivity_hours) * 3_600_000L;

    public bool IsLastActiveGreaterThanThreshold() => dailyReward?.LastActive + InactivityThreshold() < Manager.ServerNowUtc;

    public bool IsDailyRewardPopupUnlocked() =>
        PlayerSystem.Instance.PlayerPower.PlayerLevel >= Config.Get<int>(GameConfigKey.daily_rewards_popup_player_level);

    /// <summary>There is something to tell the player about it.</summary>
    public bool CanShowReminder() =>
        (IsRewardAvailable() || IsLastActiveGreaterThanThreshold()) && IsDailyRewardPopupUnlocked();

    public int GetCurrentDay() => dailyReward?.ActiveStreakIndex ?? 0;

    /// <summary>Less than nothing once it is there.</summary>
    public long GetRemainingTimeBeforeNextRewardIsAvailable() =>
        dailyReward is null ? 0 : dailyReward.NextAvailable - Manager.ServerNowUtc;

    public long GetNextAvailableClaimTime() => dailyReward?.NextAvailable ?? 0;

    /// <summary>The streak and the day to show: what can be had now, or what was given last.</summary>
    public (string StreakId, int Day) GetShownDay() => dailyReward switch
    {
        null => (Config.Get<string>(GameConfigKey.daily_login_reward_initial_streak), 0),
        _ when IsRewardAvailable() => (dailyReward.ActiveStreakId, dailyReward.ActiveStreakIndex),
        _ => (dailyReward.LastDeliveredStreakId, Math.Max(dailyReward.LastDeliveredIndex, 0)),
    };

    public void UpdateDailyReward()
    {
        var (logins, key) = (Manager.LocalPlayer.Read<DailyLogins>(), Manager.LocalPlayer?.Key ?? 0);
        // Somebody else's days are none of his.
        if (owner != key)
            (owner, dailyReward) = (key, null);
        if (logins.State is { } state)
        {
            dailyReward = new DailyReward(
                state.ActiveStreakId,
                state.ActiveStreakIndex,
                state.LastDeliveredStreakId,
                state.LastDeliveredIndex,
                state.LoginStreakCount,
                state.NextAvailable,
                logins.LastActive);
        }
    }
}
