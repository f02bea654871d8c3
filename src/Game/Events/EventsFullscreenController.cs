namespace Kelvarn.Missions;

using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;
using ContentType = Kelvarn.Missions.EventDetailsContentController.ContentType;

/// <param name="EventKey">The event to open.</param>
/// <param name="Tab">The page of it to begin with.</param>
public sealed record EventFullscreenData(string EventKey = "", ContentType Tab = ContentType.Default);

/// <summary>All events that concern the player and, behind each, what there is to do and to win.</summary>
public sealed class EventsFullscreenController : Fullscreen<EventFullscreenData?>
{
    /// <summary>What players know this screen by when they look for help.</summary>
    const string EventWindowKey = "event_fullscreen";

    readonly ScreenFrame frame;
    readonly ContentDirector contentDirector;

    public EventsFullscreenController() => Children =
    [
        frame = new ScreenFrame
        {
            Icon = "events",
            Close = OnCloseClicked,
            Children =
            [
                contentDirector = new ContentDirector
                {
                    Definitions =
                    [
                        // Who comes back from an event finds the list where he left it.
                        new("event_list", () => new EventListContentController()) { DeselectBehavior = ContentDefinition.ContentBehavior.Deactivate },
                        new("event_details", () => new EventDetailsContentController()),
                    ],
                },
            ],
        },
    ];

    public override void StartFullScreen()
    {
        GameContextSystem.Existing?.UISelect(EventWindowKey);
        Open(Data);
    }

    public override void Reload(EventFullscreenData? newData) => Open(newData);

    public override bool LeavePage()
    {
        if (frame.Back is not { } back)
            return false;
        back();
        return true;
    }

    public void LoadEventDetails(EventFullscreenData data)
    {
        frame.Back = LoadEventList;
        contentDirector.LoadContent("event_details", new EventDetailsContentPayload(
            data.EventKey, LoadEventList, OnCloseClicked, data.Tab, title => frame.Title = title));
    }

    /// <summary>Without an event there is nothing to look at.</summary>
    public void LoadEventList()
    {
        if (DefinitionSystem.Instance.GetVisibleEventDefinitions().Count == 0)
        {
            Close();
            return;
        }
        frame.Back = null;
        frame.Title = Phrase.Key("EVENTS_TITLE");
        contentDirector.LoadContent("event_list", (Action<string>)OnEventSelected);
    }

    public void OnEventSelected(string eventKey) => LoadEventDetails(new EventFullscreenData(eventKey));

    public void OnCloseClicked() => Close();

    protected override void Destroyed() => GameContextSystem.Existing?.UIClosed(EventWindowKey);

    void Open(EventFullscreenData? data)
    {
        if (data is { EventKey.Length: > 0 })
            LoadEventDetails(data);
        else
            LoadEventList();
    }
}
