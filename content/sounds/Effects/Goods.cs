namespace Kelvarn.Content.Sounds;

using static Tones;

/// <summary>What the player gets, spends and builds with.</summary>
static class Goods
{
    public static Stereo Coin(int take) => Coins(take).In(Room.Chamber, 0.12f);

    /// <summary>Plates that are laid on one another.</summary>
    public static Stereo Metal(int take)
    {
        var plate = (float pitch) =>
            Struck(0.4f, pitch * (1 + take * 0.06f), (1, 0.9f, 14), (1.52f, 0.7f, 18), (2.63f, 0.6f, 24), (4.4f, 0.3f, 38))
                .Fade(0.1f)
            + Noise(0.05f, 570 + take).Band(2200, 1.3f).Shape(Hit(70)) * 1.8f;
        return (plate(460) + (plate(560) * 0.7f).After(0.085f + take * 0.02f)).In(Room.Chamber, 0.15f);
    }

    /// <summary>It gurgles out of a drum: each bubble rises, and the next is smaller.</summary>
    public static Stereo Oil(int take)
    {
        var tape = new Tape(0.7f);
        for (var i = 0; i < 5; i++)
        {
            var pitch = (150 + i * 45 + i % 2 * 60) * (1 + take * 0.12f);
            tape.Add(Tone(0.1f, Glide(pitch, pitch * 2.1f, 0.09f), 1, 0.25f).Shape(Swell(0.1f, 0.3f)), i * 0.075f, 1 - i * 0.13f);
        }
        return tape.Add(Drums.Hand(98, 0.3f, take), 0, 0.35f).Sound.In(Room.Chamber, 0.15f);
    }

    /// <summary>The leap, the octave, and a glint on top.</summary>
    public static Stereo Reward(int take)
    {
        var tape = new Tape(1.9f);
        float[] notes = take == 0 ? [293.7f, 440, 587.3f, 740, 880] : [293.7f, 440, 587.3f, 880, 1174.7f];
        for (var i = 0; i < notes.Length; i++)
            tape.Add(Instruments.Harp(notes[i], 1.1f, 0), i * 0.07f, 0.7f + i * 0.08f);
        return tape.Add(Coins(take), 0.3f, 0.25f).Add(Drums.War(98, 0.4f, take), 0, 0.35f).Sound.In(Room.Hall, 0.22f);
    }

    public static Stereo Hammer(int take) =>
        (Drums.Anvil(0, 0, take * 4) + Noise(0.05f, 560 + take).Band(700).Shape(Hit(70)) * 1.6f).In(Room.Field, 0.12f);

    /// <summary>Three rockets high above the base, and what glitters down from them.</summary>
    public static Stereo Fireworks()
    {
        var (sky, random) = (new Tape(3.2f), new Random(580));
        foreach (var (at, side, pitch) in new[] { (0.1f, -0.5f, 1f), (0.75f, 0.6f, 1.2f), (1.3f, 0, 0.85f) })
        {
            var bang = Noise(0.35f, (int)(at * 100)).Band(Glide(900 * pitch, 240, 0.15f), 1.5f).Shape(Hit(17))
                + Tone(0.3f, Glide(190 * pitch, 70, 0.08f), 1, 0.3f).Shape(Hit(15)) * 0.5f;
            sky.Add(bang, at, 1.3f, side);
            for (var i = 0; i < 26; i++)
            {
                var late = random.NextSingle();
                var spark = Noise(0.02f, 581 + i).Band(3200 + 3000 * random.NextSingle(), 0.8f).Shape(Hit(190));
                sky.Add(spark, at + 0.12f + late * 1.1f, 0.7f * (1 - late), side * 0.6f + random.NextSingle() * 0.7f - 0.35f);
            }
        }
        return sky.Sound.In(Room.Field, 0.35f);
    }

    static Wave Coins(int take)
    {
        var ring = (float pitch) =>
            Struck(0.5f, pitch * (1 + take * 0.04f), (1, 1, 13), (1.506f, 0.6f, 17), (2.31f, 0.5f, 22), (3.84f, 0.3f, 30))
            + Noise(0.01f, 520 + take).Above(5000).Shape(Hit(400)) * 0.8f;
        return ring(1890) * 0.6f + ring(2390).After(0.05f) + (ring(2110) * 0.5f).After(0.12f + take * 0.02f);
    }
}
