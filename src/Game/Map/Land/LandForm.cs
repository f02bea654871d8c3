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

    readonly GroundLook[] looks = [.. map.Ground.Entries.Select(GroundLook.Of)];
    readonly bool[] areRocks = [.. map.Ground.Entries.Select(ground => ground.AssetBundle == "rock")];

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
        light = Vector3.Lerp(light / open, rock, Noise.Smooth((steep - 0.12f) / 0.15f));
        var tone = 1 + Noise.Waves(at + new Vector2(90, 0), 5) * 0.07f + Noise.At((int)(at.X * 3), (int)(at.Y * 3)) * 0.04f;
        light = Vector3.Clamp(light * tone, Vector3.Zero, new Vector3(255));
        return new Colour((byte)light.X, (byte)light.Y, (byte)light.Z);
    }

    static Vector3 Amounts(Colour colour) => new(colour.R, colour.G, colour.B);
}
