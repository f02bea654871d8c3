/*
 * Tries out popups and tooltips. Standard popups are described entirely by the arguments of one
 * call, while the custom ones are classes that put a DemoQuestion inside and hand it their
 * Complete method. These refuse to be dismissed, so they end through the buttons of the question.
 * The tooltip demo lays out a button for each combination of placement and justification, and its
 * own tooltip class works out where the pointer goes.
 */
namespace Kelvarn.Debug;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>Opens a message, a question, and popups made for one purpose.</summary>
sealed class PopupDemoController : DemoPart
{
    public PopupDemoController() : base("POPUPS") => AddChildren(
        Line(Button("Single", TestSinglePopup), Button("Dual", TestDualPopup)),
        Line(Button("Custom", TestCustomPopup), Button("With data", TestCustomDataPopup)));

    public static void TestSinglePopup() => PopupSystem.Instance.ShowStandardPopupRaw(
        "Popup Title", "Some body text", dualAction: false, "Okay", () => Log.Info("Single button callback"));

    public static void TestDualPopup() => PopupSystem.Instance.ShowStandardPopupRaw(
        "Fizz", "Buzz", dualAction: true,
        "Accept", () => Log.Info("Duo accepted"), "Cancel", () => Log.Info("Duo dismissed"));

    public static void TestCustomPopup() => PopupSystem.Instance.ShowCustomPopup(new CustomDemoPopupController());

    /// <summary>
    /// The second argument is the data for the popup, which is a Popup&lt;bool&gt; and shows the
    /// value in its text.
    /// </summary>
    public static void TestCustomDataPopup() => PopupSystem.Instance.ShowCustomPopup(new CustomDemoDataPopupController(), true);
}

/// <summary>Answers a popup with another one.</summary>
sealed class PopupTestController : DemoPart
{
    public PopupTestController() : base("ONE AFTER THE OTHER") => AddChildren(Button("Standard", OnStandardPopup));

    /// <summary>
    /// The second popup is opened from inside the accept callback of the first, which tries out
    /// showing one while another is being answered. Cancel only logs.
    /// </summary>
    public static void OnStandardPopup() => PopupSystem.Instance.ShowStandardPopupRaw(
        "Test 1", "Test 1", dualAction: true, "OK",
        () =>
        {
            Log.Info("[ShowStandardPopupRaw] Test 1 OK");
            PopupSystem.Instance.ShowStandardPopupRaw(
                "Test Title 2", "Test Body 2", dualAction: false, "OK", () => Log.Info("[ShowStandardPopupRaw] Test 2 OK"));
        },
        "Cancel", () => Log.Info("[ShowStandardPopupRaw] Test 2 Cancel"));
}

/// <summary>What stands in a popup that only its own buttons close.</summary>
sealed class DemoQuestion : Panel
{
    /// <summary>
    /// Knows nothing of the popup around it: the owner passes in what ends it, so the same panel
    /// serves popups of different types.
    /// </summary>
    public DemoQuestion(Phrase text, Action complete)
    {
        Title = "Custom";
        AddChildren(
            new Paragraph(text),
            new HorizontalLayout
            {
                Spacing = 12,
                Children =
                [
                    new ActionButton(Tone.Grey) { Name = "Cancel", Label = "Cancel", Clicked = () => Answer("Cancel Clicked"), Grow = new(1, 0) },
                    new ActionButton { Name = "Accept", Label = "Accept", Clicked = () => Answer("Accept Clicked"), Grow = new(1, 0) },
                ],
            });

        // Both buttons end the popup in the same way and differ only in the note that is logged
        // before it.
        void Answer(string note)
        {
            Log.Info(note);
            complete();
        }
    }

    /// <summary>
    /// Shared answer for CanDismiss: logs the attempt and returns false. As it runs on each query,
    /// each one leaves a line in the log.
    /// </summary>
    public static bool Refuse()
    {
        Log.Info("Dismiss Attempted and Refused");
        return false;
    }
}

sealed class CustomDemoPopupController : Popup
{
    public CustomDemoPopupController() => Children = [new DemoQuestion("Only a button closes this one.", Complete)];

    public override bool CanDismiss() => DemoQuestion.Refuse();
}

sealed class CustomDemoDataPopupController : Popup<bool>
{
    public override bool CanDismiss() => DemoQuestion.Refuse();

    /// <summary>
    /// The question is built here and not in the constructor, because the data is given to
    /// ShowCustomPopup separately, after the popup object has been constructed.
    /// </summary>
    protected override void Started() => AddChildren(new DemoQuestion($"Data: {Data}", Complete));
}

/// <summary>Parts that explain themselves while a finger lies on them, one for each place of the note.</summary>
sealed class TooltipDemo : DemoPart
{
    public TooltipDemo() : base("TOOLTIPS")
    {
        foreach (var placement in Enum.GetValues<Tooltip.TooltipPlacement>())
        {
            // One line for each placement, holding one button for each justification. Both come
            // from the enums, so a value added there gets its button without a change here.
            AddChildren(Line([.. Enum.GetValues<Tooltip.TooltipJustify>().Select(justify =>
            {
                // The click does nothing on purpose of the demo; the button is only there to carry
                // the tooltip.
                var button = Button($"{placement} {justify}", () => { });
                button.Object.Add(new TooltipComponent
                {
                    Label = "Tooltip",
                    TooltipPosition = placement,
                    TooltipJustification = justify,
                    TooltipTemplate = () => new CustomDemoTooltipController(),
                });
                return button;
            })]));
        }
    }
}

/// <summary>A note as large as what it belongs to, with a pointer at its edge.</summary>
sealed class CustomDemoTooltipController : Tooltip
{
    readonly Image tip = new() { Size = new(24), Colour = Palette.Amber, TakesPointer = false };

    public CustomDemoTooltipController() =>
        AddChildren(new Image { Place = Place.Fill, Colour = Palette.Amber.Fade(0.25f), TakesPointer = false }, tip);

    /// <summary>
    /// Lays the note exactly over its target by taking on the target's place, position and size,
    /// then sets the pointer on the upper or lower edge.
    /// </summary>
    public override void ConfigureLayout(
        Box target, Phrase labelText, TooltipPlacement vPlacement, TooltipJustify alignment, Vector2 offset)
    {
        (Place, Position, Size) = (target.Place, target.Position, target.Size);
        // The pointer goes to the side opposite the justification: a note justified left has it at
        // three quarters of the width, a centred one in the middle, and any other at one quarter.
        var x = alignment switch { TooltipJustify.Left => 0.75f, TooltipJustify.Center => 0.5f, _ => 0.25f };
        var above = vPlacement == TooltipPlacement.Above;
        // Both anchors are the same point, so the pointer keeps its own size of 24. Above and Left
        // give the anchor (0.75, 1) and the pivot (0.5, 0): its lower edge rests on the top of the
        // note. Any other placement hangs it by its upper edge from the bottom.
        tip.Place = new(new(x, above ? 1 : 0), new(x, above ? 1 : 0), new(0.5f, above ? 0 : 1));
        tip.Position = offset;
    }
}
