/*
 * Holds the pages for the player's goals in one frame and decides which is shown. StartFullScreen
 * and Reload both give their route to Follow, which picks a page by the route's command. The
 * public Show methods put the way back on the back button's stack where they have one, then call
 * the private Show, which sets title, back button and content. LeavePage takes the last of these
 * ways and runs it. The help button belongs to the frame, not to a page, so it has to be switched
 * as pages change.
 */
namespace Kelvarn.Missions;

using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// The player's goals: a main menu, and the pages behind its banners. Whoever opens it can name the page to begin with.
/// </summary>
public sealed class MissionsFullscreenController : Fullscreen<MissionInfo?>
{
    /// <summary>
    /// These four commands are compared with MissionInfo.Command in Follow. A new one needs a case
    /// there, or it ends at the categories page.
    /// </summary>
    public const string GO_TO_ZONE_COMMAND = "GoToZoneMastery";
    public const string GO_TO_DAILY_MISSION_COMMAND = "GoToDailyMissions";
    public const string GO_TO_CAMPAIGN_MISSION_COMMAND = "GoToCampaignMission";
    public const string GO_TO_CAMPAIGN_LIST_COMMAND = "GoToCampaignList";

    const string Context = "missions_fullscreen";

    readonly ScreenFrame frame;
    readonly BackButtonController backButtonController;
    readonly ContentDirector contentController;

    public MissionsFullscreenController()
    {
        // Made before the frame, because the page methods all work on its stack and Show hands its
        // OnBackClicked to the frame.
        backButtonController = Object.Add(new BackButtonController());
        Children =
        [
            frame = new ScreenFrame
            {
                Icon = "missions",
                Close = OnCloseClicked,
                Children =
                [
                    contentController = new ContentDirector
                    {
                        Definitions =
                        [
                            new("main_menu", () => new MissionMainMenuContent()),
                            new("campaigns", () => new CampaignsContentController()),
                            new("campaign_mission_details", () => new CampaignMissionDetailsController()),
                            new("daily_missions", () => new DailyMissionsContentController()),
                            new("objectives", () => new ObjectivesContentController()),
                            new("zone_mastery", () => new ZoneMasteryContentController()),
                            new("mission_help", () => new HelpInfoContentController()),
                            new("categories", () => new MissionsCategoryContentControler { Host = this }),
                        ],
                    },
                ],
            },
        ];
    }

    public override void StartFullScreen()
    {
        // Paired with UIClosed in Destroyed, under the same context name.
        GameContextSystem.Existing?.UISelect(Context);
        Follow(Data);
    }

    public override void Reload(MissionInfo? newData) => Follow(newData);

    public override bool LeavePage()
    {
        // With nothing on the stack there is no page to go back to, and false tells the caller
        // that nothing was done here.
        if (backButtonController.PopAction() is not { } back)
            return false;
        // The action is a page method, which can push its own way back again. Back from a mission
        // runs ShowCampaigns, which adds a second ShowMainMenu above the first; the Reset in
        // ShowMainMenu clears both.
        back();
        return true;
    }

    public void ShowMainMenu()
    {
        // Nothing lies before it, however the player has come back.
        backButtonController.Reset();
        Show("main_menu", "MISSIONS_FULLSCREEN_MAIN_MENU_TEXT", new MissionMainMenuPayload(
            backButtonController, ShowMainMenu, ShowObjectives, ShowDailyMissions, ShowCampaigns, ShowZoneMastery));
        HideHelpButton();
        // Has to come after Show, which sets frame.Back for whatever page it loads.
        frame.Back = null;
    }

    /// <summary>For a way that leads nowhere.</summary>
    void ShowCategories()
    {
        frame.Title = Phrase.Key("MISSIONS_FULLSCREEN_MAIN_MENU_TEXT");
        contentController.LoadContent("categories");
    }

    public void ShowCampaigns()
    {
        backButtonController.PushAction(ShowMainMenu);
        // The page is given ShowCampaignMission to open a mission and ShowCampaigns to show itself
        // anew.
        Show("campaigns", "CAMPAIGNS_LABEL", new CampaignsContentPayload(ShowCampaignMission, ShowCampaigns));
    }

    public void ShowCampaignMission(string campaignId, string missionId)
    {
        // The way back is the list, even when the mission was opened by a route and the list was
        // not shown before.
        backButtonController.PushAction(ShowCampaigns);
        Show("campaign_mission_details", "CAMPAIGNS_LABEL", new CampaignMissionDetailsControllerPayload(
            campaignId, missionId, this, OnCloseClicked));
        HideHelpButton();
    }

    public void ShowDailyMissions()
    {
        backButtonController.PushAction(ShowMainMenu);
        // The payload parameter is an object, so the method has to be turned into an Action by a
        // cast; the page receives it as the way to close the screen.
        Show("daily_missions", "MISSIONS_LABEL", (Action)OnCloseClicked);
        // Comes after the page is loaded and is the one place that turns help on. Pages reached
        // through Follow or the main menu start with it hidden.
        ShowHelpButton();
    }

    public void ShowObjectives()
    {
        Show("objectives", "MISSIONS_OBJECTIVES_LABEL", (Action)OnCloseClicked);
        HideHelpButton();
    }

    public void ShowZoneMastery()
    {
        backButtonController.PushAction(ShowMainMenu);
        Show("zone_mastery", "ZONE_MASTERY_FULLSCREEN_TITLE", (Action)OnCloseClicked);
    }

    public void ShowHelp()
    {
        // Help is offered on the daily missions, so that is where back leads. ShowDailyMissions
        // then turns the help button on again.
        backButtonController.PushAction(ShowDailyMissions);
        Show("mission_help", "MISSIONS_HELP_LABEL", "daily_missions_help");
        HideHelpButton();
    }

    public void OnInfoClicked() => ShowHelp();

    protected override void Destroyed() => GameContextSystem.Existing?.UIClosed(Context);

    public void OnCloseClicked() => Close();

    void Follow(MissionInfo? route)
    {
        // The page before may have had help of its own.
        HideHelpButton();
        // The order of the cases matters. A campaign mission that is unlocked is opened directly;
        // one that is still locked fails the condition, falls to the next case and ends at the
        // list of campaigns.
        switch (route?.Command)
        {
            // Covers both a missing route and a route without a command.
            case null:
                ShowMainMenu();
                break;
            case GO_TO_CAMPAIGN_MISSION_COMMAND when PlayerSystem.Instance.PlayerCampaigns.IsMissionUnlocked(route.MissionId):
                OpenFullscreenAtCampaignMission(route.MissionId);
                break;
            case GO_TO_CAMPAIGN_MISSION_COMMAND or GO_TO_CAMPAIGN_LIST_COMMAND:
                ShowCampaigns();
                break;
            case GO_TO_ZONE_COMMAND:
                ShowZoneMastery();
                break;
            case GO_TO_DAILY_MISSION_COMMAND:
                ShowDailyMissions();
                break;
            default:
                ShowCategories();
                break;
        }
    }

    void OpenFullscreenAtCampaignMission(string missionId)
    {
        // Builds the stack as if the player had walked here: main menu first, then the campaigns,
        // which ShowCampaignMission adds. Back therefore goes from the mission to the list and
        // from there to the menu.
        backButtonController.Reset();
        backButtonController.PushAction(ShowMainMenu);
        if (DefinitionSystem.Instance.GetCampaignMissionDefinition(missionId) is { } mission)
            ShowCampaignMission(mission.CampaignId, missionId);
    }

    void ShowHelpButton() => frame.Info = OnInfoClicked;

    void HideHelpButton() => frame.Info = null;

    void Show(string page, string title, object payload)
    {
        // The title is a phrase key, not finished text.
        frame.Title = Phrase.Key(title);
        frame.Back = backButtonController.OnBackClicked;
        contentController.LoadContent(page, payload);
    }
}
