namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// An interface part that the player can really see: inside the window, not faded out, nothing solid in front of it.
/// </summary>
/// <param name="Place">The middle of what is seen of it, in points of the window from its top left.</param>
public readonly record struct InSight(Graphic Graphic, Vector2 Place);

/// <summary>What the player sees, for those who point at things or look for them.</summary>
public static class Sight
{
    const float FaintestOpacity = 0.1f;

    /// <summary>
    /// All parts in sight as they were last drawn, the uppermost first. Covered ones come along when asked for.
    /// </summary>
    public static List<InSight> Look(bool coveredToo = false)
    {
        List<InSight> found = [];
        var canvases = Canvases.Current.Drawn;
        for (var i = canvases.Count - 1; i >= 0; i--)
        {
            var parts = canvases[i].Painter.Parts;
            for (var part = parts.Length - 1; part >= 0; part--)
            {
                if (parts[part] is { Graphic.IsRunning: true } seen
                    && seen.Around.Opacity * seen.Graphic.Colour.A / 255 >= FaintestOpacity
                    && Middle(canvases[i], seen) is { } place
                    && (coveredToo || !IsCovered(i, part, place)))
                {
                    found.Add(new InSight(seen.Graphic, place with { Y = Stage.Current.Window.Size.Y - place.Y }));
                }
            }
        }
        return found;
    }

    /// <summary>The middle of what masks and the window leave of a part, in window points from the lower left.</summary>
    static Vector2? Middle(Canvas canvas, in Seen seen)
    {
        var shown = CanvasPainter.Bounds(seen.Graphic.Box.Area, seen.Around.Matrix).Cut(seen.Around.Clip);
        if (shown.IsEmpty)
            return null;
        var window = Stage.Current.Window.Size;
        if (canvas.Top.InWorld)
        {
            if (Camera.Main?.PointOf(Vector3.Transform(new(shown.Center, 0), canvas.Top.Object.World)) is not { Z: > 0 } point)
                return null;
            var place = new Vector2(point.X, point.Y);
            return new Area(Vector2.Zero, window).Contains(place) ? place : null;
        }
        var unit = canvas.Top.Resolution;
        var inWindow = new Area(shown.Min * unit + window / 2, shown.Max * unit + window / 2).Cut(new Area(Vector2.Zero, window));
        return inWindow.IsEmpty ? null : inWindow.Center;
    }

    /// <summary>Something that stops the pointer lies in front, and is not part of the same control.</summary>
    static bool IsCovered(int canvas, int part, Vector2 place)
    {
        var canvases = Canvases.Current.Drawn;
        var own = canvases[canvas].Painter.Parts[part].Graphic;
        for (var i = canvases.Count - 1; i >= canvas; i--)
        {
            // Canvases standing in the world lie behind those on the screen.
            if (canvases[i].Top.InWorld && !canvases[canvas].Top.InWorld)
                continue;
            var lowest = i == canvas ? part + 1 : 0;
            if (canvases[i].Painter.Find(canvases[i], place, lowest) is { } front && !BelongTogether(own, front))
                return true;
        }
        return false;
    }

    static bool BelongTogether(Graphic one, Graphic other) =>
        one.Object.FindAbove<Control>() is { } control && other.Object.FindAbove<Control>() == control;
}
