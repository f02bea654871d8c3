/*
 * Shows one ranking in a frame of its own, with the banner of its event above the list of places.
 * The constructor builds all parts once, and Load fills them from the payload and passes the
 * ranking on to the list page. A small popup that shows a ranking's name as its title is here too.
 */
namespace Kelvarn.Rankings;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Missions;
using Kelvarn.UI;
using Lingrel;

/// <param name="EventDefinition">None for a ranking that runs all year.</param>
public sealed record LeaderboardDetailsPayload(
    LeaderboardData Leaderboard, Action CloseClicked, Action BackClicked, EventDefinition? EventDefinition = null);

/// <summary>A single ranking with the banner of its event, for screens that show no others beside it.</summary>
public sealed class LeaderboardDetailsController : Content<LeaderboardDetailsPayload>
{
    readonly ScreenFrame frame;
    readonly ContentDirector contentController;
    /// <summary>
    /// Hidden until Load gets a payload with an event.
    /// </summary>
    readonly EventDetailsHelper banner = new() { Height = 196, Active = false };

    public LeaderboardDetailsController() => AddChildren(frame = new ScreenFrame
    {
        Icon = "ranking",
        Children =
        [
            new VerticalLayout
            {
                Place = Place.Fill,
                Children =
                [
                    banner,
                    new Holder
                    {
                        Grow = new(0, 1),
                        Children =
                        [
                            contentController = new ContentDirector
                            {
                                Definitions = [new("leaderboard_members_list", () => new LeaderboardPlayerListController())],
                            },
                        ],
                    },
                ],
            },
        ],
    });

    public override void Load(LeaderboardDetailsPayload payload)
    {
        // Taken apart by position: close and back have the same type, so swapping them would
        // compile and exchange the two buttons.
        var (leaderboard, close, back, contest) = payload;
        (frame.Title, frame.Close, frame.Back) = (Phrase.Key(leaderboard.LocalizationKey), close, back);
        // Both the info action and the banner are set on each load, so a ranking without an event
        // clears what an earlier one left.
        frame.Info = contest is null ? null : () => OnRewardsClicked(contest);
        banner.Active = contest is not null;
        if (contest is not null)
            banner.Load(contest, isSmallBanner: true);
        contentController.LoadContent("leaderboard_members_list", leaderboard);
    }

    static void OnRewardsClicked(EventDefinition contest) =>
        Destinations.Events(new EventFullscreenData(contest.EventId, EventDetailsContentController.ContentType.Rewards));
}

/// <summary>Says what a ranking is called.</summary>
public sealed class LeaderboardInfoPopupController : Popup<string>
{
    readonly Panel panel;

    public LeaderboardInfoPopupController() => Children = [panel = new Panel { Close = Complete, Children = [new Sign("ranking", 90)] }];

    /// <summary>
    /// The title is set here and not in the constructor, because the name comes with the popup's
    /// data.
    /// </summary>
    public override void StartPopup() => panel.Title = Markup.Plain(Data);
}
