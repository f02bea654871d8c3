/*
 * Checks the tools that complete and merge models: finding or adding components by the names of
 * child objects, cutting outlines into triangles, and joining copies of a mesh into one. The
 * component tests work on a small tree of objects on the stage, the others on plain coordinates
 * whose results can be worked out by hand.
 */
namespace Kelvarn.Tests;

using System.Numerics;
using Kelvarn.Engine;
using Miravoll.Utility.Gamehost;

public sealed class ModelPartTests : GameFixture
{
    [Fact]
    public void A_model_gets_the_parts_that_its_maker_left_out_once()
    {
        SceneObject tank = new("tank"), turret = new("turret"), spare = new("turret_spare") { Active = false };
        turret.SetParent(tank);
        spare.SetParent(tank);
        new SceneObject("gun_turret").SetParent(turret);
        Stage.Place(tank);

        // Without a rule for names nothing is added, and no Turret exists yet to be found.
        Assert.Empty(ComponentUtility.GetOrAddComponentsInChildren<Turret>(tank, null));
        var added = ComponentUtility.GetOrAddComponentsInChildren<Turret>(tank, name => name.Contains("turret"));
        // turret_spare matches the name too, but it is inactive and gets no part.
        Assert.Equal(["turret", "gun_turret"], added.Select(each => each.Name));
        // Now that parts exist they are returned as they are. The new rule would match the tank,
        // yet it gets none.
        Assert.Equal(added, ComponentUtility.GetOrAddComponentsInChildren<Turret>(tank, name => name == "tank"));
        Assert.Same(added[0], ComponentUtility.GetOrAddComponentInImmediateChild<Turret>(tank));
        // The search starts above the given object, so gun_turret's own part is passed over. No
        // Hull stands in between to end it.
        Assert.Same(added[0], ComponentUtility.GetComponentInParentUntilBoundary<Turret, Hull>(added[1].Object));
    }

    /// <summary>
    /// The first two outlines are the same square in opposite directions, and both must give
    /// clockwise triangles. Points on one line, or fewer than three, give none.
    /// </summary>
    [Theory]
    [InlineData("0 0  1 0  1 1  0 1", "3 2 1 1 0 3")]
    [InlineData("0 0  0 1  1 1  1 0", "0 1 2 2 3 0")]
    [InlineData("0 0  1 1  2 2", "")]
    [InlineData("0 0  1 1", "")]
    public void Outlines_are_cut_into_clockwise_triangles(string outline, string triangles)
    {
        // Points are set apart by two spaces, which would leave empty pieces that cannot be
        // parsed.
        var corners = outline.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(float.Parse).Chunk(2).Select(point => new Vector2(point[0], point[1]));
        Assert.Equal(triangles, string.Join(' ', new Triangulator(corners).Triangulate()));
    }

    [Fact]
    public void A_notched_outline_is_covered_once_and_nothing_beside_it()
    {
        Vector2[] arrow = [new(0, 0), new(4, 0), new(4, 4), new(2, 1), new(0, 4)];
        var area = new Triangulator(arrow).Triangulate().Chunk(3).Sum(corners =>
        {
            var (a, b, c) = (arrow[corners[0]], arrow[corners[1]], arrow[corners[2]]);
            // Positive for a clockwise triangle, so one turned the other way is subtracted. The
            // arrow measures 10; covering the notch as well would add 6.
            return ((c.X - a.X) * (b.Y - a.Y) - (b.X - a.X) * (c.Y - a.Y)) / 2;
        });
        Assert.Equal(10, area, 0.001f);
    }

    [Fact]
    public void Many_copies_become_one_mesh_where_each_of_them_stood()
    {
        var mesh = new Mesh();
        mesh.Set(
            [new(0, 0, 0), new(0, 0, 1), new(1, 0, 0)],
            [Vector3.UnitY, Vector3.UnitY, Vector3.UnitY],
            new Colour[3],
            [0, 1, 2]);
        var template = new MeshView { Mesh = mesh };
        template.Object.LocalScale = new(2);
        var root = new MeshView();
        List<CombineInstance> instances = [];
        // Only the last two places are used. The triangle is 2 wide after scaling, so the copies
        // reach from 10 to 12 along x and along z; one at (9, 9, 9) would lift the bounds off the
        // ground.
        CombinerMeshes.Instance.DrawMeshes(root, template, instances, [new(9, 9, 9), new(10, 0, 0), new(0, 0, 10)], 1, 3);
        Assert.Equal(new Bounds(new(0, 0, 0), new(12, 0, 12)), root.Mesh!.Bounds);
        // The second copy's indices are moved on by the three corners of the first.
        Assert.Equal([0, 1, 2, 3, 4, 5], root.Mesh.Triangles);
    }

    sealed class Turret : Component;

    sealed class Hull : Component;
}
