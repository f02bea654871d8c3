namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A place where ways meet. It belongs to one at a time.</summary>
sealed class Crossing(Vector3 place)
{
    public Vector3 Place { get; } = place;

    public Traveller? Owner { get; set; }
}

/// <summary>
/// Somebody who drives round on his way without end. He keeps behind those who drive before him, and waits at a crossing until it
/// is free.
/// </summary>
sealed class Traveller : Component, IUpdated
{
    /// <summary>Steps into which a bend is divided.</summary>
    const int BendSteps = 7;

    /// <summary>Metres before a corner at which he begins to turn.</summary>
    const float Turn = 4;

    /// <summary>Metres in a second.</summary>
    const float TopSpeed = 6;

    /// <summary>Metres from bumper to bumper.</summary>
    const float Length = 6;

    /// <summary>Metres from the middle of a crossing at which it begins.</summary>
    const float CrossingSize = 6.5f;

    readonly List<Vector3> points = [];
    readonly List<float> distances = [0];
    readonly List<Traveller> others;
    readonly IReadOnlyList<Crossing> crossings;
    float speed;
    float gone;
    int next = 1;

    /// <param name="way">Its corners; the last one leads back to the first.</param>
    /// <param name="others">Whom he has to look out for.</param>
    public Traveller(IReadOnlyList<Vector3> way, List<Traveller> others, IReadOnlyList<Crossing> crossings)
    {
        (this.others, this.crossings) = (others, crossings);
        for (var i = 0; i < way.Count; i++)
            Bend(way[(i + way.Count - 1) % way.Count], way[i], way[(i + 1) % way.Count]);
        points.Add(points[0]);
        for (var i = 1; i < points.Count; i++)
            distances.Add(distances[^1] + Vector3.Distance(points[i - 1], points[i]));
    }

    Vector3 Heading { get; set; } = Vector3.UnitZ;

    public void Update()
    {
        var time = Stage.Current.Time;
        speed += (IsHeldUp() || MustWait() ? -3 : 1) * TopSpeed * time.Delta;
        speed = Math.Clamp(speed, 0, TopSpeed);
        gone += speed * time.Delta;
        if (gone >= distances[^1])
            (gone, next) = (gone - distances[^1], 1);
        while (distances[next] < gone)
            next++;
        var way = points[next] - points[next - 1];
        var turned = Vector3.Lerp(Heading, Vector3.Normalize(way), Math.Min(1, time.Delta * 7));
        // Half-way through a turn on the spot there is no direction.
        if (turned.LengthSquared() > 0.0001f)
            Heading = Vector3.Normalize(turned);
        Object.LocalPosition = points[next - 1]
            + way * ((gone - distances[next - 1]) / Math.Max(distances[next] - distances[next - 1], 0.001f));
        Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(Heading.X, Heading.Z));
    }

    /// <summary>Joins the others, somewhere on his way: not all set out from their first corners.</summary>
    public void SetOut()
    {
        others.Add(this);
        gone = distances[^1] * (others.Count * 0.37f % 1);
        Object.Find<Animator>()?.SetTrigger("Walk");
        Update();
    }

    /// <summary>A quarter of a curve in place of a corner.</summary>
    void Bend(Vector3 before, Vector3 corner, Vector3 after)
    {
        var from = corner + Towards(before);
        var to = corner + Towards(after);
        for (var i = 0; i <= BendSteps; i++)
        {
            var share = i / (float)BendSteps;
            points.Add(Vector3.Lerp(Vector3.Lerp(from, corner, share), Vector3.Lerp(corner, to, share), share));
        }

        Vector3 Towards(Vector3 end)
        {
            var way = end - corner;
            return Vector3.Normalize(way) * Math.Min(Turn, way.Length() * 0.49f);
        }
    }

    /// <summary>Somebody goes before him on the same way.</summary>
    bool IsHeldUp()
    {
        for (var i = 0; i < others.Count; i++)
        {
            var other = others[i];
            if (other == this || Vector3.Dot(other.Heading, Heading) < 0.6f)
                continue;
            var between = other.Object.LocalPosition - Object.LocalPosition;
            var ahead = Vector3.Dot(between, Heading);
            if (ahead > 0 && ahead < Length * 1.7f && (between - Heading * ahead).Length() < Length * 0.3f)
                return true;
        }
        return false;
    }

    /// <summary>Takes the crossing before him, when it is free, and gives back the one behind.</summary>
    bool MustWait()
    {
        for (var i = 0; i < crossings.Count; i++)
        {
            var crossing = crossings[i];
            var way = crossing.Place - Object.LocalPosition;
            var distance = way.Length();
            if (crossing.Owner == this)
            {
                if (distance > CrossingSize && Vector3.Dot(way, Heading) < 0)
                    crossing.Owner = null;
            }
            else if (distance < CrossingSize + 4 && Vector3.Dot(way, Heading) > 0)
            {
                if (crossing.Owner is { IsAlive: true })
                    return true;
                crossing.Owner = this;
            }
        }
        return false;
    }
}
