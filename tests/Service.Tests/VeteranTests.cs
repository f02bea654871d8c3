/*
 * Checks that a player who owns more than today's rules allow keeps it and can go on playing. A
 * first service creates the player and ends; Age then writes the old possessions straight into the
 * world file, and a second service has to accept them. The test follows them through upgrades,
 * special ops, training and a battle. The order matters, since Age may only work on the file while
 * no service runs, and later steps count on what earlier ones left.
 */
namespace Kelvarn.Tests;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Heroes;
using Kelvarn.Player;
using Kelvarn.Service;
using Kelvarn.Service.Storage;

/// <summary>Players from the time when levels asked for less, buildings opened earlier, and there was more room for troops and goods.</summary>
public class VeteranTests : ServiceFixture
{
    const string Troop = "Rifleman_8_2";
    /// <summary>
    /// OldExperience has to stay below what the tables ask for Level, and Troops at or above the
    /// room in the camps, or the test would no longer show anybody ahead of the rules.
    /// </summary>
    const int Level = 24, OldExperience = 100_000, Troops = 90, Oil = 90_000_000;

    public VeteranTests() => Rules = Rules.Load(Folder);

    [Fact]
    public async Task Whoever_is_ahead_of_the_rules_keeps_what_he_has_and_can_use_it()
    {
        long player;
        await using (var before = await Start())
        {
            using var beginner = await Caller.LogIn(before.Address, "ann");
            player = beginner.Key;
        }
        // The first service has ended here, so its world file is free to be opened.
        var old = Age(player);

        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        var floor = Rules.Tables.ExperienceLevels.GetExperienceLevelRequired(Level - 1, ExperienceLevelDefinition.Player);
        // Makes sure that the loaded tables do ask for more than the player has.
        Assert.True(floor > OldExperience);
        // The level stays and the experience is lifted to the least that it needs; the other way
        // round he would lose levels.
        Assert.Equal(new Progress(Level, floor), await ann.Look<Progress>());
        var home = await ann.Look<HomeBase>();
        Assert.All(old.Buildings, building => Assert.Equal(building.Value, home.Buildings[building.Key]));
        Assert.Equal(Troops, (await ann.Look<HiredTroops>()).Troops[Troop]);

        // What was being raised is finished, though it couldn't be begun any more.
        var raised = Assert.Single(old.Upgrades).Key;
        await ann.Run(new CompleteBuilding(raised));
        Assert.Equal(old.Buildings[raised].Level + 1, (await ann.Look<HomeBase>()).Buildings[raised].Level);
        // Finishing brings the building from 8 to 9, and from there the rules allow no further
        // step.
        Assert.Equal("not_upgradable", await ann.WhyNot(new UpgradeBuilding(raised)));
        await ann.Run(new ReRollSpecialOps());
        Assert.NotEmpty((await ann.Look<SpecialOpsOffer>()).Set!.Troops);

        Assert.Equal(Oil, (await ann.Look<OilStock>()).Oil);

        // There is room for more only when enough of them are gone.
        var camp = home.Buildings.Values.First(building => building.Type == "NewMilitiaComplex").InstanceId;
        Assert.Equal("troops_full", await ann.WhyNot(new TrainTroop("Rifleman", 1, camp, IsInTutorial: false)));
        var hero = (await ann.Look<HeroCamp>()).Heroes.Keys.First();
        // Each platoon takes a single soldier out of the 90.
        var platoons = new Dictionary<string, SentPlatoon> { ["slot_2"] = new(Troop, 1), ["slot_3"] = new(Troop, 1) };
        var offence = new InstantOffence("1", "map_0", 0, 0, new Dictionary<string, string> { ["slot_0"] = hero }, platoons);
        Assert.Equal(SettledBattle.Win, (await ann.Run(new SettleMissionAtOnce(offence, 0, "campaign_1_1"))).Result);
        // Both soldiers are lost though the battle is won, and the remaining 88 are not cut down
        // to the room there is.
        Assert.Equal(Troops - 2, (await ann.Look<HiredTroops>()).Troops[Troop]);
        var progress = await ann.Look<Progress>();
        Assert.Equal(Level, progress.Level);
        // The win must add to the lifted experience. Had the old 100000 been kept, the gain might
        // vanish below the floor.
        Assert.True(progress.Experience > floor);
    }

    /// <summary>Gives a player what he could have when his world was made.</summary>
    HomeBase Age(long key)
    {
        // Single fails unless there is exactly one world file, so a test can't change the wrong
        // one.
        using var world = new WorldFile(Directory.GetFiles(Folder, "world.db", SearchOption.AllDirectories).Single(), Clock).Open();
        var player = new Properties(world, $"player {key}");
        // The command center is taken out because the loop adds one under its own key, and the
        // player would otherwise have two.
        var buildings = player.Get<HomeBase>().Buildings.Values.Where(building => building.Type != "CommandCenter")
            .ToDictionary(building => building.InstanceId);
        foreach (var (type, level) in new[]
        {
            ("CommandCenter", 9), ("NewMilitiaComplex", 8), ("StrategicCommand", 8), ("OperationsCenter", 8), ("SpecialOpsAgency", 7),
            ("ExcavationCommand", 1),
        })
        {
            // Takes the first plot that the tables name for this type, and fails if they have
            // none.
            var plot = Rules.Tables.Lod1.TuningBaseProgression.Values.First(plot => plot.BuildingType == type).PlotInstanceId;
            buildings[type] = new Building(type, type, level, plot);
        }
        var yesterday = Clock.GetUtcNow().AddDays(-1).ToUnixTimeMilliseconds();
        var home = player.Get<HomeBase>() with
        {
            Buildings = buildings,
            Upgrades = new Dictionary<string, BuildingUpgrade>
            {
                ["OperationsCenter"] = new(TimedState.Begin("OperationsCenter", "Upgrading", yesterday, 1)),
            },
        };
        player.Set(home);
        player.SetNumber("inv_oil", Oil);
        player.Set(new Progress(Level, OldExperience));
        player.Set(player.Get<HiredTroops>() with { Troops = new Dictionary<string, int> { [Troop] = Troops } });
        // Has to come before the file is closed at the end of the method, so that the next service
        // finds the changes.
        world.Commit();
        return home;
    }
}
