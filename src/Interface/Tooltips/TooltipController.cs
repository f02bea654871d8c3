/*
 * Draws a text bubble beside a target, with a tail on the target's edge, and fades both in and
 * out. ConfigureLayout lays this element over the target and hangs bubble and tail on one point of
 * its upper or lower edge. It needs the same parent as the target and has to run before AnimateIn.
 * Both fades work on the opacity of one group, and the last one destroys the note.
 */
namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;
using Lingrel;

/// <summary>A bubble with a tail that points at what it tells about.</summary>
public sealed class TooltipController : Tooltip
{
    /// <summary>Above every popup.</summary>
    const int SortOrder = 31000;
    const float TailHeight = 14;
    const float WidestText = 320;
    const float Margin = 8;

    static readonly Plate bubble = new()
    {
        Top = Palette.LightSteel,
        Bottom = Palette.Steel,
        Cut = 8,
        Edge = Palette.Edge,
        Rim = Palette.Rim,
        Shadow = 8,
    };

    static readonly Icon point = new("tail", "M2,0L12,20L22,0Z");

    readonly Group group;
    readonly Holder body;
    readonly Image tail;
    readonly Paragraph label;

    public TooltipController()
    {
        group = Object.Add(new Group { TakesPointer = false });
        Object.Add(new Canvas { SortOrder = SortOrder });
        body = new Holder { Layout = new HorizontalLayout { Padding = new Edges(16, 10) } };
        body.Object.Add(new Image(bubble));
        body.AddChildren(label = new Paragraph("", TextKind.Value));
        // The 4 beyond TailHeight reach into the bubble, so that no gap shows between them.
        tail = new Image(point) { Size = new(28, TailHeight + 4), Colour = Palette.Steel };
        AddChildren(body, tail);
    }

    public override void ConfigureLayout(
        Box target, Phrase labelText, TooltipPlacement vPlacement, TooltipJustify alignment, Vector2 offset)
    {
        label.Phrase = labelText;
        // Has to be set before StayInWindow, which reads the bubble's preferred width. Longer
        // texts are held to 320.
        label.Box.Preferred = new(Math.Min(label.MeasureWidth().Preferred, WidestText), -1);
        Place = target.Place;
        (Width, Height) = (target.Size.X, target.Size.Y);
        Position = target.Position;

        var isAbove = vPlacement == TooltipPlacement.Above;
        var side = isAbove ? 1 : -1;
        var across = alignment switch { TooltipJustify.Left => 0.75f, TooltipJustify.Right => 0.25f, _ => 0.5f };
        var hold = new Vector2(across, isAbove ? 1 : 0);
        // Above, the bubble's lower edge stands 14 over the target's upper edge; below, its upper
        // edge stands 14 under the lower one.
        body.Place = new(hold, hold, new(0.5f, isAbove ? 0 : 1));
        body.Position = offset + new Vector2(StayInWindow(target, across, offset.X), side * TailHeight);
        tail.Place = new(hold, hold, new(0.5f, 0));
        // Without the sideways shift of the bubble, so the tail stays on its point when the bubble
        // moves.
        tail.Position = offset;
        tail.Scale = new(1, side);
    }

    public override void AnimateIn()
    {
        group.Opacity = 0;
        Fade(1, AnimateInDuration, () => OnAnimateInComplete.Raise(this));
    }

    public override void AnimateOut() => Fade(0, AnimateOutDuration, Object.Destroy);

    /// <summary>How far a wide bubble must move aside to be read whole.</summary>
    float StayInWindow(Box target, float across, float offset)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        target.GetCorners(corners);
        var unit = PixelsPerUnit;
        var middle = float.Lerp(corners[0].X, corners[2].X, across) / unit + offset;
        var reach = body.Box.Widths.Preferred / 2 + Margin;
        var width = Stage.Current.Window.Size.X / unit;
        // With a bubble 352 wide, reach is 184. In a window 1000 wide, a middle of 100 gives +84
        // and one of 950 gives -134; either way 8 stay free at the edge.
        return Math.Max(0, reach - middle) - Math.Max(0, middle + reach - width);
    }

    void Fade(float to, float duration, Action completed)
    {
        Tweens.Cancel(this);
        // Starts from the present opacity, so a fade-in cut short at 0.4 goes from there to 0
        // without a jump.
        Tweens.Value(this, group.Opacity, to, duration, value => group.Opacity = value).Completed = completed;
    }
}
