namespace Kelvarn.Tutorial;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Quorvel.App;

// What follows from the player's state, whenever something about him changes.
public sealed partial class GameContextSystem
{
    const string ValidResourceTile = "valid_resource_tile", InAlliance = "in_alliance", JoinAlliance = "Join_Alliance";

    /// <summary>Battles that he lost, by whom he fought.</summary>
    static readonly string[] defeats =
        ["Defeat_PVP_Defense", "Defeat_PVP_Attack", "Defeat_WarDepot_Attack", "Defeat_PVE_Attack", "Defeat_PVECampaign_Attack"];

    static Tables Tables => DefinitionSystem.Instance.Tables;

    void OnPlayerChanged(PlayerSystem player)
    {
        if (owner != Manager.LocalPlayer?.Key)
        {
            // Nobody is shown what came up for somebody else.
            if (owner is not null)
                ResetContext();
            owner = Manager.LocalPlayer?.Key;
            automaticPopups.Forget();
        }
        automaticPopups.Follow();
        newItems.Update();
        OnInventoryCacheChanged.Raise(this);
        FollowBase(player);
        FollowHeroes(player);
        FollowMissions(player);
        FollowDeeds(player);
        IsValidResourceTile(player);
        if (Context.TakeChange())
            OnContextChanged.Raise(this);
        notifications.Update();
    }

    void OnAllianceChanged(PlayerSystem player)
    {
        var isMember = player.PlayerAlliance.IsPlayerMemberGuild();
        Context.Set(InAlliance, isMember || player.PlayerObjectives.GetObjectiveProgress(JoinAlliance) > 0);
        if (isMember)
            notifications.UpdateGuild();
        // Some news are only for members.
        OnInventoryCacheChanged.Raise(this);
    }

    void FollowBase(PlayerSystem player)
    {
        var home = player.PlayerHomebase;
        Context.Set("building_upgrades", home.PlayerUpgrades.Count);
        foreach (var (type, buildings) in home.PlayerBuildingsByType)
        {
            Context.Reach($"{type}_count", buildings.Count(building => !building.IsLevelZero));
            var (before, level) = (Context.GetValue(type), buildings.Max(building => building.IsLevelZero ? 0 : building.Level));
            if (before > 0 && level > before && buildings[0].TuningBuilding?.IsCommandCenter == true)
                AnalyticsSystem.Existing?.HqLevelUp(level);
            Context.Reach(type, level);
        }
        foreach (var (plot, building) in home.PlayerBuildingsByPlot)
            Context.Set($"{plot}_Upgrading", building.IsUpgrading() || building.UpgradeCompleted());
        Context.Set("training_troop", player.PlayerTroopContracts.TroopContractQueues.Values.Sum(queue => queue.QueuedContracts.Count));
        Context.Set("research_completed", player.PlayerResearch.Researches.Count > 0);
        Context.Set("fog_ready_to_complete", player.PlayerScout.ScoutsReadyToComplete);
    }

    void FollowHeroes(PlayerSystem player)
    {
        foreach (var hero in player.PlayerHeroes.AllHeroes.Where(hero => !hero.IsDefenseOnly()))
        {
            var key = hero.DefinitionKey;
            Context.Set(key, hero.CanTrainHero());
            Context.Set($"{key}_destroyed", hero.NormalizedHP <= 0);
            Context.Set($"{key}_repairing", hero.State == HeroState.Repairing);
            Context.Set($"{key}_damaged", hero.IsHeroRepairRequired());
        }
        var owned = player.PlayerHeroes.HeroesByDefinitionKey;
        var ready = Tables.Heroes.Collectible.Values.Where(HeroNotifications.CanUnlockOrPromote).ToList();
        if (ready.Exists(hero => owned.ContainsKey(hero.Key)))
            Context.Set("hero_enough_blueprints", true);
        Context.SetHeroesReadyToUnlock(ready.Where(hero => !owned.ContainsKey(hero.Key)));
        foreach (var hero in Context.HeroesReadyToUnlock)
            Context.Set($"{hero.Key}_unlocked", true);
    }

    void FollowMissions(PlayerSystem player)
    {
        var (campaigns, objectives) = (player.PlayerCampaigns, player.PlayerObjectives);
        Context.Set("campaign_1_complete", campaigns.IsCampaignClaimed("campaign_1"));
        foreach (var mission in Tables.CampaignMissions.Keys)
        {
            var (isDone, isClaimed) = (campaigns.IsCampaignMissionDone(mission), campaigns.IsMissionClaimed(mission));
            if (isDone && !isClaimed)
                Context.Set($"{mission}_claim", true);
            else
                Context.Remove($"{mission}_claim");
            if (isDone || isClaimed)
                Context.Set(mission, true);
        }
        foreach (var zone in Tables.ObjectiveCategories.Keys)
            Context.Set($"objective_{zone}", objectives.IsZoneMasterySetCollected(zone) || objectives.IsZoneMasterySetReadyToCollect(zone));
        foreach (var (name, lesson) in player.PlayerTutorial.PlayerTutorials)
            Context.Set(name, lesson.Completed);
    }

    void FollowDeeds(PlayerSystem player)
    {
        var (power, objectives) = (player.PlayerPower, player.PlayerObjectives);
        Context.Set(InAlliance, player.PlayerAlliance.IsPlayerMemberGuild() || objectives.GetObjectiveProgress(JoinAlliance) > 0);
        foreach (var defeat in defeats)
            Context.Set(defeat, objectives.GetObjectiveProgress(defeat));
        if (player.PlayerLeaderboards.IsRegistered())
            Context.Set("leaderboard_registered", true);
        Context.Set("player_xp", power.PlayerXP);
        Context.Set("player_medals", player.PlayerVictoryPoints.VictoryPoints);
        Context.Set("Areas", Manager.LocalPlayer?.Areas.Count ?? 0);
        // Who has just come in hasn't gained the levels that he had already.
        if (Context.GetValue("player_level") is > 0 and var before && before < power.PlayerLevel)
            Context.NewPlayerLevels += power.PlayerLevel - (int)before;
        Context.Set("player_level", power.PlayerLevel);
        // Where nobody has looked at the map yet, nothing is known of it.
        var zone = MapSystem.Existing is { MapType.Length: > 0 } map
            ? map.GetZoneGroupFromCoord(player.PlayerLocation.HomeLocation)?.Key.Split('_')
            : null;
        Context.Set("zone", zone is [_, _, var number, ..] && int.TryParse(number, out var index) ? index : 0);
    }

    /// <summary>Looks for a field to which the first truck could go, in the land that was opened last.</summary>
    bool IsValidResourceTile(PlayerSystem player)
    {
        const int regionsRequired = 3, reach = 4;
        var (regions, lessons) = (player.PlayerMapRegion, TutorialSystem.Existing);
        // Whoever was quicker needs nobody to show him, least of all a field where his truck is already.
        if (player.PlayerResourceTrucks.ActiveResourceTrucks.Count > 0)
        {
            Context.Remove(ValidResourceTile);
            return false;
        }
        if (Context.GetFlag(ValidResourceTile))
            return true;
        if (lessons is not { IsActive: false } || MapSystem.Existing is not { } map || player.PlayerResourceTrucks.AvailableResourceTrucks < 1
            || regions.GetRegionCoords.Count == 0 || regions.GetCurrentUncoveredRegions().Count < regionsRequired)
            return false;
        var corner = regions.RegionCoordToGameCoord(regions.GetRegionCoords[^1]);
        var fields = from x in Enumerable.Range(0, reach)
                     from y in Enumerable.Range(0, reach)
                     let tile = new Coord(corner.X + x, corner.Y + y)
                     where map.GetResouceInfo(tile) is { IsDepleted: false }
                     select tile;
        foreach (var field in fields.Take(1))
        {
            lessons.Coords[TutorialSystem.TutorialResourceTileCoord] = field;
            Context.Set(ValidResourceTile, true);
        }
        return Context.GetFlag(ValidResourceTile);
    }
}
