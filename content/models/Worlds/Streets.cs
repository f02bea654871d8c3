/*
 * Builds the roads, drives, lamps and wall for one stage and joins them into a Part named after
 * it. Build cuts the main street at the cross streets, lays Street and Crossing in turn, then adds
 * a Drive per plot, Lamps from stage 4 on, and the Wall. Street splits a stretch into pieces, and
 * Piece makes each a Track or Asphalt with extras that depend on the stage. Everything gathers in
 * blocks, so an instance serves for one Build. Flat layers are kept apart by small differences in
 * height, which stop them from flickering through one another.
 */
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
        // The main street is paved a stage before the others. Crossings go with the main street,
        // so at stage 3 a paved crossing leads into side tracks.
        var (isPaved, isCrossPaved) = (stage >= 3, stage >= 4);
        var from = -106f;
        // NaN stands for the end: it closes the last stretch at the north wall, then leaves the
        // loop. The cross streets must come in ascending order, since from carries over: with one
        // at z 0 the first stretch ends at -3 and the next begins at 3.
        foreach (var z in HomeLayout.CrossStreets.Append(float.NaN))
        {
            var to = float.IsNaN(z) ? HomeLayout.North - 5 : z - Width / 2;
            Street(new(HomeLayout.Street, 0, from), to - from, 0, isPaved);
            from = to + Width;
            if (float.IsNaN(z))
                break;
            Crossing(z, isPaved);
            Street(new(HomeLayout.West + 4, 0, z), HomeLayout.Street - Width / 2 - HomeLayout.West - 4, 90, isCrossPaved);
            Street(
                new(HomeLayout.Street + Width / 2, 0, z),
                HomeLayout.East - 4 - HomeLayout.Street - Width / 2, 90, isCrossPaved);
        }
        foreach (var (id, place) in HomeLayout.Plots)
        {
            if (!id.StartsWith("Gate", StringComparison.Ordinal))
                Drive(place, isPaved: stage >= 4);
        }
        if (stage >= 4)
            Lamps();
        // These numbers go into the names of the wall models, so make must know wall_ and
        // wall_corner_ for each. Stage 6 takes the last arm, as would anything beyond it.
        Wall(stage switch { 1 => 1, 2 => 4, 3 => 8, 4 => 14, 5 => 18, _ => 27 });
        return blocks.Join($"road_{stage}");
    }

    /// <summary>From its begin on in the direction it is turned to, in pieces of about eight metres.</summary>
    void Street(Vector3 begin, float length, float turned, bool isPaved)
    {
        // A length of 30 gives 3.75, so 4 pieces of 7.5 that fill it exactly. A length of 4 or
        // less rounds to 0 and lays nothing. The first and last piece go without marks, which
        // keeps the paint away from crossings.
        var count = (int)MathF.Round(length / 8);
        var ahead = turned == 0 ? Vector3.UnitZ : Vector3.UnitX;
        for (var i = 0; i < count; i++)
        {
            var piece = Piece(length / count, isPaved, i, hasMarks: i > 0 && i < count - 1);
            blocks.Add(piece, begin + ahead * (length * (i + 0.5f) / count), turned);
        }
    }

    void Crossing(float z, bool isPaved)
    {
        var place = new Vector3(HomeLayout.Street, 0, z);
        if (!isPaved)
        {
            // The radius of 4.5 reaches past the corners of the 6 by 6 crossing, which lie 4.24
            // from its middle, so no gap opens between the tracks.
            blocks.Add(Cylinder(4.5f, 0.01f, Gravel, 11).At(0, Height - 0.03f, 0), place);
            return;
        }
        blocks.Add(Site.Plates(Width, Width, 3, Palette.Road.Light(0.01f), 0).At(0, Height, 0), place);
        if (stage >= 5)
            blocks.Add(
                Site.Plates(0.45f, 1.7f, 2, Concrete.Light(0.3f), 0).Row(6, x: 0.9f).At(0, Height + 0.012f, 4.2f).Around(4),
                place);
    }

    /// <summary>From a plot's front to the street nearest to it.</summary>
    void Drive(Vector3 plot, bool isPaved)
    {
        var front = plot.Z - 5.8f;
        // Max would throw on an empty sequence, so NaN says that no street lies before the front.
        // A plot at z 20 has its front at 14.2: a street at 10 is 4.2 away, and the path is
        // centred at 12.1. From a distance of 7 on, the way leads sideways to the main street
        // instead.
        var street = HomeLayout.CrossStreets.Where(z => z < front + 1).DefaultIfEmpty(float.NaN).Max();
        if (!float.IsNaN(street) && front - street < 7)
            Path(new(plot.X, 0, (front + street) / 2), 3.2f, front - street, isPaved);
        else
            // A way along the front, out to the main street.
            Path(new((plot.X + HomeLayout.Street) / 2, 0, front - 0.9f), MathF.Abs(plot.X - HomeLayout.Street), 1.9f, isPaved);
    }

    /// <summary>
    /// Paths run to the middle of the street. At 0.025 they lie below both track (0.03) and asphalt
    /// (0.06), which cover the overlap.
    /// </summary>
    void Path(Vector3 middle, float width, float depth, bool isPaved) => blocks.Add(
        Site.Plates(width, depth, 1.6f, isPaved ? DarkConcrete.Light(0.02f) : Gravel, isPaved ? 0.05f : 0).At(0, 0.025f, 0),
        middle);

    Colour Gravel => Colour.Mix(land.Yard.Dark(0.08f), DarkConcrete, 0.45f);

    /// <summary>What carts have made of the ground: two ruts, and grass where no wheel comes.</summary>
    Solid Track(float length, int number)
    {
        const int steps = 4;
        var step = length / steps;
        var faces = new List<Face>();
        for (var i = 0; i < steps; i++)
        {
            // Counts strips along the whole street, not just this piece. A strip ends with the
            // noise of at + 1, with which the next begins, so the ragged edges meet: piece 0 ends
            // with 4, and piece 1 starts with 4.
            var at = number * steps + i;
            var z = i * step - length / 2;
            Strip(z, at, -2.5f, 2.5f, 0.35f, Height - 0.03f, Gravel.Tone(Noise.At(at, 3) * 0.04f));
            Strip(z, at, -1.5f, -0.75f, 0.08f, Height - 0.015f, Gravel.Dark(0.16f + Noise.At(at, 4) * 0.04f));
            Strip(z, at, 0.75f, 1.5f, 0.08f, Height - 0.015f, Gravel.Dark(0.16f + Noise.At(at, 5) * 0.04f));
            if (Noise.At(at, 6) > -0.5f)
                Strip(z, at, -0.28f, 0.28f, 0.2f, Height - 0.015f, Colour.Mix(land.Meadow, Gravel, 0.25f));
        }
        return new Solid(faces);

        void Strip(float z, int at, float left, float right, float rough, float height, Colour colour)
        {
            float Edge(float x, int place) => x + Noise.At(place, (int)(x * 10)) * rough;
            faces.Add(new Face(
                [
                    new(Edge(right, at), height, z), new(Edge(left, at), height, z),
                    new(Edge(left, at + 1), height, z + step), new(Edge(right, at + 1), height, z + step)],
                colour));
        }
    }

    Solid Piece(float length, bool isPaved, int number, bool hasMarks)
    {
        if (!isPaved)
            return Track(length, number);
        var road = Asphalt(length, number);
        if (stage >= 4)
        {
            road += Box(0.16f, Height * 2.2f, length, Concrete.Dark(0.18f), 0).At(Width / 2 + 0.08f, 0, 0).Both();
            if (hasMarks)
                road += Site.Plates(0.2f, 1.6f, 2, Signal.Light(0.55f), 0).Row(2, z: length / 2).At(0, Height + 0.012f, 0);
        }
        if (stage >= 5)
            road += Site.Plates(1.3f, length, 1.6f, DarkConcrete.Light(0.1f), 0.04f).At(Width / 2 + 0.85f, Height, 0).Both();
        // Mended places, and lids over the drains.
        if (number % 3 == 1)
            road += Site.Plates(1.6f, 2.3f, 3, Palette.Road.Dark(0.16f), 0).At(1.3f, Height + 0.006f, 0.6f);
        if (number % 4 == 2)
            road += Cylinder(0.42f, 0.01f, DarkSteel.Light(0.12f), 9).At(-1.5f, Height, -1);
        return road;
    }

    /// <summary>In strips side by side: where tyres roll it is darker.</summary>
    static Solid Asphalt(float length, int number)
    {
        const int rows = 2;
        // Distances from the middle of the street to its edge. The strips with even i, 0.43 to
        // 0.97 and 2.03 to 2.57, are the darker ones. For the other side they are negated and
        // swapped, so that left stays below right and the faces still look up.
        ReadOnlySpan<float> edges = [0, 0.43f, 0.97f, 2.03f, 2.57f, Width / 2];
        var faces = new List<Face>();
        for (var row = 0; row < rows; row++)
        {
            var (near, far) = (length * row / rows - length / 2, length * (row + 1) / rows - length / 2);
            foreach (var side in (ReadOnlySpan<int>)[-1, 1])
            {
                var tone = 0.045f * Noise.At(number * rows + row, side);
                for (var i = 1; i < edges.Length; i++)
                {
                    var (left, right) = side > 0 ? (edges[i - 1], edges[i]) : (-edges[i], -edges[i - 1]);
                    faces.Add(new Face(
                        [new(right, Height, near), new(left, Height, near), new(left, Height, far), new(right, Height, far)],
                        Palette.Road.Tone(tone).Dark(i % 2 == 0 ? 0.1f : 0)));
                }
            }
        }
        return new Solid(faces);
    }

    static bool IsCrossing(float z) => HomeLayout.CrossStreets.Any(street => MathF.Abs(street - z) < 7);

    /// <summary>At night they light what lies around them.</summary>
    void Lamps()
    {
        var lights = new List<Vector3>();
        for (var z = HomeLayout.South + 9; z < HomeLayout.North - 6; z += 14.4f)
        {
            if (IsCrossing(z))
                continue;
            // The lamps of a pair are staggered by 3. The crossing test used z before that shift,
            // so the second lamp can come as near as 4 to a cross street.
            foreach (var (x, along, turned) in new[] { (-3.7f, 0, 270), (3.7f, 3, 90) })
            {
                blocks.Add(make("lamp"), new(HomeLayout.Street + x, 0, z + along), turned);
                lights.Add(new(HomeLayout.Street + x * 0.7f, 0, z + along));
            }
        }
        // A lamp gives 0.7 at its spot and 0.175 at a distance of 5. The 0.05 taken off outweighs
        // a single lamp beyond about 10.4, which leaves places far from the lamps slightly darker.
        blocks.Light(place => lights.Sum(light => 0.7f / (1 + Vector3.DistanceSquared(light, place) * 0.12f)) - 0.05f);
    }

    void Wall(int level)
    {
        var (wall, corner) = (make($"wall_{level}"), make($"wall_corner_{level}"));
        // Pieces are set by their middles, 4 apart and starting 2 from the corner, so the sides of
        // the base should measure multiples of 4. In the south those with their middle within 4 of
        // the street are left out for the gate.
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
