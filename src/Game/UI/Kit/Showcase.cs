namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>The large picture of a thing at the head of a screen about it.</summary>
public sealed class Showcase : Image
{
    public Showcase() : base(Plates.Stage)
    {
        Height = 250;
        AddChildren(Picture = new Image { Inset = 8, KeepsProportions = true, TakesPointer = false });
    }

    public Image Picture { get; }
}
