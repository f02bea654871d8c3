/*
 * Shows the groups of queues as tabs over one page, of which one is open at a time. Opening the
 * screen, a tap on a tab and a reload all end in Load with the key of a group; it marks the tab,
 * sets title and icon and has the ContentDirector show the page listed under that key. Load
 * remembers the key in currentCategory, and the same key a second time closes the screen. Badges
 * are counted apart from this, at the start and whenever the player changes.
 */
namespace Kelvarn.Queues;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;

/// <summary>
/// Everything at a glance: what is under way, what idles and what waits for the player, in groups. It is opened with the key of a
/// group from <see cref="QueueManagerDefinition"/>.
/// </summary>
public sealed class QueueManagerFullscreenController : Fullscreen<string>
{
    /// <summary>What lessons know it by.</summary>
    const string Context = "SquadManager";

    readonly ScreenFrame frame;
    readonly IReadOnlyList<TabManager> tabs;
    readonly ContentDirector contentController;
    /// <summary>
    /// Key of the page last asked for; null until the first Load, so that opening can't be taken
    /// for a second request and close the screen.
    /// </summary>
    string? currentCategory;

    public QueueManagerFullscreenController()
    {
        // Must exist before the frame below, which takes them as its Tabs.
        tabs = [.. QueueGroup.All.Select(group => new TabManager(group))];
        foreach (var tab in tabs)
            tab.Clicked = () => OnTabClicked(tab.Group);
        Children =
        [
            frame = new ScreenFrame
            {
                Close = OnCloseClicked,
                Tabs = new HorizontalLayout { Height = 84, Spacing = 2, Children = tabs },
                Children =
                [
                    contentController = new ContentDirector
                    {
                        Definitions =
                        [
                            new(QueueManagerDefinition.TaskManager, () => new TaskManagerListController()),
                            new(QueueManagerDefinition.BaseManager, () => new BaseManagerListController()),
                            new(QueueManagerDefinition.SquadManager, () => new SquadManagerListController()),
                            new(QueueManagerDefinition.ExplorationManager, () => new ExplorationManagerListController()),
                            new(QueueManagerDefinition.OstrennManager, () => new OstRennManagerListController()),
                        ],
                    },
                ],
            },
        ];
    }

    /// <summary>The player comes to have somebody repaired: the list opens at the garages, whatever else stands above them.</summary>
    public bool BeginsAtGarages { private get; init; }

    public override void OnShow()
    {
        if (BeginsAtGarages && Object.FindBelow<HeroRepairQueueItem>() is { } garage)
            garage.Object.FindAbove<ScrollView>()?.Reveal(garage.Box);
    }

    public override void StartFullScreen()
    {
        GameContextSystem.Existing?.UISelect(Context);
        UpdateBadges();
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateBadges());
        PlayerSystem.Instance.PlayerWarDepots.WarDepotChangedEvent.Subscribe(this, _ =>
        {
            if (currentCategory == QueueManagerDefinition.OstrennManager)
                UpdateBadges();
        });
        Load(Data);
    }

    /// <summary>Whoever asks for the page that is open wants to be rid of it.</summary>
    public override void Reload(string newData) => Load(newData);

    public void OnCloseClicked() => Close();

    /// <summary>
    /// Ends what StartFullScreen began with UISelect, so both must use the same Context.
    /// </summary>
    protected override void Destroyed() => GameContextSystem.Existing?.UIClosed(Context);

    void OnTabClicked(QueueGroup group)
    {
        // A tap on the open tab closes the screen here, and is reported all the same.
        Load(group.Key);
        group.Report(isOpen: true);
    }

    void Load(string category)
    {
        if (category == currentCategory)
        {
            OnCloseClicked();
            return;
        }
        // Set before the tab is looked up: a key without a tab leaves every tab deselected, while
        // title and page stay as they were.
        currentCategory = category;
        foreach (var tab in tabs)
            tab.DeselectTab();
        if (tabs.FirstOrDefault(tab => tab.Group.Key == category) is not { } chosen)
            return;
        chosen.SelectTab();
        (frame.Title, frame.Icon) = (chosen.Group.Title, chosen.Group.Icon);
        // The pages take an Action as payload and hand it to their cards, which can thus close
        // this screen.
        contentController.LoadContent(category, (Action)OnCloseClicked);
    }

    void UpdateBadges()
    {
        foreach (var tab in tabs)
            tab.UpdateBadge();
    }
}
