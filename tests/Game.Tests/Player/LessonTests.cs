/*
 * Plays tutorial lessons through the running tutorial, context, screen, popup and dialog systems,
 * on a canvas with two named buttons. The constructor hangs them all under one Holder and lets a
 * few frames pass. Begin then selects a building and waits for the arrow; after that a test
 * clicks, sends raw input or stops the service, and watches what becomes of the lesson. Nothing
 * happens between calls unless frames pass, so tests use Frames for a fixed wait and Play for a
 * wait on a condition.
 */
namespace Kelvarn.Tests;

using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Tutorial;
using Kelvarn.UI;

/// <summary>A lesson about a building: the player shall press a button, and then it is over.</summary>
public sealed class LessonTests : HomeGame
{
    const string Lesson = "contextual_tutorial_campaigns";

    readonly TutorialSystem lessons = new();
    readonly GameContextSystem context = new();
    readonly TutorialScreenSystem screens = new();
    /// <summary>
    /// The names matter: steps and filters find their target by "Here", while the other button
    /// shows that what isn't the target stays without effect.
    /// </summary>
    readonly Button here = new() { Name = "Here" }, elsewhere = new() { Name = "Elsewhere" };
    readonly Canvas canvas;

    public LessonTests()
    {
        canvas = new Canvas { Name = "Room", Children = [here, elsewhere] };
        Stage.Instantiate(() => new Holder
        {
            Children = [new StateSystem(), new AudioSystem(), new DialogSystem(), new PopupSystem(), new FullscreenSystem(), context, screens, lessons, canvas],
        });
        Frames(3);
    }

    [Fact]
    public void It_begins_where_it_fits_and_never_again_once_the_player_is_through()
    {
        // No lesson fits this building. Twenty frames give one time to begin wrongly before the
        // check.
        context.BuildingSelected("field_1");
        Frames(20);
        Assert.False(lessons.IsActive);

        Begin();
        // A click on the wrong button must not end the lesson; ten frames pass so that a late
        // reaction would show.
        elsewhere.Click();
        Frames(10);
        Assert.True(lessons.IsActive);
        here.Click();
        Play(() => !lessons.IsActive);
        Assert.True(Player.PlayerTutorial.IsTutorialCompleted(Lesson));
        Assert.Null(Arrow);

        // The same building that Begin uses, so completion is all that keeps the lesson from
        // starting here.
        context.BuildingSelected("yard_1");
        Frames(20);
        Assert.False(lessons.IsActive);
    }

    [Fact]
    public void Whoever_begins_the_game_anew_in_the_middle_of_it_finds_everything_in_its_place()
    {
        Begin();
        // Puts the screen by hand into the state of a running step: blocked, canvas raised, input
        // filtered to one button. The check after it proves that the filter took hold, so the
        // later checks show a real undoing.
        screens.BlockScreen();
        screens.Raised.Raise(canvas.Object);
        screens.Raised.Filter(canvas.Object, "Here");
        Assert.Equal((true, false), (here.IsInteractable, elsewhere.IsInteractable));

        lessons.RestartRequired();
        Frames(3);
        Assert.Null(Arrow);
        // The block is lifted, the filtered button answers again, and the raised canvas has lost
        // its sort order.
        Assert.Equal((false, true, null), (screens.IsBlocked, elsewhere.IsInteractable, canvas.SortOrder));
        // Between RestartRequired and RestartTutorial even a fitting building starts nothing;
        // afterwards the same one does.
        context.BuildingSelected("yard_1");
        Frames(20);
        Assert.False(lessons.IsActive);

        lessons.RestartTutorial();
        Begin();
        Assert.NotNull(Arrow);
    }

    [Fact]
    public void An_end_that_nobody_could_note_is_the_players_to_send_again()
    {
        Begin();
        // The service goes only once the lesson runs, so it is the completion that can't be
        // recorded. The lesson therefore stays active behind the popup.
        StopService();
        here.Click();
        Play(() => PopupSystem.Instance.IsShowingPopup(PopupType.Tutorial));
        Assert.True(lessons.IsActive);
        PopupSystem.Instance.DismissCurrentPopup(PopupType.Tutorial);
        // Dismissing must leave this popup in place; the way on is TryAgain.
        Assert.True(PopupSystem.Instance.IsShowingPopup(PopupType.Tutorial));
        Stage.Roots.Select(root => root.FindBelow<TutorialErrorPopupController>()).First(popup => popup is not null)!.TryAgain();
        // The service is still stopped, so the second attempt has to end at the same popup.
        Play(() => PopupSystem.Instance.IsShowingPopup(PopupType.Tutorial));
    }

    [Fact]
    public void One_button_can_be_waited_for_without_lifting_what_it_stands_on()
    {
        // The arrow could also vanish by being skipped, and this flag tells that apart from an
        // accepted click.
        var isSkipped = false;
        var arrow = screens.ShowTutorialScreen(
            new TutorialArrowController(), new TutorialStepArgs { TargetType = TutorialTargetType.FilterInput, TagElement = "Here" });
        arrow.OnSkipped.Subscribe(this, _ => isSkipped = true);
        Frames(10);
        Assert.NotNull(Arrow);
        here.Click();
        Play(() => Arrow is null);
        Assert.False(isSkipped);
    }

    /// <summary>Screens are turned over where one reads from the right.</summary>
    [Theory]
    [InlineData(ReadingSide.Left)]
    [InlineData(ReadingSide.Right)]
    public void A_tap_reaches_what_the_arrow_points_at(ReadingSide side)
    {
        (canvas.Box.Side, here.Size) = (side, new(80));
        Begin();
        // Lets the arrow and the layout settle before the button's position is read; the side was
        // set before the lesson began.
        Frames(40, seconds: 0.05);
        var place = here.Object.World.Translation;
        // The tap enters as pointer input at the button's place instead of through Click, so
        // whatever lies over the button could catch it. Press and release fall into separate
        // frames.
        Stage.Input.Add(new(InputKind.Press, new(place.X, place.Y)));
        Frames(1);
        Stage.Input.Add(new(InputKind.Release, new(place.X, place.Y)));
        Play(() => !lessons.IsActive);
    }

    [Fact]
    public void While_it_waits_for_a_screen_to_be_closed_the_player_can_close_it()
    {
        context.BuildingSelected("gate_1");
        // The popup may open only once the lesson is waiting patiently, or the test would not
        // cover that state.
        Play(() => lessons.IsPatient);
        PopupSystem.Instance.ShowStandardPopup("TITLE", "BODY", dualAction: false, "OK", null, "");
        Frames(10);
        Stage.Input.Add(new(InputKind.KeyDown, Key: Key.Escape));
        Play(() => !PopupSystem.Instance.IsShowingPopup(PopupType.Generic));
    }

    [Fact]
    public void The_way_back_leads_on_in_a_talk_and_closes_nothing_behind_it()
    {
        PopupSystem.Instance.ShowStandardPopup("TITLE", "BODY", dualAction: false, "OK", null, "");
        Talk();
        // Each check queues another Escape, so the talk is led on until it ends. The popup opened
        // before it must survive all of them.
        Play(() =>
        {
            Stage.Input.Add(new(InputKind.KeyDown, Key: Key.Escape));
            return !DialogSystem.Instance.ActiveDialog;
        });
        Assert.True(PopupSystem.Instance.IsShowingPopup(PopupType.Generic));
    }

    [Fact]
    public void What_the_player_may_want_at_any_time_lies_over_lessons_and_talks_and_takes_the_way_back()
    {
        Begin();
        Talk();
        var popups = PopupSystem.Instance;
        popups.ShowAtAnyTime(new PopupController());
        popups.ShowStandardPopup("TITLE", "BODY", dualAction: false, "OK", null, "");
        Frames(10);
        // Two popups are open, so two presses are needed: lessons are covered before each and
        // uncovered after the second.
        for (var open = 2; open > 0; open--)
        {
            Assert.True(popups.CoversLessons);
            Stage.Input.Add(new(InputKind.KeyDown, Key: Key.Escape));
            Frames(1);
        }
        Assert.False(popups.CoversLessons);
        // Nobody has listened to the talk yet, and the lesson goes on.
        Frames(60, seconds: 0.05);
        // Had an Escape reached the talk as well, its only line would have been passed over by
        // now.
        Assert.True(DialogSystem.Instance.ActiveDialog);
        here.Click();
        Play(() => !lessons.IsActive);
    }

    static void Talk()
    {
        var line = Tuning.Map(("hero_name", ""), ("position", ""), ("localizationKey", "Hello"), ("character", null), ("effect", null));
        DialogSystem.Instance.Run(Tuning.Load(new Tables().Dialogs, "dialogs", Tuning.Map(("talk", new[] { line }))).Find("talk")!.Dialogs, null);
    }

    /// <summary>
    /// Looks at inactive objects too, so null means that the arrow is gone and not merely hidden.
    /// </summary>
    TutorialArrowController? Arrow => screens.Object.FindBelow<TutorialArrowController>(inactiveToo: true);

    /// <summary>Time passes until something has come true.</summary>
    void Play(Func<bool> holds) => Until(holds, seconds: 0.05);

    /// <summary>
    /// Needs a lesson that isn't completed yet; otherwise the wait for the arrow could not be met.
    /// </summary>
    void Begin()
    {
        context.BuildingSelected("yard_1");
        Play(() => Arrow is not null);
        Frames(2);
    }
}
