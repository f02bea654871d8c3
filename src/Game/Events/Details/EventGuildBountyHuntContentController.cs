namespace Kelvarn.Missions;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>The bounties of an alliances' event. A tap on one tells more about it.</summary>
public sealed class EventGuildBountyHuntContentController : Content<string>
{
    readonly EventPage page;
    readonly GridLayout bountyBoardItemContainer;

    public EventGuildBountyHuntContentController() => AddChildren(page = new EventPage
    {
        Children = [bountyBoardItemContainer = new GridLayout { Columns = 3, Cell = new(0, 190), Spacing = 8 }],
        Way = new ActionButton
        {
            Name = "Overview", Height = 72, Icon = "world", Label = Phrase.Key("EVENT_GO_OVERVIEW").InCapitals, Clicked = OnEventButtonClick,
        },
    });

    public override void Load(string eventKey)
    {
        if (DefinitionSystem.Instance.GetEventDefinition(eventKey) is not { } contest)
            return;
        page.Load(contest);
        foreach (var old in bountyBoardItemContainer.Object.Children.ToArray())
            old.Destroy();
        foreach (var task in DefinitionSystem.Instance.GetEventTasksByEvent(eventKey))
        {
            var item = new BountyItemController();
            bountyBoardItemContainer.AddChildren(item);
            item.Load(task, activeButton: true);
        }
    }

    /// <summary>From above one sees best where there is something to hunt.</summary>
    public void OnEventButtonClick()
    {
        LOD3System.OpenAt(PlayerSystem.Instance.PlayerLocation.HomeLocation);
        FullscreenSystem.Instance?.DismissCurrentFullscreen();
    }
}

/// <summary>A bounty: whom or what it is about, and its points. What kind it is shows in its colour and in its corner.</summary>
public sealed class BountyItemController : Button
{
    readonly Image frameImage;
    readonly Photo iconImage;
    readonly DogTagController dogTagImage;
    readonly Sign targetImage;
    readonly Label pointsText;
    EventTaskDefinition? taskDefinition;

    public BountyItemController()
    {
        frameImage = Object.Add(new Image { Cut = new(12) });
        AddChildren(
            iconImage = new Photo { Place = Place.Fill, Position = new(0, 14), Size = new(-28, -44) },
            dogTagImage = new DogTagController { Place = Place.Fill, Position = new(0, 8), Size = new(-28, -24), Active = false },
            targetImage = new Sign("", 32) { Place = Place.TopLeft, Position = new(10, -8) },
            pointsText = new Label("", TextKind.Title)
            {
                Place = Place.FillBottom, Position = new(0, 4), Size = new(-16, 40), Align = Anchor.Right, Colour = Palette.Amber,
                HasEdge = true,
            },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false });
        Clicked = OnClick;
    }

    public void Load(EventTaskDefinition task, bool activeButton)
    {
        (taskDefinition, IsInteractable, Name) = (task, activeButton, task.EventGoalId);
        pointsText.Phrase = Phrase.Key("EVENTS_BOUNTY_POINTS", task.RewardPoints);
        (frameImage.Sprite, targetImage.Icon) = LookOf(task.TargetType);
        var hero = task.TargetType is EventTaskDefinition.UseHero or EventTaskDefinition.TargetHero or EventTaskDefinition.CollectDogtag
            ? DefinitionSystem.Instance.GetHeroDefinition(task.TargetId)
            : null;
        var tag = DefinitionSystem.Instance.GetInventoryItemDefinition(hero?.BlueprintId ?? "");
        (iconImage.Active, dogTagImage.Active) = (tag is null, tag is not null);
        if (tag is null)
            iconImage.ShowTask(task);
        else
            dogTagImage.Load(tag, task.TargetType == EventTaskDefinition.CollectDogtag ? null : DogTagController.Silver);
    }

    public new void OnClick() => PopupSystem.Instance.ShowCustomPopup(new EventsBountyDetailsPopupController(), taskDefinition!);

    /// <summary>Fights are red, work is blue, goods are sand, people are green.</summary>
    static (Rays Light, string Icon) LookOf(string targetType) => targetType switch
    {
        EventTaskDefinition.PveFaction or EventTaskDefinition.PVP or EventTaskDefinition.DestroyUnit or EventTaskDefinition.TargetHero => (fight, "attack"),
        EventTaskDefinition.Harvest or EventTaskDefinition.Spend or EventTaskDefinition.Loot or EventTaskDefinition.WardepotDonation
            or EventTaskDefinition.CollectGear or EventTaskDefinition.CollectDogtag => (Rays.Sand, "crate"),
        EventTaskDefinition.UseHero or EventTaskDefinition.UseHeroClass or EventTaskDefinition.HeroLevel or EventTaskDefinition.GuildHelp => (people, "medal"),
        _ => (Rays.Steel, "build"),
    };

    static readonly Rays fight = new() { Near = Colour.Hex("C4705A"), Far = Colour.Hex("4A211A") };
    static readonly Rays people = new() { Near = Colour.Hex("8FB06A"), Far = Colour.Hex("2C4426") };
}

/// <summary>What a bounty asks, and how often the player has done it.</summary>
public sealed class EventsBountyDetailsPopupController : Popup<EventTaskDefinition>
{
    readonly Panel panel;
    readonly Holder bountyIconContainer;
    readonly ProgressLine progress;
    readonly Label totalProgressText;
    readonly Paragraph detailsText;

    public EventsBountyDetailsPopupController() => Children =
    [
        panel = new Panel
        {
            Close = OnCloseClicked,
            Children =
            [
                new ReadingLine
                {
                    Spacing = 16,
                    Children =
                    [
                        bountyIconContainer = new Holder { Size = new(180, 180) },
                        new VerticalLayout
                        {
                            Grow = new(1, 0),
                            Spacing = 10,
                            Children =
                            [
                                detailsText = new Paragraph(),
                                progress = new ProgressLine(),
                                totalProgressText = new Label { IsQuiet = true },
                            ],
                        },
                    ],
                },
            ],
        },
    ];

    public override void StartPopup()
    {
        var count = DefinitionSystem.Instance.GetEventDefinition(Data.EventId)?.FindStanding()?.Progression.GetValueOrDefault(Data.EventGoalId) ?? 0;
        panel.Title = Data.GetTitle();
        detailsText.Phrase = Phrase.Key(Data.DescriptionLocalizationKey);
        // What counts each time needs no bar.
        progress.Active = Data.RequiredQuantity > 1;
        progress.Show((int)(count % Math.Max(Data.RequiredQuantity, 1)), Data.RequiredQuantity);
        totalProgressText.Phrase = Phrase.Key("EVENT_TASK_COMPLETED_COUNT", Data.RequiredQuantity > 0 ? count / Data.RequiredQuantity : 0);
        var tile = new BountyItemController { Inset = 0 };
        bountyIconContainer.AddChildren(tile);
        tile.Load(Data, activeButton: false);
    }

    public void OnCloseClicked() => Complete();
}
