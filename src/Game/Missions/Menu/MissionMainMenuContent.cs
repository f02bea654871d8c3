namespace Kelvarn.Missions;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <param name="BackButtonController">Remembers the way back from wherever a banner leads.</param>
public sealed record MissionMainMenuPayload(
    BackButtonController BackButtonController,
    Action ReturnToMainMenu,
    Action ShowObjectives,
    Action ShowDailyMissions,
    Action ShowCampaigns,
    Action ShowZoneMastery);

/// <summary>All that the player can set out for, each kind on a banner of its own. What is done stands last.</summary>
public sealed class MissionMainMenuContent : Content<MissionMainMenuPayload>
{
    readonly VerticalLayout bannerListContainer;
    readonly EventsMenuBannerController events;
    MissionMainMenuPayload? payload;

    public MissionMainMenuContent() =>
        AddChildren(new VerticalLayout
        {
            Place = Place.Fill,
            Padding = 12,
            Spacing = 12,
            Children = [bannerListContainer = new VerticalLayout { Grow = new(0, 1), Spacing = 12 }, events = new EventsMenuBannerController()],
        });

    static PlayerSystem Player => PlayerSystem.Instance;

    public override void Load(MissionMainMenuPayload payload)
    {
        this.payload = payload;
        LoadMissions();
    }

    public void LoadMissions()
    {
        var zone = Player.PlayerObjectives.CurrentZoneMasteryObjective;
        (bool IsDone, Func<bool, MainMenuBannerController> Make)[] kinds =
        [
            (Player.PlayerDailyMissions.AreAllMissionsClaimed(), LoadDailyMissionsMenuBanner),
            (zone is null or { Completed: true }, LoadZoneMasteryMenuBanner),
            (Player.PlayerCampaigns.AreAllCampaignsComplete(), LoadCampaignsMenuBanner),
            (Player.PlayerObjectives.AreAllObjectivedClaimed(), LoadObjectivesMenuBanner),
        ];
        var banners = kinds.OrderBy(kind => kind.IsDone).Select(kind => kind.Make(kind.IsDone)).ToArray();
        foreach (var old in bannerListContainer.Object.Children.ToArray())
            old.Destroy();
        bannerListContainer.AddChildren(
            banners[0],
            new ReadingLine { Grow = new(0, 1), Spacing = 12, Children = [banners[1], banners[2]] },
            banners[3]);
        events.Load();
    }

    DailyMissionsBannerController LoadDailyMissionsMenuBanner(bool isComplete)
    {
        var banner = new DailyMissionsBannerController();
        banner.Load(isComplete, () => Go(payload!.ShowDailyMissions));
        return banner;
    }

    ZoneMissionsBannerController LoadZoneMasteryMenuBanner(bool isComplete)
    {
        var banner = new ZoneMissionsBannerController();
        banner.Load(isComplete, () => Go(payload!.ShowZoneMastery));
        return banner;
    }

    CampaignsBannerController LoadCampaignsMenuBanner(bool isComplete)
    {
        var banner = new CampaignsBannerController();
        banner.Load(
            isComplete,
            DefinitionSystem.Instance.Tables.Campaigns.GetRecommended(campaign => Player.PlayerCampaigns.IsCampaignActive(campaign.CampaignId)),
            () => Go(payload!.ShowCampaigns));
        return banner;
    }

    ObjectivesBannerController LoadObjectivesMenuBanner(bool isComplete)
    {
        var banner = new ObjectivesBannerController();
        banner.Load(isComplete, () => Go(payload!.ShowObjectives));
        return banner;
    }

    void Go(Action page)
    {
        payload!.BackButtonController.PushAction(payload.ReturnToMainMenu);
        page();
    }
}
