/*
 * Fills the missions page with the missions of the day: the base class gets a way to make rows,
 * and UpdateView gives it the mission ids with the tests for ready and claimed. Load brings the
 * player's missions up to date before the base loads, and Follow refreshes the view when the
 * cooldown starts or ends. The help context chosen in Load is closed again in Destroyed.
 */
namespace Kelvarn.Missions;

using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;

/// <summary>The missions of the day, and who joins those that finish them all.</summary>
public sealed class DailyMissionsContentController : MissionsPage<DailyMissionController>
{
    /// <summary>What players know this page by when they look for help.</summary>
    const string Context = "missions";

    readonly DailyMissionsCompletionProgressController progressController = new();
    readonly ReadingLine time = new() { Align = Anchor.Right, Spacing = 8, Children = [new Sign("time", 24), new DailyMissionTimer()] };

    public DailyMissionsContentController() : base(isReady => new(isReady), new EmptyNote("missions", Missions.WhyNone))
    {
        Banner.Note = time;
        Banner.Foot = progressController;
    }

    static PlayerDailyMissions Missions => PlayerSystem.Instance.PlayerDailyMissions;

    public override void Load(Action payload)
    {
        GameContextSystem.Existing?.UISelect(Context);
        // Whoever looks at them has seen them.
        Missions.AreNewUnseenMissions = false;
        // Has to come before base.Load, or the page could be loaded from missions that are out of
        // date.
        Missions.UpdateDailyMissions();
        base.Load(payload);
    }

    public override void UpdateView()
    {
        // A cooldown counts here only once the missions have begun; before that, only IsClaimed
        // can make the third value true.
        Banner.Load(
            Missions.Look, Missions.CompletionReward, Missions.IsClaimed || (Missions.HaveBegun && Missions.IsInCooldown()), Missions.IsClaimed);
        progressController.Reload();
        time.Active = progressController.Active = Missions.HaveBegun;
        Show(
            DefinitionSystem.Instance.GetActiveDailyMissions().Select(mission => mission.Id), Missions.IsMissionReadyToBeClaimed, Missions.IsMissionClaimed);
    }

    /// <summary>
    /// The key is an id that UpdateView took from this same list. First throws if that mission is
    /// no longer active.
    /// </summary>
    protected override void Fill(DailyMissionController row, string key, Action? close) =>
        row.Load(DefinitionSystem.Instance.GetActiveDailyMissions().First(mission => mission.Id == key), close);

    protected override void Started()
    {
        base.Started();
        StartRoutine(Follow());
    }

    protected override void Destroyed() => GameContextSystem.Existing?.UIClosed(Context);

    /// <summary>The day may end while the player looks on.</summary>
    IEnumerator<Wait> Follow()
    {
        var wasOver = Missions.IsInCooldown();
        while (true)
        {
            yield return Wait.For(1);
            if (Missions.IsInCooldown() == wasOver)
                continue;
            // Only a change gets this far, so flipping the flag stores the new state. The view is
            // refreshed once for each change, in both directions.
            wasOver = !wasOver;
            UpdateView();
        }
    }
}
