namespace Kelvarn.Player;

/// <summary>The leaderboards that have something for the player.</summary>
public sealed class PlayerLeaderboards
{
    public void UpdatePlayerLeaderboards() { }
}
