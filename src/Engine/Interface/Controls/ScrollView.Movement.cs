namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>How the content follows the player, runs on and comes to rest.</summary>
public partial class ScrollView : IPointerDragged, IPointerScrolled, ILateUpdated
{
    Vector2 grabbed;
    Vector2 grabbedAt;
    Vector2 last;
    Vector2 told;
    bool isDragged;

    public bool TakesDrag(Vector2 way) => MathF.Abs(way.X) > MathF.Abs(way.Y) ? IsHorizontal : IsVertical;

    public void DragAwaited(PointerEvent pointer) => Speed = Vector2.Zero;

    public void DragStarted(PointerEvent pointer)
    {
        if (!pointer.IsPrimary || Pointers.Current.Locate(pointer.Place, Frame) is not { } place)
            return;
        Touched();
        (isDragged, grabbed, grabbedAt) = (true, place, content.Position);
    }

    public void Dragged(PointerEvent pointer)
    {
        if (!isDragged || Pointers.Current.Locate(pointer.Place, Frame) is not { } place)
            return;
        Reach(grabbedAt + place - grabbed);
        var to = grabbedAt + place - grabbed;
        var over = to - Inner(to);
        var given = new Vector2(Rubber(over.X, Frame.Width), Rubber(over.Y, Frame.Height)) * RubberScale;
        Move(to - over + (MovementType == MovementType.Elastic ? given : Vector2.Zero));
    }

    public void DragEnded(PointerEvent pointer) => isDragged = false;

    public void PointerScrolled(PointerEvent pointer)
    {
        var turn = pointer.Wheel * new Vector2(Box.BeginsRight ? -1 : 1, -1);
        // A list that goes one way only takes the larger of the two: a swipe is never quite straight.
        if (!(IsHorizontal && IsVertical))
            turn = new(MathF.Abs(turn.X) > MathF.Abs(turn.Y) ? turn.X : turn.Y);
        Speed = Vector2.Zero;
        Touched();
        Reach(content.Position + turn * WheelStep);
        if (!WheelLeadsBeyond)
            Move(Inner(content.Position));
    }

    public void LateUpdate()
    {
        Fill();
        var step = Math.Min(Stage.Current.Time.RealDelta, 0.1f);
        if (step > 0)
            MoveOn(step);
        ShowScrollbar();
        if (content.Position == told)
            return;
        told = content.Position;
        Scrolled?.Invoke(Share);
    }

    /// <summary>For lists that have only a piece of their content: brings what can be seen where it now stands.</summary>
    protected virtual void Fill() { }

    /// <summary>The player himself moves it.</summary>
    protected virtual void Touched() { }

    /// <summary>The wheel, too, takes it past its ends, from where it springs back.</summary>
    protected virtual bool WheelLeadsBeyond => false;

    /// <summary>Whether it runs on and springs back by itself.</summary>
    protected virtual bool Settles => true;

    /// <summary>Where the content stands when so much of it lies before the view.</summary>
    Vector2 PlaceFor(Vector2 passed)
    {
        var (beyond, pivot) = (Beyond, content.Box.Pivot);
        return new(pivot.X * beyond.X - passed.X, passed.Y - (1 - pivot.Y) * beyond.Y);
    }

    /// <summary>Moves the content under a drag or a run that goes on as if nothing had happened.</summary>
    protected void Shift(Vector2 by)
    {
        content.Position += by;
        last += by;
        told += by;
        grabbedAt += by;
    }

    /// <summary>What stands where has changed: tells so as if the content had moved.</summary>
    protected void TellAnew() => told = new(float.NaN);

    /// <summary>So much of the content lies before the view, whatever has come and gone there.</summary>
    protected void Keep(int axis, float passed)
    {
        var by = Vector2.Zero;
        by[axis] = PlaceFor(new(passed))[axis] - content.Position[axis];
        Shift(by);
    }

    /// <summary>Within its ends.</summary>
    protected Vector2 Inner(Vector2 place)
    {
        if (MovementType == MovementType.Unrestricted)
            return place;
        var (room, pivot) = (Room, content.Box.Pivot);
        return Along(Vector2.Clamp(place, (pivot - Vector2.One) * room, pivot * room));
    }

    protected void Move(Vector2 to)
    {
        to = Along(to);
        if (Vector2.DistanceSquared(to, content.Position) < 1e-6f)
            return;
        content.Position = to;
        Fill();
    }

    /// <summary>What is on the way there is looked for before it is called an end.</summary>
    void Reach(Vector2 place)
    {
        content.Position = Along(place);
        Fill();
    }

    void MoveOn(float step)
    {
        var at = content.Position;
        if (isDragged)
        {
            Speed += ((at - last) / step - Speed) * Math.Min(step * 10, 1);
            last = at;
            return;
        }
        last = at;
        var rest = Inner(at);
        if ((Speed == Vector2.Zero && rest == at) || !Settles)
            return;
        var speed = Speed;
        for (var axis = 0; axis < 2; axis++)
        {
            if (rest[axis] != at[axis])
            {
                at[axis] = MovementType == MovementType.Elastic
                    ? Spring(at[axis], rest[axis], ref speed, axis, step)
                    : rest[axis];
                continue;
            }
            speed[axis] *= Inertia ? MathF.Pow(Slowing, step) : 0;
            if (MathF.Abs(speed[axis]) < 1)
                speed[axis] = 0;
            at[axis] += speed[axis] * step;
        }
        Speed = speed;
        Move(at);
        last = content.Position;
    }

    float Rubber(float over, float view) =>
        view <= 0 ? 0 : (1 - 1 / (MathF.Abs(over) * RubberStiffness / view + 1)) * view * MathF.Sign(over);

    /// <summary>One step back to its end, where it stops.</summary>
    float Spring(float from, float to, ref Vector2 speed, int axis, float step)
    {
        var pace = speed[axis];
        var next = Damper.Follow(from, to, ref pace, Elasticity, step);
        var isThere = MathF.Abs(next - to) <= 0.1f || MathF.Sign(next - to) != MathF.Sign(from - to);
        speed[axis] = isThere ? 0 : pace;
        return isThere ? to : next;
    }
}
