namespace Kelvarn.Content.Sounds;

using static Tones;

/// <summary>What heroes and bases do besides shooting. Each says at once whether it helps or hurts.</summary>
static class Powers
{
    /// <summary>Up: tools, then the leap of the call.</summary>
    public static Stereo Repair()
    {
        var tape = new Tape(1.8f);
        for (var i = 0; i < 4; i++)
            tape.Add(Drums.Anvil(0, 0, i * 3), i * 0.07f, 0.25f);
        foreach (var (pitch, i) in new[] { 440, 659.3f, 880 }.Select((pitch, i) => (pitch, i)))
            tape.Add(Instruments.Harp(pitch, 1, i), 0.3f + i * 0.08f);
        var breath = Noise(0.9f, 600).Band(Glide(400, 2600, 0.8f), 0.6f).Shape(Swell(0.9f, 0.6f));
        return tape.Add(breath, 0, 0.7f).Sound.In(Room.Hall, 0.25f);
    }

    /// <summary>A war horn and two drums: everybody stands taller.</summary>
    public static Stereo Rally() =>
        (Instruments.Brass(146.8f, 0.25f, 0) + Drums.War(73, 1, 0) * 0.8f
            + (Instruments.Brass(220, 0.9f, 1) + Instruments.Brass(146.8f, 0.9f, 2) * 0.7f + Drums.War(73, 1, 1)).After(0.22f))
        .In(Room.Hall, 0.25f);

    /// <summary>Down: a half tone that grinds, and the air goes out.</summary>
    public static Stereo Weaken()
    {
        var groan = Tone(1.1f, Glide(185, 82, 1), 1, 0.8f, 0.6f, 0.5f, 0.3f)
            + Tone(1.1f, Glide(196, 86, 1), 1, 0.8f, 0.6f, 0.5f, 0.3f);
        var air = Noise(1, 610).Band(Glide(2800, 260, 0.8f), 0.7f).Shape(Hit(3.5f, 0.02f));
        return (groan.Drive(0.8f).Under(Glide(2400, 220, 1)).Shape(Swell(1.1f, 0.15f)) * 0.8f + air * 1.3f)
            .In(Room.Hall, 0.25f);
    }

    /// <summary>A dome of air that closes over the base.</summary>
    public static Stereo ShieldUp() => Shield(Glide(0.5f, 1, 0.5f), 0.55f);

    /// <summary>The same, and it sinks.</summary>
    public static Stereo ShieldDown() => Shield(Glide(1, 0.5f, 0.8f), 0.12f);

    /// <summary>The fog tears, and land lies behind it.</summary>
    public static Stereo Reveal() =>
        (Stereo.Wide(640, seed => Noise(1.3f, seed).Band(Glide(300, 2400, 1), 0.8f).Shape(Swell(1.3f, 0.6f)) * 0.8f)
            + (Instruments.Horn(293.7f, 0.2f, 0) + Instruments.Horn(440, 0.7f, 1).After(0.2f)).After(0.5f) * 0.4f)
        .In(Room.Hall, 0.4f);

    /// <param name="height">Of its tone, as a share of the highest.</param>
    static Stereo Shield(Func<float, float> height, float loudest)
    {
        var hum = (float tuning) => Tone(1.2f, time => 293.7f * tuning * height(time), 1, 0.5f, 0.6f, 0.3f, 0.3f);
        var air = Noise(1.2f, 650).Band(time => 2600 * height(time), 0.5f);
        return ((hum(1) + hum(1.498f) * 0.6f + hum(1.006f)) * 0.3f + air * 0.7f).Shape(Swell(1.2f, loudest)).In(Room.Hall, 0.3f);
    }
}
