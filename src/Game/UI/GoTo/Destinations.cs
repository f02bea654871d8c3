namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Alliance;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Profile;
using Kelvarn.Queues;
using Kelvarn.Rankings;
using Kelvarn.Systems;
using Kelvarn.Troops;
using GuildView = Kelvarn.Alliance.GuildsFullscreenController.GuildFullscreenData.GuildView;

/// <summary>The screens to which missions, objectives and events lead the player, each opened here for every way there.</summary>
static class Destinations
{
    public static void Alliance() => GuildsFullscreenController.Open();

    public static void AllianceHelp() => Alliance(GuildView.Help);

    public static void AllianceGifts() => Alliance(GuildView.Gifts);

    public static void Chat() => FullscreenSystem.Instance?.ShowFullscreen(new ChatFullscreenController());

    /// <param name="route">The event to begin with; without one it is the list of all.</param>
    public static void Events(EventFullscreenData? route = null) =>
        FullscreenSystem.Instance?.ShowFullscreen(new EventsFullscreenController(), route);

    public static void DailyMissions() => Missions(new(MissionsFullscreenController.GO_TO_DAILY_MISSION_COMMAND));

    public static void ZoneMastery() => Missions(new(MissionsFullscreenController.GO_TO_ZONE_COMMAND));

    /// <summary>To the mission with which the player's story goes on.</summary>
    public static void Campaign()
    {
        var (tables, campaigns) = (DefinitionSystem.Instance.Tables, PlayerSystem.Instance.PlayerCampaigns);
        var next = tables.Campaigns.GetRecommended(campaign => campaigns.IsCampaignActive(campaign.CampaignId)) is { } campaign
            ? campaigns.GetActiveMission([.. tables.CampaignMissions.Of(campaign.CampaignId).Select(mission => mission.CampaignMissionId)])
            : "";
        Missions(new(MissionsFullscreenController.GO_TO_CAMPAIGN_MISSION_COMMAND, next));
    }

    public static void Heroes() => Hero(null);

    /// <param name="hero">Nobody in particular shows all of them.</param>
    public static void Hero(HeroDefinition? hero) =>
        FullscreenSystem.Instance?.ShowFullscreen(new HeroesFullscreenController(), hero);

    public static void Leaderboards() => LeaderboardFullscreenController.Open();

    /// <summary>Whoever is there already only leaves the screen over it.</summary>
    public static void Map()
    {
        if (StateSystem.Instance is { CurrentSceneState: SceneState.LOD2, Loading: false })
            FullscreenSystem.Instance?.DismissCurrentFullscreen();
        else
            StateSystem.Instance.LoadScene(SceneState.LOD2);
    }

    public static void Missions() => Missions(null);

    /// <param name="route">The page to begin with; without one it is the main menu.</param>
    public static void Missions(MissionInfo? route) =>
        FullscreenSystem.Instance?.ShowFullscreen(new MissionsFullscreenController(), route);

    public static void Profile() => PlayerProfileFullscreenController.Open();

    /// <param name="group">The key of the page, one of those in <see cref="QueueManagerDefinition"/>.</param>
    public static void QueueManager(string group) =>
        FullscreenSystem.Instance?.ShowFullscreen(new QueueManagerFullscreenController(), group);

    /// <summary>To all buildings that repair heroes. Whoever has none is told what he needs, and shown where it will stand.</summary>
    public static void HeroRepair()
    {
        if (PlayerSystem.Instance.PlayerHomebase.PlayerBuildingsByType.ContainsKey("Garage"))
            FullscreenSystem.Instance?.ShowFullscreen(
                new QueueManagerFullscreenController { BeginsAtGarages = true }, QueueManagerDefinition.SquadManager);
        else
            PopupSystem.Instance.ShowStandardPopup(
                "HERO_REPAIR_NO_GARAGE_TITLE", "HERO_REPAIR_NO_GARAGE_BODY", dualAction: true, "ATTACK_SQUAD_POPUP_GO_BUTTON_TEXT",
                static () => BuildingWays.GoToBuilding("Garage"));
    }

    /// <summary>To who is trained and who is repaired.</summary>
    public static void Squads() => QueueManager(QueueManagerDefinition.SquadManager);

    public static void Research() => FullscreenSystem.Instance?.ShowFullscreen(new ResearchFullscreenController());

    /// <param name="unit">The name of the troop that the player shall see.</param>
    public static void Training(PlayerBuilding building, string unit) => FullscreenSystem.Instance?.ShowFullscreen(
        new FactionBuildingFullscreenController(),
        new FactionBuildingFullscreenData(unit, building, FactionBuildingFullscreenData.ExpectedViewWhenClosed.None));

    static void Alliance(GuildView view) =>
        GuildsFullscreenController.Open(new GuildsFullscreenController.GuildFullscreenData { View = view });
}
