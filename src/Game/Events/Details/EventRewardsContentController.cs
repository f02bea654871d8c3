namespace Kelvarn.Missions;

using Kelvarn.Analytics;
using Kelvarn.Crates.Serialization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Rankings;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// What the milestones of an event bring. What can be taken first fills a row, the others stand two in a row, and the last one has its
/// own large one.
/// </summary>
public sealed class EventRewardsContentController : Content<string>
{
    readonly VerticalLayout hint;
    readonly ScrollList<Line> eventMilestoneRewards;

    public EventRewardsContentController() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            hint = new VerticalLayout
            {
                Padding = new Edges(12, 12, 12, 0),
                Children =
                [
                    new Obstacle
                    {
                        Need = Phrase.Key("EVENTS_NO_OWN_POINTS"),
                        State = Phrase.Key("EVENTS_NO_OWN_POINTS_TEXT"),
                        Way = null,
                        Picture = { Sprite = Sign.Find("lock") },
                    },
                ],
            },
            new Holder
            {
                Grow = new(0, 1),
                Children =
                [
                    eventMilestoneRewards = new ScrollList<Line>(new VerticalLayout { Padding = 12, Spacing = 8 })
                    {
                        KeyOf = line => line.First.EventMilestoneId,
                        Rows =
                        {
                            { () => new EventMilestoneRewardItemController(MilestoneLook.Ready), Fill, line => line.Look == MilestoneLook.Ready },
                            { () => new EventMilestoneRewardItemController(MilestoneLook.Last), Fill, line => line.Look == MilestoneLook.Last },
                            {
                                () => new CardPair<EventMilestoneRewardItemController>(() => new(MilestoneLook.Waiting)) { FillsRow = true },
                                (row, line) => row.Load(line.First, line.Second, (card, milestone) => card.Load(milestone)),
                                line => line.Look == MilestoneLook.Waiting
                            },
                            {
                                () => new CardPair<EventMilestoneRewardItemController>(() => new(MilestoneLook.Usual)) { FillsRow = true },
                                (row, line) => row.Load(line.First, line.Second, (card, milestone) => card.Load(milestone))
                            },
                        },
                    },
                ],
            },
        ],
    });

    public override void Load(string eventKey)
    {
        var milestones = DefinitionSystem.Instance.GetEventMilestoneDefinitionByType(eventKey);
        hint.Active = milestones.Any(EventMilestoneRewardItemController.LacksOwnPoints);
        var last = milestones.LastOrDefault();
        var ready = milestones.Where(EventMilestoneRewardItemController.IsReady).ToList();
        var usual = milestones.Except(ready).Where(milestone => milestone != last)
            .OrderBy(EventMilestoneRewardItemController.IsClaimed).ThenBy(milestone => milestone.Milestone).ToList();
        var open = usual.TakeWhile(milestone => !EventMilestoneRewardItemController.IsClaimed(milestone)).ToList();
        eventMilestoneRewards.Items =
        [
            .. ready.Take(1).Select(milestone => new Line(milestone, null, MilestoneLook.Ready)),
            .. Pair([.. ready.Skip(1)], MilestoneLook.Waiting),
            .. Pair(open),
            .. last is null || ready.Contains(last) ? [] : new[] { new Line(last, null, MilestoneLook.Last) },
            .. Pair([.. usual.Skip(open.Count)]),
        ];
    }

    static void Fill(EventMilestoneRewardItemController row, Line line) => row.Load(line.First);

    /// <summary>Two in a row, but one that brings much has a row for itself.</summary>
    static IEnumerable<Line> Pair(IReadOnlyList<EventMilestoneDefinition> milestones, MilestoneLook look = MilestoneLook.Usual)
    {
        for (var i = 0; i < milestones.Count; i++)
        {
            var first = milestones[i];
            var second = FitsHalf(first) && i + 1 < milestones.Count && FitsHalf(milestones[i + 1]) ? milestones[++i] : null;
            yield return new Line(first, second, look);
        }
    }

    static bool FitsHalf(EventMilestoneDefinition milestone) =>
        DefinitionSystem.Instance.Tables.Recipes.Find(milestone.ActivityReward)?.Output.Count is null or <= 2;

    sealed record Line(EventMilestoneDefinition First, EventMilestoneDefinition? Second, MilestoneLook Look);
}

public enum MilestoneLook
{
    Usual,

    /// <summary>It can be taken.</summary>
    Ready,

    /// <summary>So can this, after the first one.</summary>
    Waiting,

    /// <summary>The best comes last.</summary>
    Last,
}

/// <summary>A milestone: its sign, its reward, and the button that takes it.</summary>
public sealed class EventMilestoneRewardItemController : Element
{
    const float TakeHeight = 62;

    static readonly Plate violet = new()
    {
        Top = Colour.Hex("54487A"), Bottom = Colour.Hex("2A2440"), Cut = 12, Edge = Palette.Edge, Rim = Colour.Hex("A890D8"),
    };

    static readonly Rays light = new() { Near = Colour.Hex("6F86E0"), Far = Colour.Hex("1B2450"), From = new(0.08f, 0.5f), Count = 18 };

    readonly EventMilestoneIndicatorController rankImage;
    readonly Label pointsText;
    readonly RewardLine rewards;
    readonly Image dimmer;
    readonly Sign mark;
    readonly RewardRequest claim = new("claim_milestone_reward", RewardsPopupPayload.Source.Other);
    EventMilestoneDefinition? milestoneDefinition;

    public EventMilestoneRewardItemController(MilestoneLook look)
    {
        var (height, sign, tile) = look switch
        {
            MilestoneLook.Ready => (170f, 92f, 124f),
            MilestoneLook.Last => (196f, 92f, 156f),
            MilestoneLook.Waiting => (140 + TakeHeight, 70f, 94f),
            _ => (140f, 70f, 94f),
        };
        Height = height;
        var isUsual = look is MilestoneLook.Usual or MilestoneLook.Waiting;
        Object.Add(look == MilestoneLook.Ready ? new Image(light) { Cut = new(12) } : new Image(isUsual ? Plates.Card : violet));
        var line = new ReadingLine
        {
            Inset = new(0, 0, 0, look == MilestoneLook.Waiting ? TakeHeight : 0),
            Padding = new Edges(isUsual ? 8 : 12, 0),
            Spacing = isUsual ? 6 : 8,
            Children =
            [
                new VerticalLayout
                {
                    Width = sign + 6,
                    Align = Anchor.Center,
                    Children =
                    [
                        rankImage = new EventMilestoneIndicatorController(sign),
                        pointsText = new Label("", TextKind.Caption) { Height = 24, Align = Anchor.Center, IsQuiet = look != MilestoneLook.Ready },
                    ],
                },
                rewards = new RewardLine { TileSize = tile, Grow = new(1, 0), Height = tile },
            ],
        };
        if (look == MilestoneLook.Ready)
        {
            line.AddChildren(new ActionButton
            {
                Name = "Claim", Size = new(200, 104), Label = Phrase.Key("EVENT_CLAIM").InCapitals, Clicked = OnClaimClicked,
            });
        }
        AddChildren(
            line,
            dimmer = new Image { Inset = 0, Cut = new(12), Colour = Palette.Shade(55), TakesPointer = false },
            mark = new Sign("check", 56) { Place = Place.Center, Colour = Palette.Green },
            new Image(look == MilestoneLook.Ready ? Plates.Chosen : Plates.Frame) { Inset = 0, TakesPointer = false });
        if (look == MilestoneLook.Waiting)
        {
            AddChildren(new ActionButton(Tone.Green)
            {
                Name = "Claim", Place = Place.FillBottom, Position = new(0, 10), Size = new(-20, 56),
                Label = Phrase.Key("EVENT_CLAIM").InCapitals, Clicked = OnClaimClicked,
            });
        }
    }

    public static bool IsClaimed(EventMilestoneDefinition milestone) => StandingIn(milestone)?.IsClaimed(milestone.Milestone) == true;

    /// <summary>
    /// Reached and not yet taken. An alliance's points don't pay who has done nothing for them, and of milestones that came to the event
    /// later, nothing is known.
    /// </summary>
    public static bool IsReady(EventMilestoneDefinition milestone) =>
        IsReached(milestone) && StandingIn(milestone) is { Points: > 0 } standing
        && !standing.IsClaimed(milestone.Milestone) && milestone.Milestone <= standing.Timestamps.Count;

    /// <summary>His alliance has reached it without him.</summary>
    public static bool LacksOwnPoints(EventMilestoneDefinition milestone) =>
        IsReached(milestone) && StandingIn(milestone) is not { Points: > 0 } && !IsClaimed(milestone);

    public void Load(EventMilestoneDefinition milestone)
    {
        milestoneDefinition = milestone;
        Name = milestone.EventMilestoneId;
        rewards.Load(milestone.ActivityReward, times: PlayerSystem.Instance.PlayerPower.RewardScaling);
        pointsText.Value = StringUtility.FancyFormat(milestone.RequiredPoints);
        (mark.Active, dimmer.Active) = (IsClaimed(milestone), IsClaimed(milestone));
        rankImage.Load(milestone.Milestone, IsReached(milestone));
    }

    public void OnClaimClicked() => claim.Send(
        (done, refused) => RequestSystem.Instance.ClaimMilestoneReward(milestoneDefinition!.EventMilestoneId, done, refused), Report);

    static EventData? StandingIn(EventMilestoneDefinition milestone) =>
        DefinitionSystem.Instance.GetEventDefinition(milestone.EventId)?.FindStanding();

    static bool IsReached(EventMilestoneDefinition milestone)
    {
        if (DefinitionSystem.Instance.GetEventDefinition(milestone.EventId) is not { } contest)
            return false;
        contest.GetParticipationAndPoints(out var points);
        return points >= milestone.RequiredPoints;
    }

    /// <summary>With how many points the player stands in the event's ranking, if he does.</summary>
    void Report(CrateRewards rewards)
    {
        var milestone = milestoneDefinition!;
        if (DefinitionSystem.Instance.GetEventDefinition(milestone.EventId) is not { } contest)
            return;
        var type = contest.Type == EventDefinition.GUILD_EVENT_TYPE ? LeaderboardType.Ally : LeaderboardType.Player;
        // Without an alliance nobody ranks him.
        if (LeaderboardFullscreenController.ListEventBoards(contest).Any(board => board.Type == type))
            LeaderboardFullscreenController.GetLeaderboardEventEntityInfo(type, contest, (entity, _) => AnalyticsSystem.Existing?.EventMilestone(
                contest.EventId, contest.Type, milestone.EventMilestoneId, rewards, contest.FindStanding()?.Points ?? 0, entity?.Score ?? 0));
    }
}
