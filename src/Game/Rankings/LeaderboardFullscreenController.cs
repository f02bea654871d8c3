/*
 * Collects the player's rankings and leads him from the list to a ranking's page and on to its
 * rewards. Load first asks for his place in each ranking, then for the rows around that place.
 * Answers are counted down in requestedLeaderboards, and at zero Arrange groups the rankings for
 * the list page. The number in loads marks each load, so that late answers to an abandoned one are
 * dropped. The back button's actions lead from rewards to details and from there to a fresh list.
 */
namespace Kelvarn.Rankings;

using Kelv.Systems;
using Kelvarn.Analytics;
using Kelvarn.Definitions;
using Kelvarn.Missions;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;
using Quorvel;
using Quorvel.App;

/// <summary>Every ranking that the player takes part in, and a page for each with its places and rewards.</summary>
public sealed partial class LeaderboardFullscreenController : Fullscreen<CombinedLeaderboardData?>
{
    const string ContextKey = "leaderboard_fullscreen";
    const string ListPage = "leaderboard_list", DetailsPage = "multiday_event_leaderboard_details", RewardsPage = "rank_rewards";

    /// <summary>So many places before and after the player's own are asked for, and at least so many from the first on.</summary>
    const int Around = 15, AtLeast = 30;

    readonly ScreenFrame frame;
    readonly ContentDirector contentController;
    readonly BackButtonController backButtonController;
    /// <summary>
    /// Filled in the order in which the answers come.
    /// </summary>
    readonly List<LeaderboardData> activeLeaderboards = [];
    IReadOnlyList<CombinedLeaderboardData> combinedLeaderboardList = [];

    // Answers that are still to come, and which load they are for.
    int requestedLeaderboards, loads;
    /// <summary>
    /// Server time at opening, sent along with each report of a viewed ranking.
    /// </summary>
    long openTimestamp;

    public LeaderboardFullscreenController()
    {
        backButtonController = Object.Add(new BackButtonController());
        Children =
        [
            frame = new ScreenFrame
            {
                Icon = "ranking",
                Close = OnCloseClicked,
                Children =
                [
                    contentController = new ContentDirector
                    {
                        Definitions =
                        [
                            new(ListPage, () => new LeaderboardListController()),
                            new(DetailsPage, () => new MultidayLeaderboardDetailsController()),
                            new(RewardsPage, () => new LeaderboardPowerRewardsController()),
                        ],
                    },
                ],
            },
        ];
    }

    /// <param name="group">Opens with its page; without one with all there are.</param>
    public static void Open(CombinedLeaderboardData? group = null) =>
        FullscreenSystem.Instance?.ShowFullscreen(new LeaderboardFullscreenController(), group);

    public override void StartFullScreen()
    {
        GameContextSystem.Existing?.UISelect(ContextKey);
        openTimestamp = Manager.ServerNowUtc;
        Reload(Data);
    }

    public override void Reload(CombinedLeaderboardData? newData)
    {
        // With a group its page opens directly, and the list is only asked for when the player
        // goes back.
        if (newData is null)
            BackToMainMenu();
        else
            LoadLeaderboardInfo(newData);
    }

    public override bool LeavePage()
    {
        // Without an action left the page isn't handled here, and false says so. That is the case
        // on the list, where BackToMainMenu has emptied the actions.
        if (backButtonController.PopAction() is not { } back)
            return false;
        back();
        return true;
    }

    /// <summary>Asks for everything anew and shows it when all has come.</summary>
    public void Load()
    {
        loads++;
        contentController.UnLoadContent();
        activeLeaderboards.Clear();
        requestedLeaderboards = 0;
        // The callbacks keep this copy while the field moves on. If load 3 is under way and a
        // ranking is opened, loads becomes 4 and the answers to 3 are ignored.
        var load = loads;
        var config = DefinitionSystem.Instance.Tables.GameConfig;
        // Below the required level no events are asked for, but the rankings that run all year
        // still are.
        var events = Player.PlayerPower.PlayerLevel >= config.Get<int>(GameConfigKey.event_player_level_required)
            ? DefinitionSystem.Instance.GetActiveEventDefinitions()
            : [];
        requestedLeaderboards += events.Sum(contest => GetEventLeaderboardData(contest, Ranked, Unranked))
            + RequestPowerLeaderboardsData(Ranked, Unranked);
        // Without a connection all have failed by now.
        if (requestedLeaderboards == 0)
            LoadLeaderboards();

        // A place without a rank is treated as rank 1, which fetches the first rows.
        void Ranked(LeaderboardEntity entity, LeaderboardData leaderboard) => RequestEventEntries(load, entity.Rank ?? 1, leaderboard);

        // Having no place is no reason to leave the ranking out: its first 30 places are asked for
        // instead.
        void Unranked(string error, LeaderboardData leaderboard) => RequestEventEntries(load, 1, leaderboard);
    }

    /// <summary>
    /// The index counts the headlines too, as the list page gets the same list.
    /// </summary>
    public void OnLeaderboardSelected(int index)
    {
        if (index < combinedLeaderboardList.Count)
            LoadLeaderboardInfo(combinedLeaderboardList[index]);
    }

    public void LoadLeaderboardInfo(CombinedLeaderboardData group)
    {
        // Makes answers still under way outdated, or the last of them would put the list page over
        // this one.
        loads++;
        // Going back from the rewards comes through here again. Without the reset the actions
        // would pile up.
        backButtonController.Reset();
        backButtonController.PushAction(BackToMainMenu);
        frame.Back = backButtonController.OnBackClicked;
        frame.Title = Phrase.Key(
            group.IsEventLeaderboard ? "LEADERBOARD_DETAILS_EVENT_HEADER_TEXT" : "LEADERBOARD_DETAILS_POWER_RANKING_HEADER_TEXT");
        // A group whose key isn't among the events clears the note of the one before.
        frame.Note = DefinitionSystem.Instance.Tables.Events.Find(group.Key) is { } contest ? Phrase.Key(contest.LocalizationKey) : default;
        contentController.LoadContent(DetailsPage, new MultidayLeaderboardPayload(group, LoadLeaderboardRewards));
        if (group.DefaultLeaderboard is { } first)
            AnalyticsSystem.Existing?.LeaderboardViewed(openTimestamp, first);
    }

    public void LoadLeaderboardRewards(CombinedLeaderboardData group)
    {
        // Events show their rewards on another screen, so title and back actions stay as they are
        // here.
        if (group.IsEventLeaderboard)
        {
            Destinations.Events(new EventFullscreenData(group.Key, EventDetailsContentController.ContentType.RankRewards));
            return;
        }
        backButtonController.PushAction(() => LoadLeaderboardInfo(group));
        frame.Title = Phrase.Key("RANK_REWARDS_TEXT");
        // The page needs only the keys, in this order. Kinds that the group lacks are null and
        // drop out with OfType.
        LeaderboardData?[] boards = [group.PlayerLeaderboard, group.GuildLeaderboard, group.AllyLeaderboard];
        contentController.LoadContent(
            RewardsPage, new LeaderboardPowerRewardsPayload([.. boards.OfType<LeaderboardData>().Select(board => board.DefinitionKey)]));
    }

    public void BackToMainMenu()
    {
        backButtonController.Reset();
        (frame.Back, frame.Title, frame.Note) = (null, Phrase.Key("LEADERBOARDS_TITLE"), default);
        Load();
    }

    public void OnCloseClicked() => Close();

    protected override void Destroyed() => GameContextSystem.Existing?.UIClosed(ContextKey);

    void RequestEventEntries(int load, int rank, LeaderboardData leaderboard)
    {
        if (!IsAlive || load != loads)
            return;
        // Rank 40 asks for 25 to 55, rank 20 for 5 to 35, and rank 5 for 1 to 30.
        Leaderboard.GetEntitiesBetweenRanks(
            leaderboard.Key, Math.Max(1, rank - Around), Math.Max(AtLeast, rank + Around), ascOrder: false, includeProfile: true,
            (entries, error) =>
            {
                // Checked again, since the screen may have closed or loaded anew while the rows
                // were on their way.
                if (IsAlive && load == loads)
                    CreateLeaderboardsEntries(leaderboard, entries, error);
            });
    }

    void CreateLeaderboardsEntries(LeaderboardData leaderboard, IReadOnlyList<LeaderboardEntity>? entities, Error error)
    {
        // Counts failures too, so that a ranking that can't be fetched is missing from the list
        // but doesn't hold it up.
        requestedLeaderboards--;
        if (error == Error.NONE && entities is not null)
        {
            var rows = entities.Select(RankingReader.Read).OfType<LeaderboardEntriesData>().ToList();
            var own = rows.Find(row => row.IsOwn);
            activeLeaderboards.Add(leaderboard with
            {
                LeaderboardMembersData = rows,
                Rank = own?.Rank ?? 0,
                Score = own?.Score ?? 0,
                PlayerIsPresentInLeaderboard = own is not null,
            });
        }
        if (requestedLeaderboards == 0)
            LoadLeaderboards();
    }

    void LoadLeaderboards()
    {
        combinedLeaderboardList = Arrange(activeLeaderboards);
        contentController.LoadContent(ListPage, new LeaderboardListPayload(combinedLeaderboardList, OnLeaderboardSelected));
    }

    /// <summary>Puts those together that belong together. Each kind of event has a headline, and with events so have all others.</summary>
    public static IReadOnlyList<CombinedLeaderboardData> Arrange(IReadOnlyList<LeaderboardData> leaderboards)
    {
        // Starting with None spares a list without events its headline. With a solo event and the
        // all-year group it becomes: headline, event, headline, group.
        var kind = LeaderboardEventType.None;
        var list = new List<CombinedLeaderboardData>();
        // Follows the order of the enum, where None is last. Groups of the same kind keep the
        // order in which their first answers came.
        foreach (var boards in leaderboards.GroupBy(board => board.GroupingKey).OrderBy(boards => boards.First().EventType))
        {
            var first = boards.First();
            var group = new CombinedLeaderboardData(boards.Key) { EventType = first.EventType, IsEventLeaderboard = first.IsEventLeaderboard };
            foreach (var board in boards)
                group.AddLeaderboard(board);
            if (group.EventType != kind)
                list.Add(new CombinedLeaderboardData(isHeader: true) { EventType = kind = group.EventType });
            list.Add(group);
        }
        return list;
    }
}
