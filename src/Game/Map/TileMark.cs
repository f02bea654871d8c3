/*
 * Builds a flat ring mesh once per mark, places it just above the entity's tile and turns it
 * slowly in Update. The constructor needs LOD2Map.Instance, which gives the place.
 */
namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A ring of arcs around what the player has tapped: golden, or red when there is nothing to do.</summary>
sealed class TileMark : Component, IUpdated
{
    static readonly Material matter = new(Shading.Unlit) { CastsShadow = false, TwoSided = true };

    public TileMark(MapEntity entity, bool isValid)
    {
        Object.Add(new MeshView { Mesh = MakeRing(isValid ? Palette.Amber : Palette.Red), Material = matter });
        Object.LocalPosition = LOD2Map.Instance.PlaceOf(entity) + new Vector3(0, 0.35f, 0);
        Object.LocalScale = new(Math.Max(entity.Area.W, entity.Area.H));
    }

    /// <summary>
    /// The angle comes from the clock, not from a sum of frames, at about 10.5 seconds a turn. The
    /// remainder is taken before the cast to float, so a long-running clock doesn't make the
    /// turning jerky.
    /// </summary>
    public void Update() => Object.LocalRotation =
        Quaternion.CreateFromYawPitchRoll((float)(Stage.Current.Time.Now * 0.6 % (2 * Math.PI)), 0, 0);

    static Mesh MakeRing(Colour colour)
    {
        const int steps = 48;
        List<Vector3> corners = [];
        // Each quarter has 12 steps of 7.5 degrees: nine are drawn and three left out, so arcs of
        // 67.5 degrees alternate with gaps of 22.5.
        for (var i = 0; i < steps; i++)
        {
            // Four arcs with gaps between.
            if (i % 12 >= 9)
                continue;
            var (from, to) = (At(i), At(i + 1));
            corners.AddRange([from * 6.2f, to * 6.2f, to * 6.8f, from * 6.2f, to * 6.8f, from * 6.8f]);
        }
        var ring = new Mesh();
        ring.Set(
            [.. corners],
            [.. corners.Select(_ => Vector3.UnitY)],
            [.. corners.Select(_ => colour)],
            [.. Enumerable.Range(0, corners.Count)]);
        return ring;

        static Vector3 At(int step)
        {
            var (sin, cos) = MathF.SinCos(step * 2 * MathF.PI / steps);
            return new Vector3(cos, 0, sin);
        }
    }
}
