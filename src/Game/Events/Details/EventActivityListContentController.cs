namespace Kelvarn.Missions;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <param name="Key">The event.</param>
/// <param name="Close">Closes the screen when the way leads out of it.</param>
public sealed record EventActivityListPayload(string Key, Action Close);

/// <summary>What brings points in an event, and the way to where one can do it.</summary>
public sealed class EventActivityListContentController : Content<EventActivityListPayload>
{
    readonly EventPage page;
    readonly GridLayout activityListContainer;
    readonly ActionButton actionButton;
    EventActivityListPayload? payload;

    public EventActivityListContentController() => AddChildren(page = new EventPage
    {
        EndsWithWords = true,
        Children = [activityListContainer = new GridLayout { Columns = 2, Cell = new(0, 196), Spacing = 8 }],
        Way = actionButton = new ActionButton { Name = "GoTo", Height = 72, Icon = "search", Clicked = OnEventButtonClick },
    });

    public override void Load(EventActivityListPayload payload)
    {
        this.payload = payload;
        if (DefinitionSystem.Instance.GetEventDefinition(payload.Key) is not { } contest)
            return;
        page.Load(contest);
        actionButton.Label = Phrase.Key(contest.GoToLocationLocalizationKey).InCapitals;
        actionButton.IsInteractable = contest.HasAllRequirements();
        foreach (var old in activityListContainer.Object.Children.ToArray())
            old.Destroy();
        foreach (var task in DefinitionSystem.Instance.GetEventTasksByEvent(payload.Key))
        {
            var item = new EventActivityItemController();
            activityListContainer.AddChildren(item);
            item.Load(task);
        }
    }

    public void OnEventButtonClick()
    {
        if (DefinitionSystem.Instance.GetEventDefinition(payload!.Key) is { } contest)
            ActionsSystem.Instance?.Action(contest.ActionKey, "", payload.Close);
    }
}

/// <summary>Something that brings points, as a picture.</summary>
public class EventActivityItemController : Button
{
    static readonly Plate shade = new() { Top = Colour.Clear, Bottom = Palette.Shade(90), Cut = 10, CutsBelow = true };

    readonly Photo picture;
    readonly Label activityDescriptionText;
    readonly Label pointText;

    public EventActivityItemController()
    {
        Object.Add(new Image(Plates.Card));
        AddChildren(
            picture = new Photo { Inset = 0, Cut = new(12), Covers = new(0.5f) },
            new Image(shade) { Place = Place.FillBottom, Height = 100, TakesPointer = false },
            // What is long in some language takes two lines rather than small letters.
            activityDescriptionText = new Label
            {
                Place = Place.FillBottom, Position = new(-38, 8), Size = new(-100, 56), HasEdge = true, Wraps = true, Align = Anchor.BottomLeft,
            },
            pointText = new Label("", TextKind.Title)
            {
                Place = Place.BottomRight, Position = new(-12, 8), Height = 42, FontSize = 36, Colour = Palette.Amber, HasEdge = true,
            },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false });
    }

    public void Load(EventTaskDefinition task)
    {
        Name = task.EventGoalId;
        activityDescriptionText.Phrase = task.GetTitle();
        pointText.Phrase = Phrase.Key("EVENTS_BOUNTY_POINTS", task.RewardPoints);
        picture.Load(AssetLoadMethod.AsyncLoad, (id, show) => ObjectiveAsset.GetDeedSprite(task.TrackingKey, id, show));
    }
}
