namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// Shows a piece of something larger, which the player drags or turns with the wheel. It runs on after a drag and springs back
/// past its ends. Its children stand one after the other in <see cref="Content"/>.
/// </summary>
public class ScrollView : Graphic, IPointerDragged, IPointerScrolled, ILateUpdated
{
    const float SpringTime = 0.1f;

    readonly LineLayout content = new(1) { Name = "Content", Place = Place.FillTop };
    Vector2 grabbed;
    Vector2 grabbedAt;
    Vector2 last;
    bool isDragged;

    public ScrollView()
    {
        Box.CutsOff = true;
        content.Object.SetParent(Object);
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

    /// <summary>Units for a notch of the wheel.</summary>
    public float WheelStep { get; init; } = 80;

    /// <summary>What is left of the speed after a second.</summary>
    public float Slowing { get; init; } = 0.135f;

    /// <summary>Units a second.</summary>
    public Vector2 Speed { get; set; }

    /// <summary>Called whenever the content has moved, with <see cref="Share"/>.</summary>
    public Action<Vector2>? Scrolled { get; set; }

    /// <summary>How far it is scrolled: 0 is the left and the upper end, 1 the right and the lower.</summary>
    public Vector2 Share
    {
        get
        {
            var room = Room;
            return new(room.X > 0 ? -content.Position.X / room.X : 0, room.Y > 0 ? content.Position.Y / room.Y : 0);
        }
        set
        {
            Speed = Vector2.Zero;
            Move(new Vector2(-value.X, value.Y) * Room);
        }
    }

    protected override SceneObject Inside => content.Object;

    /// <summary>Scrolls just as far as it takes to show a part of the content whole.</summary>
    public void Reveal(Box part)
    {
        Box.Rebuild();
        Span<Vector3> corners = stackalloc Vector3[4];
        part.GetCorners(corners);
        Matrix4x4.Invert(Object.World, out var inverse);
        var low = Vector3.Transform(corners[0], inverse);
        var high = Vector3.Transform(corners[2], inverse);
        var view = Box.Area;
        var by = new Vector2(
            IsHorizontal ? Math.Max(view.Left - low.X, Math.Min(0, view.Right - high.X)) : 0,
            IsVertical ? Math.Min(view.Top - high.Y, Math.Max(0, view.Bottom - low.Y)) : 0);
        Speed = Vector2.Zero;
        Move(content.Position + by);
    }

    public bool TakesDrag(Vector2 way) => MathF.Abs(way.X) > MathF.Abs(way.Y) ? IsHorizontal : IsVertical;

    public void DragAwaited(PointerEvent pointer) => Speed = Vector2.Zero;

    public void DragStarted(PointerEvent pointer)
    {
        if (!pointer.IsPrimary || Pointers.Current.Locate(pointer.Place, Box) is not { } place)
            return;
        (isDragged, grabbed, grabbedAt) = (true, place, content.Position);
    }

    public void Dragged(PointerEvent pointer)
    {
        if (!isDragged || Pointers.Current.Locate(pointer.Place, Box) is not { } place)
            return;
        var to = grabbedAt + place - grabbed;
        var over = to - Inner(to);
        Move(to - over + new Vector2(Rubber(over.X, Box.Width), Rubber(over.Y, Box.Height)));
    }

    public void DragEnded(PointerEvent pointer) => isDragged = false;

    public void PointerScrolled(PointerEvent pointer)
    {
        var turn = pointer.Wheel;
        if (!IsVertical && turn.X == 0)
            turn.X = -turn.Y;
        Speed = Vector2.Zero;
        Move(Inner(content.Position + new Vector2(turn.X, -turn.Y) * WheelStep));
    }

    public void LateUpdate()
    {
        var step = Math.Min(Stage.Current.Time.RealDelta, 0.1f);
        if (step <= 0)
            return;
        var at = content.Position;
        if (isDragged)
        {
            Speed += ((at - last) / step - Speed) * Math.Min(step * 10, 1);
            last = at;
            return;
        }
        last = at;
        var rest = Inner(at);
        if (Speed == Vector2.Zero && rest == at)
            return;
        var speed = Speed;
        for (var axis = 0; axis < 2; axis++)
        {
            if (rest[axis] != at[axis])
            {
                at[axis] = Spring(at[axis], rest[axis], ref speed, axis, step);
                continue;
            }
            speed[axis] *= MathF.Pow(Slowing, step);
            if (MathF.Abs(speed[axis]) < 1)
                speed[axis] = 0;
            at[axis] += speed[axis] * step;
        }
        Speed = speed;
        Move(at);
        last = content.Position;
    }

    /// <summary>Nothing to see, but it can be grabbed between its parts.</summary>
    protected internal override void Build(Shape shape) { }

    /// <summary>On the edge from which it runs on; it fills the view on the axis that is not scrolled.</summary>
    void Hang()
    {
        content.Along = IsVertical ? 1 : 0;
        content.Place = IsHorizontal && IsVertical ? Place.TopLeft : IsHorizontal ? Place.FillLeft : Place.FillTop;
    }

    /// <summary>How much larger the content is than what can be seen of it.</summary>
    Vector2 Room => Vector2.Max(content.Box.ActualSize - Box.ActualSize, Vector2.Zero);

    Vector2 Inner(Vector2 place) => new(
        IsHorizontal ? Math.Clamp(place.X, -Room.X, 0) : 0, IsVertical ? Math.Clamp(place.Y, 0, Room.Y) : 0);

    void Move(Vector2 to)
    {
        to = new(IsHorizontal ? to.X : content.Position.X, IsVertical ? to.Y : content.Position.Y);
        if (Vector2.DistanceSquared(to, content.Position) < 1e-6f)
            return;
        content.Position = to;
        Scrolled?.Invoke(Share);
    }

    static float Rubber(float over, float view) =>
        view <= 0 ? 0 : (1 - 1 / (MathF.Abs(over) * 0.55f / view + 1)) * view * MathF.Sign(over);

    /// <summary>One step back to its end, where it stops.</summary>
    static float Spring(float from, float to, ref Vector2 speed, int axis, float step)
    {
        var pace = speed[axis];
        var next = Damper.Follow(from, to, ref pace, SpringTime, step);
        var isThere = MathF.Abs(next - to) <= 0.1f || MathF.Sign(next - to) != MathF.Sign(from - to);
        speed[axis] = isThere ? 0 : pace;
        return isThere ? to : next;
    }
}
