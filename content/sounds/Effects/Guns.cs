namespace Kelvarn.Content.Sounds;

using static Tones;

/// <summary>Every shot is a crack, a body, a mechanism and the land that answers. A take differs in all of them.</summary>
static class Guns
{
    public static Stereo Rifle(int take) =>
        (Shot(take, 1) + Bolt(take).After(0.09f) * 0.12f + Land(0.55f, 1, 200 + take)).In(Room.Field, 0.1f);

    /// <summary>Five shots that a hand holds: never at equal distances, nor alike.</summary>
    public static Stereo MachineGun(int take)
    {
        var random = new Random(take + 9);
        var (burst, at) = (new Tape(0.7f), 0f);
        for (var i = 0; i < 5; i++)
        {
            burst.Add(Shot(take * 5 + i, 0.85f), at, 0.8f + 0.2f * random.NextSingle());
            at += 0.072f + 0.011f * random.NextSingle();
        }
        return (burst.Add(Bolt(take), at, 0.16f).Sound + Land(0.6f, 0.9f, 210 + take)).In(Room.Field, 0.1f);
    }

    /// <summary>It is felt first, then heard, then the hills say it again.</summary>
    public static Stereo Cannon(int take)
    {
        var pitch = 1 + take * 0.06f;
        var crack = Noise(0.08f, 220 + take).Above(1600).Below(6000).Shape(Hit(75)) * 1.2f;
        // Overtones carry the thump to loudspeakers that have no bass.
        var tone = Tone(0.6f, Glide(210 * pitch, 50 * pitch, 0.085f), 1, 0.35f).Shape(Hit(9, 0.0015f)).Fade(0.3f);
        var thump = (tone * 1.2f).Drive(1.9f) * 1.25f
            + Noise(1.1f, 235 + take).Band(78 * pitch, 1.1f).Shape(Hit(5, 0.03f)).Fade(0.3f) * 10;
        var blast = (Noise(0.7f, 230 + take).Band(Glide(620 * pitch, 190, 0.25f), 1.6f).Shape(Hit(8)) * 4.5f).Drive(1.8f) * 1.35f;
        var breech = Bolt(take + 4).After(0.34f) * 0.07f;
        return (crack + thump + blast + breech + Land(1.3f, 1.7f, 240 + take)).In(Room.Field, 0.16f);
    }

    /// <summary>A pop, a roar that flies off, and its crackle.</summary>
    public static Stereo Rocket(int take)
    {
        var pop = (Noise(0.2f, 250 + take).Below(1400).Shape(Hit(24)) * 2
            + Tone(0.3f, Glide(150, 55, 0.1f), 1, 0.3f).Shape(Hit(14))).Drive(1.5f);
        var roar = Stereo.Wide(260 + take, seed =>
            Noise(1.5f, seed)
                .Band(time => (420 + 1000 * MathF.Exp(-MathF.Pow((time - 0.22f) * 4.5f, 2))) * (1 + take * 0.1f), 1.2f)
                .Shape(Hit(1.9f, 0.05f)).Shape(Crackle(seed)).Fade(0.4f) * 4.5f);
        var low = Noise(1.4f, 275 + take).Band(Glide(330, 150, 1.2f), 1.4f).Shape(Hit(3, 0.04f)).Fade(0.4f) * 4;
        var hiss = Noise(1.1f, 270 + take).Above(4200).Shape(Hit(4.5f, 0.03f)).Below(9000) * 0.25f;
        return (roar + (pop * 0.9f + hiss + low)).In(Room.Field, 0.12f);
    }

    /// <summary>A tongue of fire: it catches, roars and licks.</summary>
    public static Stereo Flame(int take)
    {
        var roar = Stereo.Wide(620 + take * 2, seed =>
        {
            var random = new Random(seed);
            var lick = 1f;
            return Noise(1, seed).Under(Glide(900, 2200, 0.5f))
                .Shape(_ => lick += (0.5f + random.NextSingle() - lick) * 0.004f) * 2
                + Noise(1, seed + 1).Band(170, 1.2f) * 3;
        });
        return roar.Each(side => side.Shape(Swell(1, 0.3f))).In(Room.Field, 0.08f);
    }

    /// <summary>A gun that fires on without a pause, over all the single shots: no two are alike, and they never fall into a beat.</summary>
    public static Stereo Spraying()
    {
        const float Seconds = 4;
        var random = new Random(640);
        Wave[] shots = [.. Enumerable.Range(0, 6).Select(take => Shot(take, 0.95f))];
        var tape = new Tape(Seconds, goesRound: true);
        for (var at = 0f; at < Seconds - 0.06f; at += 0.074f + 0.024f * random.NextSingle())
            tape.Add(shots[random.Next(shots.Length)], at, 0.5f + 0.5f * random.NextSingle(), 0.5f * random.NextSingle() - 0.25f);
        return tape.Sound.Each(side => side.Round(wave => wave.Below(5200)));
    }

    /// <summary>A flame that is fed all the time.</summary>
    public static Stereo Burning() => Stereo.Wide(650, seed =>
    {
        var random = new Random(seed);
        var lick = 1f;
        return (Noise(4.6f, seed).Under(time => 1500 + 500 * MathF.Sin(time * 5))
            .Shape(_ => lick += (0.5f + random.NextSingle() - lick) * 0.004f) * 2
            + Noise(4.6f, seed + 1).Band(170, 1.2f) * 3).Loop(0.6f);
    });

    static Wave Shot(int take, float size)
    {
        var pitch = (1 + take % 3 * 0.05f) / size;
        var crack = Noise(0.05f, 280 + take).Above(2400).Below(9000).Shape(Hit(130)) * 1.5f;
        var bark = Noise(0.2f, 290 + take).Band(Glide(1150 * pitch, 380 * pitch, 0.05f), 1.4f).Shape(Hit(36 * pitch)) * 3.2f;
        var thump = Tone(0.16f, Glide(280 * pitch, 95 * pitch, 0.045f), 1, 0.3f).Shape(Hit(30)) * 0.75f;
        return (crack + bark + thump).Drive(1.8f);
    }

    /// <summary>Two small pieces of steel.</summary>
    static Wave Bolt(int take)
    {
        var click = Struck(0.07f, 1750 + take % 3 * 90, (1, 1, 70), (1.57f, 0.8f, 90), (2.83f, 0.6f, 120))
            + Noise(0.01f, 300 + take).Above(3000).Shape(Hit(400));
        return click + (click * 0.7f).After(0.045f);
    }

    /// <summary>What rolls back from the hills: dull and wide.</summary>
    static Stereo Land(float seconds, float size, int seed) => Stereo.Wide(seed, each =>
        Noise(seconds, each).Under(Glide(2600 / size, 260 / size, seconds * 0.8f))
            .Shape(Hit(5.5f / seconds, 0.03f)).After(0.03f * size) * (0.4f * size));

    /// <summary>Burning fuel that spits now and then.</summary>
    static Func<float, float> Crackle(int seed)
    {
        var random = new Random(seed);
        var spit = 0f;
        return _ => 0.65f + 0.7f * (spit = random.NextSingle() < 0.004f ? 1 : spit * 0.9975f);
    }
}
