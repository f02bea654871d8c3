namespace Kelvarn.Map;

using Kelvarn.Convoys;
using Kelvarn.MapTypes;
using Quorvel;

/// <summary>Something on the world map. A bare one stands for an empty tile.</summary>
public class MapEntity
{
    public enum EntityType
    {
        Empty = 0,
        Player = 1,
        Resource = 2,
        PVECampaign = 3,
        ControlTile = 4,
        PVEGenericBase = 5,
        WarFactory = 6,
        Monument = 7,
        Fog = 8,
        WarDepot = 9,
    }

    public MapEntity()
    {
    }

    public MapEntity(int x, int y) => Area = new Point4i(x, y, 1, 1);

    /// <summary>A player's key for his base; 0 for an empty tile.</summary>
    public long Id { get; init; }

    /// <summary>The tiles that it covers.</summary>
    public Point4i Area { get; init; } = new(0, 0, 1, 1);

    public virtual EntityType Type => EntityType.Empty;

    /// <summary>Who travels to it or from it, by the kind of journey.</summary>
    public virtual IReadOnlyDictionary<string, List<ConvoyNodeData>> Convoys => ConvoyNodeData.None;

    /// <summary>The first of its tiles, which carries its view.</summary>
    public Coord Origin => new(Area.X, Area.Y);

    public IEnumerable<Coord> Tiles =>
        from y in Enumerable.Range(Area.Y, Area.H) from x in Enumerable.Range(Area.X, Area.W) select new Coord(x, y);
}
