namespace Kelvarn.Content.Sounds;

using static Tones;

/// <summary>What the interface answers with: short, soft, and of switches, paper and brass.</summary>
static class InterfaceSounds
{
    /// <summary>A good switch: a click with a body.</summary>
    public static Wave Tap() =>
        Noise(0.02f).Band(_ => 3200, 0.7f).Shape(Hit(420)) * 0.5f
        + Tone(0.07f, Glide(620, 240, 0.03f), 1, 0.2f).Shape(Hit(75)) * 0.7f;

    public static Wave Open() =>
        Noise(0.2f, 2).Band(Glide(500, 2600, 0.16f), 0.6f).Shape(Swell(0.18f, 0.6f)) * 0.5f
        + (Tap() * 0.5f).After(0.11f) + (Bell(523, 0.22f) * 0.12f).After(0.1f);

    public static Wave Close() =>
        Noise(0.17f, 3).Band(Glide(2200, 420, 0.15f), 0.6f).Shape(Swell(0.15f, 0.3f)) * 0.5f
        + (Tone(0.07f, Glide(380, 170, 0.04f), 1, 0.2f).Shape(Hit(70)) * 0.7f).After(0.08f);

    /// <summary>A fifth up: done.</summary>
    public static Wave Confirm() => Tap() * 0.4f + Bell(440, 0.3f) * 0.4f + (Bell(659.3f, 0.45f) * 0.5f).After(0.085f);

    /// <summary>Two dull notes down: not now.</summary>
    public static Wave Refuse()
    {
        var note = (float pitch) => Tone(0.2f, pitch, 1, 0.45f, 0.3f, 0.18f, 0.1f).Shape(Hit(20, 0.006f)).Below(1100);
        return note(196) + note(155.6f).After(0.12f);
    }

    public static Wave Coin() =>
        Ring(2093, 0.16f) * 0.5f + (Ring(2794, 0.4f) * 0.6f).After(0.055f) + Noise(0.01f, 4).Above(5000).Shape(Hit(500)) * 0.2f;

    /// <summary>Brass climbs a chord over a drum.</summary>
    public static Wave LevelUp()
    {
        var fanfare = Brass(392, 0.16f) + Brass(523.3f, 0.16f).After(0.14f) + Brass(659.3f, 0.16f).After(0.28f)
            + Brass(784, 0.85f).After(0.42f) + (Brass(523.3f, 0.85f) * 0.6f).After(0.42f)
            + (Brass(659.3f, 0.85f) * 0.6f).After(0.42f);
        var drum = Struck(0.5f, 98, (1, 1, 7), (1.5f, 0.5f, 9), (2, 0.3f, 12));
        return fanfare * 0.5f + drum * 0.5f + (drum * 0.9f).After(0.42f) + (Bell(1568, 0.8f) * 0.15f).After(0.45f);
    }

    /// <summary>A call on the radio.</summary>
    public static Wave Notice()
    {
        var blip = Tone(0.06f, 1174.7f, 1, 0.25f, 0.12f).Shape(Swell(0.06f, 0.2f));
        return blip * 0.7f + (Tone(0.12f, 1568, 1, 0.25f, 0.12f).Shape(Hit(26, 0.004f)) * 0.8f).After(0.08f)
            + Noise(0.24f, 5).Band(_ => 2600, 0.5f).Shape(Swell(0.24f, 0.2f)) * 0.06f;
    }

    public static Wave Slide() => Noise(0.16f, 6).Band(Glide(700, 1900, 0.14f), 0.5f).Shape(Swell(0.15f, 0.45f));

    /// <summary>One step of a number that counts up; heard many times in a row.</summary>
    public static Wave Count() => Tone(0.03f, 1320, 1, 0.15f).Shape(Hit(140)) * 0.7f
    + Noise(0.008f, 7).Above(4000).Shape(Hit(600)) * 0.25f;

    static Wave Brass(float pitch, float seconds)
    {
        var vibrato = (float time) => pitch * (1 + 0.004f * MathF.Sin(34 * time) * MathF.Min(1, time * 3));
        return Tone(seconds + 0.15f, vibrato, 1, 0.75f, 0.55f, 0.38f, 0.24f, 0.14f, 0.08f).Below(2600)
            .Shape(time => MathF.Min(1, time / 0.025f) * (0.75f + 0.25f * MathF.Exp(-time * 14)))
            .Shape(time => Math.Clamp((seconds + 0.12f - time) / 0.12f, 0, 1));
    }

    static Wave Bell(float pitch, float seconds) =>
        Struck(seconds, pitch, (1, 1, 9), (2, 0.4f, 14), (3.01f, 0.18f, 22), (4.2f, 0.08f, 34)).Shape(Hit(0, 0.002f));

    static Wave Ring(float pitch, float seconds) =>
        Struck(seconds, pitch, (1, 1, 11), (1.503f, 0.5f, 16), (2.31f, 0.35f, 20), (3.17f, 0.2f, 28));
}
