namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using Quorvel.App;

/// <summary>A dome of light over a base that nobody may attack. It goes out with the shield.</summary>
sealed class ShieldDome(long expiration) : Component, IUpdated
{
    const int Sides = 12, Rings = 4;
    const float Radius = 6.2f, Height = 6.8f;

    static readonly Colour light = Colour.Hex("9ADCF4");
    static readonly Material matter = new(Shading.Unlit) { Transparent = true, CastsShadow = false };

    MeshView view = null!;

    public void Update()
    {
        if (Manager.ServerNowUtc >= expiration)
            Object.Destroy();
        else
            view.Tint = Colour.White.Fade(0.8f + (0.2f * MathF.Sin((float)(Stage.Current.Time.Now * 1.5 % MathF.Tau))));
    }

    protected override void Started() => view = Object.Add(new MeshView { Mesh = MakeDome(), Material = matter });

    /// <summary>Thin above, and denser where it meets the ground.</summary>
    static Mesh MakeDome()
    {
        List<Vector3> corners = [];
        List<Colour> colours = [];
        for (var ring = 0; ring < Rings; ring++)
        {
            for (var side = 0; side < Sides; side++)
            {
                var facet = ((ring + side) % 2 == 0 ? 0.05f : 0f) + (0.3f - (0.05f * ring));
                foreach (var (up, along) in new[] { (0, 0), (1, 0), (1, 1), (0, 0), (1, 1), (0, 1) })
                {
                    corners.Add(At(ring + up, side + along));
                    colours.Add(light.Fade(facet));
                }
            }
        }
        var dome = new Mesh();
        dome.Set([.. corners], [.. corners.Select(Vector3.Normalize)], [.. colours], [.. Enumerable.Range(0, corners.Count)]);
        return dome;

        static Vector3 At(int ring, int side)
        {
            var (up, wide) = MathF.SinCos(ring * MathF.PI / 2 / Rings);
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / Sides);
            return new Vector3(cos * wide * Radius, up * Height, sin * wide * Radius);
        }
    }
}
