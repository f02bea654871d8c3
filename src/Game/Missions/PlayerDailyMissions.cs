namespace Kelvarn.Player;

using Kelvarn.Definitions;
using Kelvarn.Missions;
using Kelvarn.Systems;
using Lingrel;
using Quorvel.App;

/// <summary>One of the missions of the day.</summary>
/// <param name="DefinitionId">The row of the table that tells what is to be done.</param>
/// <param name="Timestamp">When it was finished, in milliseconds since 1970; 0 before.</param>
public sealed record DailyMission(
    string MissionId, string DefinitionId, int Current, int Required, bool Claimed, int Tier, long Timestamp)
{
    /// <summary>One that was paid stays done when its count begins anew.</summary>
    public bool IsFulfilled => Current >= Required || (Current == 0 && Claimed);

    public bool IsReadyToBeClaimed => Current >= Required && !Claimed;
}

public sealed record DailyMissionSet(string SetId, IReadOnlyDictionary<string, DailyMission> Missions);

/// <summary>The missions of the day. Times are milliseconds since 1970.</summary>
public sealed class PlayerDailyMissions
{
    /// <summary>The end of the day is near.</summary>
    public const long CloseToExpirationThresholdInMS = 10_800_000;

    readonly OrderedDictionary<string, DailyMissionSet> dailyMissionSets = [];
    readonly Dictionary<string, DailyMission> dailyMissions = [];
    long? owner;

    // The last that was heard of; it is kept when the service names none any more.
    DailyMissionPeriod period = new(0, 0, 0, 0, 0, "");

    public bool PromotionalPopupShown => period.IsIntroduced;
    public bool TutoriaMissionSetCompleted => period.IsTutorialCompleted;
    public long StartTime => period.Start;
    public long NextStartTime => period.NextStart;
    public long EndTime => period.End;
    public int CommandCenterLevel => period.CommandCenterLevel;
    public int PlayerLevel => period.PlayerLevel;

    /// <summary>How many times missions bring what they say, by the player's level when the day began.</summary>
    public int RewardScaling => DefinitionSystem.Instance.Tables.ExperienceLevels.GetRewardScaling(PlayerLevel);

    public bool IsClaimed => period.IsClaimed;
    public string Template => period.Template;
    public string CompletionReward => period.CompletionReward;
    public long CompletionTimestamp => period.Completion;

    public IReadOnlyDictionary<string, DailyMissionSet> DailyMissionSets => dailyMissionSets;

    /// <summary>What waits for the player.</summary>
    public int UncollectedMissionCount { get; set; }

    /// <summary>Missions have come that he hasn't seen.</summary>
    public bool AreNewUnseenMissions { get; set; }

    /// <summary>He was told that the reward of the day waits.</summary>
    public bool DailyMissionsCompletedNotificationShown { get; set; }

    /// <summary>The template that shows who stands for them. Before there are any, it is whoever opens the row of days.</summary>
    public string Look => HaveBegun ? Template : DefinitionSystem.Instance.Tables.MissionSets.All.FirstOrDefault()?.Template ?? "";

    /// <summary>Beginners have none.</summary>
    public bool HaveBegun => EndTime > 0;

    /// <summary>Why there is nothing to do.</summary>
    public Phrase WhyNone =>
        DefinitionSystem.Instance.Tables.GameConfig.Get(GameConfigKey.daily_missions_trigger_player_level, absent: 0) is var first
        && first > PlayerSystem.Instance.PlayerPower.PlayerLevel
            ? Phrase.Key("DAILY_MISSIONS_FROM_LEVEL", first)
            : Phrase.Key("DAILY_MISSIONS_NONE");

    static IReadOnlyList<MissionDefinition> Active => DefinitionSystem.Instance.GetActiveDailyMissions();

    public void UpdateDailyMissions()
    {
        UncollectedMissionCount = 0;
        dailyMissionSets.Clear();
        dailyMissions.Clear();
        var player = Manager.LocalPlayer;
        if (player?.Key != owner)
            (owner, period, AreNewUnseenMissions) = (player?.Key, new(0, 0, 0, 0, 0, ""), false);
        if (player.Read<DailyMissions>().Period is not { } heard)
            return;
        if (heard.Start != period.Start)
            DailyMissionsCompletedNotificationShown = false;
        period = heard;
        Add("set_01", heard.First);
        Add("set_02", heard.Second);
        Add("set_03", heard.Third);
        if (!IsInCooldown())
            UncollectedMissionCount = dailyMissions.Values.Count(mission => mission.IsReadyToBeClaimed) + (IsDailyMissionSetReadyToBeClaimed() ? 1 : 0);
        if (AreNewUnseenMissions)
            UncollectedMissionCount++;
    }

    public DailyMission? GetDailyMissionById(string id) => dailyMissions.GetValueOrDefault(id);

    public bool IsMissionFulfilled(string id) => GetDailyMissionById(id)?.IsFulfilled == true;

    public bool IsMissionClaimed(string id) => GetDailyMissionById(id)?.Claimed == true;

    public bool IsMissionReadyToBeClaimed(string id) => GetDailyMissionById(id)?.IsReadyToBeClaimed == true;

    public int GetCalculatedRequiredValue(string id) => GetDailyMissionById(id)?.Required ?? 0;

    public int GetMissionProgress(string id) => GetDailyMissionById(id)?.Current ?? 0;

    public long GetMissionTimestamp(string id) => GetDailyMissionById(id)?.Timestamp ?? 0;

    public bool TryGetMissionSetAndTier(string id, out string set, out int tier)
    {
        var found = dailyMissionSets.Values.FirstOrDefault(each => each.Missions.ContainsKey(id));
        (set, tier) = (found?.SetId ?? "", found?.Missions[id].Tier ?? 0);
        return found is not null;
    }

    /// <summary>A mission is called as its row, with a number behind.</summary>
    public static string GetMissionDefinitionKey(string missionId) =>
        missionId.LastIndexOf('_') is > 0 and var end && missionId[(end + 1)..].All(char.IsAsciiDigit) ? missionId[..end] : missionId;

    public int GetTotalNumberOfMissionsForActivePeriod() => Active.Count;

    public int GetNumberOfCompletedMissionsForActivePeriod() => Active.Count(mission => IsMissionFulfilled(mission.Id));

    public bool AreAllMissionsClaimed() => Active is { Count: > 0 } all && all.All(mission => IsMissionClaimed(mission.Id));

    public bool AreAllMissionsComplete() => Active is { Count: > 0 } all && all.All(mission => IsMissionFulfilled(mission.Id));

    public bool IsDailyMissionCompletionClaimed() => IsClaimed;

    public bool IsDailyMissionSetReadyToBeClaimed() => AreAllMissionsClaimed() && !IsClaimed;

    /// <summary>The day is over, and the next one hasn't come.</summary>
    public bool IsInCooldown() => Manager.ServerNowUtc > EndTime;

    /// <summary>There is nothing to do until the next ones come.</summary>
    public bool IsOver => IsClaimed || IsInCooldown();

    /// <summary>Milliseconds for which they can be done or, after that, until the next ones come.</summary>
    public long TimeLeft => Math.Max((IsOver ? NextStartTime : EndTime) - Manager.ServerNowUtc, 0);

    void Add(string id, IReadOnlyDictionary<string, DailyMissionState>? missions)
    {
        if (missions is null)
            return;
        var set = missions.ToDictionary(each => each.Key, each => new DailyMission(
            each.Key, GetMissionDefinitionKey(each.Key), each.Value.Current, each.Value.Required, each.Value.IsClaimed, each.Value.Tier, each.Value.Time));
        dailyMissionSets.Add(id, new DailyMissionSet(id, set));
        foreach (var mission in set.Values)
            dailyMissions[mission.MissionId] = mission;
    }
}
