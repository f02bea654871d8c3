namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// The bars of a group that is scrolled. Their thickness is the size of their style, and their colour that of its text. Without any
/// word about the one across, the group is scrolled up and down only.
/// </summary>
/// <param name="ShowAcross">It is there even while all can be seen, as is the other one with <paramref name="ShowDown"/>.</param>
public readonly record struct DraftScrollbars(
    DraftStyle? Across = null, DraftStyle? Down = null, bool ShowAcross = false, bool ShowDown = false)
{
    internal bool GoAcross => Across is not null || ShowAcross;
}

/// <summary>A group of a <see cref="Draft"/> that is larger than its place.</summary>
abstract class DraftScrollView : ScrollView
{
    const float UsualThickness = 8, ShortestHandle = 24;

    readonly Bar across;
    readonly Bar down;
    Vector2 visible = Vector2.One;

    DraftScrollView()
    {
        across = new Bar { Place = Place.FillBottom, Moved = to => Share = Share with { X = to } };
        down = new Bar { Place = Place.FillRight, IsVertical = true, Moved = to => Share = Share with { Y = 1 - to } };
        across.Object.SetParent(Object);
        down.Object.SetParent(Object);
    }

    /// <summary>How far it is scrolled, as the player sees it.</summary>
    public Vector2 SeenShare { get; private set; }

    public void Show(DraftScrollbars bars)
    {
        Show(across, bars.Across, IsHorizontal && (bars.ShowAcross || visible.X < 0.999f), visible.X, SeenShare.X);
        Show(down, bars.Down, bars.ShowDown || visible.Y < 0.999f, visible.Y, 1 - SeenShare.Y);
    }

    // While a frame is drawn anew, its parts have no size yet.
    protected internal override void Created() =>
        Canvases.Current.AfterLayout.Subscribe(this, _ => (visible, SeenShare) = (Visible, Share));

    static void Show(Bar bar, DraftStyle? style, bool isThere, float visible, float share)
    {
        bar.Active = isThere;
        if (!isThere)
            return;
        var thickness = Math.Max(style?.Size.X ?? 0, style?.Size.Y ?? 0);
        if (thickness == 0)
            thickness = UsualThickness;
        var length = Math.Max(bar.Box.ActualSize[bar.IsVertical ? 1 : 0] * visible, ShortestHandle);
        (bar.Width, bar.Height) = bar.IsVertical ? (thickness, bar.Height) : (bar.Width, thickness);
        bar.Grip.Size = bar.IsVertical ? new(thickness, length) : new(length, thickness);
        bar.Grip.Colour = style?.TextColour ?? Colour.White.Fade(0.5f);
        bar.Show(share);
    }

    /// <summary>Scrolled up and down; what it holds is as wide as it is.</summary>
    internal sealed class Long : DraftScrollView;

    /// <summary>Scrolled to all sides.</summary>
    internal sealed class Wide : DraftScrollView
    {
        public Wide() => IsHorizontal = true;
    }

    sealed class Bar : Slider
    {
        public Bar()
        {
            Object.Add(new Image { Colour = Colour.Black.Fade(0.4f) });
            AddChildren(Grip = new Image());
            Handle = Grip;
        }

        public Image Grip { get; }
    }
}
