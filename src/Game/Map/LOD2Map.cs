namespace Kelvarn.Map;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.MapTypes;
using Kelvarn.PVEGenericBase;
using Kelvarn.Systems;
using Miravoll.Services.Mosaiq;

/// <summary>The world map as the player sees it: the land around him, what stands on it, and the fog over the rest.</summary>
public sealed class LOD2Map : SystemComponent<LOD2Map>, IUpdated
{
    public const string bgmLOD2 = "LOD2";

    readonly Dictionary<long, MapTileView> views = [];

    // Those over which a bomber is seen.
    readonly HashSet<long> attacked = [];
    readonly LandView land;
    readonly FogView fog = new();
    readonly Sky sky;
    (Vector3 Eye, Quaternion Turn, Vector2 Window) seenFrom;
    string alliance = "";

    public LOD2Map()
    {
        var file = FileOf(MapSystem.Instance.MapType);
        Tiles = TileParser.Decode(Assets.Current.Find<byte[]>(file)
            ?? throw new InvalidDataException($"Error loading Map Asset File: {Path.GetFileName(file)}"));
        // What stands somewhere asks it for the land around.
        if (DefinitionSystem.Instance.GetMapDefinition(MapSystem.Instance.MapType) is { } area)
            LOD2MapCollision.Read(LOD2MapCollision.Root + area.CollisionName, area.Width);
        Children =
        [
            land = new LandView(Tiles), fog, sky = new Sky(MapDecorations.Find(Tiles.DecorationsPath)), new FogManager(),
            WarDepotsLongPollingController,
        ];
        MapSystem.Instance.MapEventHandler.Subscribe(this, OnMapChanged);
        MapSystem.Instance.PlayerLocationChangedEvent.Subscribe(this, _ => GoHome());
    }

    /// <summary>The sounds that can be heard on it at any time.</summary>
    public static IReadOnlyList<string> sfxLOD2Defaults { get; } =
        ["LOD2_Airplane_Scouting", "LOD2_Base_Relocation", "LOD2_Clear_Fog"];

    /// <summary>Where tiles lie in the scene.</summary>
    public static TerraSpace Space { get; } = new(8);

    public required CameraControllerLOD2 CameraController { get; init; }

    /// <summary>Shows what can be done about a place.</summary>
    public TileOptionsController? Options { get; init; }

    public TileMap Tiles { get; }

    /// <summary>Asks for news of the depots in sight.</summary>
    public WarDepotsLongPollingController WarDepotsLongPollingController { get; } = new();

    /// <summary>All that the player sees is there.</summary>
    public bool IsComplete =>
        land.IsComplete && fog.IsComplete && views.Values.All(view => view.IsBuilt || !IsInView(view.Object.Position));

    /// <summary>Unpacks the land of the map that the player will see, while something else keeps him waiting.</summary>
    public static void ReadAhead(string mapType) => Assets.Current.Load<byte[]>(FileOf(mapType), static _ => { });

    public float HeightAt(Vector3 place) => land.HeightAt(new(place.X, place.Z));

    public MapTileView? GetTileAtGameCoord(Coord coord) => views.GetValueOrDefault(MapSystem.Instance.GetEntityKey(coord));

    /// <param name="immediately">Jumps there instead of travelling.</param>
    public void GoToCoord(Coord coord, bool immediately)
    {
        var regions = PlayerSystem.Instance.PlayerMapRegion;
        if (regions.IsGameCoordUncovered(coord))
            CameraController.FocusOnTileCoord(coord, immediately);
        else
            CameraController.FocusOnRegionCoord(regions.GameCoordToRegionCoord(coord), immediately);
    }

    public void GoToLastCoord()
    {
        if (MapSystem.Instance.LastVisitedCoord is { } coord)
            GoToCoord(coord, immediately: true);
        else
            GoHome();
    }

    public void GoHome()
    {
        MapSystem.Instance.LastVisitedCoord = null;
        if (MapSystem.Instance.LocalPlayerLocation is { } home)
            GoToCoord(home, immediately: true);
        else
            Log.Error("Error. No place on map!");
    }

    /// <summary>The fog was switched on or off for the whole map.</summary>
    public void RenewFog() => fog.RenewAll();

    /// <summary>While the player only looks, nothing is to be done.</summary>
    public void Update()
    {
        var camera = CameraController.CachedCamera;
        var now = (camera.Object.Position, camera.Object.Rotation, camera.Size);
        if (now == seenFrom)
            return;
        seenFrom = now;
        land.Window = fog.Window = FindWindow();
        sky.Show(Space.WorldToGameCoord(CameraController.LookPosition));
    }

    /// <summary>The middle of its tiles, on the ground.</summary>
    public Vector3 PlaceOf(MapEntity entity)
    {
        var size = new Vector2(entity.Area.W - 1, entity.Area.H - 1) / 2;
        var place = Space.TileCoordToWorldCoord(new Vector2(entity.Area.X, entity.Area.Y) + size);
        return place with { Y = HeightAt(place) };
    }

    /// <summary>A battle there has just ended, won or lost.</summary>
    public void ShowBattle(Coord place)
    {
        var entity = MapSystem.Instance.GetTileAt(place);
        if (entity is PlayerMapMetadata or MapPVEGenericBase && views.ContainsKey(entity.Id) && attacked.Add(entity.Id))
            ShowAttack(entity);
    }

    protected override void Started()
    {
        // Those of the scene are a margin around the land.
        CameraController.MaxCameraBounds += Space.TileCoordToWorldCoord(new Vector2(Tiles.Width, Tiles.Height));
        GoToLastCoord();
        AudioSystem.Existing?.FadeInBGM(bgmLOD2);
        land.Window = fog.Window = FindWindow();
        foreach (var entity in MapSystem.Instance.GetAllMapEntities().Values.Where(MapSystem.IsSeen))
            Show(entity);
        alliance = DepotSides.OwnAlliance;
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => TellFriendsAnew());
        PlayerSystem.Instance.AllianceChangedEvent.Subscribe(this, _ => TellFriendsAnew());
    }

    /// <summary>Whoever joins an alliance or leaves it sees other bases as friends.</summary>
    void TellFriendsAnew()
    {
        if (alliance == DepotSides.OwnAlliance)
            return;
        alliance = DepotSides.OwnAlliance;
        foreach (var view in views.Values.Where(view => view is PlayerTile or WarFactoryTile).ToList())
            Show(view.Entity);
    }

    /// <summary>What stands there comes, goes or looks different.</summary>
    void OnMapChanged(MapEventArgs change)
    {
        land.MakeRoom(change.Coord);
        Change(change);
        GetTileAtGameCoord(new(change.Coord.X, change.Coord.Y + 1))?.PlaceName();
    }

    void Change(MapEventArgs change)
    {
        if (change.Entity.Type != MapEntity.EntityType.Empty && change.EventType != MapEvents.Of(change.Entity)!.Removed)
        {
            if (!MapSystem.IsSeen(change.Entity))
                return;
            Show(change.Entity);
            if (change.EventType is MapEvent.PlayerMoved or MapEvent.PlayerEnteredTileFirstTime)
                (views.GetValueOrDefault(change.Entity.Id) as PlayerTile)?.ShowRelocation();
            return;
        }
        foreach (var (key, view) in views.Where(view => view.Value.Entity.Origin == change.Coord).ToList())
        {
            views.Remove(key);
            // What is only hidden still has its entity.
            if (view is PlayerTile home && change.Entity.Type == MapEntity.EntityType.Empty && IsInView(home.Object.Position))
                home.Leave();
            else
                view.Object.Destroy();
        }
    }

    bool IsInView(Vector3 place)
    {
        var camera = CameraController.CachedCamera;
        var point = camera.PointOf(place);
        return point.Z > 0 && point.X >= 0 && point.Y >= 0 && point.X <= camera.Size.X && point.Y <= camera.Size.Y;
    }

    void Show(MapEntity entity)
    {
        if (views.GetValueOrDefault(entity.Id) is { } before && WasAttacked(before.Entity, entity))
        {
            if (attacked.Add(entity.Id))
                ShowAttack(entity);
            return;
        }
        if (MapTileView.Make(entity) is not { } view)
            return;
        if (views.Remove(entity.Id, out var old))
            old.Object.Destroy();
        view.Object.LocalPosition = PlaceOf(entity);
        views.Add(entity.Id, view);
        AddChildren(view);
    }

    static bool WasAttacked(MapEntity before, MapEntity after) => (before, after) switch
    {
        (MapPVEGenericBase old, MapPVEGenericBase camp) => camp.Attackers.Values.Sum() > old.Attackers.Values.Sum(),
        (PlayerMapMetadata old, PlayerMapMetadata home) => home.LastDamagedTime > old.LastDamagedTime,
        _ => false,
    };

    /// <summary>It keeps its old look until the bomber was there.</summary>
    void ShowAttack(MapEntity entity)
    {
        var raid = new LOD2BattlePlaneController();
        raid.Object.LocalPosition = PlaceOf(entity);
        AddChildren(raid);
        raid.Load(() =>
        {
            attacked.Remove(entity.Id);
            if (views.Remove(entity.Id, out var old))
                old.Object.Destroy();
            if (MapSystem.Instance.GetAllMapEntities().GetValueOrDefault(entity.Id) is { } now)
                Show(now);
        });
    }

    /// <summary>The ground under the corners of the player's view.</summary>
    Vector2[] FindWindow()
    {
        var camera = CameraController.CachedCamera;
        var (width, height) = (camera.Size.X, camera.Size.Y);
        return [.. new Vector2[] { new(0, 0), new(width, 0), new(width, height), new(0, height) }.Select(corner =>
        {
            // Above the horizon there is no ground; the land ends in the haze before that.
            var place = camera.RayThrough(corner).AtHeight(0) ?? CameraController.LookPosition;
            return new Vector2(place.X, place.Z);
        })];
    }

    static string FileOf(string mapType) =>
        LOD2MapCollision.Root + (DefinitionSystem.Instance.GetMapDefinition(mapType)?.Name ?? "Map_0");
}
