namespace Kelvarn.Content.Models;

using static Palette;
using static Shapes;

/// <summary>What stands so near to the river that its water mirrors it: trees, reeds, and the jetty with its boats.</summary>
sealed class Banks(Land land, Func<string, Solid> make)
{
    /// <summary>Metres from the middle of the river to its edge.</summary>
    const float Edge = 9.9f;

    readonly Blocks blocks = new(48) { IsMirrored = true };
    readonly Greenery green = new(land);
    readonly Random random = new(5);

    public Part Build()
    {
        for (var z = Terrain.Along.From + 5; z < Terrain.Along.To - 5; z += 1.7f)
            Grow(z, random.Next(2) * 2 - 1);
        Jetty(24);
        Jetty(66);
        return blocks.Join("Banks");
    }

    void Grow(float z, int side)
    {
        var isTree = random.Next(4) == 0;
        var x = Terrain.River(z) + side * (Edge + (isTree ? 1.1f : -0.5f) + random.NextSingle() * 1.2f);
        // Before the wall guards want to see who comes.
        if (HomeLayout.Outside(x, z) < (isTree ? 2.5f : 1) || MathF.Abs(z - 24) < 5 || MathF.Abs(z - 66) < 5)
            return;
        var plant = random.Next(3) == 0 ? green.Pebbles((int)z).Scale(2.2f) : green.Tuft((int)z).Scale(1.8f);
        if (isTree)
            plant = land.IsGreen ? green.Tree((int)z) : make(land.Forest[0]);
        blocks.Add(plant, Outskirts.OnGround(x, z, -0.05f), random.Next(360));
    }

    /// <summary>With a boat at its end.</summary>
    void Jetty(float z)
    {
        var middle = Terrain.River(z);
        var jetty = Box(9, 0.14f, 2, Wood, 0.02f).At(0, 0.1f, 0)
            + Box(0.18f, 2.2f, 0.18f, Wood.Dark(0.3f), 0).Row(4, x: 2.7f).Row(2, z: 1.9f).At(0, -1.4f, 0);
        blocks.Add(jetty, new(middle - 9.5f, 0, z));
        blocks.Add(make("boat").Scale(0.8f), new(middle - 5.2f, Terrain.Surface - 0.35f, z + 3.5f), 8);
        blocks.Add(make("lamp"), new(middle - 12, 0, z + 1.3f), 90);
        blocks.Add(make("crates"), new(middle - 13.5f, 0, z - 1));
    }
}
