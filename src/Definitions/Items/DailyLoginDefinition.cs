namespace Kelvarn.Definitions;

/// <summary>What players get on the days on which they come back one after the other.</summary>
public sealed class DailyLoginDefinition(Row row)
{
    public string StreakId { get; } = row.Key;

    /// <summary>The streak that follows after its last day.</summary>
    public string NextStreakId { get; } = row.Link("next_streak_key", "daily_login_rewards");

    /// <summary>The time of day, as "04:00", from which the next reward can be had.</summary>
    public string RewardTime { get; } = row.Text("reward_time");

    /// <summary>One for each day.</summary>
    public IReadOnlyList<DailyLoginRewardDefinition> Rewards { get; } =
        [.. row["rewards"].ItemsOrNone.Select(DailyLoginRewardDefinition.Read)];
}

/// <summary>What a day brings by itself, outside all streaks.</summary>
public sealed class LoginBonusDefinition(Row row)
{
    public string DailyRewardKey { get; } = row.Key;

    /// <summary>The key of a recipe.</summary>
    public string Reward { get; } = row.Link("Reward", "recipes");
    public int Day { get; } = row.Int("Day");

    /// <summary>The level that the player's Command Center needs.</summary>
    public int CommandCenterLevel { get; } = row.Int("CC_Level");
}

/// <param name="RecipeId">The recipe whose output is the reward.</param>
/// <param name="StreakMultiplier">How many times the player gets it.</param>
public sealed record DailyLoginRewardDefinition(string RecipeId, int StreakMultiplier)
{
    public static DailyLoginRewardDefinition Read(Row row) => new(row.Link("recipe_id", "recipes"), row.Int("streak_multiplier"));
}
