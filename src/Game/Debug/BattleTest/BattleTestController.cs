/*
 * Builds the screen of the battle test and starts battles from what its two modals hold. One
 * canvas carries the ground behind the battle, the other the notes, the ability buttons, the
 * action bar and the modals. A start clears away the former battle, creates new battle data, lets
 * the defence and then the offence modal write their sides into it, and adds a BattleScene last.
 * Entries that are refused come back through Reject to the log and the note plate, and the battle
 * starts without them.
 */
namespace Kelvarn.Battle;

using Kelv.Systems;
using Kelvarn.AI.Gamehost.AIEventHandlers;
using Kelvarn.Debug;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>
/// A battle between any two armies, fought on this machine alone: the quickest way to look at a unit, an ability or a field.
/// </summary>
public sealed class BattleTestController : Component
{
    readonly BattleTestSelectOffenseModal selectOffenseModal;
    readonly BattleTestSelectDefenseModal selectDefenseModal;
    readonly Image ground;
    readonly Element notePlate;
    readonly Paragraph notes;
    readonly BattleTestAbilities abilities;
    /// <summary>
    /// Null until the first start, then the scene of the latest battle, which the next start
    /// destroys.
    /// </summary>
    Component? battle;

    public BattleTestController() => Children =
    [
        new Canvas
        {
            // Far below the 200 of the second canvas, so the ground lies behind the buttons and
            // the modals.
            SortOrder = -1,
            Children =
            [
                ground = new Image(Plates.Screen)
                {
                    Place = Place.Fill,
                    Children =
                    [
                        new Column
                        {
                            Children =
                            [
                                new EmptyNote(
                                    "attack",
                                    "Say who attacks and who defends. Then let them fight, as often as you like. "
                                    + "The keys from F1 on draw over the field who reaches how far, aims at whom and goes where.")
                                {
                                    Place = Place.FillMiddle,
                                },
                            ],
                        },
                    ],
                },
            ],
        },
        new Canvas
        {
            Name = "BattleTest",
            // Over the bars, under everything that opens.
            SortOrder = 200,
            Children =
            [
                new Column
                {
                    Children =
                    [
                        new VerticalLayout
                        {
                            Place = Place.FillBottom,
                            Position = new(0, 204),
                            Size = new(-24, 0),
                            Spacing = 6,
                            Children =
                            [
                                notePlate = new VerticalLayout
                                {
                                    Padding = new Edges(14, 10),
                                    Active = false,
                                    Children =
                                    [
                                        new Image(Plates.Chip) { IsFree = true, Inset = 0 },
                                        notes = new Paragraph("", TextKind.Caption) { Name = "Notes" },
                                    ],
                                },
                                abilities = new BattleTestAbilities { Name = "DefenderAbilities" },
                                new HorizontalLayout
                                {
                                    Height = 50,
                                    Spacing = 8,
                                    Children =
                                    [
                                        new ActionButton(Tone.Grey)
                                        {
                                            Name = "Leave",
                                            Icon = "back",
                                            Width = 60,
                                            // Alone it leads nowhere.
                                            Active = StateSystem.Existing is not null,
                                            Clicked = Leave,
                                        },
                                        Opener("Attackers", OnSelectOffense),
                                        Opener("Defenders", OnSelectDefense),
                                        new ActionButton { Name = "Start", Icon = "attack", Width = 70, Clicked = OnStartBattleTest },
                                    ],
                                },
                            ],
                        },
                        selectOffenseModal = new BattleTestSelectOffenseModal { Name = "Offense" },
                        selectDefenseModal = new BattleTestSelectDefenseModal { Name = "Defense" },
                    ],
                },
            ],
        },
    ];

    /// <summary>The battle that is shown stands in its field, with all that belongs to it.</summary>
    public bool IsComplete => battle is not null && !Game.Current.Errands.AnyUnderway;

    public void OnSelectOffense() => selectOffenseModal.Open();

    public void OnSelectDefense() => selectDefenseModal.Open();

    /// <summary>Of the battle before nothing is left: whatever it still waited for has gone with its scene.</summary>
    public void OnStartBattleTest()
    {
        // A scene system that exists but isn't available stops the start; when there is none, the
        // pattern doesn't match and the start goes on. The check stands before anything is torn
        // down, so a refused click leaves the running battle as it is.
        if (BattleSceneSystem.Existing is { Available: false })
        {
            Log.Info("BattleSceneSystem is not available. The intro animation is probably still playing");
            return;
        }
        // The old scene, its ability buttons and its notes go first, because the steps below fill
        // the same field, row and plate again. On the first start there is no battle to destroy.
        battle?.Object.Destroy();
        abilities.Clear();
        // The ground with its hint serves the time before the first battle; nothing in this class
        // turns it on again.
        ground.Active = false;
        (notes.Value, notePlate.Active) = ("", false);
        // Has to come before both Load calls, since the modals write into CurrentBattleData and
        // take it to be there. The arena comes from the defenders alone; the one picked for the
        // attackers just decides which places can be filled in.
        BattleSystem.Instance.InitializeBattleData("", BattleData.CreateDataTest(selectDefenseModal.GetArenaId()));
        selectDefenseModal.LoadDefenses(Reject);
        selectOffenseModal.LoadOffenseSquad(Reject);
        // Both must be empty: a single hero without platoons counts as an attack. This is just a
        // note, and the battle starts all the same.
        if (BattleSystem.Instance.CurrentBattleData is { OffenseHeroes.Count: 0, OffensePlatoons.Count: 0 })
            Note("Nobody attacks.");
        // Hiding comes before showing, because HideCurrentHUD acts on whatever is current and
        // would otherwise be aimed at the battle HUD.
        TopHudSystem.Instance.HideCurrentHUD(true);
        BottomHudSystem.Instance.HideCurrentHUD(true);
        TopHudSystem.Instance.ShowHUD(TopHudSystem.battleHud, true);
        BottomHudSystem.Instance.ShowHUD(BottomHudSystem.battleHud, true);
        // The scene takes two factories instead of finished objects, because both objects need the
        // BattleInstance that it passes in. The toggles of the defence modal are read when a
        // factory runs, not when the lambda is made. LeavesOut is the reverse of the toggle:
        // buildings switched on gives false.
        battle = new BattleScene(
            instance => new BattleTestProgressHandler
            {
                Battle = instance, HasEnemyAbilities = selectDefenseModal.EnableEnemyAbility, Abilities = abilities,
            },
            instance => new BattleBuildingTestController
            {
                Battle = instance, LeavesOut = !selectDefenseModal.HasBuildings, Reject = Reject,
            });
        AddChildren(battle);
    }

    /// <summary>
    /// Both openers grow with the same weight of 1, so they share evenly the width that the fixed
    /// buttons leave.
    /// </summary>
    static ActionButton Opener(string side, Action open) =>
        new(Tone.Grey) { Name = side, Label = side, Clicked = open, Grow = new(1, 0) };

    static void Leave() => StateSystem.Instance.LoadScene(SceneState.LOD1);

    /// <summary>
    /// Given to both modals and to the building controller, so that refused entries are reported in
    /// one way: as an error in the log and as a line on the plate.
    /// </summary>
    void Reject(string entry)
    {
        Log.Error($"[BattleTest] {entry}");
        Note(entry);
    }

    /// <summary>
    /// Adds to the text instead of replacing it, so several refusals of one start stand below each
    /// other: "a" and then "b" give two lines, without an empty one at the top. The line goes
    /// through Markup.Plain because it can hold what somebody typed.
    /// </summary>
    void Note(string line)
    {
        notes.Value += (notes.Value.Length > 0 ? "\n" : "") + Markup.Plain(line);
        notePlate.Active = true;
    }
}
