/*
 * Runs the research screen of one building as two pages, a list of researches and the details of
 * one, under a header and a progress bar. StartFullScreen and Reload both go through the private
 * Open, which sets the building and loads the list; picking a research there loads its details.
 * The field shown tells which page is up: null means the list. Both page loaders set it before
 * they call UpdateInfoContent, which reads it, and OnBackClicked uses it to choose between
 * returning to the list and closing.
 */
namespace Kelvarn.Troops;

using Kelv.Systems;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Server;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="Source">Where the way back leads.</param>
public sealed record TroopResearchFullscreenData(PlayerBuilding Building, TroopResearchFullscreenController.SourceType Source);

/// <summary>What the troops of a building can learn there, and what they learn now.</summary>
public sealed class TroopResearchFullscreenController : Fullscreen<TroopResearchFullscreenData>
{
    /// <summary>
    /// Keys of the two pages in contentController. A LoadContent call has to pass the payload type
    /// that belongs to the page of its key.
    /// </summary>
    const string List = "troop_research_list", Details = "troop_research_details";

    readonly HeroesBreadcrumbController trail;
    readonly ResearchBench header;
    readonly Holder progressContent;
    readonly ActivityBar progress;
    readonly ContentDirector contentController;
    PlayerBuilding building = null!;
    ResearchDefinition? shown;

    public TroopResearchFullscreenController() => Children =
    [
        new ScreenFrame
        {
            Trail = trail = new HeroesBreadcrumbController("research", "") { Leave = OnBackClicked },
            Info = OnInfoClicked,
            Close = OnCloseClicked,
            Children =
            [
                new VerticalLayout
                {
                    Inset = 0,
                    Children =
                    [
                        header = new ResearchBench { Height = 400 },
                        progressContent = new Holder
                        {
                            Layout = new VerticalLayout { Padding = new Edges(14, 12, 14, 0) },
                            Children = [progress = new ActivityBar()],
                        },
                        new Holder
                        {
                            Grow = new(0, 1),
                            Children =
                            [
                                contentController = new ContentDirector
                                {
                                    Definitions =
                                    [
                                        new(List, () => new TroopResearchListController()),
                                        new(Details, () => new TroopResearchRequirementsController()),
                                    ],
                                },
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    public enum SourceType
    {
        BuildingInteraction,
        QueueManager,
    }

    public override void StartFullScreen()
    {
        Open(Data.Building);
        // Subscribed here and not in Open, which runs again on each Reload. The handler renews
        // only the header and the progress bar; the pages subscribe for themselves.
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateInfoContent());
    }

    /// <summary>
    /// Leaves details that were open and starts again on the list of the new building.
    /// </summary>
    public override void Reload(TroopResearchFullscreenData newData) => Open(newData.Building);

    public void LoadResearchList()
    {
        shown = null;
        trail.Reset();
        contentController.LoadContent(List, new TroopResearchListPayload(building, LoadResearchDetails));
        UpdateInfoContent();
    }

    /// <summary>
    /// Hands itself on as the last callback, so a needed research opens on this same page. The
    /// trail is reset before the push, so following several needed researches still leaves one
    /// section in it. LoadResearchList goes in as the first callback, which brings the player back
    /// to the list once the research has begun.
    /// </summary>
    public void LoadResearchDetails(string treeKey, ResearchTreeSlot slot, ResearchDefinition research)
    {
        shown = research;
        trail.Reset();
        trail.PushSection(Phrase.Key(research.LocalizationKey), LoadResearchList);
        contentController.LoadContent(
            Details, new TroopResearchRequirementsPayload(LoadResearchList, building, treeKey, slot, research, LoadResearchDetails));
        UpdateInfoContent();
    }

    /// <summary>
    /// Does the same as a tap on back, so from the details it only returns to the list. The result
    /// is true in both cases.
    /// </summary>
    public override bool LeavePage()
    {
        OnBackClicked();
        return true;
    }

    public void OnCloseClicked() => Close();

    /// <summary>From a research to the list, and from there to where the player came from.</summary>
    public void OnBackClicked()
    {
        if (shown is not null)
        {
            LoadResearchList();
            return;
        }
        Close();
        if (Data.Source == SourceType.QueueManager)
            Destinations.QueueManager(QueueManagerDefinition.BaseManager);
        else
            BuildingInteractionPopupController.Open(building);
    }

    public void OnInfoClicked()
    {
        // Copied to locals, so that the way back leads to the building and source of this moment
        // even if a Reload changes the field. Back opens a new screen, which begins on the list
        // and not on the details.
        var (shownBuilding, source) = (building, Data.Source);
        FullscreenSystem.Instance?.ShowFullscreen(
            new BuildingInfoFullscreenController { Back = () => Open(shownBuilding, source) }, building.TuningBuildingLevel);
    }

    public static void Open(PlayerBuilding building, SourceType source) => FullscreenSystem.Instance?.ShowFullscreen(
        new TroopResearchFullscreenController(), new TroopResearchFullscreenData(building, source));

    /// <summary>
    /// The building has to be set first, as LoadResearchList puts it into the payload and
    /// UpdateInfoContent looks up its queue.
    /// </summary>
    void Open(PlayerBuilding opened)
    {
        building = opened;
        trail.Title = Phrase.Key(building.TuningBuilding?.LocalizationKey ?? "");
        header.Building = building.TuningBuildingLevel;
        LoadResearchList();
    }

    void UpdateInfoContent()
    {
        var player = PlayerSystem.Instance;
        // A running research counts only while the list is up. On the details page study is null,
        // so the header shows the selected research and the progress bar is hidden, even if the
        // building is busy.
        var study = shown is null ? player.PlayerResearch.ResearchQueueByBuilding.GetValueOrDefault(building.InstanceId) : null;
        var research = study is null ? shown : DefinitionSystem.Instance.GetResearchDefinition(study.SkillKey);
        header.Research = research;
        (header.Title, header.Level, header.Note) = research is null
            ? (Phrase.Key("TROOP_RESEARCH_IDLE_TEXT"), "", Phrase.Key("TROOP_RESEARCH_SELECT_TEXT"))
            : (Phrase.Key(research.LocalizationKey),
                Phrase.Key("TROOP_RESEARCH_LEVEL_LABEL", research.ResearchLevel),
                Phrase.Key(research.DescriptionLocalizationKey));
        progressContent.Active = study is not null;
        if (study is not null && player.FindActivity(ActivityKind.Research, building.InstanceId) is { } activity)
            progress.Load(activity);
    }
}
