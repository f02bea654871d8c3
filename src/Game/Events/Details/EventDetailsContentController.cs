namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using EventStatus = Kelvarn.Definitions.EventDefinition.EventStatus;

/// <param name="BackClicked">Back to the list.</param>
/// <param name="CloseClicked">Closes the screen around it.</param>
/// <param name="ShowTitle">Writes over the screen what the event is called.</param>
public sealed record EventDetailsContentPayload(
    string EventKey, Action BackClicked, Action CloseClicked, EventDetailsContentController.ContentType ContentType, Action<Phrase> ShowTitle);

/// <summary>
/// One event: its host, how far the player is and, in tabs, what brings points and what those bring. Whoever can't take part sees why.
/// </summary>
public sealed class EventDetailsContentController : Content<EventDetailsContentPayload>
{
    const float ArtHeight = 330;

    /// <summary>The way to the milestones begins on the foot of the picture.</summary>
    const float Overlap = 30;

    readonly Holder head;
    readonly EventDetailsHelper eventDetailsHelper;
    readonly EventMilestonesProgressController milestonesController;
    readonly HorizontalLayout tabContent;
    readonly ContentDirector contentDirector;
    readonly OrderedDictionary<ContentType, EventTabController> eventTabControllers = [];
    EventDetailsContentPayload? payload;
    ContentType preselectedTab = ContentType.Default;

    public EventDetailsContentController() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            head = new Holder
            {
                Children =
                [
                    eventDetailsHelper = new EventDetailsHelper { Place = Place.FillTop, Height = ArtHeight, IsNamed = false },
                    milestonesController = new EventMilestonesProgressController { Place = Place.FillBottom },
                ],
            },
            tabContent = new HorizontalLayout { Height = 62, Spacing = 2 },
            new Holder
            {
                Grow = new(0, 1),
                Children =
                [
                    contentDirector = new ContentDirector
                    {
                        Definitions =
                        [
                            new("activity_list", () => new EventActivityListContentController()),
                            new("bounty_board", () => new EventGuildBountyHuntContentController()),
                            new("rank_rewards", () => new EventRankRewardsContentController()),
                            new("rewards", () => new EventRewardsContentController()),
                            new("rank_result", () => new EventRankResultsController()),
                            new("generic_details", () => new EventGenericDetailsContentController()),
                        ],
                    },
                ],
            },
        ],
    });

    public enum ContentType
    {
        ActivityList,
        BountyBoard,
        RankRewards,
        Rewards,
        RankResults,

        /// <summary>Whichever comes first.</summary>
        Default,
    }

    public string EventKey => payload?.EventKey ?? "";

    public override void Load(EventDetailsContentPayload payload)
    {
        if (payload.EventKey != EventKey)
            contentDirector.UnLoadContent();
        this.payload = payload;
        preselectedTab = payload.ContentType;
        LoadEvent();
    }

    public void PlayerUpdate()
    {
        if (DefinitionSystem.Instance.GetEventDefinition(EventKey)?.GetEventStatus() is null or EventStatus.Inactive)
            payload?.BackClicked();
        else
            LoadEvent();
    }

    public void LoadEvent()
    {
        if (DefinitionSystem.Instance.GetEventDefinition(EventKey) is not { } contest)
            return;
        var status = contest.GetEventStatus();
        payload!.ShowTitle(TitleOf(contest, status));
        var hasProgress = status is not (EventStatus.ActiveWithPendingRequirement or EventStatus.PendingRequirementsAtEventStart or EventStatus.Upcoming);
        eventDetailsHelper.ShowsTimer = !hasProgress;
        eventDetailsHelper.Load(contest, isSmallBanner: false);
        milestonesController.Active = hasProgress;
        head.Height = ArtHeight + (hasProgress ? EventMilestonesProgressController.UsualHeight - Overlap : 0);
        if (hasProgress)
            milestonesController.Load(contest, activeRankRewardsButton: status is EventStatus.Active or EventStatus.Ended);
        UpdateTabs(ListTabs(contest, status));
        if (eventTabControllers.Count == 0)
            contentDirector.LoadContent("generic_details", EventKey);
        else
            TabClicked(eventTabControllers.ContainsKey(preselectedTab) ? preselectedTab : eventTabControllers.GetAt(0).Key);
    }

    public void TabClicked(ContentType type)
    {
        preselectedTab = type;
        foreach (var (kind, tab) in eventTabControllers)
            tab.IsChosen = kind == type;
        // Ranks are asked for once: else they would vanish for a moment whenever anything changes.
        if (type == ContentType.RankRewards && contentDirector.CurrentSelectionId == PageOf(type))
            return;
        if (type == ContentType.ActivityList)
            contentDirector.LoadContent("activity_list", new EventActivityListPayload(EventKey, payload!.CloseClicked));
        else
            contentDirector.LoadContent(PageOf(type), EventKey);
    }

    protected override void Started()
    {
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => PlayerUpdate());
        PlayerSystem.Instance.AllianceChangedEvent.Subscribe(this, _ => PlayerUpdate());
    }

    static Phrase TitleOf(EventDefinition contest, EventStatus status)
    {
        var type = status == EventStatus.Ended ? "EVENT_END" : contest.Type switch
        {
            EventDefinition.GUILD_EVENT_TYPE => "GUILD_EVENT_TYPE",
            EventDefinition.WARDEPOT_EVENT_TYPE => "WARDEPOT_EVENT_TYPE",
            _ => "SOLO_EVENT_TYPE",
        };
        return Phrase.Key("EVENT_TITLE", Phrase.Key(type), Phrase.Key(contest.LocalizationKey));
    }

    /// <summary>None while the player can't take part.</summary>
    static ContentType[] ListTabs(EventDefinition contest, EventStatus status) => status switch
    {
        EventStatus.Active when contest.Type == EventDefinition.GUILD_EVENT_TYPE => [ContentType.BountyBoard, ContentType.Rewards, ContentType.RankRewards],
        EventStatus.Active => [ContentType.ActivityList, ContentType.Rewards, ContentType.RankRewards],
        EventStatus.Ended => [ContentType.Rewards, ContentType.RankRewards],
        _ => [],
    };

    static string PageOf(ContentType type) => type switch
    {
        ContentType.BountyBoard => "bounty_board",
        ContentType.RankRewards => "rank_rewards",
        ContentType.RankResults => "rank_result",
        _ => "rewards",
    };

    void UpdateTabs(ContentType[] kinds)
    {
        tabContent.Active = kinds.Length > 0;
        if (!eventTabControllers.Keys.SequenceEqual(kinds))
        {
            foreach (var old in eventTabControllers.Values)
                old.Object.Destroy();
            eventTabControllers.Clear();
            foreach (var kind in kinds)
            {
                var tab = new EventTabController(kind) { Clicked = () => TabClicked(kind) };
                eventTabControllers.Add(kind, tab);
                tabContent.AddChildren(tab);
            }
        }
        // Milestones that were reached and not yet taken.
        if (eventTabControllers.TryGetValue(ContentType.Rewards, out var rewards))
            rewards.UpdateBadge(DefinitionSystem.Instance.GetEventDefinition(EventKey)!.GetRewardsCount());
    }
}

/// <summary>A way to a page of an event, with how much waits there.</summary>
public sealed class EventTabController : Button
{
    readonly TabLook look;
    readonly BadgeController badgeController;

    public EventTabController(EventDetailsContentController.ContentType type)
    {
        var text = type switch
        {
            EventDetailsContentController.ContentType.ActivityList => "EVENTS_ACTIVITY_LIST",
            EventDetailsContentController.ContentType.BountyBoard => "EVENTS_BOUNTY_BOARD",
            EventDetailsContentController.ContentType.Rewards => "EVENTS_REWARDS",
            _ => "EVENTS_RANK_REWARDS",
        };
        Name = $"{type}";
        look = new TabLook(this, Phrase.Key(text).InCapitals);
        badgeController = Object.Add(new BadgeController { Offset = new(-26, -16) });
    }

    public bool IsChosen
    {
        set
        {
            look.Show(value);
            IsInteractable = !value;
        }
    }

    public void UpdateBadge(int count) => badgeController.SetCount(count);
}
