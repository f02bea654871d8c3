namespace Kelvarn.DailyReward;

/// <summary>What the player gets for coming back every day.</summary>
public sealed class PlayerDailyReward
{
    public void UpdateDailyReward() { }
}
