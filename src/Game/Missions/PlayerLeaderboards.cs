namespace Kelvarn.Player;

using Kelvarn.Missions;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>When rankings bring the player something, and which of them he follows.</summary>
public sealed class PlayerLeaderboards
{
    IReadOnlyDictionary<string, long> leaderboards = new Dictionary<string, long>();
    string trackedTuningKey = "";
    string localTrackedTuningKey = "";
    bool registered;
    long owner;

    public void UpdatePlayerLeaderboards()
    {
        var (followed, key) = (Manager.LocalPlayer.Read<FollowedRankings>(), Manager.LocalPlayer?.Key ?? 0);
        (trackedTuningKey, registered) = (followed.Tracked ?? "", followed.Times is not null);
        // Somebody else's are none of his.
        if (owner != key)
            (owner, localTrackedTuningKey, leaderboards) = (key, "", new Dictionary<string, long>());
        leaderboards = followed.Times ?? leaderboards;
    }

    /// <summary>Whether he is told when there is something.</summary>
    public bool IsRegistered() => registered;

    /// <summary>When each ranking brings its reward, in milliseconds since 1970.</summary>
    public IReadOnlyDictionary<string, long> GetLeaderboards() => leaderboards;

    /// <summary>Follows a ranking on this device until the service knows of one.</summary>
    public string SetLocalTrackedKey(string key) => localTrackedTuningKey = key;

    public string GetTrackedKey() =>
        localTrackedTuningKey.Length == 0
        || DefinitionSystem.Instance.GetActiveLeaderboardDefinition().Exists(ranking => ranking.IsValid(trackedTuningKey))
            ? trackedTuningKey
            : localTrackedTuningKey;
}
