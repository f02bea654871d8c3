namespace Kelvarn.Map;

/// <summary>What can stand where on one map, a byte for each tile.</summary>
/// <param name="width">Tiles in a row.</param>
public sealed class MapCollision(byte[] field, int width)
{
    /// <summary>Where the service finds the maps. Games have them built in.</summary>
    public const string Package = "land";

    public const string MapCollisionPostFix = "_collision";
    public const string GrasslandsTerrainName = "grasslands";
    public const string DesertTerrainName = "desert";
    public const string ArcticTerrainName = "arctic";

    [Flags]
    public enum Flags : byte
    {
        None = 0,

        /// <summary>The edge of some ground.</summary>
        Contour = 1,

        /// <summary>Land on which nobody can live.</summary>
        Land = 2,
        Prop = 4,
        Water = 8,
        Grasslands = 32,
        Desert = 64,
        Arctic = 128,
        NotHabitableTerrain = Contour | Land,
        NotHabitableAny = NotHabitableTerrain | Prop | Water,
        FeatureZoneMask = Grasslands | Desert | Arctic,
    }

    public int Width => width;

    /// <summary>The tile's place in the field, -1 outside the map.</summary>
    public int GetCollisionIndex(int x, int y) =>
        x >= 0 && x < width && y >= 0 && y < field.Length / width ? x + width * y : -1;

    public bool IsTerrainAvailable(int x, int y, bool ignoreProps = false, bool ignoreWater = false)
    {
        if (GetCollisionIndex(x, y) is not (>= 0 and var index))
            return false;
        var hindrances = Flags.NotHabitableAny & ~(ignoreProps ? Flags.Prop : 0) & ~(ignoreWater ? Flags.Water : 0);
        return ((Flags)field[index] & hindrances) == 0;
    }

    /// <summary>The climate of a tile; empty outside the map.</summary>
    public string GetTerrainFeatureZone(int x, int y) =>
        GetCollisionIndex(x, y) is >= 0 and var index ? GetFeatureZoneFromCollision(field[index]) : "";

    public static string GetFeatureZoneFromCollision(byte collision) => (Flags)collision switch
    {
        var flags when flags.HasFlag(Flags.Grasslands) => GrasslandsTerrainName,
        var flags when flags.HasFlag(Flags.Desert) => DesertTerrainName,
        var flags when flags.HasFlag(Flags.Arctic) => ArcticTerrainName,
        _ => "",
    };

    /// <summary>What art calls a climate.</summary>
    public static string GetTerrainPathByFeatureZone(string featureZone) => featureZone switch
    {
        DesertTerrainName => "Desert",
        ArcticTerrainName => "Arctic",
        _ => "Grasslands",
    };
}
