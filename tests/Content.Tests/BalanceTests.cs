/*
 * Simulates a player's base hour by hour and checks that the tuning tables keep him busy without
 * long waits. Play repeats one round: Next picks the cheapest work, Pass lets time bring
 * resources, Pay takes the price, and the finished level goes into plots and story. Follow does
 * the same under the orders of the Guide, while Study and Fight add further costs. All of them
 * change the same fields, so a run can't be repeated on one instance; xUnit creates a new one for
 * each test case. Times are kept in hours, but story holds minutes.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;

/// <summary>
/// The curve of the first hours, played by somebody who always builds what is cheapest. He may also fight, which costs him troops,
/// and research whatever he can pay for.
/// </summary>
public sealed class BalanceTests
{
    readonly Tables tables = TuningTests.Load();
    /// <summary>
    /// By plot id, only what has been built. A plot that isn't in here counts as level 0.
    /// </summary>
    readonly Dictionary<string, (string Building, int Level)> plots = [];
    /// <summary>
    /// What he has now, what he ever had or produced, and what he paid, each by resource.
    /// </summary>
    readonly Dictionary<string, double> stock, brought, spent;
    readonly List<(double Minute, string What)> story = [];
    /// <summary>
    /// The highest level begun in each research group. studiesEnd holds the hour at which each
    /// building is free for the next research.
    /// </summary>
    readonly Dictionary<string, int> studied = [];
    readonly Dictionary<string, double> studiesEnd = [];
    int fought;
    double waited, longestWait;

    public BalanceTests()
    {
        stock = new()
        {
            ["oil"] = tables.GameConfig.Get<int>(GameConfigKey.starting_oil),
            ["steel"] = tables.GameConfig.Get<int>(GameConfigKey.starting_steel),
            ["silver"] = tables.GameConfig.Get<int>(GameConfigKey.starting_silver),
        };
        // A copy, so that the two can part ways. What he starts with counts as brought, or the
        // share spent could exceed 1.
        brought = new(stock);
        spent = stock.Keys.ToDictionary(resource => resource, _ => 0.0);
        foreach (var plot in tables.Lod1.TuningBaseProgression.Values.Where(plot => plot.BuildingLevel > 0))
            plots[plot.PlotInstanceId] = (plot.BuildingType, plot.BuildingLevel);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_builds_the_cheapest_thing_has_command_centre_5_within_two_hours(bool fights)
    {
        Play(until: 120, fights: fights);
        var fifth = story.Find(each => each.What == "CommandCenter_5");
        // If the level was not reached, Find returns an empty entry with minute 0, which fails the
        // lower bound.
        Assert.True(fifth.Minute is > 20 and < 120, Story);
    }

    [Fact]
    public void The_first_ten_minutes_bring_something_new_every_minute()
    {
        Play(until: 10);
        Assert.True(story.Count >= 10, Story);
        // Start and end are added to the moments, so that a gap before the first or after the last
        // work counts too. Moments 0, 0.4, 1.3 give gaps of 0.4 and 0.9, which pass. Play leaves
        // out what ends after minute 10, so 10 stays the last one.
        Assert.True(story.Select(each => each.Minute).Prepend(0).Append(10).Order().ToArray() is var moments
            && moments.Zip(moments.Skip(1), (from, to) => to - from).Max() <= 1, Story);
    }

    /// <summary>He taps work done as soon as that is free, which leaves him less time to earn the next thing.</summary>
    [Theory]
    [InlineData(10, 0)]
    [InlineData(45, 10)]
    public void The_impatient_never_wait_long_until_they_can_pay(int until, double longest)
    {
        Play(until, isImpatient: true);
        Assert.True(longestWait * 60 <= longest, $"{longestWait * 60:0.0} minutes\n{Story}");
    }

    [Fact]
    public void Beginners_hardly_ever_wait_until_they_can_pay()
    {
        Play(until: double.MaxValue, untilCenter: 6);
        // The share of all hours spent waiting. Play stops right after it has noted level 6, so
        // the last entry tells the whole time.
        Assert.InRange(waited / (story[^1].Minute / 60), 0, 0.1);
    }

    /// <summary>Later there is seldom enough for everything, but always soon for the next thing.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(7, false)]
    [InlineData(90, false)]
    [InlineData(1, true)]
    [InlineData(7, true)]
    [InlineData(90, true)]
    public void Oil_steel_and_silver_are_all_needed_and_nobody_waits_for_days(int days, bool fights)
    {
        Play(until: days * 24 * 60, fights: fights);
        // At least half of each resource must find a use. Production that no longer fitted into
        // the stores is part of what was brought, so overflow lowers the share.
        Assert.All(spent, resource => Assert.InRange(resource.Value / brought[resource.Key], 0.5, 1));
        Assert.InRange(longestWait, 0, 72);
    }

    /// <summary>He builds and fights only as the objectives say, and takes what they bring.</summary>
    [Fact]
    public void Whoever_follows_the_objectives_is_never_without_one_and_has_command_centre_5_nearly_as_soon_as_whoever_builds_the_cheapest()
    {
        // Another instance, because both runs start from the first minute and change their own
        // stock and plots.
        var builder = new BalanceTests();
        builder.Play(until: 120);
        Follow();
        var fifth = story.Find(each => each.What == "CommandCenter_5").Minute;
        // A level 5 that never came would have minute 0 and fail at the lower bound.
        Assert.InRange(fifth, 10, 1.5 * builder.story.Find(each => each.What == "CommandCenter_5").Minute);
        Assert.Equal(30, plots["CommandCenter_0"].Level);
        // From its seventh level on that costs what a base brings in hours: by then he was led to build the second ones, too.
        Assert.All(
            ["OilRefinery_1", "SteelMill_1", "SilverMine_1"],
            second => Assert.InRange(story.FindIndex(each => each.What == second), 0, story.FindIndex(each => each.What == "CommandCenter_7")));
    }

    [Fact]
    public void No_level_of_the_command_centre_costs_more_than_six_times_the_one_before()
    {
        // Levels 2 to 30. Zipped with itself one further on, the list gives the pairs 2 and 3 up
        // to 29 and 30. A resource that the level before didn't cost throws at the lookup, so none
        // may join later.
        var prices = Enumerable.Range(2, 29)
            .Select(level => tables.Lod1.GetTuningBuildingLevel($"CommandCenter_{level}")!.CostUpgradeRecipe)
            .Select(recipe => tables.Recipes.Get(recipe)!.Input.ToDictionary(part => part.Id, part => (double)part.Count)).ToList();
        Assert.All(prices.Zip(prices.Skip(1)), pair => Assert.All(pair.Second, part => Assert.InRange(part.Value / pair.First[part.Key], 1, 6)));
    }

    [Fact]
    public void Each_level_of_the_command_centre_brings_a_troop_a_place_in_training_or_a_research_that_changes_how_one_fights()
    {
        var levels = tables.Lod1.TuningBuildingLevels.Values;
        // Collects the levels at which something new comes: plots for buildings with a faction,
        // longer training queues, and research for troops, heroes or battles. The level of any
        // building is taken for that of the command centre. Except then leaves the levels from 2
        // to 30 that bring nothing.
        var news = tables.Lod1.TuningBaseProgression.Values
            .Where(plot => tables.Lod1.GetTuningBuilding(plot.BuildingType)?.Faction.Length > 0)
            .Select(plot => plot.CommandCenterLevelRequired)
            .Concat(levels.Where(HasMoreSlots).Select(level => level.Level))
            .Concat(tables.Research.Values
                .Where(research => tables.ResearchBonuses.Get(research.BonusType)?.Type is "Troop" or "Hero" or "Battle")
                .Select(research => research.BuildingLevelRequired))
            .ToHashSet();
        Assert.Empty(Enumerable.Range(2, 29).Except(news));

        // A level without one before it, such as the first, brings no additional slots by this
        // measure.
        bool HasMoreSlots(TuningBuildingLevel level) =>
            tables.Lod1.GetTuningBuildingLevel(level.TuningBuildingKey, level.Level - 1) is { } before
            && level.TroopTrainingQueueCapacity > before.TroopTrainingQueueCapacity;
    }

    [Fact]
    public void Everything_can_be_reached_and_grows_smoothly_to_weeks()
    {
        foreach (var level in tables.Lod1.TuningBuildingLevels.Values)
        {
            if (level.BuildingRequired.Length > 0)
                Assert.NotNull(tables.Lod1.GetTuningBuildingLevel(level.BuildingRequired));
            var next = tables.Lod1.GetTuningBuildingLevel(level.TuningBuildingKey, level.Level + 1);
            // What stands only in battles is never raised.
            if (next is not null && level is { Level: >= 4, UpgradeSeconds: > 0 })
                Assert.InRange((double)next.UpgradeSeconds / level.UpgradeSeconds, 1.05, 3.2);
        }
        // Without a time limit this ends when Next finds nothing more. It must come before the
        // check of the research costs, which measures them against the stores of the finished
        // base.
        Play(until: double.MaxValue);
        Assert.All(tables.Lod1.TuningBaseProgression.Keys, plot => Assert.Equal(30, plots.GetValueOrDefault(plot).Level));
        Assert.All(tables.Research.Values, research =>
        {
            Assert.NotNull(tables.Lod1.GetTuningBuildingLevel(research.BuildingRequired));
            Assert.All(
                research.GetResearchCost(tables),
                part => Assert.True(part.Count <= Capacity(part.ItemName), research.Key));
        });
        Assert.InRange(tables.Lod1.GetTuningBuildingLevel("CommandCenter_30")!.UpgradeSeconds, 14 * 86_400, 35 * 86_400);
    }

    string Story => string.Join("\n", story.Select(each => $"{each.Minute:0.0} {each.What}"));

    /// <summary>
    /// Only one work goes on at a time. The default of untilCenter lies above level 30, the last
    /// that these tests expect, and so sets no limit.
    /// </summary>
    void Play(double until, bool isImpatient = false, bool fights = false, int untilCenter = 31)
    {
        const int secondsToTap = 10;
        var free = isImpatient ? tables.GameConfig.Get<int>(GameConfigKey.free_instant_complete_time) * 60 : 0;
        var hours = 0.0;
        // The choice depends on levels, prices and stores, not on the stock, so the studies and
        // fights below can't make it invalid. They can only lengthen the wait.
        while (Next() is { } next)
        {
            if (fights)
            {
                Study(hours);
                Fight(hours);
            }
            var cost = tables.Recipes.Get(next.Level.CostUpgradeRecipe)!.Input;
            // He waits until he can pay, while the works go on.
            var wait = cost.Max(part => Math.Max(0, (part.Count - stock[part.Id]) / PerHour(part.Id)));
            // Were 300 seconds free, a work of 420 would take the impatient 120, and one of 200
            // the 10 seconds of a tap.
            var seconds = isImpatient ? Math.Max(secondsToTap, next.Level.UpgradeSeconds - free) : next.Level.UpgradeSeconds;
            var work = seconds / 3600.0;
            // The wait has to pass before he pays, and the work before plots changes: until it is
            // done, the base produces as it did.
            Pass(wait);
            Pay(cost.Select(part => (part.Id, part.Count)));
            waited += wait;
            longestWait = Math.Max(longestWait, wait);
            Pass(work);
            hours += wait + work;
            // A work that ends too late is neither built nor told, but its wait has already been
            // counted.
            if (hours * 60 > until)
                return;
            plots[next.Plot] = (next.Level.TuningBuildingKey, next.Level.Level);
            story.Add((hours * 60, next.Level.Key));
            if (plots["CommandCenter_0"].Level == untilCenter)
                return;
        }
    }

    /// <summary>Does what the guide says until nothing is left. What isn't building takes him two minutes each time.</summary>
    void Follow()
    {
        const double deed = 2 / 60.0;
        // The counters that the guide reads by tracking key. Those of buildings are set anew from
        // plots in each round, the others grow with his deeds.
        var counts = new Dictionary<string, int>();
        HashSet<string> claimed = [];
        var hours = 0.0;
        (string Plot, TuningBuildingLevel Level, double End)? work = null;
        while (true)
        {
            PlayerStanding standing = new(
                [.. plots.Select(plot => new StandingBuilding(plot.Key, plot.Value.Building, plot.Value.Level))], work is not null,
                plots["CommandCenter_0"].Level, HasAlliance: true);
            foreach (var (building, level) in standing.SharedLevels)
            {
                counts[$"building_{building}"] = level;
                counts[$"count_{building}"] = plots.Values.Count(plot => plot.Building == building);
            }
            var guide = new Guide(tables, standing, counter => counts.GetValueOrDefault(counter), claimed.Contains);
            if (guide.FindNextStep() is not { } next)
            {
                // The guide may only fall silent when all objectives are claimed. Otherwise he
                // would be stuck without one.
                Assert.Equal(tables.Objectives.Count, claimed.Count);
                return;
            }
            if (guide.IsReached(next))
            {
                // Claiming takes no time. Rewards may lift the stock above the stores, and only
                // the three resources of the simulation are taken from them.
                claimed.Add(next.Name);
                foreach (var part in tables.Recipes.Get(next.Reward)!.Output.Where(part => stock.ContainsKey(part.Id)))
                    stock[part.Id] += part.Count;
            }
            else if (work is { } going && TaskRules.GetReadiness(tables, next.Action, next.Target, standing) == Readiness.Soon)
            {
                // The step becomes possible when the work under way is done, so he waits exactly
                // that long.
                Spend(going.End - hours);
            }
            else if (next.Action is "Build" or "Upgrade")
            {
                // To build, he takes the first empty plot whose id begins with the building's
                // name, as OilRefinery_1 does for OilRefinery. To upgrade, he takes the lowest
                // building of that kind.
                var (plot, level) = next.Action == "Build"
                    ? (tables.Lod1.TuningBaseProgression.Keys.First(plot => plot.Split('_')[0] == next.Target && !plots.ContainsKey(plot)), 0)
                    : plots.Where(each => each.Value.Building == next.Target).Select(each => (each.Key, each.Value.Level)).MinBy(each => each.Level);
                var raised = tables.Lod1.GetTuningBuildingLevel(tables.Lod1.TuningBaseProgression[plot].BuildingType, level + 1)!;
                var cost = tables.Recipes.Get(raised.CostUpgradeRecipe)!.Input;
                // A price above the stores could never be saved up, unless rewards have already
                // brought that much.
                Assert.All(
                    cost,
                    part => Assert.True(
                        part.Count <= Math.Max(Capacity(part.Id), stock[part.Id]),
                        $"{next.Name} costs more {part.Id} than he can keep"));
                Spend(cost.Max(part => Math.Max(0, (part.Count - stock[part.Id]) / PerHour(part.Id))));
                Pay(cost.Select(part => (part.Id, part.Count)));
                work = (plot, raised, hours + raised.UpgradeSeconds / 3600.0);
            }
            else
            {
                Spend(deed);
                // The counter of collected resources follows all that was brought so far, the
                // starting stock included. Any other rises by one for each deed.
                counts[next.TrackingKey] = next.TrackingKey == "resources_collected" ? (int)brought.Values.Sum()
                    : counts.GetValueOrDefault(next.TrackingKey) + 1;
            }
        }

        void Spend(double time)
        {
            Pass(time);
            hours += time;
            // The small tolerance is for rounding: hours plus the rest of the time may fall a hair
            // short of the end, and the work would stay open. The story gets the end itself, since
            // the time spent may reach beyond it.
            if (work is not var (plot, level, end) || end > hours + 1e-9)
                return;
            plots[plot] = (level.TuningBuildingKey, level.Level);
            story.Add((end * 60, level.Key));
            work = null;
        }
    }

    /// <summary>Every building that can begins the cheapest research that it has, if he can pay for it at once.</summary>
    void Study(double hours)
    {
        var highest = Highest();
        foreach (var trees in tables.ResearchTrees.ByBuilding.All.Where(trees => highest.GetValueOrDefault(trees.Key) > 0))
        {
            if (studiesEnd.GetValueOrDefault(trees.Key) > hours)
                continue;
            // The next level of each group, the first if nothing was studied; Find yields null
            // after the last. A slot that depends on another asks whether that one's group was
            // studied.
            var open = from tree in trees.Value
                       from slot in tree.Slots.Values
                       let next = tables.Research.Find($"{slot.researchGroup}_{studied.GetValueOrDefault(slot.researchGroup) + 1}")
                       where next is not null && ResearchRules.IsOpen(
                           tables, next, tree, slot, highest, id => studied.ContainsKey(tree.Slots[id].researchGroup))
                       let cost = next.GetResearchCost(tables)
                       orderby cost.Sum(part => part.Count)
                       select (next, cost);
            // Without any open research the entry is empty and its first part null, so the pattern
            // fails. If the cheapest is too dear, he tries no other.
            if (open.FirstOrDefault() is not ({ } research, var price) || price.Any(part => stock[part.ItemName] < part.Count))
                continue;
            Pay(price.Select(part => (part.ItemName, part.Count)));
            // Counts as studied from its beginning, but keeps the building busy until its end.
            studied[research.ResearchGroup] = research.ResearchLevel;
            studiesEnd[trees.Key] = hours + research.ResearchMilliseconds / 3_600_000.0;
        }
    }

    /// <summary>He fights every quarter of an hour at first and a dozen times a day later, and loses his three troops each time.</summary>
    void Fight(double hours)
    {
        var level = plots.Values
            .Where(each => tables.Lod1.GetTuningBuilding(each.Building)?.Faction.Length > 0)
            .Select(each => each.Level)
            .DefaultIfEmpty()
            .Max();
        // Both limits meet after about 2.3 hours: at hour 2 he has fought 8 battles, at hour 24
        // 20, at hour 48 32. The field fought outlasts the call, so battles that fell due during a
        // long work are made up for here.
        for (var battles = (int)Math.Min(hours * 4, 8 + hours / 2); fought < battles && level > 0; fought++)
        {
            foreach (var troop in new[] { "Rifleman", "Raider", "Thunderer" })
                Pay(tables.Troops.Get(troop)!.GetTrainingCost(tables, level, 1, new Dictionary<string, float>())
                    .Select(part => (part.ItemName, part.Count)));
        }
    }

    /// <summary>
    /// Doesn't look whether the stock suffices. After fights it may fall below zero, and the next
    /// wait in Play then covers the debt as well.
    /// </summary>
    void Pay(IEnumerable<(string Resource, long Count)> cost)
    {
        foreach (var (resource, count) in cost)
        {
            stock[resource] -= count;
            spent[resource] += count;
        }
    }

    Dictionary<string, int> Highest() => plots.Values
        .GroupBy(each => each.Building)
        .ToDictionary(group => group.Key, group => group.Max(each => each.Level));

    (string Plot, TuningBuildingLevel Level)? Next()
    {
        var highest = Highest();
        // Prices that exceed the stores are left out, as no waiting would ever pay them. The sum
        // of all parts decides what is cheapest, one oil weighing as much as one silver. The cast
        // makes FirstOrDefault return null when nothing is left, which ends Play, instead of an
        // entry with empty parts.
        return tables.Lod1.TuningBaseProgression.Values
            .Select(plot => (plot, Level: plots.GetValueOrDefault(plot.PlotInstanceId).Level))
            .Where(
                each => tables.Lod1.IsUpgradable(
                    each.plot.BuildingType, each.Level, each.plot.PlotInstanceId, highest,
                    highest.GetValueOrDefault("CommandCenter")))
            .Select(each => (
                each.plot.PlotInstanceId,
                Next: tables.Lod1.GetTuningBuildingLevel(each.plot.BuildingType, each.Level + 1)!))
            .Where(each => tables.Recipes.Get(each.Next.CostUpgradeRecipe)!.Input.All(part => part.Count <= Capacity(part.Id)))
            .OrderBy(each => tables.Recipes.Get(each.Next.CostUpgradeRecipe)!.Input.Sum(part => part.Count))
            .Select(each => ((string, TuningBuildingLevel)?)each)
            .FirstOrDefault();
    }

    void Pass(double hours)
    {
        foreach (var resource in stock.Keys.ToArray())
        {
            brought[resource] += PerHour(resource) * hours;
            // Full stores stop production but take nothing away. With room for 1000, a stock of
            // 900 that gains 300 ends at 1000, while 1200 from a reward stays 1200.
            var most = Math.Max(stock[resource], Capacity(resource));
            stock[resource] = Math.Min(most, stock[resource] + PerHour(resource) * hours);
        }
    }

    IEnumerable<TuningBuildingLevel> Standing =>
        plots.Values.Select(each => tables.Lod1.GetTuningBuildingLevel(each.Building, each.Level)!);

    /// <summary>
    /// Every name but oil and steel is read as silver, here and in Capacity, so a new resource
    /// needs its own case in both.
    /// </summary>
    double PerHour(string resource) => Standing.Sum(level => resource switch
    {
        "oil" => level.OilPerHour,
        "steel" => level.SteelPerHour,
        _ => level.SilverPerHour,
    });

    double Capacity(string resource) => Standing.Sum(level => resource switch
    {
        "oil" => level.OilCapacity,
        "steel" => level.SteelCapacity,
        _ => level.SilverCapacity,
    });
}
