namespace Kelvarn.Definitions;

public sealed partial class Tables
{
    public Table<LeaderboardDefinition> Leaderboards { get; } = new("leaderboards", "GetLeaderboardDefinition", row => new(row));

    public Table<LeaderboardsTiersDefinition> LeaderboardsTiers { get; } =
        new("leaderboards_tiers", "GetLeaderboardsTiersDefinition", row => new(row));
}
