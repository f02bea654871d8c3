namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// Somebody who goes round on his way without end, on foot or on wheels. Where ways meet, he lets those pass who are right before him.
/// </summary>
sealed class Traveller : Component, IUpdated
{
    /// <summary>Steps into which a bend is divided.</summary>
    const int BendSteps = 7;

    readonly List<Vector3> points = [];
    readonly List<float> distances = [0];
    readonly IReadOnlyList<Traveller> others;
    readonly float topSpeed;
    readonly float length;
    float speed;
    float gone;
    int next = 1;

    /// <param name="way">Its corners; the last one leads back to the first.</param>
    /// <param name="bend">Metres before a corner at which he begins to turn.</param>
    /// <param name="others">Whom he has to look out for.</param>
    public Traveller(IReadOnlyList<Vector3> way, float topSpeed, float bend, float length, IReadOnlyList<Traveller> others)
    {
        (this.topSpeed, this.length, this.others) = (topSpeed, length, others);
        for (var i = 0; i < way.Count; i++)
            Bend(way[(i + way.Count - 1) % way.Count], way[i], way[(i + 1) % way.Count], bend);
        points.Add(points[0]);
        for (var i = 1; i < points.Count; i++)
            distances.Add(distances[^1] + Vector3.Distance(points[i - 1], points[i]));
    }

    Vector3 Heading { get; set; } = Vector3.UnitZ;

    public void Update()
    {
        var time = Stage.Current.Time;
        speed += (IsHeldUp() ? -2 : 1) * topSpeed * time.Delta;
        speed = Math.Clamp(speed, 0, topSpeed);
        gone += speed * time.Delta;
        if (gone >= distances[^1])
            (gone, next) = (gone - distances[^1], 1);
        while (distances[next] < gone)
            next++;
        var way = points[next] - points[next - 1];
        Heading = Vector3.Normalize(Vector3.Lerp(Heading, Vector3.Normalize(way), Math.Min(1, time.Delta * 7)));
        Object.LocalPosition = points[next - 1]
            + way * ((gone - distances[next - 1]) / Math.Max(distances[next] - distances[next - 1], 0.001f));
        Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.Atan2(Heading.X, Heading.Z));
    }

    /// <summary>Begins somewhere on the way, so that not all set out from their first corners.</summary>
    public void StartAt(float share)
    {
        gone = distances[^1] * share;
        Update();
    }

    /// <summary>A quarter of a curve in place of a corner.</summary>
    void Bend(Vector3 before, Vector3 corner, Vector3 after, float bend)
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
            return Vector3.Normalize(way) * Math.Min(bend, way.Length() * 0.49f);
        }
    }

    /// <summary>Of two who hold each other up, the one earlier in the list goes on.</summary>
    bool IsHeldUp()
    {
        for (var i = 0; i < others.Count; i++)
        {
            var other = others[i];
            if (other == this)
                continue;
            var between = other.Object.LocalPosition - Object.LocalPosition;
            var ahead = Vector3.Dot(between, Heading);
            var beside = (between - Heading * ahead).Length();
            // One goes before him, or crosses his way.
            var isSameWay = Vector3.Dot(other.Heading, Heading) > 0.7f;
            if (ahead > 0 && ahead < length * 1.7f && beside < length * (isSameWay ? 0.3f : 0.65f) && (isSameWay || i < IndexOf(this)))
                return true;
        }
        return false;
    }

    int IndexOf(Traveller one)
    {
        var index = 0;
        while (others[index] != one)
            index++;
        return index;
    }
}
