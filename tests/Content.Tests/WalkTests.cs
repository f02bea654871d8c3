/*
 * Makes sure that the paths, patrols and rounds of HomeLayout lead around what stands in a base at
 * its last level, on each Land. Obstacles builds the models and marks the small squares of ground
 * where they reach between knee and head. Between then walks each step over these squares, with
 * Room to either side.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Content.Models;
using Building = Kelvarn.Content.Rules.Building;

/// <summary>Where people go in a base.</summary>
public sealed class WalkTests
{
    /// <summary>Half of what two need to pass each other.</summary>
    const float Room = 0.6f;

    [Fact]
    public void Nobody_walks_through_what_stands_in_a_full_grown_base()
    {
        // Rounds and patrols begin again after their last point.
        var walks = HomeLayout.Patrols.Concat(HomeLayout.Rounds).Select(walk => (Vector2[])[.. walk.Points, walk.Points[0]]);
        // Neighbouring points make the steps: A, B, C gives A-B and B-C, and a round, closed
        // above, C-A as well.
        var steps = HomeLayout.Paths.Concat(walks).SelectMany(walk => walk.Zip(walk.Skip(1))).ToList();
        Assert.All(Land.All, land =>
        {
            var base30 = new Obstacles(land);
            Assert.All(steps, step => Assert.Empty(base30.Between(step.First, step.Second)));
        });
    }

    /// <summary>All that is higher than a man's knees, seen from above in small squares.</summary>
    sealed class Obstacles
    {
        const float Cell = 0.2f, Knee = 0.5f, Head = 1.8f;

        readonly HashSet<(int, int)> taken = [];

        public Obstacles(Land land)
        {
            Add(new Yards(land, Finished.Model).Build(), Matrix4x4.Identity);
            Add(new Streets(Streets.Stages, land, Finished.Model).Build(), Matrix4x4.Identity);
            // Gate_0 is left out, so its model blocks nobody. An id like TroopQuarters_0 is cut at
            // its last underscore to find the building of the plot.
            foreach (var (id, place) in HomeLayout.Plots.Where(plot => plot.Id != "Gate_0"))
            {
                var building = Building.All.First(each => each.Plot == id[..id.LastIndexOf('_')]);
                Add(Finished.Model($"{building.Look}_{Building.LastLevel}"), Matrix4x4.CreateTranslation(place));
            }
        }

        /// <summary>What is in the way of one who walks from a place to another.</summary>
        public IEnumerable<Vector2> Between(Vector2 from, Vector2 to)
        {
            // The two places must differ, as a vector of no length normalises to NaN.
            var way = Vector2.Normalize(to - from);
            for (var gone = 0f; gone <= Vector2.Distance(from, to); gone += Cell)
            {
                for (var aside = -Room; aside <= Room; aside += Cell)
                {
                    var spot = from + way * gone + new Vector2(way.Y, -way.X) * aside;
                    if (taken.Contains(CellOf(spot.X, spot.Y)))
                        yield return spot;
                }
            }
        }

        /// <summary>
        /// A bare cast would put -0.1 and 0.1 into the same square 0. Floor gives -1 and 0.
        /// </summary>
        static (int, int) CellOf(float x, float z) => ((int)MathF.Floor(x / Cell), (int)MathF.Floor(z / Cell));

        void Add(Part part, Matrix4x4 parent)
        {
            var place = part.Rest * parent;
            Add(part.Solid, place);
            foreach (var child in part.Children)
                Add(child, place);
        }

        void Add(Solid solid, Matrix4x4 place)
        {
            foreach (var face in solid.Through(place).Faces)
            {
                // Cuts the face into a fan of triangles around its first corner: four corners give
                // 0-1-2 and 0-2-3.
                for (var i = 2; i < face.Corners.Length; i++)
                    Add(face.Corners[0], face.Corners[i - 1], face.Corners[i]);
            }
        }

        void Add(Vector3 a, Vector3 b, Vector3 c)
        {
            if (MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) < Knee || MathF.Min(a.Y, MathF.Min(b.Y, c.Y)) > Head)
                return;
            // Points lie less than half a square apart along both edges: a longest edge of 1 gives
            // 1 / 0.2 * 2 + 1 = 11 steps.
            var steps = (int)(MathF.Max(Vector3.Distance(a, b), Vector3.Distance(a, c)) / Cell * 2) + 1;
            for (var i = 0; i <= steps; i++)
            {
                // Stopping at steps - i keeps the point inside the triangle, since the two shares
                // never sum to more than 1.
                for (var j = 0; j <= steps - i; j++)
                {
                    var spot = a + (b - a) * i / steps + (c - a) * j / steps;
                    if (spot.Y is > Knee and < Head)
                        taken.Add(CellOf(spot.X, spot.Z));
                }
            }
        }
    }
}
