namespace Kelvarn.Map;

using System.Numerics;

/// <summary>Finds the part of a way over the map that is worth drawing.</summary>
public static class RouteClip
{
    /// <summary>Ways are cut at whole steps from their ends, so that what is drawn stays the same while the player looks around.</summary>
    const float Step = 50;

    /// <summary>The part of a way near the middle of the player's view; none when it passes by.</summary>
    /// <param name="reach">How far from the middle he can see, along each axis.</param>
    public static (Vector3 From, Vector3 To)? Clip(Vector3 from, Vector3 to, Vector3 middle, float reach)
    {
        var way = to - from;
        var length = way.Length();
        if (length < 0.01f)
            return null;
        var (enter, leave) = (0f, length);
        for (var axis = 0; axis < 3; axis += 2)
        {
            var (place, speed) = (from[axis] - middle[axis], way[axis] / length);
            if (MathF.Abs(speed) < 1e-6f)
            {
                if (MathF.Abs(place) > reach)
                    return null;
                continue;
            }
            var (near, far) = ((-reach - place) / speed, (reach - place) / speed);
            (enter, leave) = (MathF.Max(enter, MathF.Min(near, far)), MathF.Min(leave, MathF.Max(near, far)));
        }
        if (enter > leave)
            return null;
        var (start, end) = (MathF.Round(enter / Step) * Step, length - MathF.Floor((length - leave) / Step) * Step);
        return start >= end ? null : (from + way * (start / length), from + way * (end / length));
    }
}
