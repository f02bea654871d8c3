namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Miravoll.Services.Mosaiq;

/// <summary>Shows the land of a map: one ground over all tiles, with what flows, runs and grows on it.</summary>
sealed class LandView : GroundPieces
{
    static readonly Material water = new(Shading.Water) { CastsShadow = false };

    readonly TileMap map;
    readonly LandForm form;

    public LandView(TileMap map) => (this.map, form) = (map, new LandForm(map));

    /// <summary>The height of the ground, where things stand.</summary>
    public float HeightAt(Vector2 place) => MathF.Max(form.Height(place), 0);

    protected override Func<IReadOnlyList<PieceMesh>> MakeBuilder(Coord corner) => () =>
    {
        var (solid, flowing) = new LandPiece(map, form, corner).Build();
        var ground = solid.Select(mesh => new PieceMesh(mesh, Material.Standard));
        return [.. flowing is null ? ground : ground.Append(new PieceMesh(flowing, water))];
    };
}
