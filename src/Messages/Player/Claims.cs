namespace Kelvarn.Player;

using Kelvarn.Documents;

/// <summary>When the player last saw each offer, by its name, in milliseconds since 1970.</summary>
[Document]
public sealed partial record SeenPromoItems([Key("promo_items_seen")] IReadOnlyDictionary<string, long> Times);

/// <summary>The days on which the player came back. Times are milliseconds since 1970.</summary>
[Document]
public sealed partial record DailyLogins(
    [Key("daily_login_rewards")] DailyLoginState? State = null,
    // When he last came.
    [Key("last_active")] long LastActive = 0);

[Document]
public sealed partial record DailyLoginState(
    // The streak and the day, from 0, whose reward comes next.
    [Key("active_streak_id")] string ActiveStreakId,
    [Key("next_reward_index")] int ActiveStreakIndex,
    // Those of the last reward; the day is -1 before the first one.
    [Key("last_delivered_streak_id")] string LastDeliveredStreakId,
    [Key("last_delivered_index")] int LastDeliveredIndex,
    // Days one after the other.
    [Key("login_streak_count")] int LoginStreakCount,
    [Key("next_available")] long NextAvailable);

/// <summary>What the mail says that brings the reward of a day.</summary>
[Document]
public sealed partial record DailyLoginMail(
    [Key("id")] string StreakId,
    [Key("daily_login_streak_index")] int StreakIndex,
    [Key("daily_login_streak_is_active")] bool IsStreakActive);
