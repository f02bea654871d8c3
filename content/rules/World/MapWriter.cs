namespace Kelvarn.Content.Rules;

using Kelvarn.Map;
using Miravoll.Services.Mosaiq;

/// <summary>Writes the island into the files that games and their service read.</summary>
public static class MapWriter
{
    public const string Land = "Map_0", Collision = Land + MapCollision.MapCollisionPostFix,
        Heights = Land + HeightMap.PostFix;

    const byte NoProp = 31, AnyRotation = 4;

    /// <summary>Each file by its name, made once.</summary>
    public static IReadOnlyDictionary<string, byte[]> Files => files.Value;

    static readonly Lazy<Dictionary<string, byte[]>> files =
        new(() => new() { [Land] = WriteLand(), [Collision] = WriteCollision(), [Heights] = Relief.Draw() });

    static byte[] WriteLand()
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(TileParser.MapFileVersion);
        writer.Write(Island.Size);
        writer.Write(Island.Size);
        writer.Write(Island.Heights.Length);
        foreach (var height in Island.Heights)
            writer.Write(height);
        writer.Write(MapPalette.Ground.Path);
        writer.Write(MapPalette.Props.Path);
        writer.Write(MapDecorations.Island.Path);
        writer.Write(Island.Climates.Length);
        foreach (var climate in Island.Climates)
            writer.Write(climate);
        foreach (var tile in Tiles)
        {
            var prop = tile.Prop == TileData.NoProp ? NoProp : (byte)tile.Prop;
            var rotation = tile.PropRot == TileData.AnyRotation ? AnyRotation : tile.PropRot / 90;
            writer.Write((byte)(tile.Feature | (int)tile.Adjacency << 4));
            writer.Write((byte)(prop | tile.Elevation << 5));
            writer.Write((byte)((int)tile.Contour | rotation << 2 | tile.FeatureZone << 5));
        }
        return file.ToArray();
    }

    static byte[] WriteCollision() =>
    [
        .. from y in Enumerable.Range(0, Island.Size)
           from x in Enumerable.Range(0, Island.Size)
           select (byte)Island.Current.CollisionAt(x, y),
    ];

    static IEnumerable<TileData> Tiles =>
        from y in Enumerable.Range(0, Island.Size) from x in Enumerable.Range(0, Island.Size) select Island.Current[x, y];
}
