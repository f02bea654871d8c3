namespace Kelvarn.Bench;

using Kelvarn.Base;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Mail;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Service.Mail;
using Quorvel;

/// <summary>Takes all that waits for the player.</summary>
sealed class Collecting(Visitor me)
{
    public void Do()
    {
        me.Seat.Wait(10);
        me.Do("production", new CollectAllResources([.. me.Home.Generators.Keys]));
        LookAtStores();
        foreach (var truck in me.Seat.Get<TruckPool>().Trucks.Values.Where(truck => truck.MobilizationId.Length > 0))
            me.Do("trucks", new CollectTruckResources(truck.InstanceId), mayFail: true);
        me.Do("war depots", new ClaimAllConvoys(), mayFail: true);
        me.Do("days in a row", new ClaimDailyLogin(), mayFail: true);
        OpenLetters();
        TakeDailyMissions();
        TakeObjectives();
        foreach (var milestone in me.Seat.See(turn => me.Tables.EventMilestones
            .Where(milestone => turn.Player.FindEvent(milestone.Value.EventId) is { } standing && !standing.IsClaimed(milestone.Value.Milestone))
            .Select(milestone => milestone.Key).ToList()))
            me.Do("events", new ClaimMilestoneReward(milestone), mayFail: true);
    }

    /// <summary>The steps of the way through the zones that wait to be done, or to be paid, in the advised order.</summary>
    public IReadOnlyList<ObjectiveDefinition> Steps(bool areDone)
    {
        var taken = me.Seat.Get<ReachedObjectives>().All;
        return me.Seat.See(turn => me.Tables.Objectives.Values
            .Where(step => step.IsZoneMastery && !IsTaken(step.Name) && step.RequiredObjectives.All(IsTaken)
                && step.IsReachedBy(turn.Player.GetCount(step.TrackingKey)) == areDone)
            .OrderBy(step => step.RecommendedOrder).ToList());

        bool IsTaken(string name) => taken?.GetValueOrDefault(name)?.IsCollected == true;
    }

    /// <summary>The daily missions that are still to do.</summary>
    public IEnumerable<string> MissionsLeft() => Missions().Where(mission => !mission.Value.IsClaimed).Select(mission => mission.Key);

    void LookAtStores()
    {
        var full = Visitor.Goods.Count(item => me.Seat.Count(item) >= 0.98 * me.Seat.RoomFor(item));
        var before = me.Diary.Today.Stores;
        me.Diary.Today.Stores = (before.Full + full, before.All + Visitor.Goods.Count);
    }

    void OpenLetters()
    {
        var read = me.Seat.Get<MailCache>().IsRead;
        var letters = me.Seat.Ask<MailRequests, RspMailbox>((mail, session) => mail.List(session, new ReqMailbox())).Mailbox?.Mail ?? [];
        foreach (var letter in letters.Where(letter => !read.GetValueOrDefault(letter.Tags![0])))
            me.Do($"letter {letter.Title}", new OpenMails([], [letter.MailKey]));
    }

    void TakeDailyMissions()
    {
        me.Do("daily missions", new RefreshDailyMissions(), mayFail: true);
        foreach (var (key, mission) in Missions().Where(mission => !mission.Value.IsClaimed && mission.Value.Current >= mission.Value.Required))
            me.Do("daily missions", new CollectDailyMission(key));
        if (me.Do("daily missions, all", new CollectDailyCompletion(), mayFail: true))
            me.Diary.Note("whole daily sets");
    }

    IEnumerable<KeyValuePair<string, DailyMissionState>> Missions() => me.Seat.Get<DailyMissions>().Period is { } period
        ? new[] { period.First, period.Second, period.Third }.SelectMany(set => set ?? new Dictionary<string, DailyMissionState>())
        : [];

    void TakeObjectives()
    {
        me.Do("objectives", new CollectAllObjectives(), mayFail: true);
        while (Steps(areDone: true) is [var step, ..] && me.Do("objectives", new CollectObjective(step.Name)))
            me.Diary.Note("steps");
        foreach (var zone in me.Tables.ObjectiveCategories.Keys.Where(key => key.EndsWith("_mastery", StringComparison.Ordinal)))
        {
            if (me.Do("zones mastered", new CollectZoneMastery(zone), mayFail: true))
                me.Diary.NoteNew(zone);
        }
    }
}
