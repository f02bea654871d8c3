namespace Kelvarn.Debug;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A base on a quiet day: the opening picture, and where to judge how the world is drawn.</summary>
public sealed class WorldScene : Component
{
    static readonly Colour own = Colour.Hex("2F6FC8");
    static readonly Colour enemy = Colour.Hex("C8452F");

    /// <summary>Half the length of the wall around the base.</summary>
    const int Wall = 36;

    public WorldScene()
    {
        var camera = new Camera { Name = "camera", FieldOfView = 32 };
        camera.LookFrom(new(34, 52, -38), new(1, 0, 3));
        Children = [camera];
        AddLand();
        AddWalls();
        AddBuildings();
        AddLife();
    }

    void AddLand()
    {
        for (var x = -60; x <= 60; x += 40)
        {
            for (var z = -60; z <= 60; z += 40)
                Put(Math.Abs(x) == 20 && Math.Abs(z) == 20 ? "ground_sand" : "ground_grass", x, z);
        }
        Put("road_crossing", 0, 0);
        for (var way = 8; way <= 72; way += 8)
        {
            Put("road", 0, way);
            Put("road", 0, -way);
            Put("road", way, 0, 90);
            Put("road", -way, 0, 90);
        }
        string[] plants = ["tree_1", "pine_1", "tree_2", "bush_1", "tree_3", "pine_2", "rock_1", "bush_2"];
        var random = new Random(5);
        for (var i = 0; i < 90; i++)
        {
            var (x, z) = (random.Next(-76, 76), random.Next(-76, 76));
            if (Math.Max(Math.Abs(x), Math.Abs(z)) > 43 && Math.Min(Math.Abs(x), Math.Abs(z)) > 6)
                Put(plants[i % plants.Length], x, z, random.Next(360));
        }
    }

    void AddWalls()
    {
        foreach (var turned in new[] { 0, 90, 180, 270 })
        {
            var turn = Matrix4x4.CreateRotationY(float.DegreesToRadians(turned));
            for (var x = -Wall + 3; x <= Wall - 3; x += 4)
            {
                if (Math.Abs(x) > 4)
                    PutTurned("wall_12", new(x, 0, -Wall));
            }
            PutTurned("gate_12", new(0, 0, -Wall));
            PutTurned("wall_corner_12", new(-Wall, 0, -Wall));

            void PutTurned(string model, Vector3 place)
            {
                place = Vector3.Transform(place, turn);
                Put(model, place.X, place.Z, turned);
            }
        }
    }

    void AddBuildings()
    {
        Put("command_center_14", -10.5f, 10.5f);
        Put("oil_refinery_12", 10.5f, -10.5f);
        Put("barracks_9", 10.5f, 10.5f);
        Put("war_factory_5", -10.5f, -10.5f);
        Put("steel_mill_8", -24, 10.5f);
        Put("silver_mine_9", -24, -10.5f);
        Put("research_lab_10", -10.5f, 24);
        Put("hospital_10", 10.5f, 24);
        Put("power_plant_8", 24, 24);
        Put("warehouse_12", 24, 10.5f);
        Put("repair_bay_8", 24, -10.5f);
        Put("helipad_9", -24, 24);
        Put("radar_9", 24, -24);
        Put("operations_center_9", 10.5f, -24);
        Put("embassy_10", -10.5f, -24);
        Put("plot", -24, -24);
    }

    void AddLife()
    {
        for (var i = 0; i < 3; i++)
            Put("tank", 1.6f, -13 - i * 8, 0, own);
        Put("truck", -12, -1.5f, 90);
        Put("truck_tanker", 14, 1.5f, -90);
        Put("jeep", -1.6f, 16, 180);
        Put("helicopter", -23.2f, 23.2f, 150);
        Put("tank_heavy", -1.6f, 50, 180, enemy);
        for (var i = 0; i < 8; i++)
            Put("soldier", 4.4f + i % 4 * 0.9f, 4.2f + i / 4 * 0.9f, 180);
        Put("officer", 5.8f, 2.9f);
        Put("worker", 5.2f, -5.0f, 60);
        Put("worker", -4.6f, -6.2f, 120);
        Put("crates", -16.6f, -4.4f);
        Put("barrels", 16.8f, -16.4f, 40);
        Put("containers", 31, 17.4f, 90);
        Put("water_tower", 31.5f, -31);
        Put("watch_tower_10", -32, 32);
    }

    void Put(string model, float x, float z, float turned = 0, Colour? side = null)
    {
        var made = Assets.Current.Get<Template>($"Models/{model}").Make();
        made.Object.LocalPosition = new(x, 0, z);
        made.Object.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(turned));
        if (made is ModelView view)
        {
            view.Paint = side ?? own;
            for (var i = 1; view.Group($"smoke{i}") is { } chimney; i++)
                chimney.Add(Smoke());
        }
        AddChildren(made);
    }

    static Particles Smoke() => new()
    {
        Rate = 2.5f,
        Life = (5, 7),
        Speed = (0.9f, 1.3f),
        Size = (0.8f, 1.2f),
        Growth = 3.2f,
        Pull = new(0.16f, 0.05f, 0.1f),
        Colours = [Colour.Hex("D8D4CA70"), Colour.Hex("C4C2BC50"), Colour.Hex("C4C2BC00")],
    };
}
