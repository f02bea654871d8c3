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

/// <summary>What the milestones of an event bring. What can be taken stands first, what was taken last.</summary>
public sealed class EventRewardsContentController : Content<string>
{
    readonly ScrollList<EventMilestoneDefinition> eventMilestoneRewards;

    public EventRewardsContentController() => AddChildren(eventMilestoneRewards = new ScrollList<EventMilestoneDefinition>(
        new VerticalLayout { Padding = 12, Spacing = 8 })
    {
        KeyOf = milestone => milestone.EventMilestoneId,
        Rows = { { () => new EventMilestoneRewardItemController(), (row, milestone) => row.Load(milestone) } },
    });

    public override void Load(string eventKey)
    {
        var standing = PlayerSystem.Instance.PlayerEvents.Events.GetValueOrDefault(eventKey);
        eventMilestoneRewards.Items =
        [
            .. DefinitionSystem.Instance.GetEventMilestoneDefinitionByType(eventKey)
                // Of those that came to the event later, nothing is known.
                .OrderBy(milestone => standing is null ? 0
                    : milestone.Milestone > standing.Timestamps.Count ? 2
                    : standing.IsClaimed(milestone.Milestone) ? 1 : 0)
                .ThenBy(milestone => milestone.Milestone),
        ];
    }
}

/// <summary>A milestone: its sign, its reward, and the button that takes it.</summary>
public sealed class EventMilestoneRewardItemController : Element
{
    const float TileSize = 96;

    readonly Image ground;
    readonly EventMilestoneIndicatorController rankImage;
    readonly Label pointsText;
    readonly RewardLine rewards;
    readonly ActionButton claimButton;
    readonly Sign mark;
    readonly Image dimmer;
    readonly RewardRequest claim = new("claim_milestone_reward", RewardsPopupPayload.Source.Other);
    EventMilestoneDefinition? milestoneDefinition;

    public EventMilestoneRewardItemController()
    {
        Height = 136;
        ground = Object.Add(new Image(Plates.Card));
        AddChildren(
            new ReadingLine
            {
                Inset = 0,
                Padding = new Edges(14, 0),
                Spacing = 14,
                Children =
                [
                    new VerticalLayout
                    {
                        Width = 84,
                        Align = Anchor.Center,
                        Children =
                        [
                            rankImage = new EventMilestoneIndicatorController(78),
                            pointsText = new Label("", TextKind.Caption) { Height = 24, Align = Anchor.Center, IsQuiet = true },
                        ],
                    },
                    rewards = new RewardLine { TileSize = TileSize, Grow = new(1, 0), Height = TileSize },
                    claimButton = new ActionButton
                    {
                        Name = "Claim", Size = new(150, 84), Label = Phrase.Key("EVENT_CLAIM").InCapitals,
                        Clicked = OnClaimClicked,
                    },
                ],
            },
            dimmer = new Image { Inset = 0, Cut = new(12), Colour = Palette.Shade(55), TakesPointer = false },
            mark = new Sign("check", 56) { Place = Place.Right, Position = new(-44, 0), Colour = Palette.Green });
    }

    public void Load(EventMilestoneDefinition milestone)
    {
        milestoneDefinition = milestone;
        Name = milestone.EventMilestoneId;
        rewards.Load(milestone.ActivityReward);
        pointsText.Value = StringUtility.FancyFormat(milestone.RequiredPoints);
        UpdateClaimableStatus();
    }

    public void UpdateClaimableStatus()
    {
        if (milestoneDefinition is not { } milestone || DefinitionSystem.Instance.GetEventDefinition(milestone.EventId) is not { } contest)
            return;
        contest.GetParticipationAndPoints(out var points);
        var standing = contest.FindStanding();
        var isReached = points >= milestone.RequiredPoints;
        var isClaimed = standing?.IsClaimed(milestone.Milestone) == true;
        // An alliance's points don't pay who has done nothing for them.
        claimButton.Active = isReached && !isClaimed && standing?.Points > 0 && milestone.Milestone <= standing.Timestamps.Count;
        ground.Sprite = claimButton.Active ? Plates.Ready : Plates.Card;
        (mark.Active, dimmer.Active) = (isClaimed, isClaimed);
        rankImage.Load(milestone.Milestone, isReached);
    }

    public void OnClaimClicked() => claim.Send(
        (done, refused) => RequestSystem.Instance.ClaimMilestoneReward(milestoneDefinition!.EventMilestoneId, done, refused), Report);

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => UpdateClaimableStatus());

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
                contest.EventId, contest.Type, milestone.Milestone, rewards, contest.FindStanding()?.Points ?? 0, entity?.Score ?? 0));
    }
}
