namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// Finds all pins of the overview places where they hide neither the player's base nor a name nor each other. Where they go follows
/// from what the camera sees alone: while that stays the same, so do they.
/// </summary>
sealed class PinRoom
{
    /// <summary>Between two heads.</summary>
    const float Gap = 1;

    const int Rounds = 60;

    readonly List<PointOfInterestController> pins = [];
    readonly Dictionary<PointOfInterestController, (Vector2 Foot, Vector2 Way)> places = [];
    readonly List<Pin> crowd = [];
    readonly List<Area> names = [];
    long frame, arranged;
    int seen;

    public static PinRoom Current => Game.Current.GetOrCreate<PinRoom>();

    /// <summary>The base in the world, as a disc.</summary>
    public (Vector3 Middle, float Radius)? Home { get; set; }

    public void Add(PointOfInterestController pin) => pins.Add(pin);

    public void Remove(PointOfInterestController pin)
    {
        pins.Remove(pin);
        places.Remove(pin);
        seen = 0;
    }

    /// <summary>The name of a zone lies there, in units of the interface. Names come before pins.</summary>
    public void TakeName(Area place)
    {
        var now = Stage.Current.Time.FrameCount;
        if (frame != now)
            names.Clear();
        frame = now;
        names.Add(place);
    }

    /// <returns>The point that it marks, and how far from there the middle of its head goes.</returns>
    public (Vector2 Foot, Vector2 Way)? Find(PointOfInterestController pin)
    {
        var now = Stage.Current.Time.FrameCount;
        if (arranged != now)
            Arrange();
        arranged = now;
        return places.TryGetValue(pin, out var place) ? place : null;
    }

    void Arrange()
    {
        crowd.Clear();
        // From nearby no names are shown.
        if (frame != Stage.Current.Time.FrameCount)
            names.Clear();
        if (Camera.Main is not { } eye)
            return;
        var scale = Canvas.ScaleIn(Stage.Current.Window.Size);
        var (home, ring) = (Vector2.Zero, Vector2.Zero);
        if (Home is { } own)
        {
            home = PointOf(own.Middle);
            ring = new(PointOf(own.Middle + Vector3.UnitX * own.Radius).X - home.X, PointOf(own.Middle + Vector3.UnitZ * own.Radius).Y - home.Y);
        }
        foreach (var pin in pins)
        {
            if (!pin.TakesRoom || eye.PointOf(pin.Target).Z <= 0)
                continue;
            var foot = PointOf(pin.Target);
            // The base stands there far larger than it is, over whatever is near.
            if (ring is { X: > 0, Y: > 0 })
                foot = home + Leave((foot - home) / ring, Vector2.Zero, 1, Vector2.UnitY) * ring;
            crowd.Add(new(pin, foot, foot + new Vector2(0, pin.High)));
        }
        // Whoever only looks needs no new places.
        var now = new HashCode();
        now.Add((home, ring));
        foreach (var name in names)
            now.Add(name);
        foreach (var pin in crowd)
            now.Add((pin.Owner, pin.Foot, pin.Owner.Radius));
        var last = seen;
        seen = now.ToHashCode();
        if (seen == last)
            return;
        places.Clear();
        for (var round = 0; round < Rounds && MakeRoom(home, ring.X); round++)
            continue;
        foreach (var pin in crowd)
            places[pin.Owner] = (pin.Foot, pin.Head - pin.Foot);

        Vector2 PointOf(Vector3 place)
        {
            var point = eye.PointOf(place);
            return new Vector2(point.X, point.Y) / scale;
        }
    }

    /// <returns>Whether any had to move.</returns>
    bool MakeRoom(Vector2 home, float homeRadius)
    {
        var hasMoved = false;
        for (var i = 0; i < crowd.Count; i++)
        {
            var pin = crowd[i];
            for (var j = 0; j < i; j++)
            {
                var other = crowd[j];
                var apart = pin.Owner.Radius + other.Owner.Radius + Gap;
                if (Vector2.DistanceSquared(pin.Head, other.Head) >= apart * apart)
                    continue;
                // Each goes half of the way. Those that mark the same point part in different directions.
                var (sin, cos) = MathF.SinCos(i * 2.4f);
                var half = (Leave(pin.Head, other.Head, apart + 0.1f, new(cos, sin)) - pin.Head) / 2;
                pin.Head += half;
                other.Head -= half;
                hasMoved = true;
            }
        }
        foreach (var pin in crowd)
        {
            var before = pin.Head;
            foreach (var other in crowd)
            {
                if (other == pin)
                    continue;
                // Neither lies over what the other one points with.
                var (to, reach) = (other.Head - other.Foot, pin.Owner.Radius + Gap);
                var nearest = other.Foot + to * Math.Clamp(Vector2.Dot(pin.Head - other.Foot, to) / to.LengthSquared(), 0, 1);
                pin.Head += (Leave(pin.Head, nearest, reach, Vector2.Normalize(new(to.Y, -to.X))) - pin.Head) / 2;
            }
            pin.Head = Leave(pin.Head, pin.Foot, pin.Owner.High, Vector2.UnitY);
            foreach (var name in names)
                pin.Head = Leave(pin.Head, Vector2.Clamp(pin.Head, name.Min, name.Max), pin.Owner.Radius, Vector2.UnitY);
            if (homeRadius > 0)
                pin.Head = Leave(pin.Head, home, homeRadius + pin.Owner.Radius, Vector2.UnitY);
            hasMoved |= pin.Head != before;
        }
        return hasMoved;
    }

    /// <param name="otherwise">The way out of the very middle.</param>
    static Vector2 Leave(Vector2 place, Vector2 middle, float distance, Vector2 otherwise)
    {
        var way = place - middle;
        var length = way.Length();
        if (length >= distance - 0.01f)
            return place;
        return middle + (length < 0.01f ? otherwise : way / length) * distance;
    }

    sealed class Pin(PointOfInterestController owner, Vector2 foot, Vector2 head)
    {
        public PointOfInterestController Owner => owner;

        public Vector2 Foot => foot;

        public Vector2 Head { get; set; } = head;
    }
}
