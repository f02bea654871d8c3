namespace Miravoll.Services.Mosaiq;

using System.Buffers.Binary;
using System.Text;
using Kelvarn;
using Kelvarn.Map;

/// <summary>The land of one map, tile by tile. It keeps what the file has, and unpacks a tile when somebody asks for it.</summary>
public sealed class TileMap
{
    readonly byte[] cells;
    readonly int version;

    internal TileMap(int version, int rows, int columns, byte[] cells) =>
        (this.version, Height, Width, this.cells) = (version, rows, columns, cells);

    /// <summary>Tiles from west to east.</summary>
    public int Width { get; }

    /// <summary>Tiles from south to north.</summary>
    public int Height { get; }

    public MapPalette Ground { get; internal init; } = MapPalette.Ground;

    public MapPalette Props { get; internal init; } = MapPalette.Props;

    /// <summary>What flies over the land; empty when nothing does.</summary>
    public string DecorationsPath { get; internal init; } = "";

    /// <summary>The height of each elevation, in metres.</summary>
    public IReadOnlyList<float> ElevationHeights { get; internal set; } = [];

    /// <summary>The climates.</summary>
    public IReadOnlyList<string> FeatureZones { get; internal init; } = [];

    /// <summary>Beyond the edge lies the sea.</summary>
    public TileData this[int x, int y]
    {
        get
        {
            if ((uint)x >= (uint)Width || (uint)y >= (uint)Height)
                return new TileData(Beyond);
            var size = TileParser.CellSize(version);
            var at = (y * Width + x) * size;
            return TileParser.Parse(version, cells[at], cells[at + 1], size > 2 ? cells[at + 2] : (byte)0);
        }
    }

    public MapPaletteEntry GroundAt(int x, int y) => Ground.Entries[this[x, y].Feature];

    byte Beyond { get; } = MapPalette.Ground.IndexOf("sea");
}

/// <summary>Reads map files of every version.</summary>
public static class TileParser
{
    public const int MapFileVersion = 10;

    const string OldPropPalette = "MapPalettes/TestPropPalette";
    const byte NoProp = 31, AnyRotation = 4;

    /// <exception cref="InvalidDataException">The file is cut off, or names what its lists don't have.</exception>
    public static TileMap Decode(ReadOnlySpan<byte> file)
    {
        var reader = new Reader(file);
        var version = reader.Int();
        var (rows, columns) = (reader.Int(), reader.Int());
        Log.Info($"Reading Map: v{version}({rows}x{columns})");
        var step = 0.5f;
        float[]? heights = null;
        if (version >= 5)
        {
            heights = new float[reader.Count(sizeof(float))];
            for (var i = 0; i < heights.Length; i++)
                heights[i] = reader.Float();
            // Two versions carried the brush of the tool that drew them.
            if (version is 7 or 8 && reader.Int() is var side)
                reader.Skip((long)side * side * sizeof(int));
        }
        else if (version >= 2)
        {
            step = reader.Float();
        }
        var ground = reader.Text();
        var props = version >= 3 ? reader.Text() : OldPropPalette;
        var decorations = version >= 4 ? reader.Text() : "";
        var zones = new List<string>();
        if (version >= 8)
        {
            for (var left = reader.Count(1); left > 0; left--)
                zones.Add(reader.Text());
        }
        else
        {
            zones.AddRange(["grasslands", "desert", "arctic"]);
        }
        var cells = reader.Take((long)rows * columns * CellSize(version));
        var map = new TileMap(version, rows, columns, cells)
        {
            Ground = MapPalette.Find(ground) ?? throw new InvalidDataException($"There is no palette '{ground}'."),
            Props = MapPalette.Find(props) ?? throw new InvalidDataException($"There is no palette '{props}'."),
            DecorationsPath = decorations,
            FeatureZones = zones,
            ElevationHeights = heights ?? [],
        };
        var highest = Check(map, version, cells);
        if (heights is null)
            map.ElevationHeights = [.. Enumerable.Range(0, highest + 1).Select(level => level * step)];
        return map;
    }

    /// <summary>Unpacks a tile. Older files have two bytes for it; the third is 0 then.</summary>
    public static TileData Parse(int mapVersion, byte b0, byte b1, byte b2)
    {
        var (feature, prop, contour, rotation, zone) = mapVersion switch
        {
            <= 5 => (b1 >> 5, b1 >> 2 & 7, b1 & 3, AnyRotation, 0),
            <= 7 => (b1 >> 3, b2 >> 3, b1 & 3, b2 & 7, 0),
            <= 9 => (b1 >> 4, b1 & 15, b2 & 3, b2 >> 2 & 7, b2 >> 5),
            _ => (b0 & 15, b1 & 31, b2 & 3, b2 >> 2 & 7, b2 >> 5),
        };
        var (adjacency, elevation) = mapVersion >= 10 ? (b0 >> 4, b1 >> 5) : (b0 & 15, b0 >> 4);
        return new TileData(
            (byte)feature,
            (ContourType)contour,
            (Adjacency)adjacency,
            (byte)zone,
            (byte)elevation,
            prop >= NoProp ? TileData.NoProp : (sbyte)prop,
            rotation < AnyRotation ? (short)(rotation * 90) : TileData.AnyRotation);
    }

    internal static int CellSize(int version) => version < 6 ? 2 : 3;

    /// <summary>Every tile has to name what there is: a wrong one would be met while the player is looking.</summary>
    /// <returns>The highest elevation.</returns>
    static int Check(TileMap map, int version, byte[] cells)
    {
        var size = CellSize(version);
        // Tiles repeat: each is looked at once. A bit for each that there can be.
        var seen = new ulong[(1 << 24) / 64];
        var highest = 0;
        for (var at = 0; at < cells.Length; at += size)
        {
            var (b0, b1, b2) = (cells[at], cells[at + 1], size > 2 ? cells[at + 2] : (byte)0);
            var kind = b0 << 16 | b1 << 8 | b2;
            if ((seen[kind / 64] >> kind & 1) != 0)
                continue;
            seen[kind / 64] |= 1UL << kind;
            var tile = Parse(version, b0, b1, b2);
            highest = Math.Max(highest, tile.Elevation);
            if (tile.Feature >= map.Ground.Entries.Count || tile.Prop >= map.Props.Entries.Count
                || tile.FeatureZone >= map.FeatureZones.Count || (version >= 5 && tile.Elevation >= map.ElevationHeights.Count))
                throw new InvalidDataException($"A tile of the map is of an unknown kind: {tile}.");
        }
        return highest;
    }

    ref struct Reader(ReadOnlySpan<byte> file)
    {
        ReadOnlySpan<byte> rest = file;

        public int Int() => BinaryPrimitives.ReadInt32LittleEndian(Next(sizeof(int)));

        public float Float() => BinaryPrimitives.ReadSingleLittleEndian(Next(sizeof(float)));

        /// <summary>How many entries follow, each of at least so many bytes.</summary>
        public int Count(int size) =>
            Int() is >= 0 and var count && (long)count * size <= rest.Length ? count : throw CutOff;

        public string Text()
        {
            var (length, shift) = (0, 0);
            byte part;
            do
            {
                part = Next(1)[0];
                length |= (part & 0x7F) << shift;
                shift += 7;
            }
            while (part >= 0x80 && shift < 35);
            return Encoding.UTF8.GetString(Next(length));
        }

        public void Skip(long count) => Next(count);

        public byte[] Take(long count) => Next(count).ToArray();

        static InvalidDataException CutOff => new("The map file is cut off.");

        ReadOnlySpan<byte> Next(long count)
        {
            if (count < 0 || count > rest.Length)
                throw CutOff;
            var next = rest[..(int)count];
            rest = rest[(int)count..];
            return next;
        }
    }
}
