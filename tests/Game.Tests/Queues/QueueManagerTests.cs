/*
 * Feeds made-up player documents into a running game and checks what the queue screen and the
 * counts behind it make of them. Most tests take the same path: Tell sends the documents through
 * OnPlayerUpdate and reloads the local data, Open shows the screen for one group, and Count,
 * ButtonOf, TextsOf or Find read the outcome. Remaining times are given in milliseconds from the
 * server's clock, so a negative one stands for a job that is already over. Pass moves the clock on
 * and reloads, which turns running jobs into finished ones.
 */
namespace Kelvarn.Tests;

using Kelvarn.Base;
using Kelvarn.Convoys;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Heroes;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Queues;
using Kelvarn.Systems;
using Kelvarn.UI;
using Quorvel.App;

/// <summary>One screen shows all that runs, all that idles and all that waits.</summary>
public sealed class QueueManagerTests : HeroGame
{
    /// <summary>
    /// In milliseconds, like ServerNowUtc and the timed states built from it.
    /// </summary>
    const long Minute = 60_000;
    /// <summary>
    /// In seconds, because Clock.Advance takes seconds; mixing it up with Minute would be wrong by
    /// a factor of 1000.
    /// </summary>
    const double Month = 30 * 24 * 3600;

    /// <summary>
    /// Read anew on each use, so a state built after the clock has moved starts from the new
    /// moment.
    /// </summary>
    static long Now => Manager.ServerNowUtc;

    [Fact]
    public void The_base_counts_what_is_finished_and_each_of_the_goods_once()
    {
        Assert.Equal(0, Count(QueueManagerDefinition.BaseManager));
        Clock.Advance(Month);
        Player.ReloadLocalData();
        var group = Group(QueueManagerDefinition.BaseManager);
        // More than three buildings generate goods, yet the next check expects three entries:
        // generators are grouped by what they yield, not listed one by one.
        Assert.True(Player.PlayerHomebase.PlayerBuildings.Count(building => building.TuningBuildingLevel.IsResourceGenerator) > 3);
        Assert.Equal(3, QueueManagerUtility.GetResourceGeneration(group).Count);
        // Two buildings and a research.
        Assert.Equal(3 + 3, Count(QueueManagerDefinition.BaseManager));
    }

    [Fact]
    public void Free_builders_are_listed_but_wait_for_nobody()
    {
        var home = Manager.LocalPlayer.Read<HomeBase>();
        // Only the upgrades are emptied; the copy keeps the buildings, so the builders are free in
        // an otherwise unchanged base.
        Tell(home with { Upgrades = new Dictionary<string, BuildingUpgrade>() });
        // The free builders still take up one entry in the queue, but the count below stays at
        // zero because it covers only what waits for the player.
        Assert.Equal([new BuildingQueue("")], QueueManagerUtility.GetBuildingUpgradeQueue(Group(QueueManagerDefinition.BaseManager)));
        Assert.Equal(0, Count(QueueManagerDefinition.BaseManager));
    }

    [Fact]
    public void Free_scouts_and_trucks_stand_behind_those_that_are_away()
    {
        // The scout is busy for a minute. Truck t1 is tied to convoy 7, which is also a minute
        // from home, and t2 is tied to none, so each kind has one busy and one free member.
        Tell(
            new Scouts(new Dictionary<string, Scout> { ["s1"] = new(TimedState.Begin("", Scout.Scouting, Now, Minute), new Kelvarn.Player.Tile(3, 4)) }),
            new TruckPool(new Dictionary<string, ResourceTruck> { ["t1"] = new("t1", "7"), ["t2"] = new("t2", "") }),
            Travel(("7", Journey.Gathering, Minute)));
        var group = Group(QueueManagerDefinition.ExplorationManager);
        // A free scout or truck is an entry without a scout or truck in it, hence the null behind
        // the busy one.
        Assert.Equal(["s1", null], QueueManagerUtility.GetScoutQueue(group).Select(entry => entry.FogScout?.Key));
        Assert.Equal(["t1", null], QueueManagerUtility.GetResourceTruckQueue(group).Select(entry => entry.ResourceTruck?.InstanceId));
        Assert.Equal(0, Count(QueueManagerDefinition.ExplorationManager));
        // One second more than the minute both had left, so scout and truck are back and the count
        // goes from 0 to 2. Nothing is reloaded in between: the count has to follow the clock.
        Clock.Advance(61);
        Assert.Equal(2, Count(QueueManagerDefinition.ExplorationManager));
    }

    [Fact]
    public void What_waits_for_the_player_stands_first_and_what_idles_last()
    {
        // Here t2 is the truck with a convoy, and that convoy arrived a millisecond ago, while the
        // scout is still out.
        Tell(
            new Scouts(new Dictionary<string, Scout> { ["s1"] = new(TimedState.Begin("", Scout.Scouting, Now, Minute), new Kelvarn.Player.Tile(3, 4)) }),
            new TruckPool(new Dictionary<string, ResourceTruck> { ["t1"] = new("t1", ""), ["t2"] = new("t2", "7") }),
            Travel(("7", Journey.Gathering, -1)));
        Open(QueueManagerDefinition.ExplorationManager);
        // The returned truck comes first, the scout under way second, and the free ones last.
        // Cards of free units bear the name of their kind instead of an id.
        Assert.Equal(["t2", "s1", "Truck", "Scout"], Find<QueueItem>().Select(card => card.Name));
    }

    [Fact]
    public void Squads_that_are_back_stand_before_those_on_their_way()
    {
        // Convoy 1 is still travelling; 2, 3 and 4 have arrived. Number 2 was gathering and so
        // gets no battle card, which leaves 3 and 4 in front of 1 and a count of 2.
        Tell(Travel(
            ("1", Journey.BattleReturn, Minute), ("2", Journey.Gathering, -1), ("3", Journey.BattleReturn, -1), ("4", Journey.BailedOut, -1)));
        Open(QueueManagerDefinition.OstrennManager);
        Assert.Equal(["3", "4", "1"], Find<BattleConvoyQueueItem>().Select(card => card.Name));
        Assert.Equal(2, Count(QueueManagerDefinition.OstrennManager));
        // One that somebody else has taken in stays, and can't be taken in twice.
        Tell(Travel(("1", Journey.BattleReturn, Minute), ("4", Journey.BailedOut, -1)));
        // The second update no longer holds convoy 3. Its card remains on the open page beside 1
        // and 4, with its button switched off.
        Assert.Equal(3, Find<BattleConvoyQueueItem>().Count);
        Assert.False(ButtonOf("3").IsInteractable);
    }

    /// <summary>Two of the squads in the sample's depot are his.</summary>
    [Fact]
    public void Of_the_squads_in_a_depot_only_the_players_own_are_listed()
    {
        // Opened through the list of sample screens instead of Open, because the depot with its
        // squads comes from that sample.
        GameScreens.All.Single(screen => screen.Name == "Armies at a glance").Open();
        Arrive(Find<QueueManagerFullscreenController>().Single());
        Assert.Equal(2, Find<WarDepotQueueItem>().Count);
    }

    /// <summary>
    /// With -1 the repair ended a millisecond ago and waits to be completed, so it counts. With ten
    /// minutes left it can only be sped up and doesn't count.
    /// </summary>
    [Theory]
    [InlineData(-1, "Complete", 1)]
    [InlineData(10 * Minute, "SpeedUp", 0)]
    public void A_garage_says_what_can_be_done_about_its_hero(long left, string button, int waiting)
    {
        var hero = Player.PlayerHeroes.DamagedHeroes[0];
        // The repair began a minute ago, so its whole length is the time left plus that minute:
        // 660,000 for ten minutes, 59,999 for -1.
        Tell(new RepairBays(new Dictionary<string, RepairBay> { ["Garage_0"] = new(hero.InstanceId, Now - Minute, Now + left, left + Minute) }));
        Open(QueueManagerDefinition.SquadManager);
        Assert.Equal(button, ButtonOf("Garage_0").Name);
        Assert.Equal(waiting, Count(QueueManagerDefinition.SquadManager));
    }

    [Fact]
    public void A_free_garage_tells_who_comes_home_damaged_and_when()
    {
        // Anvil and Sparrow are below 1 and Vesper is at 1, so the garage is expected to name the
        // first two only, although all three travel in the same squad.
        Own(Hero("Hero-Anvil", 0.05f, HeroStates.Traveling), Hero("Hero-Sparrow", 0.6f, HeroStates.Traveling), Hero("Hero-Vesper", 1, HeroStates.Traveling));
        var squad = new[] { "Hero-Anvil", "Hero-Sparrow", "Hero-Vesper" }.ToDictionary(hero => hero, hero => new SquadUnit(hero));
        var journey = new Journey(Journey.BailedOut, 1, 1, 5, 5, 8, 9, [new TimedState("", Journey.ToHome, Now, Now + 55_000, 0, 55_000)]);
        Tell(
            new RepairBays(new Dictionary<string, RepairBay>()),
            new Journeys(new Dictionary<string, IReadOnlyDictionary<string, Journey>>
            {
                ["1"] = new Dictionary<string, Journey> { ["1"] = journey.Carrying(new BattleCargo("", OpenBattle.Camp, Heroes: squad)) },
            }));
        Open(QueueManagerDefinition.SquadManager);
        var texts = TextsOf("Garage_0");
        Assert.Contains("On the way home: Anvil, Sparrow", texts);
        // The way home takes 55 seconds. Only the leading 5 and the unit are checked, since a few
        // seconds pass while the screen opens.
        Assert.Contains(texts, text => text.StartsWith('5') && text.EndsWith('s'));

        // The journey stays in the data and Anvil is as damaged as before, but the heroes are no
        // longer given as travelling. The garage must go by that and return to its plain text.
        Own(Hero("Hero-Anvil", 0.05f), Hero("Hero-Vesper"));
        Wait(1);
        Assert.Contains("The repair bay is free.", TextsOf("Garage_0"));
    }

    [Fact]
    public void A_finished_research_is_the_next_step_until_it_is_taken()
    {
        // The list of reached objectives is emptied and the service advises "call_sparrow", yet
        // the research that has just ended must be put before that advice.
        Tell(new ReachedObjectives(new Dictionary<string, ReachedObjective>()), new Advice(new RecommendedObjectives("", "call_sparrow")), Research(-1));
        Open(QueueManagerDefinition.TaskManager);
        Assert.Contains("Finish: Drilled loaders", TextsOf("NextStep"));
        Tell(Research(Minute));
        // With the same research still running there is nothing to finish, so the advice comes
        // through again.
        Assert.Equal("call_sparrow", Player.PlayerObjectives.FindNextStep()?.Name);

        // Begins a minute ago and lasts a minute plus what is left: -1 gives 59,999, which ended a
        // millisecond ago.
        static Studies Research(long left) => new(
            new Dictionary<string, IReadOnlyDictionary<string, StudiedSkill>>(),
            new Dictionary<string, Study> { ["Armory_0"] = new("battle", "attack_speed_1", TimedState.Begin("", "Researching", Now - Minute, Minute + left)) });
    }

    [Fact]
    public void Research_is_listed_wherever_it_goes_on()
    {
        const string hall = "NewMilitiaComplex_0";
        Tell(new Studies(
            new Dictionary<string, IReadOnlyDictionary<string, StudiedSkill>>(),
            new Dictionary<string, Study> { [hall] = new("militia", "militia_damage_1", TimedState.Begin("", "Researching", Now, Minute)) }));
        Open(QueueManagerDefinition.SquadManager);
        // Nobody can be trained there meanwhile.
        Assert.False(ButtonOf(hall).IsInteractable);
        // The same study is seen from two pages: it blocks training on the squads' page and has
        // its own button on the base's page.
        Click("BaseManager");
        Assert.Equal("SpeedUp", ButtonOf(hall).Name);
        Pass(Minute);
        Assert.Equal("Complete", ButtonOf(hall).Name);
        Assert.Equal(1, Count(QueueManagerDefinition.BaseManager));
    }

    [Fact]
    public void A_building_in_which_something_is_researched_before_its_new_level_is_taken_is_listed_once()
    {
        const string armory = "Armory_0";
        var home = Manager.LocalPlayer.Read<HomeBase>();
        var study = new Study("battle", "attack_speed_1", TimedState.Begin("", "Researching", Now, Minute));
        // The upgrade began a minute ago and took a millisecond less, so it waits to be taken,
        // while the study in the same building runs for another minute.
        Tell(
            home with
            {
                Upgrades = new Dictionary<string, BuildingUpgrade> { [armory] = new(TimedState.Begin(armory, "Upgrading", Now - Minute, Minute - 1)) },
            },
            new Studies(new Dictionary<string, IReadOnlyDictionary<string, StudiedSkill>>(), new Dictionary<string, Study> { [armory] = study }));
        Open(QueueManagerDefinition.BaseManager);
        // ButtonOf fails unless exactly one card has this name, so this also proves that upgrade
        // and study share a card. The finished upgrade decides the button.
        Assert.Equal("Complete", ButtonOf(armory).Name);
        var texts = TextsOf(armory);
        Assert.Contains("Armory has a new level", texts);
        Assert.Contains("Research: Drilled loaders, level 1", texts);

        // Once that is taken, builders and research have a card each.
        Tell(home with { Upgrades = new Dictionary<string, BuildingUpgrade>() });
        Wait(1);
        Assert.Equal("SpeedUp", ButtonOf(armory).Name);
        Assert.Contains("The builders are free.", TextsOf("Builders"));
    }

    [Fact]
    public void Defenders_are_listed_with_the_garages_until_they_are_fit()
    {
        // The squad at the base is under repair for ten minutes; its card goes by the name of the
        // gate, not by the key used here.
        Tell(new Defences(new Dictionary<string, DefenceSquad>
        {
            [Defences.HomeBase] = new(
                DefenceSquad.HomeBaseType, new Dictionary<string, string>(), 0.5f, TimedState.Begin("", "Repairing", Now, 10 * Minute)),
        }));
        Open(QueueManagerDefinition.SquadManager);
        Assert.Equal("SpeedUp", ButtonOf("Gate_0").Name);
        Pass(10 * Minute);
        // The repair is over, but the card stays on the open page with its button off. Only
        // leaving the page and coming back, as below, removes it.
        Assert.False(ButtonOf("Gate_0").IsInteractable);
        Click("BaseManager");
        Click("SquadManager");
        Assert.DoesNotContain(Find<QueueItem>(), card => card.Name == "Gate_0");
    }

    /// <summary>The service gave its advice when the builders had just begun.</summary>
    [Theory]
    [InlineData("CommandCenter_0", 1, "CommandCenter_2")]
    [InlineData("OilDepot_0", 0, "OilDepot_1")]
    public void What_the_builders_have_finished_is_the_next_step(string building, int level, string step)
    {
        // The base holds this one building, with an upgrade that ends in a minute, so nothing else
        // can become the next step.
        Tell(
            new HomeBase(
                new Dictionary<string, Building> { [building] = new(building, building.Split('_')[0], level, building) },
                new Dictionary<string, BuildingUpgrade> { [building] = new(TimedState.Begin(building, "Upgrading", Now, Minute)) },
                new Dictionary<string, Generator>()),
            new ReachedObjectives(new Dictionary<string, ReachedObjective>()),
            new Advice(new RecommendedObjectives("", "call_sparrow")));
        Assert.Equal("call_sparrow", Player.PlayerObjectives.FindNextStep()?.Name);
        Pass(Minute);
        // The step is named after the building's type and the level it reaches: CommandCenter_0 at
        // level 1 gives CommandCenter_2.
        Assert.Equal(step, Player.PlayerObjectives.FindNextStep()?.Name);
    }

    [Fact]
    public void A_tab_opens_its_page_and_closes_the_screen_when_it_is_open()
    {
        var screen = Open(QueueManagerDefinition.SquadManager);
        Click("BaseManager");
        Assert.Single(Find<BaseManagerListController>());
        Assert.Empty(Find<SquadManagerListController>());
        // The first click changed the page; this one hits the tab that is already open and so
        // closes the screen.
        Click("BaseManager");
        Wait(1);
        Assert.False(screen.IsAlive);
    }

    static int Count(string group) => QueueManagerUtility.GetQueueCategoryCount(group);

    static QueueManagerDefinition Group(string key) => DefinitionSystem.Instance.GetQueueManagerDefinition(key)!;

    /// <summary>
    /// Each convoy gets a single leg home that began a minute ago and ends after the time left, so
    /// -1 makes one of 59,999 that is just over. Ids must differ, as ToDictionary throws on a
    /// repeated key.
    /// </summary>
    static Journeys Travel(params (string Id, string Type, long Left)[] convoys) => new(new Dictionary<string, IReadOnlyDictionary<string, Journey>>
    {
        ["1"] = convoys.ToDictionary(convoy => convoy.Id, convoy => new Journey(
            convoy.Type, 1, 1, 5, 5, 8, 9, [new TimedState("", Journey.ToHome, Now - Minute, Now + convoy.Left, 0, convoy.Left + Minute)])),
    });

    /// <summary>
    /// Sends the documents as bytes, the form in which an update reaches the player, and reloads so
    /// that Player shows them. Documents that aren't named keep their state: the advice survives
    /// when only the research is told again.
    /// </summary>
    static void Tell(params IReadOnlyList<IDocument> news)
    {
        Manager.LocalPlayer!.OnPlayerUpdate(null, Document.ToBytes(news), null, null, null);
        Player.ReloadLocalData();
    }

    /// <summary>
    /// Takes milliseconds like the timed states and turns them into the clock's seconds.
    /// </summary>
    void Pass(long milliseconds)
    {
        Clock.Advance(milliseconds / 1000.0);
        Player.ReloadLocalData();
    }

    /// <summary>
    /// Waits until the screen has arrived, so that callers can look for its cards straight away.
    /// </summary>
    QueueManagerFullscreenController Open(string group)
    {
        var screen = new QueueManagerFullscreenController();
        Fullscreens.ShowFullscreen(screen, group);
        Arrive(screen);
        return screen;
    }

    /// <summary>
    /// Leaves out labels that aren't running. Single makes a missing card, or two of the same name,
    /// fail here.
    /// </summary>
    List<string> TextsOf(string card) =>
        [.. Find<QueueItem>().Single(each => each.Name == card).Object.FindAll<Label>().Where(label => label.IsRunning).Select(label => label.Value)];

    /// <summary>The one thing to do about what a card shows.</summary>
    ActionButton ButtonOf(string card) => Assert.Single(
        Find<QueueItem>().Single(each => each.Name == card).Object.FindAll<ActionButton>());
}
