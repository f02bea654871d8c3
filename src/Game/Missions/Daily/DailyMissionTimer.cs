namespace Kelvarn.Missions;

using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>How long the missions of the day can still be done or, after that, when the next ones come.</summary>
public sealed class DailyMissionTimer : Label, IUpdated
{
    static readonly Colour closeToExpirationColor = new(255, 111, 111);

    public DailyMissionTimer() => (HasEdge, Align) = (true, Anchor.Right);

    public void Update()
    {
        var missions = PlayerSystem.Instance.PlayerDailyMissions;
        Colour = !missions.IsOver && missions.TimeLeft <= PlayerDailyMissions.CloseToExpirationThresholdInMS
            ? closeToExpirationColor
            : Colour.White;
        Value = TimeUtility.TimeToDisplayFullFormatStringConverter(missions.TimeLeft);
    }
}
