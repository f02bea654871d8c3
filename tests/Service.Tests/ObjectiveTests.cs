/*
 * Checks how players are guided through objectives, daily missions and tutorials under the loaded
 * rules. Some tests play through a running service: they fulfil a task, collect its reward and see
 * that it pays once. Others build a Guide directly from a PlayerStanding and a set of claimed
 * steps and look only at the step it picks, which needs no service. The last test compares the
 * tables with the counters, without playing. Wherever buildings or days must pass, the Clock is
 * moved by hand, and the order of these moves and the commands matters.
 */
namespace Kelvarn.Tests;

using System.Reflection;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Missions;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.Players;
using Quorvel;

/// <summary>What players are told to do, in the world as it ships.</summary>
public class ObjectiveTests : ServiceFixture
{
    /// <summary>
    /// The tests without a service read Rules.Tables directly, so the rules must be loaded before
    /// any test body runs.
    /// </summary>
    public ObjectiveTests() => Rules = Rules.Load(Folder);

    [Fact]
    public async Task A_new_player_is_led_from_one_objective_to_the_next_and_each_pays_once()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        Assert.Equal("CommandCenter_2", await NextStep(ann));
        Assert.Equal("nothing_to_claim", await ann.WhyNot(new CollectObjective("CommandCenter_2")));

        var center = (await ann.Look<HomeBase>()).Buildings.Values.Single(building => building.Type == "CommandCenter").InstanceId;
        await ann.Run(new UpgradeBuilding(center));
        // While the builders are busy there is something else to do.
        Assert.NotEqual("CommandCenter_2", await NextStep(ann));
        var training = new Dictionary<string, int> { ["speedup_training_15m"] = 1 };
        // An item for training does not speed up a building, and offering to buy it makes no
        // difference.
        Assert.Equal("unfit_item", await ann.WhyNot(new SpeedUpBuilding("speedup_training_15m", center, training, Buy: true)));
        // FinalTime is in milliseconds. One second before it the building cannot be completed; at
        // that exact moment it can.
        var end = DateTimeOffset.FromUnixTimeMilliseconds((await ann.Look<HomeBase>()).Upgrades[center].State.FinalTime);
        Clock.Set(end - TimeSpan.FromSeconds(1));
        Assert.Equal("not_finished", await ann.WhyNot(new CompleteBuilding(center)));
        Clock.Set(end);
        await ann.Run(new CompleteBuilding(center));
        // The step comes back once it is done, because its reward is still to be fetched; only
        // collecting it moves the advice on.
        Assert.Equal("CommandCenter_2", await NextStep(ann));

        var gold = (await ann.Look<Strength>()).Medals;
        Assert.NotEmpty((await ann.Run(new CollectObjective("CommandCenter_2"))).Rewards!);
        Assert.True((await ann.Look<Strength>()).Medals > gold);
        Assert.Equal("already_claimed", await ann.WhyNot(new CollectObjective("CommandCenter_2")));
        Assert.NotEqual("CommandCenter_2", await NextStep(ann));
        // Neither the whole zone nor what comes later is done.
        Assert.Equal("nothing_to_claim", await ann.WhyNot(new CollectZoneMastery("zone_group_1_mastery")));
        Assert.Equal("nothing_to_claim", await ann.WhyNot(new CollectAllObjectives()));
    }

    /// <summary>The next on his way is a camp or, when he has taken that, more buildings than he has builders for.</summary>
    [Theory]
    [InlineData(true, true, false, "FindPVEBase")]
    [InlineData(false, false, false, "Build")]
    [InlineData(false, true, false, "RepairHero")]
    [InlineData(true, false, true, "FindPVEBase")]
    public void Nobody_is_sent_to_battle_with_a_broken_army(bool canFight, bool canRepair, bool isWaiting, string action)
    {
        // A Garage of level 0 stands for a player who has none to repair in.
        StandingBuilding[] buildings =
        [
            new("CommandCenter_0", "CommandCenter", 2), new("SteelYard_0", "SteelYard", 1), new("OilDepot_0", "OilDepot", 1),
            new("TroopQuarters_0", "TroopQuarters", 1), new("Garage_0", "Garage", canRepair ? 1 : 0),
        ];
        var standing = new PlayerStanding(buildings, AreBuildersBusy: isWaiting, PlayerLevel: 2, HasAlliance: false)
        {
            CanFight = canFight,
            CanRepair = canRepair,
            IsWaitLong = isWaiting,
        };
        var camp = Rules.Tables.Objectives.ZoneMastery.First(step => step.Action == "FindPVEBase");
        // What is claimed decides what is left to choose. Without waiting, all steps that require
        // nothing are claimed except the first camp, so the camp is next. With waiting, the camp
        // is claimed too, as is everything but buildings that require something, and those need
        // builders who are busy.
        var claimed = Rules.Tables.Objectives.ZoneMastery
            .Where(step => step.RequiredObjectives.Count == 0 && (isWaiting || step != camp)
                || (isWaiting && step.Action is not ("Build" or "Upgrade")))
            .Select(step => step.Name).ToHashSet();
        // Every count is 0, so no step looks fulfilled by deeds; what has been claimed comes from
        // the set alone.
        var next = new Guide(Rules.Tables, standing, _ => 0, claimed.Contains).FindNextStep()!;
        // The second value tells two camps apart. In the first row the camp is the step from the
        // zone list and gives false; in the last it is one offered outside that list to fill the
        // wait and gives true.
        Assert.Equal((action, isWaiting), (next.Action, action == "FindPVEBase" && !next.IsZoneMastery));
    }

    /// <summary>Who sends heroes alone loses them; who has everybody in the air has something else to do.</summary>
    [Theory]
    [InlineData(false, false, "FindPVEBase", "TrainUnit")]
    [InlineData(true, true, "FindFogTile", "Upgrade")]
    [InlineData(true, false, "FindFogTile", "FindFogTile")]
    [InlineData(true, false, "LOD1ResourceArea", "TrainUnit", true)]
    public void Before_a_step_that_would_fail_comes_another(bool hasTroops, bool areScoutsAway, string way, string action, bool isWaiting = false)
    {
        var standing = new PlayerStanding(
            [
                new("CommandCenter_0", "CommandCenter", 3), new("SteelYard_0", "SteelYard", 2), new("OilRefinery_0", "OilRefinery", 1),
                new("NewMilitiaComplex_0", "NewMilitiaComplex", 1),
            ],
            AreBuildersBusy: isWaiting, PlayerLevel: 3, HasAlliance: false)
        {
            CanFight = hasTroops && !isWaiting,
            IsWaitLong = isWaiting,
            HasTroops = hasTroops,
            AreScoutsAway = areScoutsAway,
        };
        var first = Rules.Tables.Objectives.ZoneMastery.First(step => step.Action == way);
        // A later upgrade is the way out. With all other steps claimed, the guide can take the
        // first step, pass on to this one, or put in something of its own such as TrainUnit. With
        // scouts away, for example, the fog step is passed over and Upgrade comes.
        var raise = Rules.Tables.Objectives.ZoneMastery.First(step =>
            step is { Action: "Upgrade", Target: "SteelYard" } && step.RecommendedOrder > first.RecommendedOrder);
        var claimed = Rules.Tables.Objectives.ZoneMastery.Where(step => step != first && step != raise).Select(step => step.Name).ToHashSet();
        Assert.Equal(action, new Guide(Rules.Tables, standing, _ => 0, claimed.Contains).FindNextStep()!.Action);
    }

    /// <summary>What he has to wait for anyway leaves his builders free.</summary>
    [Theory]
    [InlineData(false, "ResearchFullscreen")]
    [InlineData(true, "Upgrade")]
    public void While_research_goes_on_the_next_step_is_another(bool isResearching, string action)
    {
        var standing = new PlayerStanding(
            [
                new("CommandCenter_0", "CommandCenter", 3), new("SteelYard_0", "SteelYard", 2), new("OilRefinery_0", "OilRefinery", 1),
                new("Armory_0", "Armory", 1, isResearching),
            ],
            AreBuildersBusy: false, PlayerLevel: 3, HasAlliance: false);
        var research = Rules.Tables.Objectives.ZoneMastery.First(step => step.Action == "ResearchFullscreen");
        var raise = Rules.Tables.Objectives.ZoneMastery.First(step =>
            step is { Action: "Upgrade", Target: "SteelYard" } && step.RecommendedOrder > research.RecommendedOrder);
        // Only the research step and a later upgrade are left. If the Armory is busy, the guide
        // must go on to the upgrade, though research comes earlier in the recommended order.
        var claimed = Rules.Tables.Objectives.ZoneMastery.Where(step => step != research && step != raise).Select(step => step.Name).ToHashSet();
        Assert.Equal(action, new Guide(Rules.Tables, standing, _ => 0, claimed.Contains).FindNextStep()!.Action);
    }

    [Fact]
    public void Whoever_wants_no_alliance_is_led_on_without_its_embassy()
    {
        var standing = new PlayerStanding(
            [new("CommandCenter_0", "CommandCenter", 5), new("SteelYard_0", "SteelYard", 4)], AreBuildersBusy: false, PlayerLevel: 5, HasAlliance: false);
        var embassy = Rules.Tables.Objectives.ZoneMastery.Single(step => step is { Action: "Build", Target: "GuildsEmbassy" });
        // The embassy is all that is left of its category, so a guide that insisted on it would
        // never get beyond that category.
        var claimed = Rules.Tables.Objectives.ZoneMastery
            .Where(step => step.Category == embassy.Category && step != embassy).Select(step => step.Name).ToHashSet();
        Assert.NotEqual(embassy.Category, new Guide(Rules.Tables, standing, _ => 0, claimed.Contains).FindNextStep()!.Category);
    }

    [Fact]
    public async Task The_missions_of_a_day_can_be_done_pay_once_and_end_with_it()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        // Beginners have no period at all, not an empty one, until they have gained experience.
        Assert.Null((await ann.Look<DailyMissions>()).Period);
        await GainExperience(service);
        var today = (await ann.Look<DailyMissions>()).Period!;
        var all = Of(today).ToDictionary();
        // The ids become keys of a dictionary, so this also fails if one mission is handed out
        // twice in a day.
        Assert.True(all.Count >= 4);
        Assert.DoesNotContain(
            all.Keys,
            id => id.StartsWith("daily_train", StringComparison.Ordinal)
                || id.StartsWith("daily_research", StringComparison.Ordinal)
                || id.StartsWith("daily_help", StringComparison.Ordinal));
        Assert.Equal("nothing_to_claim", await ann.WhyNot(new CollectDailyCompletion()));

        var builds = all.Keys.Single(id => id.StartsWith("daily_build", StringComparison.Ordinal));
        Assert.Equal("nothing_to_claim", await ann.WhyNot(new CollectDailyMission(builds)));
        // No building can outgrow the command centre.
        var buildings = (await ann.Look<HomeBase>()).Buildings.Values.OrderByDescending(building => building.Type == "CommandCenter");
        // Each building is raised once, so the player needs at least as many as the mission
        // requires; otherwise the count below falls short.
        foreach (var building in buildings.Take(all[builds].Required))
            await Raise(ann, building.InstanceId);
        Assert.Equal(all[builds].Required, Of((await ann.Look<DailyMissions>()).Period!).ToDictionary()[builds].Current);
        Assert.NotEmpty((await ann.Run(new CollectDailyMission(builds))).Rewards!);
        Assert.Equal("already_claimed", await ann.WhyNot(new CollectDailyMission(builds)));

        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromDays(1));
        // The new day does not begin by itself: until RefreshDailyMissions runs, the old period
        // stands, with its claims, even after a new login.
        Assert.Equal("already_claimed", await ann.WhyNot(new CollectDailyMission(builds)));
        // Whoever logs in hears of the new day when his game asks for it, and so can be told that it is new.
        using var again = await Caller.LogIn(service.Address, "ann");
        Assert.Equal(today.Start, (await again.Look<DailyMissions>()).Period!.Start);
        await again.Run(new RefreshDailyMissions());
        var tomorrow = (await again.Look<DailyMissions>()).Period!;
        // The days join without a gap: one ends at the moment the next starts.
        Assert.Equal(today.NextStart, tomorrow.Start);
        Assert.All(Of(tomorrow), mission => Assert.Equal((0, false), (mission.Value.Current, mission.Value.IsClaimed)));
    }

    [Fact]
    public async Task What_was_earned_on_a_day_and_not_taken_comes_by_mail()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        await GainExperience(service);
        // Only this mission is fulfilled, and its reward is left uncollected on purpose.
        var builds = Of((await ann.Look<DailyMissions>()).Period!).Single(mission => mission.Key.StartsWith("daily_build", StringComparison.Ordinal));
        var buildings = (await ann.Look<HomeBase>()).Buildings.Values.OrderByDescending(building => building.Type == "CommandCenter");
        foreach (var building in buildings.Take(builds.Value.Required))
            await Raise(ann, building.InstanceId);
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromDays(1));
        await ann.Run(new RefreshDailyMissions());
        // The second refresh on the same day must not send the reward again.
        await ann.Run(new RefreshDailyMissions());
        var mails = (await ann.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail!.Select(mail => mail.Title).ToList();
        Assert.Single(mails, "single_mission_mail_rewards");
        // A single finished mission does not complete the day, so the reward for all of them must
        // not come.
        Assert.DoesNotContain("mission_completion_mail_rewards", mails);
    }

    [Fact]
    public async Task Whoever_takes_all_rewards_at_once_hears_what_each_is_for()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        // The high level fulfils several objectives at once, without the upgrades being played
        // through.
        await service.Give(new Reward("CommandCenter", 10, "level"));
        var crates = await ann.Run(new CollectAllObjectives());
        Assert.NotEmpty(crates);
        // A crate must name an objective that the tables know, so that the game can say what it
        // was for.
        Assert.All(crates, crate => Assert.NotNull(Rules.Tables.Objectives.Find(crate.ObjectiveKey ?? "")));
    }

    [Fact]
    public async Task A_lesson_once_heard_stays_heard_and_nobody_invents_one()
    {
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        await ann.Run(new CompleteTutorial("tutorial_main"));
        Assert.Equal("unknown_tutorial", await ann.WhyNot(new CompleteTutorial("tutorial_of_my_own")));
        // The refused lesson has left no trace among those heard.
        Assert.Equal(["tutorial_main"], (await ann.Look<HeardLessons>()).All!.Keys);
        await ann.Run(new CompleteTutorials());
        // Both sides are sorted, because only the set of lessons matters. The one heard before
        // must not get in the way of completing all.
        Assert.Equal(TutorialIds.All.Order(), (await ann.Look<HeardLessons>()).All!.Keys.Order());
    }

    /// <summary>A task whose count nobody raises could never be finished.</summary>
    [Fact]
    public void Whatever_objectives_and_missions_follow_is_counted()
    {
        // The names of the counters are read by reflection from the public static fields of Deeds,
        // so a new field is included by itself. They must all be strings, or the cast throws.
        // Battle wins and the level and number of each building type are composed, so they are
        // added by hand.
        var counted = typeof(Deeds).GetFields(BindingFlags.Public | BindingFlags.Static)
            .Select(deed => (string)deed.GetValue(null)!)
            .Concat([$"{OpenBattle.Camp}_win", $"{OpenBattle.Campaign}_win", $"{OpenBattle.Base}_win"])
            .Concat(Rules.Tables.Lod1.TuningBuildings.Keys.SelectMany(type => new[] { Deeds.LevelOf(type), Deeds.CountOf(type) }));
        var followed = Rules.Tables.Objectives.Values.Select(objective => objective.TrackingKey)
            .Concat(Rules.Tables.Missions.Values.Select(mission => mission.TrackingKey));
        // What remains are keys that some objective or mission follows and nothing counts; a
        // failure lists them.
        Assert.Empty(followed.Except(counted));
    }

    /// <summary>Beginners have enough to do without daily missions.</summary>
    static Task GainExperience(ServiceHost service) => service.Give(new Reward("GuildsEmbassy", 9, "level"));

    /// <summary>
    /// Works only for upgrades that take no more than five minutes. The clock stays moved
    /// afterwards, so raising three buildings costs a quarter of an hour of the day.
    /// </summary>
    async Task Raise(Caller player, string building)
    {
        await player.Run(new UpgradeBuilding(building));
        Clock.Set(Clock.GetUtcNow() + TimeSpan.FromMinutes(5));
        await player.Run(new CompleteBuilding(building));
    }

    /// <summary>
    /// Gives the step's name from the zone list, the same name that CollectObjective takes.
    /// </summary>
    static async Task<string> NextStep(Caller player) => (await player.Look<Advice>()).Next!.ZoneMastery;

    /// <summary>
    /// Joins the three groups of a day into one list; each must be present, since spreading null
    /// throws.
    /// </summary>
    static IEnumerable<KeyValuePair<string, DailyMissionState>> Of(DailyMissionPeriod period) => [.. period.First!, .. period.Second!, .. period.Third!];
}
