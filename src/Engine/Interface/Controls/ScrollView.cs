namespace Kelvarn.Engine;

using System.Diagnostics.CodeAnalysis;
using System.Numerics;

/// <summary>What happens where the content of a scroll view ends.</summary>
public enum MovementType
{
    /// <summary>It can be moved on for ever.</summary>
    Unrestricted,

    /// <summary>It gives way and springs back.</summary>
    Elastic,
    Clamped,
}

/// <summary>
/// Shows a piece of something larger, which the player drags or turns with the wheel. It runs on after a drag and springs back
/// past its ends. Its children stand one after the other in <see cref="Content"/>.
/// </summary>
public partial class ScrollView : Graphic
{
    const float ShortestHandle = 40;

    readonly Layout content;
    Element frame;

    public ScrollView() : this(new LineLayout(1)) { }

    protected ScrollView(Layout content)
    {
        this.content = content;
        content.Name = "Content";
        SeeThrough(this);
        Hang();
    }

    /// <summary>What is moved: as large as all that it holds.</summary>
    public Layout Content => content;

    public bool IsHorizontal
    {
        get;
        init
        {
            field = value;
            Hang();
        }
    }

    public bool IsVertical
    {
        get;
        init
        {
            field = value;
            Hang();
        }
    } = true;

    /// <summary>Shows its far end first, and what is added there moves the rest back: a chat.</summary>
    public bool StartsAtEnd
    {
        get;
        init
        {
            field = value;
            Hang();
        }
    }

    public MovementType MovementType { get; init; } = MovementType.Elastic;

    /// <summary>Seconds that it takes to spring back, about.</summary>
    public float Elasticity { get; init; } = 0.1f;

    /// <summary>How far it gives way past its ends: 0 not at all.</summary>
    public float RubberScale { get; init; } = 1;

    /// <summary>How hard it is to pull it past its ends.</summary>
    public float RubberStiffness { get; init; } = 0.55f;

    /// <summary>Runs on after a drag.</summary>
    public bool Inertia { get; init; } = true;

    /// <summary>Units for a notch of the wheel.</summary>
    public float WheelStep { get; init; } = 80;

    /// <summary>What is left of the speed after a second.</summary>
    public float Slowing { get; init; } = 0.135f;

    /// <summary>Units a second.</summary>
    public Vector2 Speed { get; set; }

    /// <summary>Called in each frame in which the content has moved, with <see cref="Share"/>.</summary>
    public Action<Vector2>? Scrolled { get; set; }

    /// <summary>How far it is scrolled: 0 is the left and the upper end, 1 the right and the lower.</summary>
    public virtual Vector2 Share
    {
        get
        {
            var (passed, room) = (Passed, Room);
            return new(room.X > 0 ? passed.X / room.X : 0, room.Y > 0 ? passed.Y / room.Y : 0);
        }
        set
        {
            Speed = Vector2.Zero;
            Move(PlaceFor(value * Room));
        }
    }

    /// <summary>How much of the content is in sight, 0 to 1.</summary>
    public virtual Vector2 Visible => Vector2.Min(Frame.ActualSize / Vector2.Max(content.Box.ActualSize, Vector2.One), Vector2.One);

    /// <summary>Shows how far it is scrolled, and takes it there when it is moved.</summary>
    public Slider? Scrollbar
    {
        get;
        init
        {
            field = value;
            if (value is null)
                return;
            value.Object.SetParent(Object);
            value.Moved = to => Share = value.IsVertical ? new(Share.X, 1 - to) : new(to, Share.Y);
        }
    }

    /// <summary>Leaves the scrollbar there while all can be seen.</summary>
    public bool KeepsScrollbar { get; init; }

    /// <summary>How much of the content lies before the left and the upper edge of the view.</summary>
    protected Vector2 Passed
    {
        get
        {
            var (beyond, pivot) = (Beyond, content.Box.Pivot);
            return new(pivot.X * beyond.X - content.Position.X, content.Position.Y + (1 - pivot.Y) * beyond.Y);
        }
    }

    protected override SceneObject Inside => content.Object;

    /// <summary>Where a part of the content can be seen: all of it, unless something within it was chosen.</summary>
    protected Box Frame => frame.Box;

    /// <summary>Scrolls just as far as it takes to show a part of the content whole.</summary>
    public void Reveal(Box part)
    {
        Frame.Rebuild();
        Span<Vector3> corners = stackalloc Vector3[4];
        part.GetCorners(corners);
        Matrix4x4.Invert(frame.Object.World, out var inverse);
        var one = Vector3.Transform(corners[0], inverse);
        var other = Vector3.Transform(corners[2], inverse);
        var (low, high) = (Vector3.Min(one, other), Vector3.Max(one, other));
        var view = Frame.Area;
        var by = new Vector2(
            IsHorizontal ? Math.Max(view.Left - low.X, Math.Min(0, view.Right - high.X)) : 0,
            IsVertical ? Math.Min(view.Top - high.Y, Math.Max(0, view.Bottom - low.Y)) : 0);
        Speed = Vector2.Zero;
        Move(content.Position + by);
    }

    /// <summary>Nothing to see, but it can be grabbed between its parts.</summary>
    protected internal override void Build(Shape shape) { }

    /// <summary>The content is seen there from now on.</summary>
    [MemberNotNull(nameof(frame))]
    protected void SeeThrough(Element other)
    {
        frame = other;
        Frame.CutsOff = true;
        content.Object.SetParent(other.Object);
    }

    /// <summary>On the edge from which it runs on; it fills the view on the axis that is not scrolled.</summary>
    void Hang()
    {
        if (content is LineLayout line)
            line.Along = IsVertical ? 1 : 0;
        content.Place = IsHorizontal && IsVertical ? Place.TopLeft
            : IsHorizontal ? StartsAtEnd ? Place.FillRight : Place.FillLeft
            : StartsAtEnd ? Place.FillBottom : Place.FillTop;
    }

    /// <summary>How much larger the content is than what can be seen of it; below 0 where it is smaller.</summary>
    Vector2 Beyond => content.Box.ActualSize - Frame.ActualSize;

    Vector2 Room => Vector2.Max(Beyond, Vector2.Zero);

    /// <summary>Only on the axes on which it is scrolled.</summary>
    Vector2 Along(Vector2 to) => new(IsHorizontal ? to.X : content.Position.X, IsVertical ? to.Y : content.Position.Y);

    void ShowScrollbar()
    {
        if (Scrollbar is not { } bar)
            return;
        var axis = bar.IsVertical ? 1 : 0;
        var visible = Visible[axis];
        bar.Active = visible < 0.999f || KeepsScrollbar;
        if (!bar.Active)
            return;
        if (bar.Handle is { } handle)
        {
            var length = Math.Max(bar.Box.ActualSize[axis] * visible, ShortestHandle);
            if (MathF.Abs(handle.Box.ActualSize[axis] - length) > 1)
                handle.Size = bar.IsVertical ? new(handle.Width, length) : new(length, handle.Height);
        }
        bar.Show(bar.IsVertical ? 1 - Share.Y : Share.X);
    }
}
