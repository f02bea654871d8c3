namespace Kelvarn.Content.Sounds;

using static Tones;

/// <summary>What the interface answers with: switches, paper, brass and the harp.</summary>
static class Signals
{
    public static Stereo Tap(int take) => Switch(take).In(Room.Chamber, 0.05f);

    public static Stereo Open() =>
        (Air(500, 2600, 0.16f, 510) + (Switch(0) * 0.7f).After(0.11f) + (Harp(587.3f, 0.3f) * 0.4f).After(0.1f))
        .In(Room.Chamber, 0.12f);

    public static Stereo Close() =>
        (Air(2200, 420, 0.15f, 511) + (Tone(0.09f, Glide(330, 140, 0.04f), 1, 0.3f).Shape(Hit(50)) * 0.9f).After(0.08f))
        .In(Room.Chamber, 0.1f);

    public static Stereo Slide() => Air(700, 1900, 0.14f, 540).In(Room.Chamber, 0.05f);

    /// <summary>The leap of the call: done.</summary>
    public static Stereo Confirm() =>
        (Switch(0) * 0.5f + Harp(293.7f, 0.5f) * 0.8f + Harp(440, 0.7f).After(0.09f)).In(Room.Chamber, 0.2f);

    /// <summary>The leap falls short, and dull: not now.</summary>
    public static Stereo Refuse()
    {
        var note = (float pitch) => Struck(0.25f, pitch, (1, 1, 17), (2.4f, 0.5f, 30), (3.9f, 0.3f, 45)).Fade(0.1f)
            + Noise(0.03f, 512).Band(600).Shape(Hit(90));
        return (note(220) + note(155.6f).After(0.13f)).In(Room.Chamber, 0.08f);
    }

    /// <summary>A call on the radio.</summary>
    public static Stereo Notice()
    {
        var voice = (float pitch, float seconds) => Tone(seconds, pitch, 1, 0.5f, 0.35f, 0.2f).Shape(Swell(seconds, 0.25f));
        var call = (voice(587.3f, 0.09f) + voice(880, 0.2f).After(0.095f)).Drive(1.5f)
            + Noise(0.32f, 530).Shape(Swell(0.32f, 0.2f)) * 0.12f;
        return call.Band(1500, 1.2f).In(Room.Chamber, 0.12f);
    }

    /// <summary>A horn on a mast that winds up and down over the land.</summary>
    public static Stereo Alarm()
    {
        var pitch = (float time) => 300 + 240 * MathF.Sin(MathF.PI * MathF.Min(1, time / 2.4f));
        var horn = Tone(2.4f, pitch, 1, 0.7f, 0.6f, 0.5f, 0.35f, 0.25f, 0.15f)
            + Tone(2.4f, time => pitch(time) * 1.012f, 1, 0.6f, 0.5f, 0.3f, 0.2f);
        return horn.Drive(0.8f).Band(1000, 1.6f).Shape(Swell(2.4f, 0.35f)).In(Room.Field, 0.35f);
    }

    /// <summary>One step of a number that counts up; heard many times in a row.</summary>
    public static Stereo Count(int take) =>
        (Struck(0.05f, 1470 + take * 110, (1, 1, 120), (2.7f, 0.4f, 160))
            + Noise(0.006f, 550 + take).Above(4000).Shape(Hit(600)) * 0.3f)
        .In(Room.Chamber, 0.04f);

    /// <summary>A good switch: down, and a little later up.</summary>
    static Wave Switch(int take) =>
        Struck(0.05f, 1240 + take * 70, (1, 1, 110), (1.63f, 0.6f, 140), (2.77f, 0.4f, 190)) * 0.7f
        + Tone(0.06f, Glide(330, 170, 0.025f), 1, 0.3f).Shape(Hit(75))
        + Noise(0.008f, 500 + take).Above(2500).Shape(Hit(450)) * 0.6f
        + (Struck(0.04f, 1830 + take * 50, (1, 1, 150), (1.6f, 0.5f, 190)) * 0.3f).After(0.042f);

    static Wave Harp(float pitch, float seconds) => Instruments.Harp(pitch, seconds, 0);

    /// <summary>Paper or cloth that moves.</summary>
    static Wave Air(float from, float to, float seconds, int seed) =>
        Noise(seconds + 0.03f, seed).Band(Glide(from, to, seconds), 0.7f).Shape(Swell(seconds + 0.02f)) * 0.9f;
}
