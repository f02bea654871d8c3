namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>The way of a convoy: a band over the land with arrows that point where it goes.</summary>
public sealed class ConvoyLineController : Component
{
    const float Width = 1.9f;

    /// <summary>Metres over the ground.</summary>
    public const float Above = 1.1f;

    /// <summary>Metres from one arrow to the next; the band bends with the land as often.</summary>
    const float Rhythm = 4;

    static readonly Material material = new(Shading.Unlit) { CastsShadow = false, TwoSided = true };
    static readonly Material faint = new(Shading.Unlit) { CastsShadow = false, TwoSided = true, Transparent = true };

    readonly MeshView view;
    (Vector3 From, Vector3 To) drawn;

    public ConvoyLineController() => view = Object.Add(new MeshView { Material = material });

    public Colour Colour { get; init; }

    /// <summary>The land shows through: the ways of people who don't matter to the player.</summary>
    public bool IsFaint
    {
        get;
        init => view.Material = (field = value) ? faint : material;
    }

    /// <summary>Draws it anew when it begins or ends elsewhere.</summary>
    public void UpdateLineTo(Vector3 origin, Vector3 target)
    {
        if (drawn == (origin, target))
            return;
        drawn = (origin, target);
        var way = (target - origin) with { Y = 0 };
        var length = way.Length();
        var ahead = way / length;
        var side = new Vector3(ahead.Z, 0, -ahead.X) * (Width / 2);
        var sheet = new MeshSheet();
        var (edge, arrow) = (Colour.Mix(Colour, Colour.Black, 0.3f), Colour.Mix(Colour, Colour.White, 0.75f));
        var band = Colour;
        if (IsFaint)
            (band, arrow) = (band.Fade(0.5f), arrow.Fade(0.5f));
        var before = At(0);
        for (var gone = Rhythm; gone < length + Rhythm; gone += Rhythm)
        {
            var next = At(MathF.Min(gone, length));
            sheet.AddFlat(before - side, next - side, next + side, before + side, band);
            if (!IsFaint)
            {
                sheet.AddFlat(before - side * 1.18f, next - side * 1.18f, next - side, before - side, edge);
                sheet.AddFlat(before + side, next + side, next + side * 1.18f, before + side * 1.18f, edge);
            }
            if (gone <= length)
                AddArrow(Vector3.Lerp(before, next, 0.5f) + new Vector3(0, 0.06f, 0));
            before = next;
        }
        view.Mesh = sheet.ToMesh();

        Vector3 At(float gone)
        {
            var place = origin + ahead * gone;
            return place with { Y = LOD2Map.Instance.HeightAt(place) + Above };
        }

        void AddArrow(Vector3 tip)
        {
            var (thick, back) = (ahead * 0.55f, ahead * 0.8f);
            foreach (var wing in new[] { side * 0.72f, side * -0.72f })
                sheet.AddFlat(tip + thick, tip, tip - back + wing, tip - back + wing + thick, arrow);
        }
    }
}
