/*
 * Checks the screens and map popup through which a player looks at a war depot and handles his
 * squad in it. Depot turns a short drawing of the lanes into the server's document and decodes it
 * again, so the controllers get data that went through the real reader. Tests either load that
 * data straight into a controller or put it in PlayerWarDepots, where an open screen finds it by
 * Id. A choice is reported through a callback, and the list chosen records these calls in order.
 */
namespace Kelvarn.Tests;

using Kelvarn.Alliance;
using Kelvarn.Convoys;
using Kelvarn.Documents;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>Who stands where is written lane by lane: P is the player, A an ally, E an enemy, C the computer, and a point a free place.</summary>
public sealed class DepotScreenTests : HeroGame
{
    const string Id = "depot";

    /// <summary>
    /// Makes the player a member of "friends", the alliance that Squad gives to every A. Without
    /// the reload the player's systems would not have taken in the update when a test begins.
    /// </summary>
    public DepotScreenTests()
    {
        Manager.LocalPlayer!.OnPlayerUpdate(
            null, Document.ToBytes(new GuildTies("friends", new Dictionary<string, ReceivedInvitation>(), new Dictionary<string, long>())), null, null, null);
        Player.ReloadLocalData();
    }

    [Theory]
    // A free lane begins with its first place.
    [InlineData("... ... ... ...", 0, "0")]
    // One's own lane and those of friends fill up from the front.
    [InlineData("P.. ... ... ...", 0, "01")]
    [InlineData("... A.. ... ...", 1, "01")]
    [InlineData("... AA. ... ...", 1, "012")]
    // Who digs himself can only look at his friends.
    [InlineData("P.. AA. ... ...", 1, "01")]
    // Enemies are beaten from behind.
    [InlineData("... ... EE. ...", 2, "1")]
    [InlineData("P.. ... ... CEE", 3, "2")]
    public void In_each_lane_the_player_can_choose_what_he_can_do_something_about(string squads, int lane, string open)
    {
        List<int> chosen = [];
        var row = new WarDepotSlotsController { Size = new(600, 118) };
        Show(row);
        // Loading already reports a choice, so the list is checked and emptied before the clicks
        // are recorded.
        row.Load(Depot(squads), lane, chosen.Add);
        // It begins with the first of them.
        Assert.Equal([open[0] - '0'], chosen);
        chosen.Clear();
        foreach (var slot in Find<WarDepotSlotController>())
        {
            slot.Click();
            // A click on a place that can't be chosen may open a popup, which must not stay over
            // the next click.
            Popups.CloseAll(PopupType.Generic);
        }
        Assert.Equal(open.Select(slot => slot - '0'), chosen);
    }

    [Fact]
    public void A_player_with_a_squad_in_a_depot_opens_no_other_lane()
    {
        List<int> chosen = [];
        var lanes = new WarDepotOccupantsController();
        Show(lanes);
        lanes.Load(Depot("... A.. P.. ..."), chosen.Add, hideArrows: false);
        Tap(0);
        Assert.True(Popups.IsShowingPopup(PopupType.Generic));
        Tap(2);
        // Nobody tapped lane 1, so that entry is the screen's own first choice. The tap on lane 0
        // added nothing but the popup, while the player's own lane 2 opened.
        Assert.Equal([1, 2], chosen);

        // The lane stays chosen while others come and go, until its holder is another one.
        Assert.False(lanes.UpdateWarDepot(Depot("E.. A.. P.. ...")));
        Assert.Equal([1, 2], chosen);
        // Lane 2 passes from the player to an enemy. The result true goes with a new choice, which
        // falls on lane 0, now the first one held.
        Assert.True(lanes.UpdateWarDepot(Depot("E.. A.. E.. ...")));
        Assert.Equal([1, 2, 0], chosen);

        void Tap(int lane) => Find<OccupyingForceItemController>()[lane].Click();
    }

    [Fact]
    public void Whoever_watches_a_place_is_told_when_another_squad_stands_there()
    {
        List<int> chosen = [];
        var row = new WarDepotSlotsController { Size = new(600, 118) };
        Show(row);
        row.Load(Depot("AA. ... ... ..."), 0, chosen.Add);
        row.SlotSelected(1);
        // The ally in place 1 is the same as before, because Depot derives his number from letter,
        // lane and place. A newcomer in place 2 therefore causes no new call.
        row.UpdateWarDepot(Depot("AAA ... ... ..."));
        Assert.Equal([0, 1], chosen);
        // Place 1 is empty now, and the choice falls back to the first place.
        row.UpdateWarDepot(Depot("A.. ... ... ..."));
        Assert.Equal([0, 1, 0], chosen);
    }

    [Theory]
    [InlineData("P.. ... ... ...", true)]
    [InlineData("E.. ... ... ...", false)]
    public void A_squad_is_called_back_only_while_it_still_stands_there(string squadsAtAnswer, bool isAsked)
    {
        Stage.Instantiate(() => new RequestSystem());
        Player.PlayerWarDepots.Keep(Depot("P.. ... ... ..."));
        var screen = new WarDepotFullscreenController();
        Fullscreens.ShowFullscreen(screen, new WarDepotFullscreenInfo(Id));
        Arrive(screen);
        Click("Recall");
        // The depot changes while the question is still open, so the answer has to be checked
        // against the new state and not against the one in which Recall was clicked.
        Player.PlayerWarDepots.Keep(Depot(squadsAtAnswer));
        // Capturing starts just before the answer, so lines written while the screen opened don't
        // count.
        using var log = Log.Capture();
        Click("Ok");
        // Without a service nobody hears it, and the screen says so.
        Assert.Equal(isAsked, log.Lines.Any(line => line.Message.Contains("[WarDepot]")));
    }

    [Fact]
    public void Whoever_folds_the_lists_away_keeps_the_squad_that_he_has_begun()
    {
        Player.PlayerWarDepots.Keep(Depot("P.. ... ... ..."));
        var screen = new WarDepotFullscreenController();
        Fullscreens.ShowFullscreen(screen, new WarDepotFullscreenInfo(Id));
        Arrive(screen);
        Click("StartReplace");
        var begun = Find<WarDepotAllySquadContent>().Single();
        Click("Builder");
        Click("Builder");
        Wait(0.1);
        // Compares the instance itself: content built anew would fail here even if it looked the
        // same, since the squad begun in it would be lost.
        Assert.Same(begun, Find<WarDepotAllySquadContent>().Single());
        Assert.Single(Find<ActionButton>(), button => button.Name == "Replace");
    }

    [Theory]
    [InlineData("P.. ... ... ...", 1)]
    // He waits behind a friend.
    [InlineData("AP. ... ... ...", 1)]
    [InlineData("A.. ... ... ...", 0)]
    public void The_map_leads_to_any_squad_that_the_player_has_in_a_depot(string squads, int ways)
    {
        Player.PlayerWarDepots.Keep(Depot(squads));
        OpenOnMap();
        Assert.Equal(ways, Find<ActionButton>().Count(button => button.Name == "OwnSquad"));
        if (ways == 0)
            return;
        Click("OwnSquad");
        Assert.Single(Find<WarDepotSquadContent>());
    }

    [Fact]
    public void The_map_lists_what_is_left_in_a_depot_and_no_more()
    {
        Player.PlayerWarDepots.Keep(Depot("A.. ... ... ...", ("oil", 500), ("cobalt", 20)));
        OpenOnMap();
        Assert.Equal(2, Find<WarDepotResourceItemController>().Count);
        // Oil is missing from the new depot, so its row has to disappear and not just stay at its
        // old amount; Single fails if it is still there.
        Player.PlayerWarDepots.Keep(Depot("A.. ... ... ...", ("cobalt", 10)));
        Wait(0.1);
        Assert.Contains("10", Find<WarDepotResourceItemController>().Single().Object.FindAll<Label>().Select(label => label.Value));
    }

    void OpenOnMap()
    {
        // The entity on the map carries an empty dictionary, so squads and resources have to come
        // from the depot kept under the same Id. Tests therefore call Keep before this.
        Popups.ShowCustomPopup(new WarDepotTileOptionPopupController(), new WarDepotInfo(
            default,
            new WarDepotEntity(new WarDepotOnMap(NodeOnMap.WarDepot, "cobalt_depot_12", Id, new Dictionary<string, IReadOnlyList<string>>())),
            () => { }));
        Wait(Arrival);
    }

    static WarDepotData Depot(string squads, params (string Name, long Amount)[] resources)
    {
        Dictionary<string, DepotOccupant> occupants = [];
        Dictionary<string, long> places = [];
        foreach (var (lane, row) in squads.Split(' ').Index())
        {
            // Places are numbered before the points are dropped, so a squad behind a gap keeps its
            // number: in "..E" it stands in place 2.
            foreach (var (slot, who) in row.Index().Where(place => place.Item != '.'))
            {
                // Gives each letter and place its own number. A is 65, so an ally in lane 1, place
                // 2 becomes 100 + 650 + 3 + 2 = 755. Lane and place add at most 11, less than the
                // 20 between A and C or C and E.
                var player = who == 'P' ? Manager.LocalPlayer!.Key : 100 + who * 10 + lane * 3 + slot;
                occupants[WarDepot.NameOfOccupant(player, lane, slot)] = Squad(player, who);
                // The two tables have to agree: the place names the player, and the occupant's key
                // is made of the same player, lane and place.
                places[WarDepot.NameOfPlace(lane, slot)] = player;
            }
        }
        var depot = new WarDepot(
            "cobalt_depot_12", "", 3, 4, IsActive: true, Resources: resources.ToDictionary(item => item.Name, item => item.Amount),
            Occupants: occupants, Places: places);
        return WarDepotData.Decode(Id, (MsgPackMap)Document.ReadValue(Document.ToBytes(depot))!);
    }

    static DepotOccupant Squad(long player, char who)
    {
        var now = Manager.ServerNowUtc;
        // The alliance decides who is a friend, and the kind marks the computer, which has no
        // alliance. Mining starts now and runs for a minute, so it is still under way when a test
        // looks.
        return new(
            player, 0, player, "TAG", who == 'C' ? DepotOccupant.Computer : DepotOccupant.Player, [], [], new Dictionary<string, long>(),
            new Dictionary<string, TimedState> { ["oil"] = new("", DepotOccupant.Mining, now, now + 60_000, 0, 60_000) },
            "arena_0", PlayerName: $"{who}{player}", AllianceId: who is 'P' or 'A' ? "friends" : who == 'E' ? "others" : "",
            Defenders: new Dictionary<string, SquadUnit> { ["slot_2"] = new("Rifleman") });
    }
}
