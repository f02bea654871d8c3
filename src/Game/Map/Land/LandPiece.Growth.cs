namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using Miravoll.Services.Mosaiq;
using static LandForm;

/// <summary>What grows on the land, and what lies about.</summary>
sealed partial class LandPiece
{
    /// <summary>Rows of one crop; neighbouring fields of three tiles have the same.</summary>
    void AddCrops(int x, int y)
    {
        var kind = (int)((Noise.At(x / 3 + 7, y / 3 + 2) + 1) * 1.49f);
        var (colour, isTurned) = kind switch
        {
            0 => (Colour.Hex("C9A544"), false),
            1 => (Colour.Hex("6E8C3A"), true),
            _ => (Colour.Hex("A5A848"), false),
        };
        const int rows = 8;
        const float half = Tile / 2 - 0.35f;
        for (var row = 0; row < rows; row++)
        {
            var across = (row + 0.5f) / rows * 2 * half - half;
            var tone = Colour.Mix(colour, Colour.White, (Noise.At(x * rows + row, y) + 1) * 0.05f);
            Vector3 At(float along, float side, float above)
            {
                var off = isTurned ? new Vector2(along, across + side) : new Vector2(across + side, along);
                return Raised(Middle(x, y) + off, above);
            }

            var (low, high) = (-half, half);
            solid.AddFlat(At(low, -0.32f, 0.03f), At(high, -0.32f, 0.03f), At(high, 0, 0.45f), At(low, 0, 0.45f), tone);
            solid.AddFlat(At(low, 0, 0.45f), At(high, 0, 0.45f), At(high, 0.32f, 0.03f), At(low, 0.32f, 0.03f), Colour.Mix(tone, Colour.Black, 0.12f));
        }
    }

    void AddGrowth(int x, int y, string kind)
    {
        if (kind is "boulders" or "ruins")
        {
            AddStones(x, y, kind == "ruins");
            return;
        }
        var isWood = kind is "grove" or "pines" or "snowy_pines";
        var (steps, size) = isWood ? (4, 1.25f) : kind == "bushes" ? (3, 0.8f) : (2, 1f);
        var prop = map[x, y].Prop;
        for (var i = 0; i < steps * steps; i++)
        {
            var (column, row) = (x * steps + i % steps, y * steps + i / steps);
            var at = Middle(x, y) + (new Vector2(i % steps + 0.5f, i / steps + 0.5f) / steps - new Vector2(0.5f)) * Tile
                + new Vector2(Noise.At(column, row), Noise.At(row + 5, column)) * (Tile / steps * 0.38f);
            // Woods thin out towards their edges, and leave room for what stands beside them.
            var thick = form.Share(at, tile => tile.Prop == prop);
            if (thick < 0.34f + (isWood ? 0 : 0.3f * (Noise.At(column + 9, row) + 1)) || IsBuiltOn(at))
                continue;
            var foot = Raised(at, -0.1f);
            var scale = size * (0.75f + thick * 0.35f + Noise.At(column, row + 3) * 0.14f);
            switch (kind)
            {
                case "pines" or "snowy_pines":
                    AddPine(foot, scale, column * 7 + row, kind == "snowy_pines");
                    break;
                case "grove":
                    if (Noise.At(column / 9, row / 9 + 40) > 0.25f)
                        AddPine(foot, scale, column * 7 + row, isSnowy: false);
                    else
                        AddTree(foot, scale, column * 7 + row);
                    break;
                case "cactus":
                    solid.AddRing(foot, 0.3f * scale, 0.24f * scale, 2.1f * scale, 5, column, Colour.Hex("5E7A3E"), Colour.Hex("7C9550"));
                    break;
                default:
                    solid.AddRing(foot, 0.9f * scale, 0.5f * scale, 0.8f * scale, 5, column, Colour.Hex("6D6F35"), Colour.Hex("98934A"));
                    break;
            }
        }
    }

    /// <summary>
    /// Copses of trees, bushes and stones where four tiles of open land meet, several side by side with wide meadows between them. They
    /// leave out the corners of those on which something stands.
    /// </summary>
    void AddThicket(int x, int y)
    {
        var ground = map.GroundAt(x, y).AssetBundle;
        var middle = Middle(x, y) + new Vector2(Tile / 2);
        var thick = Noise.Waves(middle, 30) + Noise.At(x + 11, y) * 0.45f;
        if (thick < -0.75f || !IsOpen(x, y) || !IsOpen(x + 1, y) || !IsOpen(x, y + 1) || !IsOpen(x + 1, y + 1))
            return;
        middle += new Vector2(Noise.At(x, y + 21), Noise.At(y + 21, x)) * (Tile * 0.3f);
        var isPines = Noise.Waves(middle + new Vector2(70, 0), 40) > 0.1f;
        var count = (int)(7 + 9 * Noise.Smooth(thick + 0.55f));
        for (var i = 0; i < count; i++)
        {
            var seed = (x * 5 + i) * 7 + y;
            var (sin, cos) = MathF.SinCos(i * 2.4f + Noise.At(x, y) * 3);
            var at = middle + new Vector2(cos, sin) * (0.4f + 1.15f * MathF.Sqrt(i));
            if (IsBuiltOn(at))
                continue;
            var foot = Raised(at, -0.1f);
            var share = i / (float)count;
            var size = 1.2f - share * 0.5f + Noise.At(seed, y) * 0.15f;
            if (i == count - 1 || ground is "dunes" or "copper")
                AddRough(foot, size * 0.9f, size * 0.4f, size * 0.7f, i, GroundLook.Of(map.Ground.Entries[map[x, y].Feature]).Rock, seed);
            else if (ground == "snow")
                AddPine(foot, size, seed, isSnowy: true);
            else if (share < 0.75f && ground != "steppe")
            {
                if (isPines)
                    AddPine(foot, size, seed, isSnowy: false);
                else
                    AddTree(foot, size * 1.1f, seed);
            }
            else
                solid.AddRing(foot, 0.8f * size, 0.45f * size, 0.7f * size, 5, i, Colour.Hex("4C6030"), Colour.Hex("6F803A"));
        }

        bool IsOpen(int column, int row) => map[column, row].Prop == TileData.NoProp
            && map.GroundAt(column, row).AssetBundle is "meadow" or "steppe" or "woodland" or "dunes" or "copper" or "snow";
    }

    /// <summary>Crowns are wider than their feet, and some buildings wider than their tiles.</summary>
    bool IsBuiltOn(Vector2 at) => Taken.Count > 0 && Enumerable.Range(0, 4).Any(corner => Taken.Contains(
        TerraSpace.TileToGameCoord((at + new Vector2(corner % 2 * 2 - 1, corner / 2 * 2 - 1) * Room) / Tile)));

    void AddPine(Vector3 foot, float size, int seed, bool isSnowy)
    {
        var (low, high) = isSnowy
            ? (Colour.Hex("58705E"), Colour.Hex("D5DEE0"))
            : (Colour.Mix(Colour.Hex("3A562A"), Colour.Hex("4A6730"), (Noise.At(seed, 2) + 1) / 2), Colour.Hex("6E8E43"));
        solid.AddRing(foot + new Vector3(0, 0.35f * size, 0), 1.05f * size, 0, 1.8f * size, 6, seed, low, Colour.Mix(low, high, 0.5f));
        solid.AddRing(foot + new Vector3(0, 1.35f * size, 0), 0.75f * size, 0, 1.6f * size, 6, seed + 0.5f, Colour.Mix(low, high, 0.35f), high);
    }

    void AddTree(Vector3 foot, float size, int seed)
    {
        // Those that turn yellow first stand together.
        var age = Noise.Waves(new(foot.X, foot.Z), 7) + Noise.At(seed, 6) * 0.35f;
        var leaf = age switch
        {
            > 0.72f => Colour.Hex("B09A3E"),
            > 0.45f => Colour.Hex("8B9440"),
            > -0.2f => Colour.Hex("6A8538"),
            _ => Colour.Hex("587636"),
        };
        var shade = Colour.Mix(leaf, Colour.Black, 0.28f);
        solid.AddRing(foot + new Vector3(0, 0.3f * size, 0), 0.7f * size, 1.12f * size, 0.6f * size, 6, seed, shade, leaf);
        solid.AddRing(
            foot + new Vector3(0, 0.9f * size, 0), 1.12f * size, 0.72f * size, 0.75f * size, 6, seed, leaf,
            Colour.Mix(leaf, Colour.Hex("E8D98A"), 0.06f));
        solid.AddRing(foot + new Vector3(0, 1.65f * size, 0), 0.72f * size, 0, 0.38f * size, 6, seed, leaf, Colour.Mix(leaf, Colour.Hex("E8D98A"), 0.16f));
    }

    void AddStones(int x, int y, bool isRuin)
    {
        for (var i = 0; i < 4; i++)
        {
            var at = Middle(x, y) + new Vector2(Noise.At(x + i, y), Noise.At(y, x + i * 3)) * 2.4f;
            var size = 0.7f + (Noise.At(x, y + i) + 1) * 0.5f;
            if (isRuin)
                AddWall(Raised(at, -0.2f), Raised(at + new Vector2(Noise.At(i, x), Noise.At(i, y)) * 3, -0.2f), 1.2f * size);
            else
                AddRough(Raised(at, -0.2f), size, size * 0.5f, size * 0.8f, i, Colour.Hex("8F8B80"), x + i);
        }
    }
}
