namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Fills its place with a picture, whatever the proportions, and isn't there until that has come.</summary>
public sealed class Backdrop : Image
{
    public Backdrop() => (Covers, TakesPointer) = (new(0.5f), false);

    protected override void Build(Shape shape)
    {
        if (Sprite is not null)
            base.Build(shape);
    }
}
