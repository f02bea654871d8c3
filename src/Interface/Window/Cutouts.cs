namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>
/// Which parts of the window the player can't see: a notch, round corners. In points of the window, from the lower left.
/// </summary>
sealed class Cutouts
{
    /// <summary>Notches that a device has without telling, by its model.</summary>
    static readonly Dictionary<string, Vector2> notches = new(StringComparer.Ordinal)
    {
        ["iPhone10,3"] = new(606, 90),
        ["iPhone10,6"] = new(606, 90),
        ["iPhone11,2"] = new(607, 90),
        ["iPhone11,4"] = new(607, 90),
        ["iPhone11,6"] = new(607, 90),
        ["iPhone11,8"] = new(462, 67),
        ["iPhone12,1"] = new(462, 67),
        ["iPhone12,3"] = new(629, 91),
        ["iPhone12,5"] = new(629, 91),
        ["iPhone13,1"] = new(653, 100),
        ["iPhone13,2"] = new(632, 97),
        ["iPhone13,3"] = new(632, 97),
        ["iPhone13,4"] = new(629, 97),
    };

    readonly Vector2 window;

    Cutouts(IWindow window)
    {
        var size = this.window = window.Size;
        var safe = window.SafeArea;
        NoCorners = notches.TryGetValue(window.Model, out var notch)
            ? [new(new((size.X - notch.X) / 2, size.Y - notch.Y), new((size.X + notch.X) / 2, size.Y)), .. window.Cutouts]
            : [.. window.Cutouts];
        var corner = safe.Bottom;
        WithCorners = corner <= 0 ? NoCorners :
        [
            .. NoCorners,
            .. new Vector2[] { new(0, 0), new(size.X - corner, 0), new(0, safe.Top), new(size.X - corner, safe.Top) }
                .Select(place => new Area(place, place + new Vector2(corner))),
        ];
        var isWhole = safe.Top > size.Y;
        Below = new(Vector2.Zero, new(size.X, isWhole ? 0 : safe.Bottom));
        Above = new(new(0, isWhole ? size.Y : safe.Top), size);
    }

    public IReadOnlyList<Area> NoCorners { get; }

    public IReadOnlyList<Area> WithCorners { get; }

    /// <summary>The strip under the area where everything can be seen.</summary>
    public Area Below { get; }

    public Area Above { get; }

    /// <summary>Those of the window as it is now.</summary>
    public static Cutouts Current
    {
        get
        {
            var window = Stage.Current.Window;
            if (Game.Current.Find<Cutouts>() is { } known && known.window == window.Size)
                return known;
            var cutouts = new Cutouts(window);
            Game.Current.Set(cutouts);
            return cutouts;
        }
    }
}
