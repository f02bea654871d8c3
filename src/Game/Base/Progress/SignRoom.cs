namespace Kelvarn.Base;

using System.Numerics;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Who makes room for whom: each for those before it.</summary>
public enum SignRank
{
    Bar,
    Label,
    Icon,
}

/// <summary>Something over a building that the player reads or taps. It faces him.</summary>
public interface IBaseSign
{
    bool IsAlive { get; }

    SignRank Rank { get; }

    /// <summary>
    /// Its middle in the world where it would like to be, and its size there in metres: nothing while it doesn't show.
    /// </summary>
    (Vector3 Middle, Vector2 Size) Room { get; }

    /// <summary>Metres by which it hangs higher than it would like to.</summary>
    float Raised { get; set; }

    /// <summary>
    /// No bar or button of the window lies over it, and nothing else asks for the player's whole attention. Some step aside by themselves.
    /// </summary>
    bool IsFree { set { } }
}

/// <summary>
/// Keeps the signs over a base from covering each other: whoever is in the way of another rises above it. What the window's own
/// buttons would cover in part goes; only icons find another place, beside all others.
/// </summary>
public sealed class SignRoom : Component, ILateUpdated
{
    /// <summary>The share of the way to its new height that a sign goes in a second, and how far it may be pushed.</summary>
    const float Haste = 9, Farthest = 9;

    /// <summary>Metres that nobody sees.</summary>
    const float Still = 0.02f;

    /// <summary>Between two signs, as a share of their heights.</summary>
    const float Gap = 0.08f;

    readonly List<Place> places = [];
    readonly List<Area> taken = [];

    public void Add(IBaseSign sign) => places.Add(new Place(sign));

    public void Add(WorldMarker icon) => Add(new HangingIcon(icon));

    public void LateUpdate()
    {
        if (Camera.Main is not { } camera)
            return;
        places.RemoveAll(static place => !place.Sign.IsAlive);
        var look = camera.Look;
        foreach (var place in places)
            place.See(look);
        Sort();
        var share = Math.Min(1, Haste * Stage.Current.Time.Delta);
        var (hud, turn) = (HudRoom.Current, camera.Object.Rotation);
        for (var i = 0; i < places.Count; i++)
        {
            var place = places[i];
            place.Area = default;
            if (place.Half == Vector2.Zero)
                continue;
            var area = AreaInWindow(place.Sign, place.Sign.Raised, camera, turn);
            var isFree = !hud.IsClosed && hud.IsFree(area);
            place.Sign.IsFree = isFree;
            if (isFree)
                place.Area = area;
            if (place.Sign.Rank == SignRank.Bar)
                continue;
            var wanted = Math.Min(Rise(i) * place.Depth, Farthest);
            // Where it is going, not where it is on its way there.
            if (place.Sign is HangingIcon)
                place.Area = AreaInWindow(place.Sign, wanted, camera, turn);
            var missing = wanted - place.Sign.Raised;
            // What has arrived stays still, and isn't laid out again.
            if (MathF.Abs(missing) > Still)
                place.Sign.Raised += missing * share;
        }
        if (!hud.IsClosed)
            Arrange(hud);
    }

    /// <summary>Icons that can stay do so, and the others go round those and all that lies over the base.</summary>
    void Arrange(HudRoom hud)
    {
        var window = new Area(Vector2.Zero, Stage.Current.Window.Size);
        taken.Clear();
        foreach (var place in places)
        {
            if (place.Sign is not HangingIcon && place.Area.Overlaps(window))
                taken.Add(place.Area);
        }
        foreach (var place in places)
        {
            if (place.Sign is not HangingIcon icon)
                continue;
            var (area, isSeen) = (place.Area, place.Area.Overlaps(window));
            place.HasToGo = isSeen && !(window.Cut(area) == area && hud.IsFree(area) && IsLeft(area));
            if (place.HasToGo)
                continue;
            icon.StepAside(isSeen ? Vector2.Zero : null);
            if (isSeen)
                taken.Add(area);
        }
        foreach (var place in places)
        {
            if (!place.HasToGo || place.Sign is not HangingIcon icon)
                continue;
            var way = hud.WayOut(place.Area, taken);
            taken.Add(place.Area.Moved(way));
            icon.StepAside(way);
        }
    }

    /// <summary>Signs that only touch leave each other free.</summary>
    bool IsLeft(Area area)
    {
        var core = area.Inside(new Edges(1));
        foreach (var other in taken)
        {
            if (other.Overlaps(core))
                return false;
        }
        return true;
    }

    /// <param name="raised">Metres.</param>
    static Area AreaInWindow(IBaseSign sign, float raised, Camera camera, Quaternion turn)
    {
        var (middle, size) = sign.Room;
        var (half, up) = (new Vector3(size / 2, 0), new Vector3(0, raised, 0));
        var low = camera.PointOf(middle + Vector3.Transform(up - half, turn));
        var high = camera.PointOf(middle + Vector3.Transform(up + half, turn));
        return Area.Around(new(low.X, low.Y), new(high.X, high.Y));
    }

    /// <summary>Past everything that has its place already; what it passes may lead it to the next.</summary>
    float Rise(int number)
    {
        var place = places[number];
        var from = place.Middle.Y;
        for (var i = 0; i < number; i++)
        {
            var other = places[i];
            var apart = (place.Half + other.Half) * (1 + Gap);
            if (other.Half == Vector2.Zero || MathF.Abs(place.Middle.X - other.Middle.X) >= apart.X
                || MathF.Abs(place.Middle.Y - other.Middle.Y) >= apart.Y * 0.999f)
                continue;
            place.Middle.Y = other.Middle.Y + apart.Y;
            i = -1;
        }
        return place.Middle.Y - from;
    }

    /// <summary>Lower ones first. The order hardly changes from one frame to the next.</summary>
    void Sort()
    {
        for (var i = 1; i < places.Count; i++)
        {
            var place = places[i];
            var j = i;
            for (; j > 0 && IsBefore(place, places[j - 1]); j--)
                places[j] = places[j - 1];
            places[j] = place;
        }
    }

    static bool IsBefore(Place one, Place other) => one.Sign.Rank != other.Sign.Rank
        ? one.Sign.Rank < other.Sign.Rank
        : one.Middle.Y < other.Middle.Y;

    /// <summary>A sign as the eye sees it: everything at the distance of a metre.</summary>
    sealed class Place(IBaseSign sign)
    {
        public Vector2 Middle;

        public IBaseSign Sign { get; } = sign;

        public Vector2 Half { get; private set; }

        public float Depth { get; private set; }

        /// <summary>What it covers of the window; nothing while it isn't shown.</summary>
        public Area Area { get; set; }

        /// <summary>Where it would like to be, it isn't free.</summary>
        public bool HasToGo { get; set; }

        public void See(in Matrix4x4 look)
        {
            var (middle, size) = Sign.Room;
            var seen = Vector3.Transform(middle, look);
            Depth = MathF.Max(seen.Z, 1);
            Middle = new Vector2(seen.X, seen.Y) / Depth;
            Half = seen.Z > 1 ? size / 2 / Depth : Vector2.Zero;
        }
    }
}
