namespace Kelvarn.Debug;

using Kelvarn.Engine;

/// <summary>Darkens the border of the picture.</summary>
public sealed class CameraVignette : Component
{
    public Colour Colour { get; init; } = Colour.Black;

    /// <summary>How wide the border is, as a share of the window's height.</summary>
    public float Size { get; init; } = 0.15f;

    protected override void Started()
    {
        var (clear, width) = (Colour.Fade(0), Canvas.Reference.Y * Size);
        AddChildren(new Canvas
        {
            SortOrder = -100,
            TakesPointer = false,
            Children =
            [
                new Image(new Plate { Top = Colour, Bottom = clear }) { Place = Place.FillTop, Height = width, TakesPointer = false },
                new Image(new Plate { Top = clear, Bottom = Colour }) { Place = Place.FillBottom, Height = width, TakesPointer = false },
            ],
        });
    }
}
