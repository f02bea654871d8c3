namespace Kelvarn.Systems;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Miravoll.Logging;
using Quorvel;
using Quorvel.App;
using Area = Quorvel.App.Area;
using Range = Kelvarn.MapTypes.Range;

/// <summary>
/// Knows what stands in the part of the world that the player looks at. The service tells it of everything in a window around
/// there, also under the fog; those who show the map hear only of what the player may see.
/// </summary>
public sealed partial class MapSystem : SystemComponent<MapSystem>, IAreaDelegate, IAreaEntityDelegate
{
    static readonly Logger log = LogManager.GetLogger<MapSystem>();

    // What the service tells of, and where the player looks.
    Range? areaServerFrustrum;
    Coord? actualCoord;

    /// <summary>Called for whatever the player can see. The look-ups know the change already.</summary>
    public Event<MapEventArgs> MapEventHandler { get; } = new();

    /// <summary>The player's base stands elsewhere.</summary>
    public Event<MapSystem> PlayerLocationChangedEvent { get; } = new();

    /// <summary>The map of the area that is shown; empty before the first.</summary>
    public string MapType { get; private set; } = "";

    public Coord? LocalPlayerLocation { get; private set; }

    /// <summary>Where the map opens the next time; at home without one.</summary>
    public Coord? LastVisitedCoord { get; set; }

    static PlayerSystem Player => PlayerSystem.Instance;

    static DefinitionSystem Definitions => DefinitionSystem.Instance;

    /// <summary>Begins to follow the land around the player's home.</summary>
    public void RegisterAreaListener(Action registered, Action<Error> error)
    {
        var home = Player.PlayerLocation;
        RegisterAreaListener(home.HomeAreaId, home.HomeAreaMap, home.HomeLocation, registered, error);
    }

    /// <summary>After a lost connection the window stays where the player looked last.</summary>
    public void RegisterAreaListener(string areaId, string areaType, Coord location, Action registered, Action<Error> error)
    {
        (MapType, LastVisitedCoord) = (areaType, location);
        var window = areaServerFrustrum ??= WindowAround(location);
        Area.RegisterListener(areaId, window.Encode(), (area, result) =>
        {
            if (result != Error.NONE)
            {
                error(result);
                return;
            }
            ClearEntities();
            area!.Register((IAreaDelegate)this);
            area.Register((IAreaEntityDelegate)this);
            registered();
        });
    }

    /// <summary>The player looks elsewhere. The window follows him over land that he knows.</summary>
    /// <param name="coord">The tile under the middle of his view.</param>
    public void TryMoveMapSubscriptionFrustum(Coord coord)
    {
        actualCoord = coord;
        var area = Player.PlayerLocation.HomeAreaId;
        if (area.Length == 0 || ValidateFrustrumRange(coord) is not { } corner)
            return;
        areaServerFrustrum = areaServerFrustrum!.Value with { X = corner.X, Y = corner.Y };
        Area.MoveListener(area, new Point2i(corner.X, corner.Y));
    }

    /// <summary>The corner that the window should move to; none when it is fine.</summary>
    public Coord? ValidateFrustrumRange(Coord centre)
    {
        if (areaServerFrustrum is not { } window || Definitions.Tables.Areas.Find(MapType) is not { } map)
            return null;
        var least = new Coord(Math.Max(centre.X - window.Width / 2, 0), Math.Max(centre.Y - window.Height / 2, 0));
        var most = new Coord(Math.Min(centre.X + window.Width / 2, map.Width), Math.Min(centre.Y + window.Height / 2, map.Height));
        if (window.IsWithinRange(least) && window.IsWithinRange(most))
            return null;
        var regions = Player.PlayerMapRegion;
        return regions.HasUncoveredRegionOnArea(regions.GameCoordToRegionCoord(least), regions.GameCoordToRegionCoord(most))
            ? least
            : null;
    }

    public void OnAreaDispatch(Area area, string type, byte[]? data) { }

    public void OnAreaUpdated(Area area) { }

    public void OnAreaDestroyed(Area area) { }

    protected override void Started()
    {
        // Land that was uncovered under the player's eyes may move the window.
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ =>
        {
            if (actualCoord is { } coord)
                TryMoveMapSubscriptionFrustum(coord);
            CheckPlayerLocation();
        });
        PlayerSystem.Instance.PlayerMapRegion.UncoveredMapRegionsEvent.Subscribe(this, UncoverEntities);
    }

    static Range WindowAround(Coord location)
    {
        var config = Definitions.Tables.GameConfig;
        var (width, height) =
            (config.Get<int>(GameConfigKey.area_server_width), config.Get<int>(GameConfigKey.area_server_height));
        return new Range(Math.Max(location.X - width / 2, 0), Math.Max(location.Y - height / 2, 0), width, height);
    }

    void CheckPlayerLocation()
    {
        var home = Player.PlayerLocation.HomeLocation;
        if (LocalPlayerLocation == home)
            return;
        LocalPlayerLocation = home;
        PlayerLocationChangedEvent.Raise(this);
    }
}
