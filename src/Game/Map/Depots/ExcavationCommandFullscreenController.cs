namespace Kelvarn.Map;

using Kelvarn.Missions;
using Kelvarn.UI;
using Lingrel;

/// <summary>The Excavation Command's screen: where the player's squads dig, and how far they are.</summary>
public sealed class ExcavationCommandFullscreenController : Fullscreen
{
    readonly ScreenFrame frame;
    readonly BackButtonController backButtonController;
    readonly ContentDirector contentController;

    public ExcavationCommandFullscreenController()
    {
        backButtonController = Object.Add(new BackButtonController());
        Children =
        [
            frame = new ScreenFrame
            {
                Icon = "mine",
                Close = OnClose,
                Children =
                [
                    contentController = new ContentDirector
                    {
                        Definitions =
                        [
                            new("excavation_list", () => new ExcavationCommandListController()),
                            new("help", () => new HelpInfoContentController()),
                        ],
                    },
                ],
            },
        ];
    }

    public override void StartFullScreen() => ShowExcavations();

    public override bool LeavePage()
    {
        if (frame.Back is null)
            return false;
        backButtonController.OnBackClicked();
        return true;
    }

    public void ShowExcavations()
    {
        (frame.Title, frame.Info, frame.Back) = (Phrase.Key("EXCAVATION_COMMAND_ACTIVE_WAR_DEPOTS_TEXT"), OnInfoClicked, null);
        contentController.LoadContent("excavation_list");
    }

    public void OnInfoClicked()
    {
        (frame.Title, frame.Info, frame.Back) = (Phrase.Key("EXCAVATION_COMMAND_HELP_LABEL"), null, backButtonController.OnBackClicked);
        contentController.LoadContent("help", "excavation_command_help_info");
        backButtonController.PushAction(ShowExcavations);
    }

    public void OnClose() => Close();
}
