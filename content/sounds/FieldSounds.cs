namespace Kelvarn.Content.Sounds;

using static Tones;

/// <summary>Shots, explosions and engines.</summary>
static class FieldSounds
{
    public static Wave Rifle() =>
        (Noise(0.35f, 11).Below(5200).Shape(Hit(34)) + Tone(0.12f, Glide(300, 70, 0.05f), 1).Shape(Hit(38)) * 1.2f
        + (Noise(0.35f, 12).Band(_ => 900, 1.2f).Shape(Hit(11)) * 0.35f).After(0.02f)).Drive(1.6f);

    /// <summary>A short burst.</summary>
    public static Wave MachineGun()
    {
        var shot = Rifle();
        return Enumerable.Range(1, 4).Aggregate(shot, (burst, i) => burst + (shot * (0.8f + i % 2 * 0.15f)).After(i * 0.085f));
    }

    public static Wave Cannon() =>
        (Noise(1.4f, 13).Below(1500).Shape(Hit(6.5f)) * 1.3f + Tone(0.6f, Glide(130, 34, 0.22f), 1, 0.3f).Shape(Hit(8)) * 1.8f
        + Noise(0.06f, 14).Above(1800).Shape(Hit(90)) * 0.8f).Drive(1.5f);

    /// <summary>Ignition, then it hisses away.</summary>
    public static Wave Rocket() =>
        Noise(1.3f, 15).Band(Glide(420, 2400, 1.1f), 1.1f).Shape(Hit(2.6f, 0.05f)) * 1.4f
        + Noise(0.4f, 16).Below(500).Shape(Hit(9)) * 1.2f;

    public static Wave SmallExplosion() => Explosion(1.3f, 5.5f, 110, 17);

    public static Wave Explosion() => Explosion(2.6f, 2.4f, 74, 18);

    public static Wave MetalHit() =>
        Struck(0.5f, 610, (1, 1, 13), (1.83f, 0.8f, 17), (2.71f, 0.6f, 22), (4.13f, 0.45f, 30), (5.4f, 0.3f, 40)) * 0.6f
        + Noise(0.05f, 19).Above(2500).Shape(Hit(110));

    public static Wave Hammer() => Struck(0.3f, 880, (1, 1, 24), (2.63f, 0.6f, 32), (4.9f, 0.3f, 45))
    + Noise(0.03f, 20).Below(4000).Shape(Hit(160)) * 0.7f;

    /// <summary>Two tones that cut through everything.</summary>
    public static Wave Alarm() => Tone(2, time => time % 1 < 0.5f ? 587 : 440, 1, 0.6f, 0.45f, 0.3f, 0.2f).Below(2400);

    public static Wave TruckEngine() => Engine(46, 0.35f, 21);

    public static Wave TankEngine() =>
        Engine(31, 0.6f, 22)
        + Noise(2.4f, 23).Band(_ => 1500, 0.8f).Shape(Beats(9, 6)).Loop(0.4f) * 0.3f;

    public static Wave Rotor() => Noise(2.4f, 24).Below(700).Shape(Beats(10, 3)).Loop(0.4f);

    /// <summary>Far away, without an end.</summary>
    public static Wave Wind() =>
        Noise(9, 25).Band(
            time => 420 + 160 * MathF.Sin(MathF.Tau * time / 4.5f),
            0.7f).Shape(time => 0.6f + 0.4f * MathF.Sin(MathF.Tau * time / 3)).Loop(2);

    /// <summary>Louder so many times a second; the higher the edge, the shorter.</summary>
    static Func<float, float> Beats(float each, float edge) =>
        time => 0.15f + 0.85f * MathF.Pow(0.5f + 0.5f * MathF.Sin(MathF.Tau * each * time), edge);

    static Wave Engine(float fires, float roughness, int seed)
    {
        // Whole firings fit into the loop, so that it never stumbles.
        const float seconds = 2;
        var beat = MathF.Round(fires * seconds) / seconds;
        var body = Tone(seconds, beat, 1, 0.8f, 0.5f, 0.6f, 0.3f, 0.25f, 0.2f, 0.1f);
        var rattle = Noise(seconds + 0.4f, seed).Below(900).Loop(0.4f).Shape(Beats(beat, 1));
        return (body * 0.5f + rattle * roughness * 2).Drive(1.3f);
    }

    static Wave Explosion(float seconds, float fading, float pitch, int seed) =>
        (Noise(seconds, seed).Below(1100).Shape(Hit(fading, 0.004f)) * 1.5f
        + Tone(seconds * 0.6f, Glide(pitch, pitch * 0.35f, seconds * 0.3f), 1, 0.4f).Shape(Hit(fading * 1.4f)) * 1.5f
        + (Noise(seconds * 0.8f, seed + 50).Band(Glide(1800, 300, seconds * 0.6f), 1.3f).Shape(Hit(fading * 1.2f)) * 0.6f)
            .After(0.03f)).Drive(1.4f);
}
