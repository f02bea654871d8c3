namespace Kelvarn.Content.Models;

using System.Numerics;
using Kelvarn.Engine;
using static Palette;
using static Shapes;

/// <summary>
/// The streets of a base and the wall around it, as they are at one of six stages: from tracks in the dust behind a palisade to
/// paved streets with lamps behind steel.
/// </summary>
sealed class Streets(int stage, Land land, Func<string, Solid> make)
{
    public const int Stages = 6;

    const float Width = 6;

    const float Height = 0.06f;

    readonly Blocks blocks = new();

    public Part Build()
    {
        var main = stage >= 3;
        var cross = stage >= 4;
        Street(HomeLayout.Street, -106, HomeLayout.North - 5, isPaved: main);
        foreach (var z in HomeLayout.CrossStreets)
            CrossStreet(z, HomeLayout.West + 4, HomeLayout.East - 4, isPaved: cross);
        foreach (var (id, place) in HomeLayout.Plots)
        {
            if (!id.StartsWith("Gate", StringComparison.Ordinal))
                Drive(place, isPaved: stage >= 4);
        }
        if (stage >= 4)
            Lamps();
        Wall(stage switch { 1 => 1, 2 => 4, 3 => 8, 4 => 14, 5 => 18, _ => 27 });
        return blocks.Join($"road_{stage}");
    }

    /// <summary>Along z.</summary>
    void Street(float x, float from, float to, bool isPaved)
    {
        for (var z = from; z < to; z += 8)
            blocks.Add(Piece(Math.Min(8, to - z), isPaved, hasMarks: isPaved && !IsCrossing(z + 4)), new(x, 0, z + Math.Min(8, to - z) / 2));
    }

    void CrossStreet(float z, float from, float to, bool isPaved)
    {
        for (var x = from; x < to; x += 8)
        {
            var length = Math.Min(8, to - x);
            var middle = x + length / 2;
            if (MathF.Abs(middle - HomeLayout.Street) > Width / 2 || !isPaved)
                blocks.Add(Piece(length, isPaved, isPaved && MathF.Abs(middle - HomeLayout.Street) > 7).At(0, -0.02f, 0), new(middle, 0, z), 90);
        }
    }

    /// <summary>From a plot's front to the street nearest to it.</summary>
    void Drive(Vector3 plot, bool isPaved)
    {
        var front = plot.Z - 5.8f;
        var street = HomeLayout.CrossStreets.Where(z => z < front + 1).DefaultIfEmpty(float.NaN).Max();
        if (!float.IsNaN(street) && front - street < 7)
            Path(new(plot.X, 0, (front + street) / 2), 3.2f, front - street, isPaved);
        else
            // A way along the front, out to the main street.
            Path(new((plot.X + HomeLayout.Street) / 2, 0, front - 0.9f), MathF.Abs(plot.X - HomeLayout.Street), 1.9f, isPaved);
    }

    void Path(Vector3 middle, float width, float depth, bool isPaved) => blocks.Add(
        Site.Plates(width, depth, 1.6f, isPaved ? DarkConcrete.Light(0.02f) : Track, isPaved ? 0.05f : 0).At(0, 0.025f, 0), middle);

    Colour Track => Colour.Mix(land.Yard, DarkSteel, 0.22f);

    Solid Piece(float length, bool isPaved, bool hasMarks)
    {
        if (!isPaved)
        {
            var rut = Site.Plates(0.75f, length, 2, Track.Dark(0.14f), 0).At(0, Height - 0.015f, 0);
            return Site.Plates(Width - 1.2f, length, 2.4f, Track, 0).At(0, Height - 0.03f, 0) + rut.Row(2, x: 1.9f);
        }
        var road = Site.Plates(Width, length, 3, Palette.Road, 0).At(0, Height, 0);
        if (stage >= 4)
            road += Box(0.16f, Height * 2.2f, length, Concrete.Dark(0.18f), 0).At(Width / 2 + 0.08f, 0, 0).Both();
        if (hasMarks && stage >= 4)
            road += Site.Plates(0.2f, 1.6f, 2, Signal.Light(0.55f), 0).Row(2, z: 4).At(0, Height + 0.012f, 0);
        return road;
    }

    static bool IsCrossing(float z) => HomeLayout.CrossStreets.Any(street => MathF.Abs(street - z) < 7);

    void Lamps()
    {
        for (var z = HomeLayout.South + 9; z < HomeLayout.North - 6; z += 14.4f)
        {
            if (!IsCrossing(z))
            {
                blocks.Add(make("lamp"), new(HomeLayout.Street - 3.7f, 0, z), 270);
                blocks.Add(make("lamp"), new(HomeLayout.Street + 3.7f, 0, z + 3), 90);
            }
        }
    }

    void Wall(int level)
    {
        var (wall, corner) = (make($"wall_{level}"), make($"wall_corner_{level}"));
        for (var x = HomeLayout.West + 2; x < HomeLayout.East; x += 4)
        {
            if (MathF.Abs(x - HomeLayout.Street) > 4)
                blocks.Add(wall, new(x, 0, HomeLayout.South));
            blocks.Add(wall, new(x, 0, HomeLayout.North), 180);
        }
        for (var z = HomeLayout.South + 2; z < HomeLayout.North; z += 4)
        {
            blocks.Add(wall, new(HomeLayout.West, 0, z), 90);
            blocks.Add(wall, new(HomeLayout.East, 0, z), 270);
        }
        foreach (var x in new[] { HomeLayout.West, HomeLayout.East })
        {
            foreach (var z in new[] { HomeLayout.South, HomeLayout.North })
                blocks.Add(corner, new(x, 0, z));
        }
    }
}
