namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using static LandForm;

/// <summary>What grows on the land, and what lies about.</summary>
sealed partial class LandPiece
{
    /// <summary>Rows of one crop, with a hedge where the field ends; a few neighbours have the same.</summary>
    void AddCrops(int x, int y)
    {
        var kind = (int)((Noise.At(x / 2 + 7, y / 3 + 2) + 1) * 1.99f);
        var (colour, isTurned) = kind switch
        {
            0 => (Colour.Hex("D0A43C"), false),
            1 => (Colour.Hex("6E8C3A"), true),
            2 => (Colour.Hex("A9A53E"), false),
            _ => (Colour.Hex("8A7A42"), true),
        };
        const int rows = 8;
        const float half = Tile / 2 - 0.45f;
        for (var row = 0; row < rows; row++)
        {
            var across = (row + 0.5f) / rows * 2 * half - half;
            var tone = Colour.Mix(colour, Colour.White, (Noise.At(x * rows + row, y) + 1) * 0.06f);
            Vector3 At(float along, float side, float above)
            {
                var off = isTurned ? new Vector2(along, across + side) : new Vector2(across + side, along);
                return Raised(Middle(x, y) + off, above);
            }

            var (low, high) = (-half, half);
            solid.AddFlat(At(low, -0.3f, 0.05f), At(high, -0.3f, 0.05f), At(high, 0, 0.5f), At(low, 0, 0.5f), tone);
            solid.AddFlat(At(low, 0, 0.5f), At(high, 0, 0.5f), At(high, 0.3f, 0.05f), At(low, 0.3f, 0.05f), Colour.Mix(tone, Colour.Black, 0.14f));
        }
        const float edge = Tile / 2 - 0.1f;
        if (!IsField(x, y + 1))
            AddHedge(Middle(x, y) + new Vector2(-edge, edge), Middle(x, y) + new Vector2(edge, edge));
        if (!IsField(x - 1, y))
            AddHedge(Middle(x, y) + new Vector2(-edge, -edge), Middle(x, y) + new Vector2(-edge, edge));

        bool IsField(int column, int row) => map.GroundAt(column, row).AssetBundle == "crops";
    }

    void AddHedge(Vector2 from, Vector2 to)
    {
        var side = Vector2.Normalize(to - from) * 0.4f;
        side = new(side.Y, -side.X);
        var (leaf, shade) = (Colour.Hex("5F7C34"), Colour.Hex("48612B"));
        var (first, last) = (Raised(from + side * 0.3f, 0.75f), Raised(to + side * 0.3f, 0.75f));
        solid.AddFlat(Raised(from + side, -0.1f), Raised(to + side, -0.1f), last, first, shade);
        solid.AddFlat(Raised(from - side, -0.1f), Raised(to - side, -0.1f), last, first, leaf);
    }

    void AddGrowth(int x, int y, string kind)
    {
        var ground = map.GroundAt(x, y).AssetBundle;
        if (kind is "boulders" or "ruins")
        {
            if (kind == "ruins")
                AddRuin(x, y);
            else
                AddStones(x, y);
        }
        else if (ground is "meadow" or "woodland" or "snow")
            AddWood(x, y, ground);
        else if (ground is "steppe" or "dunes" or "copper")
            AddScrub(x, y, kind);
    }

    void AddWood(int x, int y, string ground)
    {
        const int steps = 5;
        for (var i = 0; i < steps * steps; i++)
        {
            // From the player away, as everything.
            var (column, row) = (x * steps + steps - 1 - i % steps, y * steps + i / steps);
            var at = (new Vector2(column + 0.5f, row + 0.5f) / steps - new Vector2(0.5f)) * Tile
                + new Vector2(Noise.At(column, row), Noise.At(row + 5, column)) * (Tile / steps * 0.36f);
            var thick = form.Wood(at);
            var chance = (Noise.At(column + 9, row) + 1) / 2;
            var isLone = thick > 0 && chance < 0.012f;
            if ((thick < 0.36f + chance * 0.25f && !isLone) || IsBuiltOn(at))
                continue;
            var foot = Raised(at, -0.1f);
            var size = 0.85f + thick * 0.4f + Noise.At(column, row + 3) * 0.16f;
            var seed = column * 7 + row;
            if (isLone && seed % 2 == 0)
                AddRough(foot, 0.9f * size, 0.4f * size, 0.7f * size, seed, Colour.Hex("8F8B80"), seed);
            else if (ground != "meadow" || Noise.Waves(at + new Vector2(70, 0), 30) + Noise.Waves(at, 8) * 0.35f > -0.12f)
                AddPine(foot, size, seed, isSnowy: ground == "snow");
            else
                AddTree(foot, size, seed);
        }
    }

    /// <summary>What little grows on dry land: most of it where the map has it, some of it everywhere.</summary>
    void AddScrub(int x, int y, string kind)
    {
        const int steps = 3;
        var rock = GroundLook.Of(map.GroundAt(x, y)).Rock;
        var isDesert = map.GroundAt(x, y).AssetBundle != "steppe";
        for (var i = 0; i < steps * steps; i++)
        {
            var (column, row) = (x * steps + i % steps, y * steps + i / steps);
            var at = (new Vector2(column + 0.5f, row + 0.5f) / steps - new Vector2(0.5f)) * Tile
                + new Vector2(Noise.At(column, row), Noise.At(row + 5, column)) * (Tile / steps * 0.38f);
            var chance = (Noise.At(column + 9, row) + 1) / 2;
            if (chance > (kind.Length > 0 ? 0.85f : 0.32f + 0.55f * Noise.Waves(at, 22)) || IsBuiltOn(at))
                continue;
            var foot = Raised(at, -0.1f);
            var size = 0.9f + Noise.At(column, row + 3) * 0.25f;
            var rarity = Noise.At(column, row + 8);
            if (rarity > 0.5f)
            {
                size *= 0.6f + (rarity - 0.5f) * 3.2f;
                AddRough(foot, size, size * 0.4f, size * 0.7f, i, rock, column * 7 + row);
            }
            else if (isDesert && rarity > -0.4f)
                solid.AddRing(foot, 0.3f * size, 0.24f * size, 2.1f * size, 5, column, Colour.Hex("5E7A3E"), Colour.Hex("7C9550"));
            else
                solid.AddRing(foot, 0.9f * size, 0.5f * size, 0.8f * size, 5, column, Colour.Hex("6D6F35"), Colour.Hex("98934A"));
        }
    }

    /// <summary>Crowns are wider than their feet, and some buildings wider than their tiles.</summary>
    bool IsBuiltOn(Vector2 at) => Taken.Count > 0 && Enumerable.Range(0, 4).Any(corner => Taken.Contains(
        TerraSpace.TileToGameCoord((at + new Vector2(corner % 2 * 2 - 1, corner / 2 * 2 - 1) * Room) / Tile)));

    void AddPine(Vector3 foot, float size, int seed, bool isSnowy)
    {
        var (low, high) = isSnowy
            ? (Colour.Hex("58705E"), Colour.Hex("D5DEE0"))
            : (Colour.Mix(Colour.Hex("35522A"), Colour.Hex("4A6730"), (Noise.At(seed, 2) + 1) / 2), Colour.Hex("7A9A48"));
        solid.AddRing(foot + new Vector3(0, 1.15f * size, 0), 0.68f * size, 0, 1.5f * size, 5, seed + 0.5f, Colour.Mix(low, high, 0.25f), high);
        solid.AddRing(foot + new Vector3(0, 0.25f * size, 0), 0.98f * size, 0, 1.7f * size, 5, seed, low, Colour.Mix(low, high, 0.6f));
    }

    /// <summary>A crown alone: from above nobody sees what carries it.</summary>
    void AddTree(Vector3 foot, float size, int seed)
    {
        // Those that turn yellow first stand together.
        var age = Noise.Waves(new(foot.X, foot.Z), 7) + Noise.At(seed, 6) * 0.35f;
        var leaf = age switch
        {
            > 0.72f => Colour.Hex("B89A38"),
            > 0.45f => Colour.Hex("93983E"),
            > -0.2f => Colour.Hex("6F8C3A"),
            _ => Colour.Hex("587636"),
        };
        var lit = Colour.Mix(leaf, Colour.Hex("E8D98A"), 0.14f);
        solid.AddRing(foot + new Vector3(0, 1.35f * size, 0), 0.72f * size, 0, 0.42f * size, 6, seed, leaf, lit);
        solid.AddRing(foot + new Vector3(0, 0.4f * size, 0), 1.05f * size, 0.72f * size, 0.95f * size, 6, seed, Colour.Mix(leaf, Colour.Black, 0.22f), leaf);
    }

    void AddStones(int x, int y)
    {
        for (var i = 0; i < 4; i++)
        {
            var at = Middle(x, y) + new Vector2(Noise.At(x + i, y), Noise.At(y, x + i * 3)) * 2.4f;
            var size = 0.7f + (Noise.At(x, y + i) + 1) * 0.5f;
            AddRough(Raised(at, -0.2f), size, size * 0.5f, size * 0.8f, i, Colour.Hex("8F8B80"), x + i);
        }
    }

    /// <summary>What is left of a house: three walls around its floor, each broken off lower than the one before.</summary>
    void AddRuin(int x, int y)
    {
        var (sin, cos) = MathF.SinCos(Noise.At(x, y) * 0.5f);
        ReadOnlySpan<Vector2> corners = [new(-2, -1.2f), new(-2, 1.5f), new(1.9f, 1.5f), new(1.9f, -0.6f)];
        ReadOnlySpan<float> heights = [0.5f, 1.7f, 1.1f, 0.4f];
        for (var i = 0; i + 1 < corners.Length; i++)
            AddOldWall(At(corners[i]), At(corners[i + 1]), heights[i], heights[i + 1]);
        solid.AddFlat(At(new(-2, -1.5f)), At(new(-2, 1.5f)), At(new(1.9f, 1.5f)), At(new(1.9f, -1.5f)), Colour.Hex("8A7F68"));
        for (var i = 0; i < 3; i++)
            AddRough(At(new(i * 1.3f - 1.2f, -1.4f + i % 2)), 0.5f, 0.25f, 0.4f, i, Colour.Hex("8F8672"), x + i);

        Vector3 At(Vector2 off) => Raised(Middle(x, y) + new Vector2(off.X * cos - off.Y * sin, off.X * sin + off.Y * cos), 0.1f);
    }

    /// <summary>A thick wall of old stone.</summary>
    void AddOldWall(Vector3 from, Vector3 to, float first, float last)
    {
        var way = Vector3.Normalize(to - from) * 0.22f;
        var side = new Vector3(way.Z, 0, -way.X);
        var (a, b) = (from + new Vector3(0, first, 0), to + new Vector3(0, last, 0));
        var (dark, pale) = (Colour.Hex("7C725E"), Colour.Hex("B0A58B"));
        solid.AddFlat(a - side, b - side, b + side, a + side, pale);
        solid.Add(from + side, a + side, b + side, to + side, dark, pale);
        solid.Add(to - side, b - side, a - side, from - side, dark, pale);
    }
}
