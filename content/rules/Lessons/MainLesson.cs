namespace Kelvarn.Content.Rules;

using Kelvarn.Definitions;
using static Lesson;

/// <summary>
/// The first five minutes: a name, a harvest, a better command centre, and the raiders at the gate. Whatever the player has done
/// already when he begins again is passed over.
/// </summary>
static class MainLesson
{
    public const string Name = "tutorial_main", State = "tutorial_main_state";

    const string FirstMission = "campaign_1_1", Hall = "CommandCenter", HallPlot = "CommandCenter_0", Base = "LOD1Scene", Map = "LOD2Scene";

    /// <summary>Troops that every player has from the start.</summary>
    static readonly Troop[] troops = [.. Troop.All.Where(troop => troop.IsStarter)];

    static Rows IsLow => Has(Hall, TutorialPlayerQuantityComparer.Equals, 1);

    static Rows IsRaised => IsSo($"{HallPlot}_Upgrading");

    static Rows IsOpen => IsNotSo(FirstMission);

    public static object Make() => new[]
    {
        Lesson.Make(Name, State, [InScene(Base, Map), IsNotSo(Name)],
        [
            Do(TutorialStepType.GoToScene, ("SceneName", Base)),
            Do(TutorialStepType.BlockUserInput),
            Reach("welcome", 1),
            Say("lesson_welcome").When(Asks("nameless")),

            Say("lesson_name").When(Asks("nameless")),
            Do(TutorialStepType.UnlockUserInput),
            Do(TutorialStepType.ShowPopup, ("PopupName", "ChangeName")),
            Do(TutorialStepType.AwaitForExclusiveWindowMode),
            Say("lesson_envelope").When(IsLow, Asks("named"), Asks("oil_waits")),

            Say("lesson_oil").When(IsLow, Asks("oil_waits")),
            PointAt(TutorialTargetType.Mine, ("PlotId", "OilRefinery_0")).When(IsLow, Asks("oil_waits")),
            Reach("harvest", 2),

            Do(TutorialStepType.GoToBuilding, ("PlotId", HallPlot)).When(IsLow),
            Say("lesson_rain").When(IsLow, IsNotSo($"{HallPlot}_Upgrading")),
            PointAt(TutorialTargetType.Building, ("PlotId", HallPlot)).When(IsLow, IsNotSo($"{HallPlot}_Upgrading")),
            PointAt("upgrade").When(IsLow, IsNotSo($"{HallPlot}_Upgrading")),
            PointAt("Begin").When(IsLow, IsNotSo($"{HallPlot}_Upgrading")),
            Do(TutorialStepType.AwaitForTime, ("AwaitTimeSeconds", 1f)).When(IsLow),
            Say("lesson_nearly").When(IsRaised, Asks("builders_busy")),
            PointAt(TutorialTargetType.UI3D, ("ContentTag", "ProgressBarController")).When(IsRaised, Asks("builders_busy")),
            Do(TutorialStepType.AwaitForTime, ("AwaitTimeSeconds", 1f)).When(IsRaised, Asks("builders_busy")),
            // Whoever listened for long finds it done, and takes it with a tap.
            PointAt(TutorialTargetType.Building, ("PlotId", HallPlot)).When(IsRaised),
            Reach("upgrade", 3),

            // What is new is looked at before somebody speaks of something else.
            Do(TutorialStepType.AwaitForTime, ("AwaitTimeSeconds", 2f)).When(IsOpen, InScene(Base)),
            Say("lesson_smoke").When(IsOpen),
            PointAt("MapBase").When(IsOpen, InScene(Base)),
            Do(TutorialStepType.AwaitForSceneChange, ("SceneName", Map)).When(IsOpen),
            Do(TutorialStepType.GoToTile, ("TileName", FirstMission)).When(IsOpen),
            Do(TutorialStepType.AwaitForTime, ("AwaitTimeSeconds", 1f)).When(IsOpen),
            Say("lesson_jeeps").When(IsOpen),
            Reach("battle", 4),
            PointAt(TutorialTargetType.Tile).When(IsOpen),
            PointAt("Attack").When(IsOpen),
            Do(TutorialStepType.UnlockUserInput),
            Do(TutorialStepType.AwaitForSceneChange, ("SceneName", "Battle_B")).When(IsOpen),

            Await("SpecialAbilityReady", "slot_0"),
            .. Explain("lesson_shield", "Hero-Anvil"),
            // His shield is seen before somebody else speaks.
            Do(TutorialStepType.AwaitForTime, ("AwaitTimeSeconds", 2f)).When(Asks("fighting")),
            Await("SpecialAbilityReady", "slot_1"),
            .. Explain("lesson_shots", "Hero-Sparrow"),
            Do(TutorialStepType.ShowTutorialHint, ("TutorialHintKey", Lessons.TapEnemies)).When(Asks("fighting")),
            // He enjoys his first victory: what it brings is counted up before anybody tells him to go on.
            Await("BattledResults"),
            Do(TutorialStepType.AwaitForTime, ("AwaitTimeSeconds", 5f)).When(InScene("Battle_B")),
            PointAt(TutorialTargetType.UI, ("TargetElements", new[] { new Rows().With("Tag", "TravelHome") }), ("PointerType", TutorialStep.OPEN_TYPE))
                .When(InScene("Battle_B")),
            Do(TutorialStepType.AwaitForSceneChange, ("SceneName", Map)).When(InScene("Battle_B")),

            // Nobody leaves the gate to the raiders.
            Do(TutorialStepType.LinkedTutorial, ("LinkedTutorialName", Name)).When(IsOpen),
            Say("lesson_won").When(IsSo(FirstMission)),
            // He has seen his squads come home, and takes them in himself.
            Do(TutorialStepType.CallAction, ("ActiontId", "enabled_claim_all")).When(IsSo(FirstMission)),
            Do(TutorialStepType.CallAction, ("ActiontId", Name)).When(IsSo(FirstMission)),
        ]),
    };

    /// <summary>With whom the player fights at the gate.</summary>
    public static object MakeState() => new Rows().With("Checkpoints", new Rows().With("battle", new Rows().With("BattleTroops", new Rows()
        .With("Heroes", new[] { new Rows().With("Key", "Hero-Anvil"), new Rows().With("Key", "Hero-Sparrow") })
        .With("FrontTroops", Enumerable.Repeat(troops.First(troop => troop.Slot == "front"), 2).Select(Describe).ToArray())
        // Nobody supports them: the raiders hold out until both heroes have shown what they can do.
        .With("SupportTroops", Array.Empty<Rows>()))));

    static Rows Describe(Troop troop) => new Rows().With("type", troop.Name).With("level", 1).With("tier", 1).With("count", 1);

    static Rows Reach(string checkpoint, int order) => Do(
        TutorialStepType.Checkpoint,
        ("CheckpointId", checkpoint),
        ("Track", true),
        ("TrackTutorialKey", Name),
        ("TrackTutorialKeyOrder", order),
        ("TrackFromCheckpoint", order == 1 ? "" : new[] { "welcome", "harvest", "upgrade" }[order - 2]));

    /// <summary>The fight stands still while somebody explains his card.</summary>
    static Rows[] Explain(string dialogue, string card)
    {
        var fights = Asks("fighting");
        return
        [
            Do(TutorialStepType.BattleAction, ("ActiontId", "PauseBattle")).When(fights),
            Say(dialogue).When(fights),
            PointAt(card).When(fights),
            Do(TutorialStepType.BattleAction, ("ActiontId", "ResumeBattle")),
        ];
    }
}
