namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>What bars and buttons leave free of the window: signs that hang in the world keep to it.</summary>
public sealed class HudRoom
{
    /// <summary>Units of the interface between a sign and a bar.</summary>
    const float Gap = 6;

    readonly List<Element> covers = [];

    /// <summary>What is in the way of the sign that looks for its place now.</summary>
    readonly List<Area> obstacles = [];

    public static HudRoom Current => Game.Current.GetOrCreate<HudRoom>();

    /// <summary>Something shows the world itself: its signs and the buttons at the sides are away meanwhile.</summary>
    public bool IsClosed { get; set; }

    /// <summary>From now on a part of the interface lies over the world, wherever it moves.</summary>
    public void Add(Element cover)
    {
        covers.RemoveAll(static cover => !cover.IsAlive);
        covers.Add(cover);
    }

    /// <param name="area">In points of the window, from the lower left.</param>
    /// <param name="own">A cover that looks for another place for itself.</param>
    public bool IsFree(Area area, Element? own = null)
    {
        foreach (var cover in covers)
        {
            if (Covers(cover, own) && Of(cover).Overlaps(area))
                return false;
        }
        return true;
    }

    /// <summary>
    /// The shortest way by which an area comes to lie free in the window: into it, then straight aside, up or down, or round a
    /// corner.
    /// </summary>
    /// <param name="taken">What else must not be covered.</param>
    /// <param name="isOneOfMany">Hundreds look for their places: it isn't worth a way round corners.</param>
    /// <inheritdoc cref="IsFree"/>
    public Vector2 WayOut(Area area, IReadOnlyList<Area>? taken = null, Element? own = null, bool isOneOfMany = false)
    {
        var window = new Area(Vector2.Zero, Stage.Current.Window.Size);
        var into = Vector2.Max(-area.Min, Vector2.Zero) + Vector2.Min(window.Max - area.Max, Vector2.Zero);
        area = area.Moved(into);
        obstacles.Clear();
        foreach (var cover in covers)
        {
            if (Covers(cover, own))
                obstacles.Add(Of(cover));
        }
        for (var i = 0; i < taken?.Count; i++)
            obstacles.Add(taken[i]);
        if (IsClear(area))
            return into;
        var (shortest, length) = (Vector2.Zero, float.MaxValue);
        foreach (var place in obstacles)
        {
            Try(new(place.Right - area.Left, 0));
            Try(new(place.Left - area.Right, 0));
        }
        TryUpright(0);
        for (var i = 0; i < obstacles.Count && !isOneOfMany; i++)
        {
            TryUpright(obstacles[i].Right - area.Left);
            TryUpright(obstacles[i].Left - area.Right);
        }
        return into + shortest;

        void TryUpright(float aside)
        {
            if (MathF.Abs(aside) >= length)
                return;
            foreach (var place in obstacles)
            {
                Try(new(aside, place.Top - area.Bottom));
                Try(new(aside, place.Bottom - area.Top));
            }
        }

        void Try(Vector2 way)
        {
            if (way.Length() >= length)
                return;
            // Exactly beside something is free, however that was rounded.
            var core = area.Moved(way).Inside(new Edges(0.01f));
            if (window.Cut(core) == core && IsClear(core))
                (shortest, length) = (way, way.Length());
        }
    }

    bool IsClear(Area area)
    {
        foreach (var place in obstacles)
        {
            if (place.Overlaps(area))
                return false;
        }
        return true;
    }

    static bool Covers(Element cover, Element? own) => cover != own && cover is { IsAlive: true, Object.IsActive: true };

    static Area Of(Element cover)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        cover.Box.GetCorners(corners);
        var gap = new Vector2(Gap * Canvas.ScaleIn(Stage.Current.Window.Size));
        return new(new Vector2(corners[0].X, corners[0].Y) - gap, new Vector2(corners[2].X, corners[2].Y) + gap);
    }
}
