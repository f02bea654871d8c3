namespace Kelvarn.Map;

using System.Numerics;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>The names of the zones, each over the middle of its land.</summary>
public sealed class Level1ZonePointOfInterestController : Component
{
    readonly List<ZoneLabelController> zoneLabels = [];
    float target = 1;

    public float ZoneLabelAlpha
    {
        get;
        set
        {
            field = value;
            foreach (var label in zoneLabels)
                label.Alpha = value;
        }
    } = 1;

    /// <summary>The name under a point of the window.</summary>
    public ZoneLabelController? FindAt(Vector2 point) => zoneLabels.Find(label => label.IsTappedAt(point));

    public void UpdateZoneLabelPositions()
    {
        foreach (var label in zoneLabels)
        {
            if (LOD3Map.Instance is { } map)
                label.Target = map.GameCoordToWorldPos(PlaceOf(label.ZoneDef));
        }
    }

    /// <summary>Under the pin of the zone's monument, which a name elsewhere might hide.</summary>
    static Coord PlaceOf(MapZoneGroupDefinition zone) => DefinitionSystem.Instance.Tables.MapMonuments.All.Values
        .Select(monument => monument.MonumentLocation)
        .Where(place => MapSystem.Instance.GetZoneGroupFromCoord(place)?.Key == zone.Key)
        .FirstOrDefault(zone.LOD3CenterTile);

    public void FadeTo(float alpha, float seconds)
    {
        // Every step of a zoom asks for it.
        if (target == alpha)
            return;
        target = alpha;
        Tweens.Cancel(this);
        Tweens.Value(this, ZoneLabelAlpha, alpha, seconds, now => ZoneLabelAlpha = now);
    }

    public void Load()
    {
        foreach (var zone in DefinitionSystem.Instance.Tables.MapZones.Values)
        {
            var label = new ZoneLabelController(zone);
            label.Attach(this);
            zoneLabels.Add(label);
        }
    }
}

/// <summary>The name of a zone. A tap on it offers the way there, except to the player's own.</summary>
public sealed class ZoneLabelController : WorldMarker
{
    const float LetterHeight = 24;

    readonly Group look;
    readonly Label name;

    public ZoneLabelController(MapZoneGroupDefinition zone)
    {
        (ZoneDef, Name, Offset, Reach, Size) = (zone, $"Zone_{zone.Key}", -0.018f, 0, new Vector2(220, 40));
        look = Object.Add(new Group());
        Layout = new HorizontalLayout { Align = Anchor.Center };
        AddChildren(name = new Label(Phrase.Key(zone.ZoneLocalizationKey), TextKind.Button) { Colour = Colour.White, HasEdge = true, InCapitals = true });
    }

    public MapZoneGroupDefinition ZoneDef { get; }

    public float Alpha
    {
        set => look.Opacity = value;
    }

    /// <summary>Pins keep clear of it.</summary>
    public override void LateUpdate()
    {
        base.LateUpdate();
        if (!IsAlive || Scale == Vector2.Zero || look.Opacity <= 0)
            return;
        var half = new Vector2(name.Box.ActualSize.X, LetterHeight) / 2;
        PinRoom.Current.TakeName(new(Position - half, Position + half));
    }

    /// <summary>It lies over pins, and leaves them their taps.</summary>
    /// <param name="point">In points of the window, from the lower left.</param>
    public bool IsTappedAt(Vector2 point)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        name.Box.GetCorners(corners);
        return look.Opacity > 0 && point.X >= corners[0].X && point.Y >= corners[0].Y && point.X <= corners[2].X && point.Y <= corners[2].Y;
    }

    public void OnZoneClicked()
    {
        if (MapSystem.Instance.GetZoneGroupFromCoord(PlayerSystem.Instance.PlayerLocation.HomeLocation)?.Key == ZoneDef.Key)
            return;
        LOD3Controller.PlayPick();
        PointOfInterestInfoPopupController.Open(PointOfInterestInfo.OfZone(
            Phrase.Key("LOD3_POPUP_ZONE_LABEL"), ZoneDef, ZoneDef.LOD3CenterTile, "Zone", "LOD3_POPUP_GO_TO_LOCATION_LABEL"));
    }
}
