/*
 * Lays out a row with a title, a value and the caller's bar beneath them, and a square button at
 * the right. It keeps no numbers of its own: the owner fills the bar directly and sets texts,
 * action and handler through the write-only properties.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>How far a hero has come in something, and the button that takes him further.</summary>
public sealed class HeroGauge : ReadingLine
{
    readonly Label name;
    readonly Label value;
    readonly SquareStep button;

    /// <param name="bar">What fills.</param>
    public HeroGauge(Element bar, string action)
    {
        (Height, Grow, Padding, Spacing) = (64, new(1, 0), new Edges(12, 4, 4, 4), 10);
        Object.Add(new Image(Plates.Row) { TakesPointer = false });
        // Changes the element that was passed in, whatever height its maker gave it. The caller
        // keeps his reference and goes on filling it.
        bar.Height = 16;
        AddChildren(
            new VerticalLayout
            {
                Grow = new(1, 0),
                Spacing = 3,
                Children =
                [
                    new ReadingLine
                    {
                        Height = 28,
                        Spacing = 8,
                        Children =
                        [
                            name = new Label("", TextKind.Value) { Height = 28 },
                            value = new Label("", TextKind.Value)
                            {
                                Grow = new(1, 0),
                                Height = 28,
                                Align = Anchor.Right,
                                IsQuiet = true,
                            },
                        ],
                    },
                    bar,
                ],
            },
            button = new SquareStep(action));
    }

    public Phrase Title
    {
        set => name.Phrase = value;
    }

    public Phrase Value
    {
        // Needs this, as plain value means the incoming phrase here.
        set => this.value.Phrase = value;
    }

    /// <summary>Without one there is no button.</summary>
    public string Action
    {
        set
        {
            // Set before the padding, which reads it: the right edge is 4 beside a button and 12
            // without one.
            button.Active = value.Length > 0;
            Padding = new Edges(12, 4, button.Active ? 4 : 12, 4);
            (button.Name, button.Icon) = (value, value);
        }
    }

    public bool CanAct
    {
        // Leaves the button in sight; only an empty Action hides it.
        set => button.IsInteractable = value;
    }

    public Action? Clicked
    {
        set => button.Clicked = value;
    }
}
