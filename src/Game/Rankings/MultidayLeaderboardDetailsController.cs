/*
 * Shows one group of rankings with a tab for each, a banner or a clock above, and a button for the
 * rewards. Load rebuilds the tabs for the group and picks the one to begin with; choosing a tab
 * leads to Show, which loads that ranking into the page or puts a note in its place. Update keeps
 * the clock running.
 */
namespace Kelvarn.Rankings;

using Kelvarn.Engine;
using Kelvarn.Missions;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="OpenLeaderboardRewards">Shows what the ranks bring.</param>
public sealed record MultidayLeaderboardPayload(
    CombinedLeaderboardData CombinedLeaderboardData, Action<CombinedLeaderboardData> OpenLeaderboardRewards);

/// <summary>Rankings that belong together, a tab for each, how long they still run, and the way to their rewards.</summary>
public sealed class MultidayLeaderboardDetailsController : Content<MultidayLeaderboardPayload>, IUpdated
{
    const string MemberPage = "leaderboard_members_list";

    readonly EventDetailsHelper eventBanner = new() { Height = 168, Active = false };
    readonly Holder tabs = new() { Name = "Tabs", Layout = new VerticalLayout() };
    readonly Countdown nonEventTimerText;
    readonly ContentDirector contentController;
    readonly EmptyNote noAllies;
    /// <summary>
    /// The group on display; null before the first Load, when Update and RewardClicked do nothing.
    /// </summary>
    MultidayLeaderboardPayload? shown;

    public MultidayLeaderboardDetailsController() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            eventBanner,
            tabs,
            new Holder
            {
                Grow = new(0, 1),
                Children =
                [
                    noAllies = new EmptyNote("people", Phrase.Key("LEADERBOARD_NO_ALLIES")) { Place = Place.Fill, Active = false },
                    contentController = new ContentDirector { Definitions = [new(MemberPage, () => new LeaderboardPlayerListController())] },
                    nonEventTimerText = new Countdown { Place = Place.TopLeft, Position = new(12, -12), Size = new(150, 34) },
                ],
            },
            new HorizontalLayout
            {
                Padding = 12,
                Children =
                [
                    new ActionButton
                    {
                        Name = "Rewards", Icon = "gift", Label = Phrase.Key("RANK_REWARDS_TEXT"), Grow = new(1, 0), Height = 68, Clicked = RewardClicked,
                    },
                ],
            },
        ],
    });

    public override void Load(MultidayLeaderboardPayload payload)
    {
        shown = payload;
        // Loops over a copy, as destroying a child may change the collection it belongs to.
        foreach (var old in tabs.Object.Children.ToArray())
            old.Destroy();
        var group = payload.CombinedLeaderboardData;
        (string Title, LeaderboardData? Board)[] boards =
        [
            ("LEADERBOARD_TAB_PLAYERS", group.PlayerLeaderboard),
            ("LEADERBOARD_TAB_ALLIANCES", group.GuildLeaderboard),
            ("LEADERBOARD_TAB_ALLIES", group.AllyLeaderboard),
        ];
        // Null for a group that is no event, but also for an event without a definition; the clock
        // then stands in for the banner.
        var contest = group.IsEventLeaderboard ? DefinitionSystem.Instance.GetEventDefinition(group.Key) : null;
        // Its banner tells the time, too.
        (eventBanner.Active, nonEventTimerText.Active) = (contest is not null, contest is null);
        if (contest is not null)
            eventBanner.Load(contest, isSmallBanner: true);
        // An event doesn't rank everybody.
        if (group.IsEventLeaderboard)
            boards = [.. boards.Where(board => board.Board is not null)];
        // Names and Chosen must use the same filtered array, since a tab is known only by its
        // index. If an event has no ranking of players, index 0 means the alliances.
        var bar = new Tabs { Names = [.. boards.Select(board => Phrase.Key(board.Title))], Chosen = index => Show(boards[index].Board) };
        tabs.AddChildren(bar);
        // A guild event opens at the ranking among allies, other groups at their default one.
        var first = group.EventType == LeaderboardEventType.Guild ? group.AllyLeaderboard : group.DefaultLeaderboard;
        // FindIndex gives -1 if the wanted ranking has no tab; the first tab is taken then.
        bar.Value = Math.Max(Array.FindIndex(boards, board => board.Board == first), 0);
        Update();
    }

    public void Update()
    {
        if (shown?.CombinedLeaderboardData.DefaultLeaderboard is { } first)
            nonEventTimerText.Show(first.EndTimeInSeconds);
    }

    /// <summary>
    /// Hands over the whole group, whichever tab is chosen.
    /// </summary>
    public void RewardClicked() => shown?.OpenLeaderboardRewards(shown.CombinedLeaderboardData);

    /// <summary>Whoever has no alliance has no allies either.</summary>
    void Show(LeaderboardData? board)
    {
        // The note and the page exclude each other: without a ranking the page is unloaded, so
        // that the one of the tab before doesn't remain beneath the note.
        noAllies.Active = board is null;
        if (board is null)
            contentController.UnLoadContent();
        else
            contentController.LoadContent(MemberPage, board);
    }
}
