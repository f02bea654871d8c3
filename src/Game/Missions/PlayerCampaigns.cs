namespace Kelvarn.Player;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>
/// How far the player has come in the campaigns. All of it follows from counters that the service keeps in his profile, so it is
/// computed when somebody asks.
/// </summary>
public sealed class PlayerCampaigns
{
    const string PrefixTracking = "tracking_";
    const string SuffixReward = "_reward";
    const string SeparatorBookmark = "*";

    public int UnclaimedCampaignCount { get; private set; }

    public int UnclaimedCampaignMissionCount { get; private set; }

    /// <summary>Won, and not yet paid out.</summary>
    public int TotalUnclaimed => UnclaimedCampaignCount + UnclaimedCampaignMissionCount;

    static Tables Tables => DefinitionSystem.Instance.Tables;

    public void UpdateCampaigns()
    {
        UnclaimedCampaignCount = Tables.Campaigns.Keys.Count(campaign => CanClaimCampaign(campaign) && !IsCampaignClaimed(campaign));
        UnclaimedCampaignMissionCount = Tables.Campaigns.Keys.SelectMany(Tables.CampaignMissions.Of)
            .Count(mission => IsCampaignMissionDone(mission.CampaignMissionId) && !IsMissionClaimed(mission.CampaignMissionId));
    }

    /// <summary>A counter of the player's profile.</summary>
    public int GetProgress(string key) =>
        Manager.LocalPlayer?.Profile is MsgPackMap profile ? profile.GetInt(PrefixTracking + key, 0) : 0;

    public int GetVictoryMissionCount(string missionKey) => GetProgress(missionKey);

    /// <summary>Whether the reward of a campaign or a mission was taken.</summary>
    public bool IsClaimed(string key) => GetProgress(key + SuffixReward) > 0;

    public bool IsCampaignClaimed(string campaignId) => IsClaimed(campaignId);

    public bool IsMissionClaimed(string missionKey) => IsClaimed(missionKey);

    /// <summary>Whether somebody has spoken at that moment of the mission.</summary>
    public bool HasBookmarkBeenDisplayed(string missionKey, string bookmarkType) =>
        GetProgress(missionKey + SeparatorBookmark + bookmarkType) > 0;

    public bool IsCampaignUnlocked(string campaignId) =>
        Tables.Campaigns.Find(campaignId) is { } campaign
        && (campaign.Prerequisite.Length == 0 || IsClaimed(campaign.Prerequisite))
        && PlayerSystem.Instance.PlayerPower.PlayerLevel >= campaign.PlayerMinLevel;

    public bool IsCampaignActive(string campaignId) => !IsClaimed(campaignId) && IsCampaignUnlocked(campaignId);

    public int GetCompletedMissionCount(string campaignId) =>
        Tables.CampaignMissions.Of(campaignId).Count(mission => IsClaimed(mission.CampaignMissionId));

    public bool CanClaimCampaign(string campaignId) =>
        Tables.Campaigns.ContainsKey(campaignId) && GetCompletedMissionCount(campaignId) >= Tables.CampaignMissions.Of(campaignId).Count;

    public bool AreAllCampaignsComplete() => Tables.Campaigns.Keys.All(IsCampaignClaimed);

    public bool IsMissionUnlocked(string missionKey) =>
        Tables.CampaignMissions.Find(missionKey) is { } mission
        && (mission.Prerequisite.Length == 0 || IsClaimed(mission.Prerequisite))
        && IsCampaignUnlocked(mission.CampaignId);

    public bool IsCampaignMissionActive(string missionKey) => !IsClaimed(missionKey) && IsMissionUnlocked(missionKey);

    public bool IsCampaignMissionDone(string missionKey) =>
        Tables.CampaignMissions.Find(missionKey) is { } mission && GetProgress(missionKey) >= mission.RequiredWinCount;

    /// <summary>"claimed", "completed", "unlocked" or "locked".</summary>
    public string GetMissionState(string missionKey) =>
        IsClaimed(missionKey) ? "claimed"
        : !IsMissionUnlocked(missionKey) ? "locked"
        : IsCampaignMissionDone(missionKey) ? "completed"
        : "unlocked";

    /// <summary>The first that isn't claimed, or the last of all; empty for none.</summary>
    public string GetActiveMission(IReadOnlyList<string> missionKeys) =>
        missionKeys.FirstOrDefault(mission => !IsClaimed(mission)) ?? missionKeys.LastOrDefault("");

    /// <summary>The mission that follows another.</summary>
    public CampaignsMissionDefinition? GetUnlockedMissionFromCampaign(string campaignId, string prerequisite) =>
        Tables.CampaignMissions.Of(campaignId).FirstOrDefault(mission => mission.Prerequisite == prerequisite);

    /// <summary>The first mission that the player's last levels opened to him.</summary>
    public CampaignsMissionDefinition? GetUnlockedCampaignMissions(int initialLevel, int currentLevel) =>
        Tables.Campaigns.Values.FirstOrDefault(campaign =>
            campaign.PlayerMinLevel > initialLevel && campaign.PlayerMinLevel <= currentLevel && IsCampaignUnlocked(campaign.CampaignId))
            is { } opened
            ? Tables.CampaignMissions.Of(opened.CampaignId).FirstOrDefault(mission => IsCampaignMissionActive(mission.CampaignMissionId))
            : null;

    public IReadOnlyList<Coord> GetCoordsByMission(string missionKey) =>
        Tables.MapSpawns.Get(PlayerSystem.Instance.PlayerLocation.HomeAreaMap)?.MapDefinitionByKey.GetValueOrDefault(missionKey) ?? [];

    /// <summary>The nearest of the mission's places; the first tile of the map when it has none.</summary>
    public Coord GetClosestCoordsByMission(string missionKey)
    {
        var home = PlayerSystem.Instance.PlayerLocation.HomeLocation;
        return GetCoordsByMission(missionKey).DefaultIfEmpty().MinBy(place => Coord.Distance(place, home));
    }

    /// <summary>Has somebody speak at a moment of a mission, once for each player.</summary>
    /// <param name="completed">Called in any case, when nobody speaks any more.</param>
    public void ShowCampaignMissionDialog(string missionKey, string bookmarkType, Action completed)
    {
        if (Tables.CampaignMissions.Find(missionKey)?.Bookmarks.GetValueOrDefault(bookmarkType) is not { Length: > 0 } dialog
            || HasBookmarkBeenDisplayed(missionKey, bookmarkType) || TutorialSystem.Existing?.IsActive == true
            || DialogSystem.Existing is not { } dialogs)
        {
            completed();
            return;
        }
        dialogs.RunDialog(dialog, () =>
        {
            RequestSystem.Instance.TrackPlayerEvent(
                new Dictionary<string, int> { [missionKey + SeparatorBookmark + bookmarkType] = 1 });
            completed();
        });
    }
}
