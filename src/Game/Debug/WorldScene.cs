namespace Kelvarn.Debug;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A yard of blocks under the game's light, to judge how the world is drawn.</summary>
public sealed class WorldScene : Component, IUpdated
{
    readonly Camera camera;
    readonly MeshView turning;

    public WorldScene()
    {
        var ground = Block(new(60, 1, 60), 0.05f, "8E7A58");
        var wall = Block(new(3, 2, 1), 0.12f, "8F8A7C");
        var house = Block(new(8, 4, 6), 0.1f, "B9B3A3");
        var roof = Block(new(8.6f, 0.5f, 6.6f), 0.1f, "4E5A5E");
        var tank = Block(new(2.4f, 1.2f, 4), 0.15f, "6B7346");
        Children = [camera = new Camera { Name = "camera", FieldOfView = 35 }, turning = new MeshView { Mesh = tank }];
        Add(ground, new(0, -0.5f, 0));
        Add(house, new(-8, 2, 6));
        Add(roof, new(-8, 4.2f, 6));
        for (var i = 0; i < 12; i++)
            Add(wall, new(-20 + i * 3.4f, 1, 18));
        for (var i = 0; i < 12; i++)
            Add(tank, new(2 + i % 4 * 4, 0.7f, -8 + i / 4 * 6));
        camera.LookFrom(new(-28, 34, -34), new(0, 0, 2));
        turning.Object.LocalPosition = new(-6, 0.7f, -8);
    }

    public void Update() => turning.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, (float)Stage.Current.Time.Now);

    void Add(Mesh mesh, Vector3 place)
    {
        var view = new MeshView { Mesh = mesh };
        view.Object.LocalPosition = place;
        AddChildren(view);
    }

    static Mesh Block(Vector3 size, float chamfer, string colour)
    {
        List<Vector3> positions = [], normals = [];
        var half = size / 2;
        // Each corner of the block has a point on each of its three faces; faces, edges and corners join them.
        Vector3 Point(int x, int y, int z, int face) => new Vector3(x, y, z) * (half - new Vector3(
            face == 0 ? 0 : chamfer, face == 1 ? 0 : chamfer, face == 2 ? 0 : chamfer));
        void Face(params Vector3[] corners)
        {
            var normal = Vector3.Normalize(Vector3.Cross(corners[1] - corners[0], corners[2] - corners[0]));
            if (Vector3.Dot(normal, corners[0] + corners[2]) < 0)
            {
                Array.Reverse(corners);
                normal = -normal;
            }
            for (var i = 2; i < corners.Length; i++)
            {
                positions.AddRange([corners[0], corners[i - 1], corners[i]]);
                normals.AddRange([normal, normal, normal]);
            }
        }
        foreach (var a in new[] { -1, 1 })
        {
            Face(Point(a, -1, -1, 0), Point(a, 1, -1, 0), Point(a, 1, 1, 0), Point(a, -1, 1, 0));
            Face(Point(-1, a, -1, 1), Point(1, a, -1, 1), Point(1, a, 1, 1), Point(-1, a, 1, 1));
            Face(Point(-1, -1, a, 2), Point(1, -1, a, 2), Point(1, 1, a, 2), Point(-1, 1, a, 2));
            foreach (var b in new[] { -1, 1 })
            {
                Face(Point(a, b, -1, 0), Point(a, b, 1, 0), Point(a, b, 1, 1), Point(a, b, -1, 1));
                Face(Point(a, -1, b, 0), Point(a, 1, b, 0), Point(a, 1, b, 2), Point(a, -1, b, 2));
                Face(Point(-1, a, b, 1), Point(1, a, b, 1), Point(1, a, b, 2), Point(-1, a, b, 2));
                foreach (var c in new[] { -1, 1 })
                    Face(Point(a, b, c, 0), Point(a, b, c, 1), Point(a, b, c, 2));
            }
        }
        var mesh = new Mesh();
        mesh.Set(
            [.. positions], [.. normals], [.. Enumerable.Repeat(Colour.Hex(colour), positions.Count)], [.. Enumerable.Range(0, positions.Count)]);
        return mesh;
    }
}
