namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>Something that an <see cref="Image"/> can show, at any size.</summary>
public abstract class Sprite
{
    /// <summary>In units; what an image without a size takes. Zero for those that have none.</summary>
    public virtual Vector2 NaturalSize => Vector2.Zero;

    /// <summary>Adds its triangles so that they cover the area.</summary>
    protected internal abstract void Draw(Shape shape, Area area, Colour colour);

    /// <summary>Isn't turned over where reading begins at the other side.</summary>
    protected internal virtual bool IsAlwaysUpright => false;
}

/// <summary>A picture, or a piece of one. The part inside the border is stretched, the border keeps its size.</summary>
public sealed class TextureSprite(Texture texture) : Sprite
{
    public Texture Texture { get; } = texture;

    /// <summary>In points of the texture; without one, all of it.</summary>
    public (int X, int Y, int Width, int Height)? Piece { get; init; }

    /// <summary>In points of the texture.</summary>
    public Edges Border { get; init; }

    /// <summary>Shows something that has a right and a left of its own, like a watch.</summary>
    public bool IsUpright { get; init; }

    protected internal override bool IsAlwaysUpright => IsUpright;

    /// <summary>Points of the texture for a unit.</summary>
    public float PointsPerUnit { get; init; } = 1;

    (int X, int Y, int Width, int Height) Source => Piece ?? (0, 0, Texture.Width, Texture.Height);

    public override Vector2 NaturalSize => new Vector2(Source.Width, Source.Height) / PointsPerUnit;

    protected internal override void Draw(Shape shape, Area area, Colour colour)
    {
        var (x, y, width, height) = Source;
        Slices.Draw(shape, Texture, new(new(x, y), new(x + width, y + height)), Border, 1 / PointsPerUnit, area, colour, colour);
    }
}

/// <summary>
/// A filled outline in one colour, sharp at every size. The path is written as in SVG, y down, in a square of
/// <paramref name="extent"/> points.
/// </summary>
public sealed class Icon(string name, string path, float extent = 24) : Sprite
{
    public string Name { get; } = name;

    public string Path { get; } = path;

    public float Extent { get; } = extent;

    public override Vector2 NaturalSize => new(Extent);

    protected internal override bool IsAlwaysUpright => true;

    protected internal override void Draw(Shape shape, Area area, Colour colour) =>
        Atlas.Current.DrawIcon(this, shape, area, colour);
}
