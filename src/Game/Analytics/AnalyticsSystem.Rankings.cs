namespace Kelvarn.Analytics;

using Kelvarn.Rankings;
using Quorvel.App;

/// <summary>What the player looks at among the rankings, and where he moves.</summary>
public sealed partial class AnalyticsSystem
{
    /// <param name="viewedAt">When the rankings were opened, in milliseconds since 1970.</param>
    public void LeaderboardViewed(long viewedAt, LeaderboardData leaderboard) => Telemetry.LeaderboardView(Fill(
        (TimeSpent, (int)Math.Max(1, (Manager.ServerNowUtc - viewedAt) / 1000)),
        ("Leaderboard_Type", leaderboard.IsEventLeaderboard ? leaderboard.DefinitionKey : "Power"),
        ("Player_Rank", leaderboard.Rank)));

    /// <param name="didConfirm">False when he looked at it and stayed.</param>
    public void ConfirmMigration(LOD4ServerData data, bool didConfirm) => Telemetry.AreaRelocation(Fill(
        ("Destination_Name", data.Name),
        ("Rank", data.Rank),
        ("Population", data.Population),
        ("Top_Guilds", string.Join(", ", data.TopGuildList.Select(guild => guild.Name))),
        ("Top_Player", data.TopPlayer),
        ("Server_Age", data.Age),
        ("Did_Confirm", didConfirm)));
}
