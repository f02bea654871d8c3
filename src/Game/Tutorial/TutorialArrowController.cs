/*
 * Runs one pointing step of a lesson, from finding a target to the tap that ends it. Started sizes
 * the arrow, then picks a target or, for container steps, changes the shared raised parts and ends
 * at once. Update follows the target with arrow and light, and ends the step when the target is
 * done, past or not found in time. Presses and clicks reach the target only while the arrow shows
 * and only within the place last lit.
 */
namespace Kelvarn.Tutorial;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>
/// Shows the player the one thing to do. Everything else is in the shade and doesn't answer; a tap on the lit place does what the
/// lesson asks for.
/// </summary>
public sealed class TutorialArrowController : TutorialScreen<TutorialStepArgs>, IUpdated, IPointerPressed, IPointerClicked
{
    /// <summary>The width at which the arrow has its usual size.</summary>
    const float DEFAULT_SIZE = 256;

    const string sfxArrow = "UI_Tutorial_ClickHere";

    /// <summary>Seconds for which it looks for something to point at.</summary>
    const float Patience = 5;

    const float Bob = 14, BobTime = 0.45f;

    readonly TutorialLight light;
    readonly Holder arrow;
    readonly Holder sign;
    TutorialTarget? target;
    /// <summary>
    /// lookedFor counts an unbroken stretch without the target and returns to 0 once it is there;
    /// shownFor only grows, and only in steps with a time limit.
    /// </summary>
    float lookedFor, shownFor;
    bool isApplicationPaused;

    public TutorialArrowController()
    {
        // Whatever isn't lit takes the tap and does nothing with it.
        AddChildren(
            new Image { Place = Place.Fill, Colour = Colour.Clear },
            light = new TutorialLight { Active = false },
            arrow = new Holder
            {
                Name = "Arrow",
                Active = false,
                Place = Place.BottomLeft with { Pivot = new(0.5f) },
                Children =
                [
                    sign = new Holder
                    {
                        Children =
                        [
                            new Sign("down", 122) { Colour = Palette.Edge, Position = new(0, -5) },
                            new Sign("down", 110) { Colour = Palette.Amber },
                        ],
                    },
                ],
            });
    }

    /// <summary>There was nothing to point at.</summary>
    public Event<TutorialArrowController> OnSkipped { get; } = new();

    public void Update()
    {
        // Running out of time is a normal finish: OnSkipped isn't raised.
        if (Data.AwaitTimeSeconds > 0 && (shownFor += Stage.Current.Time.Delta) >= Data.AwaitTimeSeconds)
        {
            Finished();
            return;
        }
        // Started leaves the target empty after filtering a container, so the one allowed button
        // is looked up here as a plain UI target.
        if (Data.TargetType == TutorialTargetType.FilterInput && target is null)
            target = TutorialTarget.Of(Data with { TargetType = TutorialTargetType.UI, TargetElements = [new(Data.TagElement ?? "")] });
        if (target is null)
        {
            SkipStep();
            return;
        }
        if (!target.IsThere())
        {
            arrow.Active = light.Active = false;
            if (target.IsPast)
                Finished();
            // One button of several may come later: until then any tap leads on.
            else if ((lookedFor += Stage.Current.Time.Delta) > Patience && Data.TargetType != TutorialTargetType.FilterInput)
                SkipStep();
            return;
        }
        lookedFor = 0;
        if (target.IsDone)
            Finished();
        else
            PlaceArrow();
    }

    public void PointerPressed(PointerEvent pointer)
    {
        if (IsLit(pointer))
            target!.Press(pointer, isDown: true);
    }

    public void PointerReleased(PointerEvent pointer)
    {
        // Doesn't ask for the lit place: a press that began inside and slid out must still get its
        // release.
        if (arrow.Active)
            target?.Press(pointer, isDown: false);
    }

    public void PointerClicked(PointerEvent pointer)
    {
        if (isApplicationPaused && target is null)
            return;
        // A filter step ends with any click, even while its button is missing. Others need a click
        // on the lit place that Touch accepts or after which the target is done.
        if (Data.TargetType == TutorialTargetType.FilterInput)
            Finished();
        else if (!IsLit(pointer))
            Wave();
        else if (target!.Touch() || target.IsDone)
            Finished();
    }

    public void SkipStep()
    {
        OnSkipped.Raise(this);
        Finished();
    }

    protected override void Started()
    {
        var bob = Tweens.Value(sign, 0, Bob, BobTime, y => sign.Position = new(0, y)).Repeat(0, backAndForth: true);
        bob.Ease = Eases.InOutSine;
        // A width of 128 gives half size; 0 or less keeps the usual one.
        arrow.Scale = new(Data.PointerWidth > 0 ? Data.PointerWidth / DEFAULT_SIZE : 1);
        light.HasShade = Data.PointerType != TutorialStep.OPEN_TYPE;
        var raised = TutorialScreenSystem.Instance.Raised;
        var container = RaisedParts.FindTagged(Data.ContentTag ?? "").FirstOrDefault();
        switch (Data.TargetType)
        {
            case TutorialTargetType.FilterInput when container is not null:
                // Must come before Filter, which ignores parts that aren't raised.
                raised.Raise(container);
                raised.Filter(container, Data.TagElement ?? "");
                break;
            case TutorialTargetType.UIContainer:
                if (container is not null)
                    raised.Raise(container);
                Finished();
                break;
            case TutorialTargetType.DisableUIContainer:
                if (container is not null)
                    raised.Lower(container);
                Finished();
                break;
            default:
                target = TutorialTarget.Of(Data);
                break;
        }
    }

    protected override void ApplicationPaused() => isApplicationPaused = true;

    protected override void ApplicationResumed() => isApplicationPaused = false;

    /// <summary>
    /// The pointer comes in pixels, Lit is in units and includes the margin of TutorialLight, so
    /// taps just beside the target count.
    /// </summary>
    bool IsLit(PointerEvent pointer) => arrow.Active && target is not null && light.Lit.Contains(pointer.Place / Unit);

    static float Unit => Canvas.ScaleIn(Stage.Current.Window.Size);

    void PlaceArrow()
    {
        var area = target!.Area;
        if (area.IsEmpty)
            return;
        var lit = new Area(area.Min / Unit, area.Max / Unit);
        light.Show(lit);
        // It comes from where there is more room.
        var isAbove = lit.Center.Y < Stage.Current.Window.Size.Y / Unit * 0.7f;
        sign.Scale = new(1, isAbove ? 1 : -1);
        // In a window 1000 units high, a center at 600 puts the arrow 66 above the top edge, and
        // one at 800 puts it 80 below the bottom edge. The extra 14 is there because the bob moves
        // upwards, which is towards the target in that case.
        arrow.Position = new Vector2(lit.Center.X, isAbove ? lit.Top + 66 : lit.Bottom - 66 - Bob) + Data.Offset;
        // An arrow already showing only moves; the sound belongs to its appearance.
        if (arrow.Active)
            return;
        arrow.Active = light.Active = true;
        AudioSystem.Existing?.PlaySFX(sfxArrow);
    }

    /// <summary>The player has tapped elsewhere: the arrow asks for his attention.</summary>
    void Wave()
    {
        if (!arrow.Active)
            return;
        // Ends an earlier wave, or two would set the scale at once; the bob runs on the sign and
        // goes on. With a width of 128 the scale falls from 0.75 to 0.5.
        Tweens.Cancel(arrow);
        var size = Data.PointerWidth > 0 ? Data.PointerWidth / DEFAULT_SIZE : 1;
        Tweens.Value(arrow, 1.5f, 1, 0.35f, scale => arrow.Scale = new(scale * size));
    }
}
