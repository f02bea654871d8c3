namespace Kelvarn.Content.Sounds;

using static Tones;

/// <summary>Engines, firing by firing. They go round, so there is no seam.</summary>
static class Machines
{
    const float Seconds = 4;

    /// <summary>A slow diesel and its tracks.</summary>
    public static Stereo Tank() => Engine(48, 8, 88, 400) + Tracks(13, 401) * 0.9f;

    public static Stereo Truck() => Engine(66, 6, 118, 410);

    /// <summary>Blades that slap the air over a turbine.</summary>
    public static Stereo Rotor()
    {
        var slap = Fill(44, (i, _) =>
            Noise(0.08f, 420 + i % 2).Band(Glide(420, 130, 0.06f), 1.2f).Shape(Hit(32, 0.008f)) * (i % 2 == 0 ? 2.4f : 2));
        var air = Noise(Seconds, 422).Round(noise => noise.Band(900)).Shape(time =>
            0.12f + 0.1f * MathF.Sin(MathF.Tau * 11 * time));
        return slap + (air + Tone(Seconds, 1240, 1, 0.4f) * 0.012f);
    }

    /// <summary>A column comes nearer, is here, and goes on.</summary>
    public static Stereo Column() => Pass(Tank(), 6.5f, 0.5f);

    /// <summary>A truck that leaves.</summary>
    public static Stereo Departure() => Pass(Truck(), 4, 0.25f);

    /// <summary>It comes, it is over you, and its pitch drops as it goes.</summary>
    /// <param name="take">The second one crosses the other way, and flies lower.</param>
    public static Stereo Flyby(int take)
    {
        const float Over = 1.5f;
        var tone = 96 - take * 14;
        var pitch = (float time) => tone * (1.18f - 0.36f / (1 + MathF.Exp(-(time - Over) * 5)));
        var near = (float time) => 1 / (1 + MathF.Pow((time - Over) * 2.2f, 2));
        var engine = Tone(3.6f, pitch, 1, 0.9f, 0.8f, 0.6f, 0.5f, 0.3f, 0.2f)
            + Tone(3.6f, time => pitch(time) * 1.017f, 1, 0.9f, 0.7f, 0.6f, 0.4f);
        var air = Noise(3.6f, 630 + take).Band(time => 500 + 1500 * near(time), 1.3f);
        return (engine * 0.5f + air * 1.8f).Drive(0.9f)
            .Under(time => 500 + 6500 * near(time)).Shape(time => near(time) * MathF.Min(1, time * 3)).Fade(0.5f)
            .Across(time => 0.85f * (1 - 2 * take) * MathF.Tanh((time - Over) * 1.5f)).In(Room.Field, 0.15f);
    }

    /// <summary>Far away, without an end.</summary>
    public static Stereo Wind() => Stereo.Wide(425, seed =>
        Noise(9, seed).Band(time => 420 + 160 * MathF.Sin(MathF.Tau * time / 4.5f), 0.7f).Loop(2)
            .Shape(time => 0.7f + 0.3f * MathF.Sin(MathF.Tau * time / 7)));

    /// <param name="nearest">The share of the time after which it is nearest. What is far away has no treble.</param>
    static Stereo Pass(Stereo engine, float seconds, float nearest)
    {
        var near = Swell(seconds, nearest);
        return engine.Each(side => new Wave([.. side.Samples, .. side.Samples])
            .Under(time => 300 + 6000 * near(time)).Shape(near).Shape(near)).In(Room.Field, 0.15f);
    }

    /// <param name="firings">A second.</param>
    /// <param name="cylinders">None is like the next: that makes it an engine and not a tone.</param>
    static Stereo Engine(int firings, int cylinders, float pipe, int seed)
    {
        var random = new Random(seed);
        var strength = Enumerable.Range(0, cylinders).Select(_ => 0.55f + 0.45f * random.NextSingle()).ToArray();
        var firing = Enumerable.Range(0, cylinders).Select(i =>
            Struck(0.12f, pipe * (1 + 0.03f * (i % 3)), (1, 0.8f, 30), (2.03f, 0.8f, 36), (3.4f, 0.7f, 45), (5.7f, 0.5f, 60))
            + Noise(0.05f, seed + i).Band(750, 1.5f).Shape(Hit(70)) * 2.6f).ToArray();
        var train = Fill((int)(firings * Seconds), (i, hand) =>
            firing[i % cylinders] * (strength[i % cylinders] * (0.9f + 0.2f * hand.NextSingle())));
        var rattle = Noise(Seconds, seed + 50).Round(noise => noise.Band(2100, 1.2f))
            .Shape(time => 0.05f + 0.05f * MathF.Max(0, MathF.Sin(MathF.Tau * firings / 4 * time)));
        return train.Each(side => (side * 0.8f).Drive(1.3f).Round(wave => wave.Above(45))) + rattle;
    }

    static Stereo Tracks(int links, int seed)
    {
        var clank = Enumerable.Range(0, 7).Select(i =>
            Struck(0.11f, 520 + i * 47 % 190, (1, 0.6f, 42), (1.83f, 0.6f, 50), (3.1f, 0.45f, 62), (5.2f, 0.3f, 80))
            + Noise(0.03f, seed + i).Band(2800, 1.2f).Shape(Hit(130)) * 0.9f).ToArray();
        return Fill((int)(links * Seconds), (i, random) => clank[i % 7] * (0.35f + 0.5f * random.NextSingle()), 0.4f);
    }

    /// <summary>So many sounds, one after another, round and round.</summary>
    /// <param name="width">How far apart they come from two sides in turn.</param>
    static Stereo Fill(int count, Func<int, Random, Wave> make, float width = 0)
    {
        var (tape, random) = (new Tape(Seconds, goesRound: true), new Random(count));
        for (var i = 0; i < count; i++)
        {
            // It pulls and eases once a round: even firings would be a tone.
            var turn = (i + 0.08f * random.NextSingle()) / count;
            var place = (turn + 0.011f * MathF.Sin(MathF.Tau * turn) + 1) % 1;
            tape.Add(make(i, random), place * Seconds, side: i % 2 == 0 ? width : -width);
        }
        return tape.Sound;
    }
}
