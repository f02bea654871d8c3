namespace Kelvarn.Content.Rules;

using Kelvarn.Definitions;

/// <summary>
/// A lesson, as the game reads it. Its steps are written in the order in which the player meets them:
/// <c>Say("lesson_oil"), PointAt(TutorialTargetType.Mine, ("PlotId", "OilRefinery_0"))</c>.
/// </summary>
static class Lesson
{
    /// <param name="state">The asset that tells how the game stands at its checkpoints.</param>
    /// <param name="requirements">All have to hold for it to begin by itself.</param>
    public static Rows Make(string name, string state, Rows[] requirements, Rows[] steps) => new Rows()
        .With("Name", name)
        .With("DataKey", state)
        .With("Version", "1")
        .With("Requirements", requirements)
        .With("Steps", steps);

    public static Rows Do(TutorialStepType step, params (string Name, object Value)[] arguments)
    {
        var args = new Rows();
        foreach (var (name, value) in arguments)
            args.Add(name, value);
        return new Rows().With("ActionName", step.ToString()).With("Args", args);
    }

    public static Rows Say(string dialogue) => Do(TutorialStepType.ShowDialog, ("Key", dialogue));

    /// <summary>An arrow at a part of the interface, by its tag or name.</summary>
    public static Rows PointAt(string part) =>
        PointAt(TutorialTargetType.UI, ("TargetElements", new[] { new Rows().With("Tag", part) }));

    public static Rows PointAt(TutorialTargetType target, params (string Name, object Value)[] arguments) =>
        Do(TutorialStepType.AwaitForInput, [("TargetType", target.ToString()), .. arguments]);

    public static Rows Await(string battleEvent, string? who = null) => who is null
        ? Do(TutorialStepType.AwaitForBattleEvent, ("EventName", battleEvent))
        : Do(TutorialStepType.AwaitForBattleEvent, ("EventName", battleEvent), ("EventTargetComponent", who));

    /// <summary>The step is passed over unless all of these hold: whoever begins anew has done a part of it already.</summary>
    public static Rows When(this Rows step, params Rows[] requirements) => step.With("Requirements", requirements);

    public static Rows InScene(params string[] names) => Require(TutorialRequirementName.SceneName, ("SceneName", names));

    public static Rows Has(string key, TutorialPlayerQuantityComparer comparer, int quantity = 0) =>
        Require(TutorialRequirementName.PlayerData, ("Key", key), ("Comparer", comparer.ToString()), ("Quantity", quantity));

    public static Rows IsSo(string key) => Has(key, TutorialPlayerQuantityComparer.Complete);

    public static Rows IsNotSo(string key) => Has(key, TutorialPlayerQuantityComparer.NotComplete);

    /// <summary>Questions that the game answers; one yes is enough.</summary>
    public static Rows Asks(params string[] questions) => Require(TutorialRequirementName.Custom, ("MethodNames", questions));

    public static Rows Chose(TutoriaSelectionRequirementType kind, string name) =>
        Require(TutorialRequirementName.PlayerSelection, ("SelectionType", kind.ToString()), ("ObjectName", name));

    static Rows Require(TutorialRequirementName name, params (string Name, object Value)[] arguments)
    {
        var args = new Rows();
        foreach (var (key, value) in arguments)
            args.Add(key, value);
        return new Rows().With("Name", name.ToString()).With("Args", args);
    }
}
