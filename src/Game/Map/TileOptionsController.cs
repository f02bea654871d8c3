namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.MapTypes;
using Kelvarn.PVEGenericBase;
using Kelvarn.Systems;
using Kelvarn.UI;

/// <summary>Answers a tap on the map by what stands there.</summary>
public sealed class TileOptionsController : Component, IInputHandler
{
    public InputState OnTap(PointerInfo info)
    {
        // A name may have moved aside to be read. It still stands for what it names.
        if (LOD2Map.Instance.Object.FindAll<MapTileView>().Find(view => view.IsNamedAt(info.CurrentPosition)) is { } named
            && ShowCurrentTileOptions(named.Entity.Origin))
            return InputState.Handled;
        if (Camera.Main?.RayThrough(info.CurrentPosition).AtHeight(2) is not { } place)
            return InputState.Unhandled;
        var tile = LOD2Map.Space.WorldToGameCoord(place);
        if (!FogSwitch.IsOff && !PlayerSystem.Instance.PlayerMapRegion.IsGameCoordUncovered(tile))
            return InputState.Unhandled;
        return ShowCurrentTileOptions(FindNearest(tile, place)) ? InputState.Handled : InputState.Unhandled;
    }

    /// <summary>A finger is thick, and names lie in front of what they belong to.</summary>
    static Coord FindNearest(Coord tile, Vector3 place) => Enumerable.Range(0, 9)
        .Select(i => new Coord(tile.X + i % 3 - 1, tile.Y + i / 3 - 1))
        .Where(near => MapSystem.Instance.GetTileType(near) != MapEntity.EntityType.Empty)
        .OrderBy(near => near == tile ? 0 : Vector3.Distance(LOD2Map.Space.TileCoordToWorldCoord(new Vector2(near.X, near.Y)), place))
        .FirstOrDefault(tile);

    /// <returns>Whether there is anything to do about the tile.</returns>
    public static bool ShowCurrentTileOptions(Coord tile)
    {
        var entity = MapSystem.Instance.GetTileAt(tile);
        Popup<TileOptionPayload>? popup = entity switch
        {
            MapPVEGenericBase camp => camp.IsBaseDestroyed() ? null : new AttackPVEPopup(),
            PVECampaignEntity site => IsOpen(site) ? new AttackCampaignPopup() : null,
            MonumentEntity or ResourceInfo or PlayerMapMetadata => new DroppingSoonPopup(),
            _ => null,
        };
        if (popup is null)
            return false;
        var view = LOD2Map.Instance.GetTileAtGameCoord(entity.Origin);
        var mark = view is null ? null : new TileMark(entity);
        if (mark is not null)
            view!.AddChildren(mark);
        PopupSystem.Instance.ShowCustomPopup(
            popup, new TileOptionPayload(new Vector2(entity.Origin.X, entity.Origin.Y), () => mark?.Object.Destroy()));
        return true;
    }

    static bool IsOpen(PVECampaignEntity site)
    {
        var campaigns = PlayerSystem.Instance.PlayerCampaigns;
        return campaigns.GetActiveMission(site.MissionTuningKeys) is { } mission && campaigns.GetMissionState(mission) == "unlocked";
    }
}

/// <summary>A golden ring of arcs around what the player has tapped.</summary>
sealed class TileMark : Component, IUpdated
{
    static readonly Material gold = new(Shading.Unlit) { CastsShadow = false, TwoSided = true };

    public TileMark(MapEntity entity)
    {
        Object.Add(new MeshView { Mesh = MakeRing(), Material = gold });
        Object.LocalPosition = new(0, 0.35f, 0);
        Object.LocalScale = new(Math.Max(entity.Area.W, entity.Area.H));
    }

    public void Update() => Object.LocalRotation =
        Quaternion.CreateFromYawPitchRoll((float)(Stage.Current.Time.Now * 0.6 % (2 * Math.PI)), 0, 0);

    static Mesh MakeRing()
    {
        const int steps = 48;
        List<Vector3> corners = [];
        for (var i = 0; i < steps; i++)
        {
            // Four arcs with gaps between.
            if (i % 12 >= 9)
                continue;
            var (from, to) = (At(i), At(i + 1));
            corners.AddRange([from * 6.2f, to * 6.2f, to * 6.8f, from * 6.2f, to * 6.8f, from * 6.8f]);
        }
        var ring = new Mesh();
        ring.Set(
            [.. corners],
            [.. corners.Select(_ => Vector3.UnitY)],
            [.. corners.Select(_ => Palette.Amber)],
            [.. Enumerable.Range(0, corners.Count)]);
        return ring;

        static Vector3 At(int step)
        {
            var (sin, cos) = MathF.SinCos(step * 2 * MathF.PI / steps);
            return new Vector3(cos, 0, sin);
        }
    }
}
