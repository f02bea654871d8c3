namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Shows a thing in its own proportions, and nothing until its picture has come.</summary>
public sealed class Photo : Image
{
    public Photo() => (KeepsProportions, TakesPointer) = (true, false);

    protected override void Build(Shape shape)
    {
        if (Sprite is not null)
            base.Build(shape);
    }
}
