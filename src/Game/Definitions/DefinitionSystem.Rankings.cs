/*
 * Gives out leaderboards, their tiers and their bonuses. Leaderboards and tiers come from Tables,
 * but the bonuses come from a table that this class holds in its own field. Lookups by key can
 * return null.
 */
namespace Kelvarn.Systems;

using Kelvarn.Definitions;
using Quorvel.App;

/// <summary>The rankings and their rewards.</summary>
public sealed partial class DefinitionSystem
{
    /// <summary>Stays empty: no ranking counts anything more than usual yet.</summary>
    readonly Table<LeaderboardsBonusesDefinition> leaderboardsBonuses =
        new("leaderboards_bonuses", "GetLeaderboardsBonusesDefinitions", row => new(row));

    public LeaderboardDefinition? GetLeaderboardDefinition(string key) => Tables.Leaderboards.Get(key);

    public IReadOnlyDictionary<string, LeaderboardDefinition> GetAllLeaderboardDefinitions() => Tables.Leaderboards;

    /// <summary>Those that still run.</summary>
    public List<LeaderboardDefinition> GetActiveLeaderboardDefinition()
    {
        // Read once, so that all leaderboards are judged at the same instant.
        var now = Manager.ServerNowUtc;
        // Evaluated at once into a new list, which is empty when nothing is active and doesn't
        // follow the clock afterwards.
        return [.. Tables.Leaderboards.Values.Where(leaderboard => leaderboard.IsActive(now))];
    }

    public LeaderboardsTiersDefinition? GetLeaderboardsTiersDefinition(string key) => Tables.LeaderboardsTiers.Get(key);

    public IReadOnlyDictionary<string, LeaderboardsTiersDefinition> GetAllLeaderboardsTiersDefinitions() => Tables.LeaderboardsTiers;

    /// <summary>
    /// This method's name also stands as plain text in the field's constructor call, where a rename
    /// won't reach it.
    /// </summary>
    public LeaderboardsBonusesDefinition? GetLeaderboardsBonusesDefinitions(string key) => leaderboardsBonuses.Get(key);

    public IReadOnlyDictionary<string, LeaderboardsBonusesDefinition> GetAllLeaderboardsBonusesDefinitions() =>
        leaderboardsBonuses;
}
