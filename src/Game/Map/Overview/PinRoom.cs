namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Finds each pin of the overview a place in the current frame where it hides neither the player's base nor a name nor another pin.</summary>
sealed class PinRoom
{
    /// <summary>Pins may overlap by the rest.</summary>
    const float Apart = 0.85f;

    readonly List<(Vector2 Middle, float Radius)> heads = [];
    readonly List<Area> names = [];
    long frame;

    public static PinRoom Current => Game.Current.GetOrCreate<PinRoom>();

    /// <summary>The base in the world, as a disc.</summary>
    public (Vector3 Middle, float Radius)? Home { get; set; }

    /// <summary>The name of a zone lies there, in units of the interface.</summary>
    public void TakeName(Area place)
    {
        Begin();
        names.Add(place);
    }

    /// <param name="foot">In units of the interface, like all that follows.</param>
    /// <param name="high">How far the middle of its head lies above its foot.</param>
    /// <returns>Where its foot goes.</returns>
    public Vector2 Find(Vector2 foot, float high, float radius)
    {
        Begin();
        var up = new Vector2(0, high);
        var head = foot + up;
        // Whoever makes room for one may come too close to the next.
        for (var tries = 0; tries < 4; tries++)
        {
            var before = head;
            if (FindHome() is { } home)
                head = Leave(head, home.Middle, home.Radius + radius * Apart, foot - home.Middle);
            foreach (var name in names)
                head = LeaveName(head, high, radius, name);
            foreach (var (middle, other) in heads)
                head = Leave(head, middle, (radius + other) * Apart, head - middle);
            if (head == before)
                break;
        }
        heads.Add((head, radius));
        return head - up;
    }

    void Begin()
    {
        var now = Stage.Current.Time.FrameCount;
        if (frame == now)
            return;
        frame = now;
        heads.Clear();
        names.Clear();
    }

    /// <summary>Up, or aside where that is nearer.</summary>
    static Vector2 LeaveName(Vector2 head, float high, float radius, Area name)
    {
        var pin = new Area(head - new Vector2(radius, high), head + new Vector2(radius));
        if (!pin.Overlaps(name))
            return head;
        var (up, left, right) = (name.Top - pin.Bottom, pin.Right - name.Left, name.Right - pin.Left);
        return head + (up <= MathF.Min(left, right) ? new Vector2(0, up) : new(left < right ? -left : right, 0));
    }

    static Vector2 Leave(Vector2 head, Vector2 middle, float distance, Vector2 way)
    {
        if (Vector2.Distance(head, middle) >= distance - 0.01f)
            return head;
        return middle + (way.Length() < 1 ? Vector2.UnitY : Vector2.Normalize(way)) * distance;
    }

    (Vector2 Middle, float Radius)? FindHome()
    {
        if (Home is not { } home || Camera.Main is not { } eye)
            return null;
        var scale = Canvas.ScaleIn(Stage.Current.Window.Size);
        var (middle, rim) = (eye.PointOf(home.Middle), eye.PointOf(home.Middle + Vector3.Transform(Vector3.UnitX, eye.Object.Rotation) * home.Radius));
        return (new Vector2(middle.X, middle.Y) / scale, MathF.Abs(rim.X - middle.X) / scale);
    }
}
