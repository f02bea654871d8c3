/*
 * Gives the framework demos a common shape and gathers them on one tabbed screen. A part hands its
 * title to the base constructor, which puts it on top, and then adds rows made with Line and
 * Button. DemosPage builds its pages once and changes tabs by switching them on and off, so a
 * change of tab rebuilds nothing.
 */
namespace Kelvarn.Debug;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>One facility of the framework, to be tried out.</summary>
abstract class DemoPart : VerticalLayout
{
    protected DemoPart(string title)
    {
        Spacing = 6;
        AddChildren(new SectionTitle(title));
    }

    protected static HorizontalLayout Line(params Component[] parts) => new() { Spacing = 8, Children = parts };

    protected static ActionButton Button(string label, Action clicked) =>
        new(Tone.Grey) { Name = label, Label = label, Clicked = clicked, Grow = new(1, 0) };
}

/// <summary>The facilities on which the screens stand, each alone.</summary>
sealed class DemosPage : Holder
{
    public DemosPage()
    {
        Place = Place.Fill;
        // The order must match the tab names below, because Choose uses the number of the tab as
        // an index here: 2 shows the page for "WORDS".
        Element[] pages =
        [
            Page(new SonnRoutineSimple(), new SonnRoutineTimer(), new ProgressBarDemoController(), new BadgeDemoController()),
            Page(new PopupDemoController(), new PopupTestController(), new TooltipDemo()),
            Page(new EmojiSystemTestController(), new ProfanityTestController()),
            new InfinityDemos(),
        ];
        AddChildren(new ScreenFrame
        {
            Icon = "code",
            Title = "FRAMEWORK",
            Tabs = new Tabs { Names = ["MOTION", "POPUPS", "WORDS", "LISTS"], Chosen = Choose, Value = 0 },
            Children = pages,
        });
        // Hides all pages but the first before any tab has been tapped.
        Choose(0);

        void Choose(int chosen)
        {
            for (var i = 0; i < pages.Length; i++)
                pages[i].Active = i == chosen;
        }
    }

    static ScrollView Page(params Component[] parts) => new()
    {
        Place = Place.Fill,
        Children = [new VerticalLayout { Padding = 16, Spacing = 18, Children = parts }],
    };
}
