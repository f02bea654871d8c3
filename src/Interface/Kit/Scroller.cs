namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>
/// As high as what it holds while there is room for that; then it is scrolled, and fades out where more follows.
/// </summary>
public sealed class Scroller : ScrollView, IArranger, IUpdated
{
    readonly Image more;

    public Scroller()
    {
        more = new Image(new Plate { Top = Palette.DarkSteel.Fade(0), Bottom = Palette.DarkSteel })
        {
            Name = "More",
            Place = Place.FillBottom,
            Height = 36,
            TakesPointer = false,
        };
        more.Object.SetParent(Object);
    }

    /// <summary>The least that is left of it when room is short.</summary>
    public float Shortest { get; init; } = 160;

    /// <summary>It grows no higher, whatever room there is.</summary>
    public float Tallest { get; set; } = float.PositiveInfinity;

    public Extents MeasureWidth() => Content.Box.Widths;

    public Extents MeasureHeight(float width)
    {
        var height = Math.Min(Content.Box.HeightsAt(width).Preferred, Tallest);
        return new(Math.Min(height, Shortest), height);
    }

    public void Arrange() { }

    public void Update() => more.Active = Content.Height - Content.Position.Y > Height + 1;
}
