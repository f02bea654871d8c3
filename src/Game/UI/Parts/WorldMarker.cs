namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// A part of the interface that keeps over a point of the world: an icon, a bar, a floating number. It lies on the scene's
/// main canvas, beside the bars and buttons there, and ends with whatever it belongs to.
/// </summary>
public class WorldMarker : Holder, ILateUpdated
{
    /// <summary>What it says something about; nothing before it is attached.</summary>
    public IMortal? Owner { get; private set; }

    /// <summary>The point of the world.</summary>
    public Vector3 Target { get; set; }

    /// <summary>How far above it, as a share of the window's height.</summary>
    public float Offset { get; set; } = 0.05f;

    /// <summary>
    /// Points of the window by which it leaves its point, where somebody arranges it with others; without that it finds a free place
    /// by itself.
    /// </summary>
    public Vector2? Aside { get; set; }

    /// <summary>How far it leaves its point to be seen whole, in units of the interface.</summary>
    protected float Reach { get; init; } = float.PositiveInfinity;

    /// <summary>Those beside which it finds a place.</summary>
    protected MarkerRoom? Others { get; init; }

    /// <summary>What of it is seen.</summary>
    protected virtual Vector2 Extent => Size;

    /// <summary>Shows it for as long as its owner lives.</summary>
    public void Attach(IMortal owner)
    {
        Owner = owner;
        Place = Place.BottomLeft with { Pivot = new(0.5f) };
        Object.SetParent(MainCanvas.Instance.Object);
        // Behind whatever stands on the canvas for good.
        Object.SiblingIndex = 0;
        Follow();
    }

    public virtual void LateUpdate()
    {
        if (Owner is { IsAlive: false })
            Object.Destroy();
        else
            Follow();
    }

    /// <summary>Behind the eye there is no place to show it, nor while the window shows another world: that lies beyond what is drawn.</summary>
    void Follow()
    {
        if (Camera.Main is not { } eye)
        {
            Scale = Vector2.Zero;
            return;
        }
        var point = eye.PointOf(Target);
        var window = Stage.Current.Window.Size;
        var scale = Canvas.ScaleIn(window);
        var place = new Vector2(point.X, point.Y + Offset * window.Y);
        var half = Extent * scale / 2;
        var area = new Area(place - half, place + half);
        // Hundreds may lie outside: to arrange those anew in each frame would cost more than all that is seen.
        var isSeen = point.Z > 0 && point.Z < eye.Far && !HudRoom.Current.IsClosed && area.Overlaps(new(Vector2.Zero, window));
        Scale = isSeen ? Vector2.One : Vector2.Zero;
        if (!isSeen)
            return;
        // What can be seen of it in part shall be seen whole, or not at all.
        var way = Aside is { } aside ? aside : Reach > 0 ? HudRoom.Current.WayOut(area, Others?.Taken, isOneOfMany: Others is not null) : Vector2.Zero;
        if (way.Length() > Reach * scale || Others?.IsTaken(area.Moved(way)) == true)
        {
            Scale = Vector2.Zero;
            return;
        }
        Position = (place + way) / scale;
        Others?.Take(area.Moved(way));
    }
}
