namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>What the sun sees, and so what lies in its shadow. The ground under the models is at height 0.</summary>
sealed class SunShadow
{
    readonly DepthMap map;
    readonly Matrix4x4 look;

    public SunShadow(Vector3[] corners, Vector3 sun, int size)
    {
        map = new DepthMap(size, size);
        look = DepthMap.LookFrom(sun, Bounds.Around(corners), size);
        Vector3[] seen = [.. corners.Select(place => Vector3.Transform(place, look))];
        // A small one is drawn sooner than its bands are shared out.
        if (size < 512)
            map.Draw(seen);
        else
            map.DrawInParallel(seen);
    }

    /// <summary>Whether it arrives at all, in one sample: enough where many lights are summed up.</summary>
    public bool IsLit(Vector3 place)
    {
        var at = Vector3.Transform(place, look);
        var (x, y) = ((int)at.X, (int)at.Y);
        return x < 0 || y < 0 || x >= map.Width || y >= map.Height || map.Depth(x, y) > at.Z - 0.03f;
    }

    /// <summary>How much sun arrives, softened over nine samples.</summary>
    public float Light(Vector3 place)
    {
        var at = Vector3.Transform(place, look);
        var lit = 0;
        for (var i = 0; i < 9; i++)
        {
            var (x, y) = ((int)at.X + i % 3 - 1, (int)at.Y + i / 3 - 1);
            if (x < 0 || y < 0 || x >= map.Width || y >= map.Height || map.Depth(x, y) > at.Z - 0.03f)
                lit++;
        }
        return lit / 9f;
    }
}
