namespace Kelvarn.Debug;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A corner of a base under the game's light: the opening picture, and where to judge how the world is drawn.</summary>
public sealed class WorldScene : Component
{
    static readonly Colour own = Colour.Hex("2F6FC8");
    static readonly Colour enemy = Colour.Hex("C8452F");

    public WorldScene()
    {
        var camera = new Camera { Name = "camera", FieldOfView = 32 };
        camera.LookFrom(new(34, 52, -38), new(1, 0, 3));
        Children = [camera, new MeshView { Name = "ground", Mesh = Ground() }];
        Put("command_centre_8", -7, 13, 180);
        Put("refinery_12", 8, -9, 0);
        Put("refinery_5", 16, 16, 0);
        for (var i = 0; i < 6; i++)
            Put("tank", 5 + i % 3 * 5.2f, 6 - i / 3 * 7.5f, 200, i % 2 == 0 ? enemy : own);
    }

    void Put(string model, float x, float z, float turned, Colour? side = null)
    {
        var made = Assets.Current.Get<Template>($"Models/{model}").Make();
        made.Object.LocalPosition = new(x, 0, z);
        made.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(turned));
        if (made is ModelView view)
            view.Paint = side ?? own;
        AddChildren(made);
    }

    /// <summary>Tiles that vary a little in tone: sand inside the base, grass around it, two roads.</summary>
    static Mesh Ground()
    {
        const int Reach = 40;
        List<Vector3> places = [];
        List<Colour> colours = [];
        var random = new Random(7);
        for (var x = -Reach; x < Reach; x += 2)
        {
            for (var z = -Reach; z < Reach; z += 2)
            {
                var isRoad = x is 0 or -2 || z is 0 or -2;
                var isBase = Math.Max(Math.Abs(x + 1), Math.Abs(z + 1)) < 26;
                var tone = Colour.Hex(isRoad ? "5C5B57" : isBase ? "8E7A58" : "68743E");
                Add(x, z, 2, 2, 0, isRoad ? tone : Colour.Mix(tone, Colour.White, random.NextSingle() * 0.06f));
            }
            Add(x + 0.5f, -0.08f, 1, 0.16f, 0.01f, Colour.Hex("ECE0B0"));
            Add(-0.08f, x + 0.5f, 0.16f, 1, 0.01f, Colour.Hex("ECE0B0"));
        }
        var mesh = new Mesh();
        mesh.Set(
            [.. places], [.. places.Select(_ => Vector3.UnitY)], [.. colours],
            [.. Enumerable.Range(0, places.Count / 4).SelectMany(tile => new[] { 0, 1, 2, 0, 2, 3 }.Select(corner => tile * 4 + corner))]);
        return mesh;

        void Add(float x, float z, float width, float length, float height, Colour colour)
        {
            places.AddRange([new(x, height, z), new(x, height, z + length), new(x + width, height, z + length), new(x + width, height, z)]);
            colours.AddRange([colour, colour, colour, colour]);
        }
    }
}
