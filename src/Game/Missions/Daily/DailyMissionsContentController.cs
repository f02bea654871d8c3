namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;

/// <summary>The missions of the day, and who joins those that finish them all.</summary>
public sealed class DailyMissionsContentController : Content<Action>
{
    /// <summary>What players know this page by when they look for help.</summary>
    const string Context = "missions";

    readonly PrizeBanner banner;
    readonly DailyMissionsCompletionProgressController progressController;
    readonly ScrollList<string> missions;
    Action? closeAction;

    public DailyMissionsContentController() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            banner = new PrizeBanner
            {
                Note = new ReadingLine
                {
                    Align = Anchor.Right, Spacing = 8, Children = [new Sign("time", 24), new DailyMissionTimer()],
                },
                Foot = progressController = new DailyMissionsCompletionProgressController(),
            },
            new Holder
            {
                Grow = new(0, 1),
                Children =
                [
                    missions = new ScrollList<string>(new InfinityVerticalScrollRect(
                        new VerticalLayout { Padding = 12, Spacing = 10 })
                    {
                        Scrollbar = new ListBar(),
                    })
                    {
                        Rows = { { () => new DailyMissionController(), (row, id) => row.Load(Find(id), closeAction) } },
                        Empty = new EmptyNote("missions", Phrase.Key("DAILY_MISSIONS_NONE")),
                    },
                ],
            },
        ],
    });

    static PlayerDailyMissions Missions => PlayerSystem.Instance.PlayerDailyMissions;

    /// <param name="payload">Closes the screen around it.</param>
    public override void Load(Action payload)
    {
        closeAction = payload;
        GameContextSystem.Existing?.UISelect(Context);
        // Whoever looks at them has seen them.
        Missions.AreNewUnseenMissions = false;
        Missions.UpdateDailyMissions();
        UpdateView();
    }

    public void UpdateView()
    {
        banner.Load(Missions.Template, Missions.CompletionReward, Missions.IsClaimed || Missions.IsInCooldown(), Missions.IsClaimed);
        progressController.Reload();
        // What can be taken stands first, what was taken last.
        missions.Items =
        [
            .. DefinitionSystem.Instance.GetActiveDailyMissions()
                .Select(mission => mission.Id)
                .OrderBy(id => Missions.IsMissionReadyToBeClaimed(id) ? 0 : Missions.IsMissionClaimed(id) ? 2 : 1),
        ];
    }

    protected override void Started()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateView());
        StartRoutine(Follow());
    }

    protected override void Destroyed() => GameContextSystem.Existing?.UIClosed(Context);

    static MissionDefinition Find(string id) =>
        DefinitionSystem.Instance.GetActiveDailyMissions().First(mission => mission.Id == id);

    /// <summary>The day may end while the player looks on.</summary>
    IEnumerator<Wait> Follow()
    {
        var wasOver = Missions.IsInCooldown();
        while (true)
        {
            yield return Wait.For(1);
            if (Missions.IsInCooldown() == wasOver)
                continue;
            wasOver = !wasOver;
            UpdateView();
        }
    }
}
