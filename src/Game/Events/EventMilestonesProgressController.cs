/*
 * Shows the points, the remaining time and a bar with one marker for each milestone. Load fetches
 * points and milestones, replaces the markers and then calls Update. The bar needs the width of
 * its holder, which may still be unknown at that time, so Update calls SetProgress again until a
 * width was found, and SizeChanged calls it whenever the size changes. Update also keeps the
 * remaining time current.
 */
namespace Kelvarn.Missions;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Rankings;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Quorvel.App;
using EventStatus = Kelvarn.Definitions.EventDefinition.EventStatus;

/// <summary>How far the player, or his alliance, is in an event: the points, and the milestones on the way.</summary>
public sealed class EventMilestonesProgressController : Element, IUpdated
{
    /// <summary>
    /// Rows that hold this element add it to their own height.
    /// </summary>
    public const float UsualHeight = 138;

    /// <summary>
    /// Also decides where the bar ends, as SetProgress stops it half a marker before the next
    /// milestone.
    /// </summary>
    const float MarkerSize = 64;

    static readonly Plate track = new() { Top = Palette.Edge, Bottom = Palette.Edge, Radius = 13 };
    static readonly Plate done = new() { Top = Colour.Hex("FFD36A"), Bottom = Palette.DarkAmber, Radius = 10 };

    readonly Label pointsText;
    readonly Label remainingTime;
    readonly Image progressBarImage;
    readonly Holder progressContent;
    readonly Button rankButton;
    EventDefinition? eventDefinition;
    IReadOnlyList<EventMilestoneDefinition> milestones = [];
    long currentPoints;

    // A row that is used again has no size when it is filled, and then the same as before.
    bool isMeasured;

    public EventMilestonesProgressController()
    {
        Height = UsualHeight;
        AddChildren(
            new ReadingLine
            {
                Place = Place.FillTop,
                Height = 56,
                Padding = new Edges(18, 0),
                Spacing = 10,
                Children =
                [
                    pointsText = new Label("", TextKind.Title) { Grow = new(1, 0), Colour = Colour.White, HasEdge = true },
                    new Sign("time", 24),
                    remainingTime = new Label { HasEdge = true },
                    rankButton = new PictureButton("ranking") { Name = "Ranks", Size = new(64, 52), Clicked = RankRewardClicked },
                ],
            },
            progressContent = new Holder
            {
                Place = Place.FillBottom,
                Position = new(0, 8),
                Size = new(-36, MarkerSize + 8),
                Children =
                [
                    new Image(track) { Place = Place.FillMiddle, Height = 26, TakesPointer = false },
                    progressBarImage = new Image(done) { Place = Place.FillMiddle, Size = new(-6, 20), Fill = Fill.FromLeft, Amount = 0, TakesPointer = false },
                ],
            });
    }

    /// <param name="activeRankRewardsButton">Whether the way to its rankings stands here.</param>
    public void Load(EventDefinition definition, bool activeRankRewardsButton)
    {
        eventDefinition = definition;
        rankButton.Active = activeRankRewardsButton;
        definition.GetParticipationAndPoints(out currentPoints);
        milestones = DefinitionSystem.Instance.GetEventMilestoneDefinitionByType(definition.EventId);
        // The milestone the player is working towards. When there is none, the points text is
        // empty and no marker is enlarged.
        var current = DefinitionSystem.Instance.GetEventMilestoneDefinitionByTypeByPoints(definition.EventId, currentPoints);
        pointsText.Phrase = current is null
            ? ""
            : Phrase.Key("EVENTS_MILESTONE_POINTS_FORMAT", StringUtility.FancyFormat(currentPoints), StringUtility.FancyFormat(current.RequiredPoints));
        // The first two children are the track and the bar from the constructor and have to stay;
        // everything behind them is a marker from an earlier Load. The array is a copy, so
        // destroying children can't disturb the loop.
        foreach (var old in progressContent.Object.Children.Skip(2).ToArray())
            old.Destroy();
        var isOver = definition.GetEventStatus() == EventStatus.Ended;
        foreach (var (place, milestone) in milestones.Index())
        {
            var marker = new EventMilestoneIndicatorController(MarkerSize) { Place = new(new(ShareOf(place), 0.5f), new(ShareOf(place), 0.5f), new(0.5f)) };
            progressContent.AddChildren(marker);
            if (milestone == current)
                marker.Scale = new(1.25f);
            marker.Load(milestone.Milestone, currentPoints >= milestone.RequiredPoints, isNext: milestone == current, isOver);
        }
        // New points need a new bar even if the size stays the same and SizeChanged isn't called.
        isMeasured = false;
        Update();
    }

    public void Update()
    {
        if (eventDefinition is not { } definition)
            return;
        if (!isMeasured)
            SetProgress();
        var left = (long)definition.GetCurrentEndTime() - Manager.ServerNowUtc;
        // Once the usual end has passed, the time counts on to the end with extra time, and only
        // after that stays at zero.
        if (left < 1)
            left = (long)definition.GetCurrentEndTimeWithExtraTime() - Manager.ServerNowUtc;
        remainingTime.Value = TimeUtility.TimeToDisplayFullFormatStringConverter(Math.Max(left, 0));
    }

    public void RankRewardClicked()
    {
        if (eventDefinition is { } definition)
            LeaderboardFullscreenController.Open(definition, this);
    }

    protected override void SizeChanged() => SetProgress();

    /// <summary>Where a milestone stands on the way.</summary>
    float ShareOf(int place) => (place + 0.5f) / milestones.Count;

    /// <summary>From the milestone that was reached last to the edge of the next one.</summary>
    void SetProgress()
    {
        var width = progressContent.Box.ActualSize.X;
        // The first milestone not yet exceeded, which relies on the list rising by points; -1 when
        // the points exceed them all. With exactly the required points that milestone is still the
        // next one here, though its marker already counts as achieved.
        var next = milestones.Index().Where(each => each.Item.RequiredPoints >= currentPoints).Select(each => each.Index).FirstOrDefault(-1);
        // Without a width isMeasured stays false, so the next Update tries again.
        if (milestones.Count == 0 || width <= 0)
            return;
        isMeasured = true;
        progressBarImage.Active = currentPoints > 0;
        var from = next > 0 ? ShareOf(next - 1) : 0;
        // Example: four milestones stand at 0.125, 0.375, 0.625 and 0.875. With a width of 640,
        // 150 points and the second milestone next at 200, the bar starts from 0.125 and may reach
        // 0.375 - 32 / 640 = 0.325, so it is filled to 0.125 + 0.2 * 150 / 200 = 0.275. The lower
        // bound of 1 prevents a division by zero.
        progressBarImage.Amount = next < 0
            ? 1
            : from + (ShareOf(next) - MarkerSize / 2 / width - from) * currentPoints / Math.Max(milestones[next].RequiredPoints, 1);
    }
}
