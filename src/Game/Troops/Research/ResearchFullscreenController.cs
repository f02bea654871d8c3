/*
 * Runs the armory's screen: a ContentDirector shows one of four pages by its key, and a breadcrumb
 * trail keeps the way back. StartFullScreen finds the building and then opens the main page. Pages
 * do not know each other; they get callbacks, and a callback that goes deeper first pushes a
 * section with the action that loads the page being left, then loads the next.
 */
namespace Kelvarn.Troops;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;

/// <summary>The armory: what it studies, its trees, and each research in them.</summary>
public sealed class ResearchFullscreenController : Fullscreen
{
    public const string BuildingType = "Armory";

    const string Context = "research_fullscreen";

    const string Main = "research_main", Tree = "research_tree", Details = "research_details", Info = "research_info";

    readonly ScreenFrame frame;
    readonly ContentDirector contentController;
    readonly HeroesBreadcrumbController breadcrumbController;
    PlayerBuilding armoryInstance = null!;

    public ResearchFullscreenController() => Children =
    [
        frame = new ScreenFrame
        {
            Trail = breadcrumbController = new HeroesBreadcrumbController("research", Phrase.Key("BUILDING_ARMORY")),
            Close = Close,
            Children =
            [
                contentController = new ContentDirector
                {
                    Definitions =
                    [
                        new(Main, () => new ResearchMainController()),
                        new(Tree, () => new ResearchTreeController()),
                        new(Details, () => new ResearchDetailsController()),
                        new(Info, () => new ResearchInfoController()),
                    ],
                },
            ],
        },
    ];

    public override void StartFullScreen()
    {
        // With no armory the screen closes before any page is loaded, so the details page can
        // count on armoryInstance being set.
        if (BuildingWays.FirstOf(BuildingType) is not { } armory)
        {
            Close();
            return;
        }
        armoryInstance = armory;
        GameContextSystem.Existing?.UISelect(Context);
        LoadMain();
    }

    public override bool LeavePage()
    {
        // Read before the pop, since the answer is about the page being left: from depth 1 it must
        // be true, even though the trail has nothing left afterwards.
        var isInside = breadcrumbController.Depth > 0;
        breadcrumbController.PopSection();
        return isInside;
    }

    public void LoadMain()
    {
        // Going home empties the trail. LoadResearchMain leaves it alone, which is why that one
        // serves as the way back from a tree.
        breadcrumbController.Reset();
        LoadResearchMain();
    }

    public void LoadResearchTree(ResearchTreeDefinition tree) => Show(Tree, new ResearchTreePayload(
        tree,
        (treeKey, slot, research) => EnterDetails(treeKey, slot, research, () => LoadResearchTree(tree)),
        research =>
        {
            breadcrumbController.PushSection(Phrase.Key(research.LocalizationKey), () => LoadResearchTree(tree));
            LoadResearchInfo(research);
        }));

    public void LoadResearchDetails(string treeKey, ResearchTreeSlot slot, ResearchDefinition research)
    {
        var info = () =>
        {
            breadcrumbController.PushSection(Phrase.Key("RESEARCH_INFO"), () => LoadResearchDetails(treeKey, slot, research));
            LoadResearchInfo(research);
        };
        Show(Details, new ResearchDetailsPayload(armoryInstance, treeKey, slot, research, info, LoadMain, needed =>
        {
            // Definitions are found by group and level, so a group "x" opens at "x_1"; when there
            // is none, the tap does nothing.
            if (DefinitionSystem.Instance.GetResearchDefinition($"{needed.researchGroup}_1") is { } first)
                EnterDetails(treeKey, needed, first, () => LoadResearchDetails(treeKey, slot, research));
        }));
        // Must come after Show, which clears the frame's info action.
        frame.Info = info;
    }

    public void LoadResearchInfo(ResearchDefinition research) => Show(Info, research);

    protected override void Destroyed() => GameContextSystem.Existing?.UIClosed(Context);

    void LoadResearchMain() => Show(Main, (ResearchTreeDefinition tree) =>
    {
        breadcrumbController.PushSection(Phrase.Key(tree.LocalizationKey), LoadResearchMain);
        LoadResearchTree(tree);
    });

    /// <summary>
    /// The caller gives the way back, because details are entered from a tree and also from the
    /// details of another research.
    /// </summary>
    void EnterDetails(string treeKey, ResearchTreeSlot slot, ResearchDefinition research, Action back)
    {
        breadcrumbController.PushSection(Phrase.Key(research.LocalizationKey), back);
        LoadResearchDetails(treeKey, slot, research);
    }

    /// <summary>
    /// The payload is a plain object here, so the compiler does not check that it fits the page: a
    /// new page needs its key, its entry in Definitions and the payload type that its Load takes.
    /// </summary>
    void Show(string page, object about)
    {
        // Otherwise the info action of a details page would stay on the next page and open a
        // research no longer shown.
        frame.Info = null;
        contentController.LoadContent(page, about);
    }
}
