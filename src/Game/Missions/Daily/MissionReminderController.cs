namespace Kelvarn.Missions;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="RewardClick">When the reward of the day was taken here.</param>
/// <param name="CloseAction">Closes what stands around the page.</param>
public sealed record MissionReminderPayload(Action? RewardClick, Action? CloseAction);

/// <summary>Reminds the player of the missions of the day: who joins those that finish them, how far he is, and how long they last.</summary>
public sealed class MissionReminderController : Content<MissionReminderPayload>
{
    readonly PrizeBanner banner;
    readonly DailyMissionsCompletionProgressController progressController;
    MissionReminderPayload? payload;

    /// <param name="beginsLeft">The words stand on the left, and who joins the player on the right.</param>
    public MissionReminderController(bool beginsLeft) => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Spacing = 12,
        Children =
        [
            banner = new PrizeBanner
            {
                Grow = new(0, 1),
                BeginsLeft = beginsLeft,
                Note = new ReadingLine { Align = Anchor.Right, Spacing = 8, Children = [new Sign("time", 24), new DailyMissionTimer()] },
                Foot = progressController = new DailyMissionsCompletionProgressController { Claimed = () => payload?.RewardClick?.Invoke() },
            },
            new ActionButton { Name = "Go", Icon = "missions", Height = 68, Label = Phrase.Key("MISSIONS_LABEL").InCapitals, Clicked = OnGoClicked },
        ],
    });

    public override void Load(MissionReminderPayload payload)
    {
        this.payload = payload;
        OnPlayerUpdate();
    }

    public void OnGoClicked()
    {
        payload?.CloseAction?.Invoke();
        Destinations.DailyMissions();
    }

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => OnPlayerUpdate());

    void OnPlayerUpdate()
    {
        var missions = PlayerSystem.Instance.PlayerDailyMissions;
        banner.Load(missions.Template, missions.CompletionReward, missions.IsClaimed || missions.IsInCooldown(), missions.IsClaimed);
        progressController.Reload();
    }
}
