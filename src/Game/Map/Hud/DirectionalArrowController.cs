namespace Kelvarn.Map;

using System.Globalization;
using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.InputHandling;
using Kelvarn.MapTypes;
using Kelvarn.UI;

public enum DirectionalArrowType
{
    ReturnHome = 0,
    Campaign = 1,
}

/// <summary>Points at a tile that lies outside the window, says how many tiles it is away, and leads there.</summary>
public sealed class DirectionalArrowController : Element, ILateUpdated
{
    const float Across = 58;

    /// <summary>From the edge of the window to the middle of the sign, whose pointer reaches beyond it.</summary>
    const float FromEdge = 46;

    static readonly Plate plate = new()
    {
        Top = Palette.LightSteel, Bottom = Palette.DarkSteel, Radius = 29, Edge = Palette.Edge, EdgeWidth = 2, Shadow = 6,
    };

    readonly Button container;
    readonly Holder pointer;
    readonly Label distanceText;
    readonly bool isHome;

    public DirectionalArrowController(Coord target, DirectionalArrowType type)
    {
        TargetPosition = target;
        isHome = type == DirectionalArrowType.ReturnHome;
        var colour = isHome ? Palette.Blue : Palette.Amber;
        Name = $"Arrow{type}";
        Size = new(Across);
        AddChildren(container = new Button { Place = Place.Fill, Clicked = OnClick });
        container.Object.Add(new Image(plate));
        container.AddChildren(
            pointer = new Holder { Size = new(116), Children = [new Sign("drop_down", 44) { Place = Place.Bottom, Colour = colour }] },
            new Sign(isHome ? "headquarters" : "missions", 30) { Colour = colour },
            distanceText = new Label("", TextKind.Caption)
            {
                Place = Place.FillBottom, Position = new(0, -2), Height = 20, Align = Anchor.Center, HasEdge = true,
            });
    }

    public Coord TargetPosition { get; }

    /// <summary>In tiles.</summary>
    public float Distance { get; private set; }

    public void OnCameraUpdated(Coord coord)
    {
        Distance = (float)Coord.Distance(TargetPosition, coord);
        distanceText.Value = MathF.Round(Distance).ToString(CultureInfo.CurrentCulture);
    }

    public void LateUpdate()
    {
        if (LOD2Map.Existing?.CameraController is not { CachedCamera: { IsRunning: true } camera } view)
            return;
        var target = FogManager.FindSight(TargetPosition);
        var (point, window) = (camera.PointOf(target), camera.Size);
        var isSeen = point.Z > 0 && point.X >= 0 && point.Y >= 0 && point.X <= window.X && point.Y <= window.Y;
        if (container.Active == isSeen)
            container.Active = !isSeen;
        var middle = view.ViewportToGround();
        var way = (target - middle) with { Y = 0 };
        if (isSeen || way.Length() <= 0.1f)
            return;
        // A tile behind the eye has no place in the picture, but the way to it begins there.
        var (from, to) = (camera.PointOf(middle), camera.PointOf(middle + Vector3.Normalize(way)));
        var towards = new Vector2(to.X - from.X, to.Y - from.Y);
        var place = AtEdge(towards, window / PixelsPerUnit);
        Position = place + HudRoom.Current.WayOut(AreaAt(place), own: container) / PixelsPerUnit;
        pointer.Object.LocalRotation =
            Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(towards.Y, towards.X) + MathF.PI / 2);
    }

    /// <summary>Where an arrow stands at the edge of a window of this size, seen from its middle.</summary>
    public static Vector2 AtEdge(Vector2 towards, Vector2 window)
    {
        var reach = window / 2 - new Vector2(FromEdge);
        return towards * MathF.Min(Share(reach.X, towards.X), Share(reach.Y, towards.Y));

        static float Share(float reach, float way) => way == 0 ? float.MaxValue : reach / MathF.Abs(way);
    }

    /// <summary>What it covers there, in points of the window.</summary>
    Area AreaAt(Vector2 place)
    {
        var middle = Stage.Current.Window.Size / 2 + place * PixelsPerUnit;
        var half = new Vector2(Across / 2 * PixelsPerUnit);
        return new(middle - half, middle + half);
    }

    protected override void Started()
    {
        // Names make room for it, and so do other arrows.
        HudRoom.Current.Add(container);
        CameraControllerLOD2.OnCameraUpdated.Subscribe(this, OnCameraUpdated);
        if (LOD2Map.Existing?.CameraController.GetCurrentCoordInFocus() is { } coord)
            OnCameraUpdated(coord);
    }

    void OnClick()
    {
        if (isHome)
            LOD2Map.Existing?.GoHome();
        else
            LOD2Map.Existing?.GoToCoord(TargetPosition, immediately: true);
    }
}
