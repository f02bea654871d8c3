namespace XKCore;

using Kelvarn.Engine;
using Kelvarn.Map;

/// <summary>The tiles of one kind of ground in one climate, by how they end.</summary>
/// <param name="Name">The built-in folder in which they lie.</param>
public sealed record MapTilePrefabs(
    string Name,
    IReadOnlyList<Template> CornerInnerPrefabs,
    IReadOnlyList<Template> CornerOuterPrefabs,
    IReadOnlyList<Template> StraightPrefabs,
    IReadOnlyList<Template> CenterPrefabs)
{
    public IReadOnlyList<Template> Of(ContourType contour) => contour switch
    {
        ContourType.OuterCorner => CornerOuterPrefabs,
        ContourType.InnerCorner => CornerInnerPrefabs,
        ContourType.Straight => StraightPrefabs,
        _ => CenterPrefabs,
    };

    /// <summary>Takes those out of a folder whose names begin as the names of tiles do.</summary>
    public static MapTilePrefabs Load(string folder)
    {
        return new(
            folder,
            Find("Tile_Mesh_Corner_Inner_"),
            Find("Tile_Mesh_Corner_Outer_"),
            Find("Tile_Mesh_Straight_"),
            Find("Tile_Mesh_Center_"));

        Template[] Find(string prefix) =>
        [
            .. Assets.Current.Names.Where(name => name.StartsWith($"{folder}/{prefix}", StringComparison.OrdinalIgnoreCase))
                .Select(Assets.Current.Find<Template>).OfType<Template>(),
        ];
    }
}
