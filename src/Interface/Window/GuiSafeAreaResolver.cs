namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Moves a bar or a button out of the parts of the window that can't be seen.</summary>
public class GuiSafeAreaResolver : Component
{
    const int MostMoves = 1000;

    public enum AdjustmentDirection
    {
        Up,
        Down,
        Left,
        Right,
    }

    public AdjustmentDirection Direction { get; init; } = AdjustmentDirection.Down;

    /// <summary>Points kept free beside what can't be seen.</summary>
    public float Indent { get; init; }

    /// <summary>Looks only at the strips above and below the safe area.</summary>
    public bool SafeAreaOnly { get; init; }

    public bool ConsiderCorners { get; init; } = true;

    /// <summary>Moves by the height of the strip even when it doesn't reach into it.</summary>
    public bool ReactWithoutIntersection { get; init; }

    public bool UpdatesPosition { get; init; } = true;

    /// <summary>Also raises the lower edge by the strip below the safe area.</summary>
    public bool UpdatesOffsetMin { get; init; }

    /// <summary>Also makes it higher by that strip.</summary>
    public bool UpdatesSizeDelta { get; init; }

    /// <summary>How far it was moved so far.</summary>
    public Vector2 ResolveVector { get; private set; }

    public void UpdatePosition() => Reposition(Object);

    protected override void Started() => UpdatePosition();

    protected void Reposition(SceneObject moved)
    {
        if (moved.Find<Element>()?.Box is not { } box)
            return;
        var cutouts = Cutouts.Current;
        if (UpdatesPosition)
            MoveOut(moved, box, cutouts);
        if (UpdatesOffsetMin)
        {
            var raised = cutouts.Below.Height;
            box.Height = box.Size.Y - raised;
            box.Position += new Vector2(0, raised * (1 - box.Pivot.Y));
        }
        if (UpdatesSizeDelta)
            box.Height = box.Size.Y + cutouts.Below.Height;
    }

    void MoveOut(SceneObject moved, Box box, Cutouts cutouts)
    {
        if (ReactWithoutIntersection)
        {
            Move(moved, Direction switch
            {
                AdjustmentDirection.Down => new(0, -cutouts.Above.Height - Indent),
                AdjustmentDirection.Up => new(0, cutouts.Below.Height + Indent),
                _ => Vector2.Zero,
            });
            return;
        }
        var areas = SafeAreaOnly ? [cutouts.Below, cutouts.Above] : ConsiderCorners ? cutouts.WithCorners : cutouts.NoCorners;
        if (areas.All(area => area.IsEmpty))
            return;
        // Where it lies is known once everything around it is in place.
        Canvases.Current.Arrange();
        for (var moves = 0; moves < MostMoves; moves++)
        {
            var own = AreaOf(box);
            var hidden = areas.FirstOrDefault(area => !area.IsEmpty && area.Overlaps(own));
            if (hidden.IsEmpty)
                return;
            Move(moved, Direction switch
            {
                AdjustmentDirection.Up => new(0, hidden.Top - own.Bottom + Indent),
                AdjustmentDirection.Down => new(0, hidden.Bottom - own.Top - Indent),
                AdjustmentDirection.Left => new(hidden.Left - own.Right - Indent, 0),
                _ => new(hidden.Right - own.Left + Indent, 0),
            });
        }
    }

    static Area AreaOf(Box box)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        box.GetCorners(corners);
        return new(new(corners[0].X, corners[0].Y), new(corners[2].X, corners[2].Y));
    }

    void Move(SceneObject moved, Vector2 by)
    {
        ResolveVector += by;
        moved.Position += new Vector3(by, 0);
    }
}

/// <summary>Does it for each part right below its own object that doesn't do so itself.</summary>
public sealed class GuiSafeAreaChildrenResolver : GuiSafeAreaResolver
{
    protected override void Started()
    {
        foreach (var child in Object.Children)
        {
            if (child.Find<GuiSafeAreaResolver>() is null)
                Reposition(child);
        }
    }
}
