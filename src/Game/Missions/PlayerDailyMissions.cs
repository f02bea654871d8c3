namespace Kelvarn.Player;

/// <summary>The missions of the day.</summary>
public sealed class PlayerDailyMissions
{
    /// <summary>Done, and not yet paid out.</summary>
    public int UncollectedMissionCount => 0;

    public void UpdateDailyMissions() { }
}
