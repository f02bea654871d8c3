/*
 * Loads the heights of the current map and shows its land, growth, zones and clouds as meshes. The
 * constructor reads the heights, so Heights can be used before anything is built. Build gathers
 * what it needs from the player and the map, has the meshes made by a queued function, and
 * attaches them in the callback. The zone view exists from the start but stays hidden until
 * ShowsZones is set, whether or not its mesh has come.
 */
namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Miravoll.Services.Mosaiq;
using Quorvel;

/// <summary>The land itself on the overview. It is made beside the game and appears as soon as it is there.</summary>
sealed class OverviewModel : Component
{
    static readonly Material sheer = new() { Transparent = true, CastsShadow = false };

    readonly MeshView zones = new() { Material = sheer, Tint = Colour.White.Fade(0.5f), Active = false };
    readonly byte[] heights;
    readonly string file;

    public OverviewModel()
    {
        file = LOD2MapCollision.Root + (DefinitionSystem.Instance.GetMapDefinition(MapSystem.Instance.MapType)?.Name ?? "Map_0");
        // Without a height file all is 0, and the model is nothing but sea.
        heights = Assets.Current.Find<byte[]>(file + HeightMap.PostFix) ?? new byte[HeightMap.Size * HeightMap.Size];
        AddChildren(zones);
    }

    public byte[] Heights => heights;

    public bool ShowsZones
    {
        set => zones.Active = value;
    }

    /// <summary>The part of the model where there is land.</summary>
    public static Bounds FindLand(byte[] heights, Bounds model)
    {
        // The limits start crossed, low above high, and the first square with land uncrosses them.
        // If they are still crossed below, there is no land and the whole model is returned.
        var (low, high) = (new Vector2(HeightMap.Size), Vector2.Zero);
        for (var row = 0; row < HeightMap.Size; row++)
        {
            for (var column = 0; column < HeightMap.Size; column++)
            {
                if (heights[HeightMap.OffsetOf(column, row)] > 0)
                    (low, high) = (Vector2.Min(low, new(column, row)), Vector2.Max(high, new(column, row)));
            }
        }
        if (low.X > high.X)
            return model;
        return new Bounds(At(low), At(high));

        // Y is 0 for both corners, so the bounds are flat, at the model's lowest height.
        Vector3 At(Vector2 square) => model.Min + new Vector3(square.X, 0, square.Y) * model.Size / HeightMap.Size;
    }

    public void Build(LOD3Map map)
    {
        Object.LocalScale = new Vector3(map.TileSize);
        var player = PlayerSystem.Instance;
        var (home, regions) = (player.PlayerLocation.HomeLocation, player.PlayerMapRegion);
        // A copy: the player's own may change meanwhile.
        HashSet<Coord> open = [.. regions.GetCurrentUncoveredRegions()];
        var (regionSize, area) = (regions.GetRegionSize(), DefinitionSystem.Instance.GetMapDefinition(MapSystem.Instance.MapType));
        // Tiles already in memory spare the decoding. Otherwise the bytes are fetched here and
        // decoded in the queued function.
        var known = LOD2Map.Existing?.Tiles;
        var land = known is null ? Assets.Current.Find<byte[]>(file) : null;
        if (known is null && land is null)
            return;
        ThreadQueue.Instance.RunFuncAsync(
            () =>
            {
                var tiles = known ?? TileParser.Decode(land);
                var fog = new LOD3UncoveredFogController(open, regionSize, tiles.Width, tiles.Height);
                // The fog comes first because the land is coloured through it; the clouds come
                // last because they ask the builder for heights.
                var builder = new OverviewLand(tiles, heights, fog, home);
                return (Land: builder.Build(tile => area?.GetZoneIndex(tile) ?? 0), Clouds: fog.BuildClouds(builder.HeightAt));
            },
            (isBuilt, made) =>
            {
                // The overview may have been closed during the work, or the work may have failed.
                if (!IsAlive || !isBuilt)
                    return;
                zones.Mesh = made.Land.Zones;
                AddChildren(
                    new MeshView { Mesh = made.Land.Ground },
                    new MeshView { Mesh = made.Land.Growth },
                    new MeshView { Mesh = made.Clouds.Thick },
                    new MeshView { Mesh = made.Clouds.Thin, Material = sheer, Tint = Colour.White.Fade(0.35f) });
            });
    }
}
