namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using static LandForm;

/// <summary>Clouds over the land that nobody has scouted: a bank of flat facets that falls off towards what is known.</summary>
sealed class FogView : GroundPieces
{
    /// <summary>Seconds in which the clouds part, and metres that they draw aside and sink meanwhile.</summary>
    const float Opening = 2.1f, Aside = 34, Down = 13;

    /// <summary>To the right, as the player sees it.</summary>
    static readonly Vector3 right = Vector3.Normalize(new(46, 0, 30));


    static readonly Material solid = new() { CastsShadow = false };
    static readonly Material veil = new() { Transparent = true, CastsShadow = false };

    Vector2 opened;
    float time;

    /// <summary>Clouds are never quite still.</summary>
    public override void Update()
    {
        base.Update();
        time += Stage.Current.Time.Delta;
        Object.LocalPosition = new Vector3(MathF.Sin(time * 0.31f) * 1.1f, MathF.Sin(time * 0.53f) * 0.35f, MathF.Cos(time * 0.23f) * 1.1f);
    }

    /// <summary>The fog was switched on or off for the whole map.</summary>
    public void RenewAll()
    {
        opened = Window.Aggregate(Vector2.Add) / Window.Length;
        Renew(static _ => true);
    }

    /// <summary>Where a scout has been, the old clouds part like a curtain.</summary>
    protected override void Retire(Coord place, SceneObject piece)
    {
        var off = (new Vector2(place.X + 0.5f, place.Y + 0.5f) * PieceSize) - opened;
        var way = right * (Vector2.Dot(off, new(right.X, right.Z)) < 0 ? -Aside : Aside) - new Vector3(0, Down, 0);
        var opening = Tweens.Move(piece, piece.LocalPosition + way, Opening);
        (opening.Ease, opening.Completed) = (Eases.InOut, piece.Destroy);
    }

    protected override void Started() => PlayerSystem.Instance.PlayerMapRegion.UncoveredMapRegionsEvent.Subscribe(this, regions =>
    {
        var size = PlayerSystem.Instance.PlayerMapRegion.GetRegionSize() * Tile;
        // The bank falls off over half a region around.
        var touched = regions.Select(region => (new Vector2(region.X + 0.5f, region.Y + 0.5f) * size) - new Vector2(Tile / 2)).ToList();
        opened = touched.Aggregate(Vector2.Add) / touched.Count;
        Renew(piece => touched.Any(middle =>
        {
            var off = Vector2.Abs(middle - (new Vector2(piece.X + 0.5f, piece.Y + 0.5f) * PieceSize));
            return MathF.Max(off.X, off.Y) < PieceSize / 2 + size;
        }));
    });

    protected override Func<IReadOnlyList<PieceMesh>> MakeBuilder(Coord corner)
    {
        if (FogSwitch.IsOff)
            return static () => [];
        var regions = PlayerSystem.Instance.PlayerMapRegion;
        // A copy: the player's own may change meanwhile.
        var bank = new FogBank([.. regions.GetCurrentUncoveredRegions()], regions.GetRegionSize(), corner);
        return () =>
        {
            var (thick, thin) = (bank.Build(0, Colour.Hex("A9B7C0"), Colour.Hex("46586A")), bank.Build(0.9f, Colour.Hex("B4C1C9"), Colour.Hex("8FA2B0")));
            List<PieceMesh> meshes = [];
            if (thick is not null)
                meshes.Add(new PieceMesh(thick, solid));
            if (thin is not null)
                meshes.Add(new PieceMesh(thin, veil, Colour.White.Fade(0.35f)));
            return meshes;
        };
    }
}

/// <summary>Builds the clouds over one piece of the map. It may run on any thread.</summary>
/// <param name="open">The regions that lie open.</param>
/// <param name="regionTiles">The side of a region in tiles.</param>
sealed class FogBank(HashSet<Coord> open, int regionTiles, Coord corner)
{
    /// <summary>Metres to which no cloud rises.</summary>
    public const float Highest = 17;

    const float Cell = 2, Space = 8.2f;

    /// <summary>Metres by which the bank rises from its edge inwards: no tree and hardly a rock looks out of it.</summary>
    const float Lift = 7.5f;

    readonly float region = regionTiles * Tile;

    /// <param name="wider">How much larger every cloud is.</param>
    /// <returns>Nothing where no cloud is.</returns>
    public Mesh? Build(float wider, Colour light, Colour shade)
    {
        var count = (int)(GroundPieces.PieceSize / Cell);
        var start = new Vector2(corner.X, corner.Y) * Tile;
        if (!IsNearFog(start + new Vector2(GroundPieces.PieceSize / 2)))
            return null;
        var heights = new Vector3[count + 3, count + 3];
        var crests = new float[count + 3, count + 3];
        for (var i = 0; i < count + 3; i++)
        {
            for (var j = 0; j < count + 3; j++)
            {
                var (column, row) = ((int)(start.X / Cell) + i - 1, (int)(start.Y / Cell) + j - 1);
                var at = new Vector2(column + Noise.At(column, row) * 0.25f, row + Noise.At(row, column + 9) * 0.25f) * Cell;
                heights[i, j] = new Vector3(at.X, Heaps(at, wider, out crests[i, j]), at.Y);
            }
        }
        var (places, normals, colours) = (new List<Vector3>(), new List<Vector3>(), new List<Colour>());
        for (var i = 1; i <= count; i++)
        {
            for (var j = 1; j <= count; j++)
            {
                if ((i + j) % 2 == 0)
                {
                    Add((i, j), (i, j + 1), (i + 1, j + 1));
                    Add((i, j), (i + 1, j + 1), (i + 1, j));
                }
                else
                {
                    Add((i, j), (i, j + 1), (i + 1, j));
                    Add((i, j + 1), (i + 1, j + 1), (i + 1, j));
                }
            }
        }
        if (places.Count == 0)
            return null;
        var mesh = new Mesh();
        mesh.Set([.. places], [.. normals], [.. colours], [.. Enumerable.Range(0, places.Count)]);
        return mesh;

        void Add(params ReadOnlySpan<(int I, int J)> corners)
        {
            var (a, b, c) = (At(corners[0]), At(corners[1]), At(corners[2]));
            if (a.Y < 0 && b.Y < 0 && c.Y < 0)
                return;
            var flat = Vector3.Normalize(Vector3.Cross(b - a, c - a));
            foreach (var corner in corners)
            {
                var place = At(corner);
                places.Add(place);
                normals.Add(Vector3.Normalize(flat * 0.35f + Round(corner)));
                colours.Add(Colour.Mix(shade, light, crests[corner.I, corner.J]));
            }
        }

        Vector3 At((int I, int J) corner) => heights[corner.I, corner.J];

        Vector3 Round((int I, int J) corner)
        {
            var (i, j) = (Math.Clamp(corner.I, 1, count + 1), Math.Clamp(corner.J, 1, count + 1));
            return Vector3.Normalize(new(
                heights[i - 1, j].Y - heights[i + 1, j].Y, 2 * Cell, heights[i, j - 1].Y - heights[i, j + 1].Y));
        }
    }

    Coord RegionOf(Vector2 at) => new((int)MathF.Floor((at.X + Tile / 2) / region), (int)MathF.Floor((at.Y + Tile / 2) / region));

    bool IsNearFog(Vector2 middle)
    {
        var here = RegionOf(middle);
        var reach = (int)MathF.Ceiling(GroundPieces.PieceSize / region) + 1;
        for (var x = here.X - reach; x <= here.X + reach; x++)
        {
            for (var y = here.Y - reach; y <= here.Y + reach; y++)
            {
                if (!open.Contains(new Coord(x, y)))
                    return true;
            }
        }
        return false;
    }

    /// <summary>Metres from here to the edge of the unknown; negative on land that is known.</summary>
    float Depth(Vector2 at)
    {
        var here = RegionOf(at);
        var isOpen = open.Contains(here);
        var best = 24f;
        for (var x = here.X - 1; x <= here.X + 1; x++)
        {
            for (var y = here.Y - 1; y <= here.Y + 1; y++)
            {
                if (open.Contains(new Coord(x, y)) == isOpen)
                    continue;
                var low = new Vector2(x, y) * region - new Vector2(Tile / 2);
                best = MathF.Min(best, Vector2.Distance(at, Vector2.Clamp(at, low, low + new Vector2(region))));
            }
        }
        return isOpen ? -best : best;
    }

    /// <summary>Clouds are heaps of balls: the height of the highest one over this place.</summary>
    /// <param name="crest">1 on top of a ball, 0 in the deepest fold between them.</param>
    float Heaps(Vector2 at, float wider, out float crest)
    {
        crest = 0;
        var here = Depth(at);
        if (here < -7)
            return -1;
        var lift = Lift * Noise.Smooth(here / 16);
        var high = here > 1 ? MathF.Min(3.4f, here) + lift : -1f;
        var (x, z) = ((int)MathF.Floor(at.X / Space), (int)MathF.Floor(at.Y / Space));
        for (var i = x - 1; i <= x + 1; i++)
        {
            for (var j = z - 1; j <= z + 1; j++)
            {
                var middle = new Vector2(i + 0.5f + Noise.At(i, j) * 0.34f, j + 0.5f + Noise.At(j, i + 3) * 0.34f) * Space;
                var depth = Depth(middle);
                if (depth < -1.6f)
                    continue;
                // Small ones at the edge, large ones behind them.
                var radius = float.Lerp(4.2f, 6.6f, Noise.Smooth(depth / 14)) + Noise.At(i + 7, j) * 0.9f + wider;
                var left = 1 - Vector2.DistanceSquared(at, middle) / (radius * radius);
                if (left <= 0)
                    continue;
                var top = MathF.Sqrt(left) * radius + MathF.Min(MathF.Max(depth, 0), 14) * 0.12f + lift - 0.6f;
                if (top > high)
                    (high, crest) = (top, Noise.Smooth((left - 0.2f) / 0.7f) * float.Lerp(0.7f, 1, Noise.Smooth(depth / 12)));
            }
        }
        return MathF.Min(high, Highest);
    }
}
