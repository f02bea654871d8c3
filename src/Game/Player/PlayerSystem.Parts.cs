namespace Kelvarn.Systems;

using Kelvarn.Alliance;
using Kelvarn.BattleTrack;
using Kelvarn.Bookmarks;
using Kelvarn.Crates.Serialization;
using Kelvarn.DailyReward;
using Kelvarn.Heroes;
using Kelvarn.Objectives;
using Kelvarn.Player;
using Kelvarn.Power;
using Kelvarn.Server;
using Kelvarn.Store;
using Kelvarn.Tutorial;
using Kelvarn.VictoryPoints;

// What the player has, subject by subject. Each part stays the same object and is filled anew, so screens may hold it.
public sealed partial class PlayerSystem
{
    public PlayerMarketingVouchers PlayerMarketingVouchers { get; } = new();
    public PlayerAnnouncements PlayerAnnouncements { get; } = new();
    public PlayerShield PlayerShield { get; } = new();
    public PlayerLod1 PlayerHomebase { get; } = new();
    public PlayerLocation PlayerLocation { get; } = new();
    public PlayerHeroes PlayerHeroes { get; } = new();
    public PlayerVictoryPoints PlayerVictoryPoints { get; } = new();
    public PlayerHeroParts PlayerHeroParts { get; } = new();
    public PlayerBuffs PlayerBuffs { get; } = new();
    public PlayerGuildGifts PlayerGuildGifts { get; } = new();
    public PlayerGatherMobilization PlayerGatherMobilizations { get; } = new();
    public PlayerResourceTrucks PlayerResourceTrucks { get; } = new();
    public PlayerPower PlayerPower { get; } = new();
    public PlayerDailyReward PlayerDailyReward { get; } = new();
    public PlayerDailyDonationInfo PlayerDailyDonationInfo { get; } = new();
    public StarCrate PlayerStarCrate { get; } = new();
    public PlayerInventory PlayerInventory { get; } = new();
    public PlayerCommander PlayerCommander { get; } = new();
    public PlayerAlliance PlayerAlliance { get; } = new();
    public PlayerBattleLog PlayerBattleLog { get; } = new();
    public PlayerBattleTrack PlayerBattleTrack { get; } = new();
    public PlayerObjectives PlayerObjectives { get; } = new();
    public PlayerDailyMissions PlayerDailyMissions { get; } = new();
    public PlayerHeroesRepair PlayerRepairQueue { get; } = new();
    public PlayerTutorial PlayerTutorial { get; } = new();
    public PlayerScout PlayerScout { get; } = new();
    public PlayerMapRegion PlayerMapRegion { get; } = new();
    public PlayerBookmarks PlayerBookmarks { get; } = new();
    public PlayerPurchaseLog PlayerPurchaseLog { get; } = new();
    public PlayerLimitedDepartmentStore PlayerLimitedDepartmentStore { get; } = new();
    public PlayerWarFactories PlayerWarFactories { get; } = new();
    public PlayerDefense PlayerDefense { get; } = new();
    public PlayerTroops PlayerTroops { get; } = new();
    public PlayerTroopContracts PlayerTroopContracts { get; } = new();
    public PlayerSpecialOps PlayerSpecialOps { get; } = new();
    public PlayerResearch PlayerResearch { get; } = new();
    public PlayerBonuses PlayerBonuses { get; } = new();
    public PlayerVIP PlayerVIP { get; } = new();
    public PlayerLeaderboards PlayerLeaderboards { get; } = new();
    public PlayerMail PlayerMails { get; } = new();
    public PlayerBattles PlayerBattles { get; } = new();
    public PlayerConvoys PlayerConvoys { get; } = new();
    public PlayerIAPData PlayerIAPData { get; } = new();
    public PlayerCampaigns PlayerCampaigns { get; } = new();
    public PlayerWarDepots PlayerWarDepots { get; } = new();
    public PlayerEvents PlayerEvents { get; } = new();
    public PlayerPromoBanners PlayerPromoBanners { get; } = new();

    /// <summary>All of his that takes time, and what waits to be completed.</summary>
    public IEnumerable<Activity> Activities =>
    [
        .. PlayerHomebase.Activities,
        .. PlayerResearch.Activities,
        .. PlayerRepairQueue.Activities,
        .. PlayerDefense.Activities,
        .. PlayerTroopContracts.Activities,
        .. PlayerScout.Activities,
        .. PlayerConvoys.Activities,
    ];

    /// <summary>What a shop of rare goods has for the player now.</summary>
    public PlayerLimitedSubDepartment? GetLimitedSubDepartmentStore(string subDepartmentId) =>
        PlayerLimitedDepartmentStore.SubDepartments.GetValueOrDefault(subDepartmentId);

    public Activity? FindActivity(ActivityKind kind, string id) =>
        Activities.FirstOrDefault(activity => activity.Kind == kind && activity.Id == id);

    /// <summary>How each part is read, in an order in which each finds what it needs of the others.</summary>
    (string Name, Action Read)[] ListReadings() =>
    [
        ("UpdateResearch", PlayerResearch.UpdatePlayerResearch),
        ("UpdateVIP", PlayerVIP.UpdatePlayerVIP),
        ("UpdateShield", PlayerShield.UpdateShield),
        ("UpdatePlayerBonuses", PlayerBonuses.UpdatePlayerBonuses),
        ("UpdatePlayerMarketingVouchers", PlayerMarketingVouchers.UpdateMarketingVouchers),
        ("UpdatePlayerAnnouncements", PlayerAnnouncements.UpdateAnnouncements),
        ("PlayerHomebase", PlayerHomebase.Update),
        ("UpdateTutorials", PlayerTutorial.UpdateTutorials),
        ("UpdatePlayerLocation", PlayerLocation.UpdatePlayerLocation),
        ("UpdateHeroParts", PlayerHeroParts.UpdateHeroParts),
        ("UpdatePlayerRepairBays", PlayerRepairQueue.UpdatePlayerRepairBays),
        ("UpdateHeroes", PlayerHeroes.UpdateHeroes),
        ("UpdatePlayerVictoryPoints", PlayerVictoryPoints.UpdatePlayerVictoryPoints),
        ("UpdatePlayerBuffs", PlayerBuffs.UpdatePlayerBuffs),
        ("UpdateTroops", PlayerTroops.UpdateTroops),
        ("UpdateTroopContracts", PlayerTroopContracts.UpdateTroops),
        ("UpdateSpecialOps", PlayerSpecialOps.UpdateSpecialOpsTroops),
        ("UpdateGatherMobilization", PlayerGatherMobilizations.UpdateGatherMobilization),
        ("UpdateResourceTrucks", PlayerResourceTrucks.UpdateResourceTrucks),
        ("UpdatePlayerPower", PlayerPower.UpdatePlayerPower),
        ("UpdateDailyReward", PlayerDailyReward.UpdateDailyReward),
        ("UpdatePlayerDailyDonationInfo", PlayerDailyDonationInfo.UpdatePlayerDailyDonationInfo),
        ("UpdateStarCrate", PlayerStarCrate.UpdateStarCrate),
        ("UpdateBattleTrack", PlayerBattleTrack.UpdateBattleTrack),
        ("UpdateBattleLog", PlayerBattleLog.UpdateBattleLog),
        ("UpdateObjectives", PlayerObjectives.UpdateObjectives),
        ("UpdateMissions", PlayerDailyMissions.UpdateDailyMissions),
        ("UpdateCampaigns", PlayerCampaigns.UpdateCampaigns),
        ("UpdatePlayerScout", PlayerScout.UpdatePlayerScout),
        ("UpdateMapRegions", PlayerMapRegion.UpdateMapRegions),
        ("UpdatePlayerBookmarks", PlayerBookmarks.UpdatePlayerBookmarks),
        ("UpdatePlayerPurchaseLog", PlayerPurchaseLog.UpdatePlayerPurchaseLog),
        ("UpdatePlayerLimitedDepartmentStore", PlayerLimitedDepartmentStore.UpdateLimitedDepartmentStore),
        ("UpdatePlayerWarFactories", PlayerWarFactories.UpdatePlayerWarFactories),
        ("UpdatePlayerDefenses", PlayerDefense.UpdatePlayerDefenses),
        ("UpdatePlayerGuildGift", PlayerGuildGifts.UpdatePlayerGuildGift),
        ("UpdatePlayerLeaderboards", PlayerLeaderboards.UpdatePlayerLeaderboards),
        ("UpdatePlayerAlliance", PlayerAlliance.UpdateGuildPlayerData),
        ("UpdatePlayerMail", PlayerMails.UpdatePlayerMails),
        ("UpdatePlayerBattles", PlayerBattles.UpdateBattles),
        ("UpdatePlayerConvoys", PlayerConvoys.UpdateConvoys),
        ("UpdatePlayerIAPData", PlayerIAPData.UpdateIAPData),
        ("UpdatePlayerName", UpdatePlayerName),
        ("UpdateWarDepot", PlayerWarDepots.UpdateWarDepots),
        ("UpdatePlayerEvents", PlayerEvents.UpdatePlayerEvents),
        ("UpdatePromoBanners", PlayerPromoBanners.UpdatePromoBanners),
    ];

    /// <summary>Reads all parts at once. One that fails keeps what it got so far, and the others are read all the same.</summary>
    void UpdatePlayerDataAt()
    {
        // The lessons decide what the rest may show.
        Try("UpdateTutorials", PlayerTutorial.UpdateTutorials);
        foreach (var (name, read) in readings)
        {
            if (name != "UpdateTutorials")
                Try(name, read);
        }
        Try("UpdatePlayerActiveHints", UpdatePlayerActiveHints);
    }

    static void Try(string name, Action read)
    {
        try
        {
            read();
        }
        catch (Exception error)
        {
            Log.Error($"[PlayerSystem] {name} failed", error);
        }
    }
}
