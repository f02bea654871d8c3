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
    /// <summary>What the bars and buttons around leave free of the window.</summary>
    static readonly Edges bounds = new(126, 200, 126, 300);

    /// <summary>So much further from the right edge arrows stand while a reward waits beside the ranking.</summary>
    const float RoomOfReward = 86;

    static readonly Plate plate = new()
    {
        Top = Palette.LightSteel, Bottom = Palette.DarkSteel, Radius = 29, Edge = Palette.Edge, EdgeWidth = 2, Shadow = 6,
    };

    readonly Button container;
    readonly Holder pointer;
    readonly Label distanceText;
    readonly Vector3 target;

    public DirectionalArrowController(Coord target, DirectionalArrowType type)
    {
        TargetPosition = target;
        this.target = LOD2Map.Space.GameCoordToWorldCoord(target);
        var isHome = type == DirectionalArrowType.ReturnHome;
        var colour = isHome ? Palette.Blue : Palette.Amber;
        Name = $"Arrow{type}";
        Size = new(58);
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
        var area = Object.Parent?.Box?.ActualSize ?? window;
        var right = LOD2HudController.Instance?.HasRankReward == true ? RoomOfReward : 0;
        Position = (Object.Parent?.Children ?? []).TakeWhile(sibling => sibling != Object)
            .Select(sibling => sibling.Find<DirectionalArrowController>()).OfType<DirectionalArrowController>()
            .Where(other => other.container.Active)
            .Aggregate(ClampToBounds(towards, area, right), (place, other) => StepAside(place, other.Position, area, right));
        pointer.Object.LocalRotation =
            Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(towards.Y, towards.X) + MathF.PI / 2);
    }

    /// <summary>Where a line from the middle of an area meets the bounds inside it, seen from the middle.</summary>
    /// <param name="right">What else is taken at the right.</param>
    public static Vector2 ClampToBounds(Vector2 towards, Vector2 area, float right = 0)
    {
        var (low, high) = (new Vector2(bounds.Left, bounds.Bottom) - area / 2, area / 2 - new Vector2(bounds.Right + right, bounds.Top));
        return towards * MathF.Min(Reach(towards.X, low.X, high.X), Reach(towards.Y, low.Y, high.Y));

        static float Reach(float way, float low, float high) => way > 0 ? high / way : way < 0 ? low / way : float.MaxValue;
    }

    /// <summary>An arrow beside another one that would lie below it, along the edge of the window at which both stand.</summary>
    /// <param name="area">The window's size; places are seen from its middle.</param>
    /// <param name="right">What else is taken at the right.</param>
    public static Vector2 StepAside(Vector2 place, Vector2 other, Vector2 area, float right = 0)
    {
        const float gap = 64;
        var off = place - other;
        if (off.Length() >= gap)
            return place;
        return place.X <= bounds.Left - area.X / 2 + 1 || place.X >= area.X / 2 - bounds.Right - right - 1
            ? place with { Y = other.Y + (off.Y < 0 ? -gap : gap) }
            : place with { X = other.X + (off.X < 0 ? -gap : gap) };
    }

    protected override void Started()
    {
        CameraControllerLOD2.OnCameraUpdated.Subscribe(this, OnCameraUpdated);
        if (LOD2Map.Existing is { } map)
            OnCameraUpdated(map.CameraController.GetCurrentCoordInFocus());
    }

    void OnClick() => LOD2Map.Existing?.GoToCoord(TargetPosition, immediately: true);
}
