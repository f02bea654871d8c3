namespace Kelvarn.Map;

using System.Numerics;
using Kelv.Systems;
using Kelvarn.ControlTiles;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.MapTypes;
using Kelvarn.PVEGenericBase;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;

/// <summary>Answers a tap on the map by what stands there and whose it is, and marks the tile.</summary>
public sealed partial class TileOptionsController : Component, IInputHandler
{
    TileMark? selectionGizmo;

    // Answers that come after another tap are about nothing any more.
    int taps;

    /// <summary>The camp to which the game has led the player, as long as he looks at it.</summary>
    public Coord? LedTo { get; private set; }

    public InputState OnTap(PointerInfo info)
    {
        if (FindNamed(info.CurrentPosition) is { } named)
        {
            ShowCurrentTileOptions(named.Entity.Origin);
            return InputState.Handled;
        }
        if (Camera.Main?.RayThrough(info.CurrentPosition).AtHeight(2) is not { } place)
            return InputState.Unhandled;
        var tile = LOD2Map.Space.WorldToGameCoord(place);
        if (!FogSwitch.IsOff && !PlayerSystem.Instance.PlayerMapRegion.IsGameCoordUncovered(tile))
            return InputState.Unhandled;
        tile = FindNearest(tile, place);
        if (IsHidden(tile))
        {
            CloseTileOptions();
            ShowTileSelectionGizmo(new MapEntity(tile.X, tile.Y), isValid: false);
        }
        else
        {
            ShowCurrentTileOptions(tile);
        }
        return InputState.Handled;
    }

    /// <summary>Whether a finger is on the name of a place that the player knows, or on what stands there.</summary>
    public static bool IsKnownPlace(Vector2 point)
    {
        if (FindNamed(point) is not null)
            return true;
        if (Camera.Main?.RayThrough(point).AtHeight(2) is not { } place)
            return false;
        var tile = LOD2Map.Space.WorldToGameCoord(place);
        return PlayerSystem.Instance.PlayerMapRegion.IsGameCoordUncovered(tile) && IsTaken(tile);
    }

    /// <summary>Opens what can be done about a tile. One where nothing can be done is marked red.</summary>
    public void ShowCurrentTileOptions(Coord tile)
    {
        taps++;
        var entity = MapSystem.Instance.GetTileAt(tile);
        var opens = Open(entity);
        ShowTileSelectionGizmo(entity, opens);
        if (opens)
            GameContextSystem.Existing?.TileSelected($"{entity.Type}_{MapSystem.Instance.GetPlayerDiplomacy(entity.Origin)}");
    }

    /// <summary>For a place to which the game has led the player: the service may not have told yet what stands there.</summary>
    public void ShowOptionsWhenKnown(Coord tile) => StartRoutine(Await(tile, ++taps));

    /// <summary>To a camp that the game has found for the player. It stands out as long as he looks at it.</summary>
    public void LeadTo(Coord tile)
    {
        ShowCurrentTileOptions(tile);
        LedTo = tile;
        FindCamp(tile)?.HighlightBase();
    }

    public void HideTileSelectionGizmo()
    {
        if (LedTo is { } camp)
            FindCamp(camp)?.HighlightBase(false);
        LedTo = null;
        if (selectionGizmo is { IsAlive: true })
            selectionGizmo.Object.Destroy();
        selectionGizmo = null;
        GameContextSystem.Existing?.TileSelected("");
    }

    /// <summary>Nobody there tells of these things any more: neither mark nor popup stays.</summary>
    public void CloseTileOptions()
    {
        taps++;
        HideTileSelectionGizmo();
        foreach (var popup in PopupSystem.Existing?.Object.FindAll<ITileOptionPopup>(inactiveToo: true) ?? [])
            popup.Complete();
    }

    /// <summary>It may have been built anew since, and somebody may have destroyed it.</summary>
    static PVEGenericBaseTile? FindCamp(Coord tile) => LOD2Map.Existing?.GetTileAtGameCoord(tile) as PVEGenericBaseTile;

    /// <summary>Something stands there that the player knows.</summary>
    static bool IsTaken(Coord tile) => MapSystem.Instance.GetTileType(tile) != MapEntity.EntityType.Empty && !IsHidden(tile);

    /// <summary>Its tile is open, but the fog still lies over its first.</summary>
    static bool IsHidden(Coord tile) => !MapSystem.IsSeen(MapSystem.Instance.GetTileAt(tile));

    /// <summary>A name may have moved aside to be read. It still stands for what it names.</summary>
    static MapTileView? FindNamed(Vector2 point) => LOD2Map.Instance.Object.FindAll<MapTileView>().Find(view => view.IsNamedAt(point));

    /// <summary>A finger is thick, and names lie in front of what they belong to.</summary>
    static Coord FindNearest(Coord tile, Vector3 place) => Enumerable.Range(0, 9)
        .Select(i => new Coord(tile.X + i % 3 - 1, tile.Y + i / 3 - 1))
        .Where(IsTaken)
        .OrderBy(near => near == tile ? 0 : Vector3.Distance(LOD2Map.Space.TileCoordToWorldCoord(new Vector2(near.X, near.Y)), place))
        .FirstOrDefault(tile);

    static bool IsOpen(PVECampaignEntity site)
    {
        var campaigns = PlayerSystem.Instance.PlayerCampaigns;
        return campaigns.GetActiveMission(site.MissionTuningKeys) is { } mission && campaigns.GetMissionState(mission) == "unlocked";
    }

    /// <summary>What the player's truck loaded is still on its way when nothing is left for others.</summary>
    static bool HasTruckFor(ResourceInfo field)
    {
        var player = PlayerSystem.Instance;
        return player.PlayerResourceTrucks.ActiveResourceTrucks.Any(truck =>
            player.PlayerConvoys.Convoys.GetValueOrDefault(truck.MobilizationId)?.TargetKey == field.Id);
    }

    IEnumerator<Wait> Await(Coord tile, int tap)
    {
        // Of land that lies far under clouds the service never tells.
        var patience = IsHidden(tile) ? 1.5f : 5;
        var end = Stage.Current.Time.Now + patience;
        while (MapSystem.Instance.GetTileType(tile) == MapEntity.EntityType.Empty && Stage.Current.Time.Now < end)
            yield return Wait.Frame;
        if (tap != taps)
            yield break;
        if (MapSystem.Instance.GetTileType(tile) == MapEntity.EntityType.Empty && IsHidden(tile))
            ScoutPopupController.Open(tile);
        else
            ShowCurrentTileOptions(tile);
    }

    /// <returns>Whether there is anything to do about it.</returns>
    bool Open(MapEntity entity)
    {
        switch (entity)
        {
            case PlayerMapMetadata:
                return OpenBase(entity);
            case MapPVEGenericBase camp:
                return !camp.IsBaseDestroyed() && OpenCamp(camp);
            case PVECampaignEntity site when IsOpen(site):
                return OpenMission(site);
            case PVECampaignEntity:
                (LOD2Map.Instance.GetTileAtGameCoord(entity.Origin) as CampaignTile)?.ShowUnlockText();
                return false;
            case ResourceInfo field:
                return (!field.IsDepleted || HasTruckFor(field)) && OpenField(field);
            case WarDepotEntity depot:
                return OpenDepot(depot);
            case WarFactory.WarFactory factory:
                return OpenFactory(factory);
            case MapControlTile:
                return Show(new ControlTilePopup(), entity);
            case MonumentEntity:
                return Show(new DroppingSoonPopup(), entity);
            default:
                return LOD2MapCollision.IsTerrainAvailable(entity.Origin.X, entity.Origin.Y) && Show(new RelocatePopup(), entity);
        }
    }

    bool OpenBase(MapEntity home)
    {
        switch (MapSystem.Instance.GetPlayerDiplomacy(home.Origin))
        {
            case TileDiplomacy.Friendly:
                return Show(new AllyPopup(), home);
            case TileDiplomacy.Enemy:
                return Show(new AttackPopup(), home);
            case TileDiplomacy.Self when TutorialSystem.Existing?.IsActive == true
                && !PlayerSystem.Instance.PlayerTutorial.IsMainTutorialCompleted:
                StateSystem.Instance.LoadScene(SceneState.LOD1);
                return true;
            case TileDiplomacy.Self:
                return Show(new PlayerBaseDefensePopup(), home);
            default:
                return true;
        }
    }

    /// <summary>The player sees before an attack what he would win, so the service has to fill the crates first.</summary>
    bool OpenCamp(MapPVEGenericBase camp)
    {
        if (camp.Rewards.Count > 0 || TutorialSystem.Existing?.IsActive == true)
            return Show(new AttackPVEPopup(), camp);
        var tap = taps;
        RequestSystem.Instance.PreRollCrate(
            camp.Id,
            PlayerSystem.Instance.PlayerLocation.HomeAreaId,
            _ => IfStillMeant(() => Show(new AttackPVEPopup(), camp)),
            _ => IfStillMeant(() => ShowTileSelectionGizmo(camp, isValid: false)));
        return true;

        void IfStillMeant(Action answer)
        {
            if (IsAlive && tap == taps)
                answer();
        }
    }

    /// <summary>Somebody may have a word to say about a mission before the player sees it for the first time.</summary>
    bool OpenMission(PVECampaignEntity site)
    {
        const string inspect = "Bookmark_Mission_Inspect";
        var (campaigns, tap) = (PlayerSystem.Instance.PlayerCampaigns, taps);
        campaigns.ShowCampaignMissionDialog(campaigns.GetActiveMission(site.MissionTuningKeys), inspect, () =>
        {
            if (IsAlive && tap == taps)
                Show(new AttackCampaignPopup(), site);
        });
        return true;
    }

    bool OpenField(ResourceInfo field)
    {
        PopupSystem.Instance.ShowCustomPopup(
            new ConvoyPopup(),
            new ConvoyPopupData(new Vector2(field.Origin.X, field.Origin.Y), field.ResourceId, DeselectAction: EndOfSelection()));
        return true;
    }

    bool Show(Popup<TileOptionPayload> popup, MapEntity entity)
    {
        PopupSystem.Instance.ShowCustomPopup(
            popup, new TileOptionPayload(new Vector2(entity.Origin.X, entity.Origin.Y), EndOfSelection()));
        return true;
    }

    /// <summary>Takes the mark away, unless it is on another tile by then.</summary>
    Action EndOfSelection()
    {
        var tap = taps;
        return () =>
        {
            if (tap == taps)
                HideTileSelectionGizmo();
        };
    }

    void ShowTileSelectionGizmo(MapEntity entity, bool isValid)
    {
        HideTileSelectionGizmo();
        AddChildren(selectionGizmo = new TileMark(entity, isValid));
    }
}
