namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>What bars and buttons leave free of the window: signs that hang in the world keep to it.</summary>
public sealed class HudRoom
{
    /// <summary>Units of the interface between a sign and a bar.</summary>
    const float Gap = 6;

    readonly List<Element> covers = [];

    public static HudRoom Current => Game.Current.GetOrCreate<HudRoom>();

    /// <summary>Something shows the world itself: its signs and the buttons at the sides are away meanwhile.</summary>
    public bool IsClosed { get; set; }

    /// <summary>From now on a part of the interface lies over the world, wherever it moves.</summary>
    public void Add(Element cover) => covers.Add(cover);

    /// <param name="area">In points of the window, from the lower left.</param>
    /// <param name="own">A cover that looks for another place for itself.</param>
    public bool IsFree(Area area, Element? own = null)
    {
        for (var i = covers.Count - 1; i >= 0; i--)
        {
            if (!covers[i].IsAlive)
                covers.RemoveAt(i);
            else if (covers[i] != own && covers[i].Object.IsActive && Of(covers[i]).Overlaps(area))
                return false;
        }
        return true;
    }

    /// <summary>The way by which an area comes to lie free in the window: into it, then straight aside, up or down.</summary>
    /// <param name="taken">What else must not be covered.</param>
    /// <inheritdoc cref="IsFree"/>
    public Vector2 WayOut(Area area, IReadOnlyList<Area>? taken = null, Element? own = null)
    {
        var window = new Area(Vector2.Zero, Stage.Current.Window.Size);
        var into = Vector2.Max(-area.Min, Vector2.Zero) + Vector2.Min(window.Max - area.Max, Vector2.Zero);
        area = area.Moved(into);
        if (IsWhollyFree(area))
            return into;
        var (shortest, length) = (Vector2.Zero, float.MaxValue);
        foreach (var cover in covers)
        {
            if (cover != own && cover.Object.IsActive)
                TryBeside(Of(cover));
        }
        for (var i = 0; i < taken?.Count; i++)
            TryBeside(taken[i]);
        return into + shortest;

        void TryBeside(Area place)
        {
            Try(new(place.Right - area.Left, 0));
            Try(new(place.Left - area.Right, 0));
            Try(new(0, place.Top - area.Bottom));
            Try(new(0, place.Bottom - area.Top));
        }

        void Try(Vector2 way)
        {
            var moved = area.Moved(way);
            if (way.Length() < length && window.Cut(moved) == moved && IsWhollyFree(moved))
                (shortest, length) = (way, way.Length());
        }

        bool IsWhollyFree(Area moved)
        {
            for (var i = 0; i < taken?.Count; i++)
            {
                if (taken[i].Overlaps(moved))
                    return false;
            }
            return IsFree(moved, own);
        }
    }

    static Area Of(Element cover)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        cover.Box.GetCorners(corners);
        var gap = new Vector2(Gap * Canvas.ScaleIn(Stage.Current.Window.Size));
        return new(new Vector2(corners[0].X, corners[0].Y) - gap, new Vector2(corners[2].X, corners[2].Y) + gap);
    }
}
