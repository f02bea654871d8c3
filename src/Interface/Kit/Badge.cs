namespace Kelvarn.UI;

using System.Numerics;
using Kelvarn.Engine;

/// <summary>A red dot that tells how many things wait.</summary>
public sealed class Badge : Element
{
    public enum BadgePosition
    {
        TopLeft,
        TopRight,
        BottomLeft,
        BottonRight,
        CenterRight,
        Center,
    }

    public const float Usual = 24;

    readonly Label text;

    public Badge(float size = Usual)
    {
        Size = new(size);
        IsFree = true;
        Object.Add(new Image(Plates.Badge) { TakesPointer = false });
        AddChildren(text = new Label("", TextKind.Caption)
        {
            Inset = 3,
            Align = Anchor.Center,
            FontSize = size * 0.625f,
            Colour = Colour.White,
        });
    }

    public string Text
    {
        get => text.Value;
        set => text.Value = value;
    }

    /// <summary>Hangs it on a corner of what it belongs to.</summary>
    public void Load(BadgePosition position, Vector2 offset)
    {
        Place = position switch
        {
            BadgePosition.TopLeft => At(0, 1),
            BadgePosition.TopRight => At(1, 1),
            BadgePosition.BottomLeft => At(0, 0),
            BadgePosition.BottonRight => At(1, 0),
            BadgePosition.CenterRight => At(1, 0.5f),
            BadgePosition.Center => At(0.5f, 0.5f),
            _ => Place,
        };
        Position = offset;
    }

    static Place At(float x, float y) => new(new(x, y), new(x, y), new(x, 0.5f));
}
