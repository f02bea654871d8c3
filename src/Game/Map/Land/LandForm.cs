namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using Miravoll.Services.Mosaiq;

/// <summary>
/// The land as one goes over it, made from the tiles of a map so that no edge between two of them shows. Places are metres; the
/// middle of tile (0, 0) is where both are 0. It only reads, on any thread.
/// </summary>
sealed class LandForm(TileMap map)
{
    public const float Tile = 8;

    const float RiverBed = -1.5f;

    static readonly Vector3 soil = Amounts(Colour.Hex("7A6038"));

    /// <summary>What trees leave of the light on the ground below them.</summary>
    static readonly Vector3 shade = new(0.62f, 0.78f, 0.7f);

    readonly GroundLook[] looks = [.. map.Ground.Entries.Select(GroundLook.Of)];
    readonly bool[] areRocks = [.. map.Ground.Entries.Select(ground => ground.AssetBundle == "rock")];
    readonly bool[] areBare = [.. map.Ground.Entries.Select(ground => ground.AssetBundle is "road" or "bridge" or "river" or "sea" or "rock")];
    readonly bool[] areWooded = [.. map.Ground.Entries.Select(ground => ground.AssetBundle is "meadow" or "woodland" or "snow")];
    readonly bool[] areFields = [.. map.Ground.Entries.Select(ground => ground.AssetBundle == "crops")];
    readonly bool[] areWoods = [.. map.Props.Entries.Select(prop => prop.AssetBundle is "grove" or "pines" or "snowy_pines")];

    /// <summary>What a tile counts for a place: most in its middle, and nothing one and a half tiles away.</summary>
    static float Weight(float away)
    {
        away = MathF.Abs(away);
        return away < 0.5f ? 0.75f - away * away : away < 1.5f ? 0.5f * (1.5f - away) * (1.5f - away) : 0;
    }

    /// <summary>How much of a place belongs to tiles of some kind, from 0 to 1.</summary>
    public float Share(Vector2 at, Func<TileData, bool> isCounted)
    {
        var tile = at / Tile;
        var (x, y) = ((int)MathF.Round(tile.X), (int)MathF.Round(tile.Y));
        var share = 0f;
        for (var i = x - 1; i <= x + 1; i++)
        {
            for (var j = y - 1; j <= y + 1; j++)
            {
                if (isCounted(map[i, j]))
                    share += Weight(tile.X - i) * Weight(tile.Y - j);
            }
        }
        return share;
    }

    /// <summary>
    /// How thick trees stand at a place, from 0 to 1. The woods of the map reach over the open land beside them, and small ones lie
    /// between.
    /// </summary>
    public float Wood(Vector2 at)
    {
        var tile = at / Tile;
        var (x, y) = ((int)MathF.Round(tile.X), (int)MathF.Round(tile.Y));
        if (!areWooded[map[x, y].Feature])
            return 0;
        var (wood, bare) = (0f, 0f);
        for (var i = x - 1; i <= x + 1; i++)
        {
            for (var j = y - 1; j <= y + 1; j++)
            {
                var (data, weight) = (map[i, j], Weight(tile.X - i) * Weight(tile.Y - j));
                if (data.Prop >= 0 && areWoods[data.Prop])
                    wood += weight;
                if (areBare[data.Feature])
                    bare += weight;
            }
        }
        if (bare > 0.4f)
            return 0;
        return Math.Clamp(wood * 0.8f + Copse(at) + Noise.Waves(at + new Vector2(50, 7), 5) * 0.22f, 0, 1) * Noise.Smooth((0.42f - bare) * 8);
    }

    /// <summary>One in each square of the open land, none like the next: chance alone would leave holes.</summary>
    static float Copse(Vector2 at)
    {
        const float space = 25;
        var (x, y) = ((int)MathF.Floor(at.X / space), (int)MathF.Floor(at.Y / space));
        var thick = 0f;
        for (var i = x - 1; i <= x + 1; i++)
        {
            for (var j = y - 1; j <= y + 1; j++)
            {
                var middle = new Vector2(i + 0.5f + Noise.At(i, j + 40) * 0.34f, j + 0.5f + Noise.At(j, i + 3) * 0.34f) * space;
                // Some are long.
                var off = at - middle;
                off.X *= 1 + Noise.At(i + 9, j) * 0.35f;
                thick = MathF.Max(thick, 1.3f - off.Length() / (11.5f + Noise.At(i + 7, j) * 4.5f));
            }
        }
        return thick;
    }

    public float Water(Vector2 at) => Share(at, tile => map.Ground.Entries[tile.Feature].IsWater);

    /// <summary>Flat around the middle of each tile, where something may stand.</summary>
    public float Height(Vector2 at)
    {
        var tile = at / Tile;
        var (x, y) = ((int)MathF.Floor(tile.X), (int)MathF.Floor(tile.Y));
        var (u, v) = (Step(tile.X - x), Step(tile.Y - y));
        var dry = float.Lerp(float.Lerp(At(x, y), At(x + 1, y), u), float.Lerp(At(x, y + 1), At(x + 1, y + 1), u), v);
        var water = Water(at);
        return water > 0.5f ? RiverBed * Noise.Smooth((water - 0.5f) * 5) : dry * Noise.Smooth((0.5f - water) * 4);

        static float Step(float share) => Noise.Smooth((share - 0.3f) / 0.4f);

        float At(int i, int j)
        {
            var data = map[i, j];
            return Math.Min(map.ElevationHeights[data.Elevation], 2);
        }
    }

    /// <summary>The colour of a small piece of ground.</summary>
    public Colour ColourAt(Vector2 at, float steep)
    {
        var tile = at / Tile;
        var (x, y) = ((int)MathF.Round(tile.X), (int)MathF.Round(tile.Y));
        var second = Noise.Smooth(0.5f + Noise.Waves(at, 14) * 1.3f);
        var (light, rock, open) = (Vector3.Zero, Vector3.Zero, 0f);
        for (var i = x - 1; i <= x + 1; i++)
        {
            for (var j = y - 1; j <= y + 1; j++)
            {
                var weight = Weight(tile.X - i) * Weight(tile.Y - j);
                var ground = map[i, j].Feature;
                var look = looks[ground];
                rock += weight * Amounts(look.Rock);
                // Rocks rise out of the meadow that lies around them.
                weight *= areRocks[ground] ? 0.05f : 1;
                light += weight * Vector3.Lerp(Amounts(look.Main), Amounts(look.Second), second);
                open += weight;
            }
        }
        light /= open;
        light = areFields[map[x, y].Feature] ? soil : Vector3.Lerp(light, light * shade, Noise.Smooth((Wood(at) - 0.25f) * 2.5f));
        light = Vector3.Lerp(light, rock, Noise.Smooth((steep - 0.12f) / 0.15f));
        var tone = 1 + Noise.Waves(at + new Vector2(90, 0), 5) * 0.07f + Noise.At((int)(at.X * 3), (int)(at.Y * 3)) * 0.04f;
        light = Vector3.Clamp(light * tone, Vector3.Zero, new Vector3(255));
        return new Colour((byte)light.X, (byte)light.Y, (byte)light.Z);
    }

    static Vector3 Amounts(Colour colour) => new(colour.R, colour.G, colour.B);
}
