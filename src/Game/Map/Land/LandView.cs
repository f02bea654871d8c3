namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Miravoll.Services.Mosaiq;

/// <summary>Shows the land of a map: one ground over all tiles, with what flows, runs and grows on it.</summary>
sealed class LandView : GroundPieces
{
    static readonly Material water = new(Shading.Water) { CastsShadow = false };

    readonly TileMap map;
    readonly LandForm form;

    // The tiles of each piece that were taken when it was built.
    readonly Dictionary<Coord, HashSet<Coord>> taken = [];

    public LandView(TileMap map) => (this.map, form) = (map, new LandForm(map));

    /// <summary>The height of the ground, where things stand.</summary>
    public float HeightAt(Vector2 place) => MathF.Max(form.Height(place), 0);

    /// <summary>Something came to a tile or left it: what grows around there makes room, or comes back.</summary>
    public void MakeRoom(Coord tile) => Renew(place =>
    {
        var corner = new Coord(place.X * LandPiece.Size, place.Y * LandPiece.Size);
        return tile.X >= corner.X - 1 && tile.Y >= corner.Y - 1 && tile.X <= corner.X + LandPiece.Size && tile.Y <= corner.Y + LandPiece.Size
            && taken.TryGetValue(corner, out var before) && !before.SetEquals(FindTaken(corner));
    });

    protected override Func<IReadOnlyList<PieceMesh>> MakeBuilder(Coord corner)
    {
        var built = taken[corner] = FindTaken(corner);
        return () =>
        {
            var (solid, flowing) = new LandPiece(map, form, corner) { Taken = built }.Build();
            var ground = solid.Select(mesh => new PieceMesh(mesh, Material.Standard));
            return [.. flowing is null ? ground : ground.Append(new PieceMesh(flowing, water))];
        };
    }

    /// <summary>Also those beside it, as trees stand where tiles meet.</summary>
    static HashSet<Coord> FindTaken(Coord corner) =>
    [
        .. from x in Enumerable.Range(corner.X - 1, LandPiece.Size + 2)
           from y in Enumerable.Range(corner.Y - 1, LandPiece.Size + 2)
           let tile = new Coord(x, y)
           where MapSystem.Instance.GetTileType(tile) != MapEntity.EntityType.Empty
           select tile,
    ];
}
