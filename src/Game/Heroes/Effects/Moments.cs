namespace Kelvarn.Heroes;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>What a moment is made of: a wave, a flash.</summary>
static class Moments
{
    /// <summary>A ring that runs outwards and fades.</summary>
    public static Image Ripple(float size, Colour colour, float delay = 0) => Once(Light.Ring, size, colour, delay, 0.6f, 0.15f);

    /// <summary>A glow that is brightest at once.</summary>
    public static Image Flash(float size, Colour colour, float delay = 0) => Once(Light.Halo, size, colour, delay, 0.45f, 0.6f);

    static Image Once(Sprite light, float size, Colour colour, float delay, float time, float from)
    {
        var image = new Image(light) { Size = new(size), Colour = Colour.Clear, TakesPointer = false };
        var wave = Tweens.Run(
            image, time, share => (image.Scale, image.Colour) = (new(from + (1 - from) * share), colour.Fade(1 - share)));
        wave.Delay = delay;
        return image;
    }
}
