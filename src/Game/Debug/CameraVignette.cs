namespace Kelvarn.Debug;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>Darkens the border of the picture.</summary>
public sealed class CameraVignette : Component
{
    public Colour Colour { get; init; } = Colour.Black;

    /// <summary>How wide the border is, as a share of the window's height.</summary>
    public float Size { get; init; } = 0.15f;

    protected override void Started() => AddChildren(new Canvas
    {
        SortOrder = -100,
        TakesPointer = false,
        Children = [new Border(Colour, Size) { Place = Place.Fill, TakesPointer = false }],
    });

    sealed class Border(Colour colour, float share) : Graphic
    {
        protected override void Build(Shape shape)
        {
            var (area, width) = (Box.Area, new Vector2(Box.Area.Height * share));
            shape.Add(area, new(area.Min + width, area.Max - width), colour, colour.Fade(0));
        }
    }
}
