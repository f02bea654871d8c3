namespace Kelvarn.Missions;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>Leads to the missions of the day, and tells how long they can still be done.</summary>
public sealed class DailyMissionsBannerController : MainMenuBannerController
{
    readonly ReadingLine time;

    public DailyMissionsBannerController()
    {
        Name = "DailyMissions";
        Title = Phrase.Key("MISSIONS_LABEL");
        AddChildren(time = new ReadingLine
        {
            Place = Place.TopRight,
            Position = new(-58, -14),
            Height = 30,
            Spacing = 8,
            Children = [new Sign("time", 24), new DailyMissionTimer()],
        });
    }

    public new void Load(bool isComplete, Action? click)
    {
        base.Load(isComplete, click);
        var missions = PlayerSystem.Instance.PlayerDailyMissions;
        BadgeController.SetCount(missions.UncollectedMissionCount);
        ShowTemplate(missions.Look);
        time.Active = missions.HaveBegun;
        if (!missions.HaveBegun)
        {
            Note = missions.WhyNone;
            return;
        }
        ShowProgress(missions.GetNumberOfCompletedMissionsForActivePeriod(), missions.GetTotalNumberOfMissionsForActivePeriod());
        ShowPremierReward(missions.CompletionReward);
    }
}
