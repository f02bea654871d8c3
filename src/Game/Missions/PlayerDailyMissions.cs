namespace Kelvarn.Player;

/// <summary>The missions of the day.</summary>
public sealed class PlayerDailyMissions
{
    public void UpdateDailyMissions() { }
}
