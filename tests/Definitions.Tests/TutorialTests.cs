/*
 * Checks how tutorial lessons, their requirements and their checkpoints are read from tuning
 * assets. Lesson wraps steps into a single lesson and loads it, and Others fills the remaining
 * lesson assets with empty lists, so a test writes only what it is about. Both go through Loaded,
 * which runs the load tasks and passes over a table whose asset can't be opened. The checkpoint
 * test also supplies the asset that its lesson names as DataKey.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.MapTypes;
using static Tuning;

public class TutorialTests
{
    [Fact]
    public void A_lesson_is_read_step_by_step_without_its_remarks()
    {
        // Four steps go in and three come out: the one with a Comment is dropped, even though the
        // comment is null and an action stands beside it.
        var lesson = Lesson(
            Map(("ActionName", "GoToScene"), ("Args", Map(("SceneName", "LOD1Scene")))),
            Map(("Comment", null), ("ActionName", "ShowDialog")),
            Map(("ActionName", "showdialog"), ("StepDescription", "A slip")),
            Map(("ActionName", "AwaitForBattleEvent"), ("Args", Map(("EventTargetComponent", ""), ("TargetElements", new[]
            {
                Map(("Tag", "Attack")), Map(("Index", 2)),
            })))));

        // "showdialog" differs from ShowDialog only in case, yet it becomes None and keeps its
        // place in the lesson.
        Assert.Equal(
            [TutorialStepType.GoToScene, TutorialStepType.None, TutorialStepType.AwaitForBattleEvent],
            lesson.Steps.Select(step => step.ActionName));
        var (first, last) = (lesson.Steps[0].Args, lesson.Steps[2].Args);
        // Only SceneName was written; 256 and "Closed" are defaults.
        Assert.Equal(("LOD1Scene", 256, "Closed"), (first.SceneName, first.PointerWidth, first.PointerType));
        // Nobody in particular is something else than nobody.
        Assert.Null(first.EventTargetComponent);
        Assert.Equal("", last.EventTargetComponent);
        // The element with an Index but no Tag is left out.
        Assert.Equal([new TargetElement("Attack")], last.TargetElements);
    }

    /// <summary>
    /// A name that isn't matched, such as "building" in lower case, falls back to Tile, while a
    /// missing one means UI.
    /// </summary>
    [Theory]
    [InlineData("Tile", TutorialTargetType.Tile)]
    [InlineData("building", TutorialTargetType.Tile)]
    [InlineData("Building", TutorialTargetType.Building)]
    [InlineData(null, TutorialTargetType.UI)]
    public void What_an_arrow_points_at_is_spelled_exactly(string? written, TutorialTargetType target) => Assert.Equal(
        target,
        Lesson(Map(("ActionName", "AwaitForInput"), ("Args", written is null ? Map() : Map(("TargetType", written))))).Steps[0].Args.TargetType);

    /// <summary>
    /// The quantity is 3 throughout. An empty comparer takes 3 but not 4, and "Complete" refuses
    /// even the equal number.
    /// </summary>
    [Theory]
    [InlineData("GreaterThan", 3, false)]
    [InlineData("GreaterOrEqualsThan", 3, true)]
    [InlineData("", 3, true)]
    [InlineData("", 4, false)]
    [InlineData("Complete", 3, false)]
    public void A_number_is_compared_as_the_lesson_says(string comparer, int value, bool fits)
    {
        var step = Map(("Requirements", new[] { Map(("Name", "PlayerData"), ("Args", Map(("Comparer", comparer), ("Quantity", 3)))) }));
        Assert.Equal(fits, Lesson(step).Steps[0].Requirements[0].Args.Fits(value));
    }

    [Fact]
    public void Of_two_lessons_with_one_name_the_first_counts_unless_they_stand_together()
    {
        var twice = new[] { Map(("Name", "main"), ("Version", "1")) };
        (string, object?) other = ("contextual_tutorial_campaigns", new[] { Map(("Name", "main"), ("Version", "2")), Map(("Name", "other")) });
        // Others begins with the second lesson asset, which is given here by hand, hence the Skip.
        var lessons = Loaded([("tutorial_main", twice), other, .. Others.Skip(1)]).Tutorials;
        Assert.Equal(["main", "other"], lessons.All.Select(lesson => lesson.Name));
        Assert.Equal("1", lessons.Find("main")!.Version);
        Assert.Null(lessons.Find(""));
        // The same name twice within one asset throws, whereas across two assets the later lesson
        // was passed over in silence.
        Assert.Throws<ArgumentException>(() =>
            new Tables().Tutorials.Load(Package([("tutorial_main", new[] { twice[0], twice[0] }), .. Others]), new Tables()));
    }

    [Fact]
    public void A_checkpoint_tells_only_what_it_changes()
    {
        var tables = Loaded([("tutorial_main", new[] { Map(("Name", "main"), ("DataKey", "state")) }), .. Others, ("state", Map(
            ("Checkpoints", Map(("start", Map(
                ("PlayerExperience", Map(("Experience", 500))),
                ("UncoveredRegions", Map(("Regions", new[] { Map(("X", 2)) }))),
                ("FogScouts", Map(("Scouts", new[] { Map(("ScoutId", "0"), ("State", Map(("Name", "scouting"), ("Duration", 5)))) }))),
                ("BattleTroops", Map(("FrontTroops", new[] { Map(("type", "Rifleman"), ("level", 2)), Map(("Type", "Raider")) }))))),
                ("odd", 5)))))]);
        var state = tables.TutorialStates.Find("state", "start")!;
        // Level wasn't written and reads as 1. In the same way the missing Y of the region below
        // reads as 0.
        Assert.Equal((500, 1), (state.Experience, state.Level));
        Assert.Equal([new Coord(2, 0)], state.UncoveredRegions);
        Assert.Equal([new TutorialScout("0", false, 0, 0, 5)], state.Scouts);
        // The key is read from "type" in lower case, so the troop written with "Type" stays in the
        // list with an empty key.
        Assert.Equal(["Rifleman", ""], state.BattleTroops.FrontTroops.Select(troop => troop.Key));
        Assert.Empty(state.Buildings);
        // "odd" holds a number instead of a map and still gives a state that changes nothing; only
        // a name that isn't there gives null.
        Assert.Empty(tables.TutorialStates.Find("state", "odd")!.Heroes);
        Assert.Null(tables.TutorialStates.Find("state", "end"));
    }

    /// <summary>
    /// A missing asset throws FileNotFoundException, which Loaded swallows, so a load cut short by
    /// one would go unnoticed here.
    /// </summary>
    static (string, object?)[] Others => [.. TutorialIds.Assets.Skip(1).Select(asset => (asset, (object?)Array.Empty<object>()))];

    static TuningTutorial Lesson(params object[] steps) => Loaded([("tutorial_main", new[]
    {
        Map(("Name", "main"), ("Steps", steps)),
    }), .. Others]).Tutorials.All[0];
}
