namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;

/// <summary>Knows where each tile of the world map lies on the model that the overview shows, and how high.</summary>
public sealed class LOD3Map : SystemComponent<LOD3Map>
{
    const float heightMapYScaleFactor = 0.6f;

    readonly BoxCollider boundingBox;
    readonly byte[] heightMapFile;
    Vector2 mapSize;
    Bounds lod3MapBounds;

    /// <summary>How much of the land the player sees at once.</summary>
    public enum MapDetailLevel
    {
        World = 0,
        Regional = 1,
    }

    /// <param name="boundingBox">As large as the model.</param>
    /// <param name="heightMapFile">A byte for each of many squares.</param>
    public LOD3Map(BoxCollider boundingBox, byte[] heightMapFile) => (this.boundingBox, this.heightMapFile) = (boundingBox, heightMapFile);

    /// <summary>The one that is shown, if any.</summary>
    public static new LOD3Map? Instance => Existing;

    public static Event<MapDetailLevel> MapDetailLevelChangeEvent => Game.Current.GetOrCreate<Levels>().Changed;

    public MapDetailLevel DetailLevel { get; private set; }

    /// <summary>Of the model, for each tile.</summary>
    public float TileSize => lod3MapBounds.Size.X / mapSize.X;

    public void Setup()
    {
        if (DefinitionSystem.Instance.GetMapDefinition(MapSystem.Instance.MapType) is { } map)
            mapSize = new Vector2(map.Width, map.Height);
        lod3MapBounds = Bounds();
        DetailLevel = MapDetailLevel.Regional;
    }

    public void ChangeDetailLevel(MapDetailLevel level)
    {
        DetailLevel = level;
        MapDetailLevelChangeEvent.Raise(level);
    }

    public Bounds Bounds()
    {
        var half = boundingBox.Size / 2;
        return new Bounds(boundingBox.Center - half, boundingBox.Center + half).Transformed(boundingBox.Object.World);
    }

    public Vector3 GameCoordToWorldPos(Coord coord) => new(
        lod3MapBounds.Size.X * (coord.X / mapSize.X) + lod3MapBounds.Min.X,
        0,
        lod3MapBounds.Size.Z * (coord.Y / mapSize.Y) + lod3MapBounds.Min.Z);

    /// <summary>Beside the model the nearest tile at its edge.</summary>
    public Coord WorldPosToGameCoord(Vector3 place)
    {
        var tile = new Vector2(place.X - lod3MapBounds.Min.X, place.Z - lod3MapBounds.Min.Z)
            * mapSize / new Vector2(lod3MapBounds.Size.X, lod3MapBounds.Size.Z);
        tile = Vector2.Clamp(tile, Vector2.Zero, mapSize);
        return new Coord((int)MathF.Round(tile.X), (int)MathF.Round(tile.Y));
    }

    public float HeightAtGameCoord(Coord coord)
    {
        var offset = HeightMap.OffsetOf(
            (int)(HeightMap.Size / mapSize.X * coord.X), (int)(HeightMap.Size / mapSize.Y * coord.Y));
        if (offset >= 0 && offset < heightMapFile.Length)
            return heightMapFile[offset] / 255f * heightMapYScaleFactor;
        Log.Error($"Tried to access invalid heightmap offset {offset} for coord {coord.X}, {coord.Y}");
        return 0;
    }

    sealed class Levels
    {
        public Event<MapDetailLevel> Changed { get; } = new();
    }
}
