namespace Kelvarn.Tutorial;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Shade over the whole window, but for one place. That has a frame.</summary>
sealed class TutorialLight : Holder
{
    const float Darkness = 0.5f;

    /// <summary>Units around the lit thing that can be touched, too.</summary>
    const float Margin = 8;

    /// <summary>How much of the picture of the lit place is really light.</summary>
    const float Clear = 0.8f;

    const int Side = 64;

    readonly Image hole = Dark(new Image(MakeHole()));
    readonly Image above = Dark(new Image());
    readonly Image below = Dark(new Image());
    readonly Image left = Dark(new Image());
    readonly Image right = Dark(new Image());
    readonly Image frame = new(Plates.Chosen) { Name = "Pointed", Place = Place.BottomLeft, TakesPointer = false };

    public TutorialLight()
    {
        Place = Place.Fill;
        AddChildren(hole, above, below, left, right, frame);
    }

    /// <summary>In units from the lower left of the window.</summary>
    public Area Lit { get; private set; }

    /// <summary>Off, only a frame shows the lit place: the player goes on looking at all around it.</summary>
    public bool HasShade
    {
        get;
        set
        {
            field = value;
            foreach (var shade in new[] { hole, above, below, left, right })
                shade.Active = value;
        }
    } = true;

    public void Show(Area area)
    {
        Lit = area.Inside(new Edges(-Margin));
        Put(frame, Lit);
        if (!HasShade)
            return;
        var half = Lit.Size / Clear / 2;
        var soft = new Area(Lit.Center - half, Lit.Center + half);
        var window = Stage.Current.Window.Size / Canvas.ScaleIn(Stage.Current.Window.Size);
        Put(hole, soft);
        Put(above, new(new(0, soft.Top), window));
        Put(below, new(default, new(window.X, soft.Bottom)));
        Put(left, new(new(0, soft.Bottom), new(soft.Left, soft.Top)));
        Put(right, new(new(soft.Right, soft.Bottom), new(window.X, soft.Top)));
    }

    static Image Dark(Image image)
    {
        (image.Place, image.TakesPointer) = (Place.BottomLeft, false);
        image.Colour = (image.Sprite is null ? Colour.Black : Colour.White).Fade(Darkness);
        return image;
    }

    static void Put(Image image, Area area)
    {
        image.Active = !area.IsEmpty;
        (image.Position, image.Width, image.Height) = (area.Min, Math.Max(area.Width, 0), Math.Max(area.Height, 0));
    }

    /// <summary>Black around a clear place with round corners and a soft edge.</summary>
    static TextureSprite MakeHole()
    {
        var pixels = new byte[Side * Side * 4];
        for (var i = 0; i < Side * Side; i++)
        {
            var (x, y) = (MathF.Abs((i % Side + 0.5f) / Side * 2 - 1), MathF.Abs((i / Side + 0.5f) / Side * 2 - 1));
            var share = Math.Clamp((MathF.Pow(MathF.Pow(x, 6) + MathF.Pow(y, 6), 1 / 6f) - Clear) / (0.98f - Clear), 0, 1);
            pixels[i * 4 + 3] = (byte)(255 * share * share * (3 - 2 * share));
        }
        return new TextureSprite(new Texture(Side, Side, pixels));
    }
}
