namespace Kelvarn.Content.Sounds;

using static Tones;

/// <summary>What hits and what breaks.</summary>
static class Blasts
{
    public static Stereo Small(int take) => Explode(0.9f, 1.45f + take * 0.1f, 310 + take, 14);

    /// <summary>A flash, a body in three pushes, fire that rolls away, and what comes down again.</summary>
    public static Stereo Large(int take) => Explode(2.1f, 1 - take * 0.08f, 330 + take, 46);

    /// <summary>Beams and plates give way after the blast, and the last of them hits the ground.</summary>
    public static Stereo Collapse()
    {
        var ruin = new Tape(4);
        for (var i = 0; i < 9; i++)
        {
            var plate = Drums.Anvil(0, 0, i * 5 % 12 - 18).Below(2600);
            ruin.Add(plate, 0.25f + i * 0.13f + i % 3 * 0.05f, 0.5f - i * 0.03f, i % 5 * 0.35f - 0.7f);
        }
        return Large(2) + ruin.Add(Drums.Fall(0, 0, 0), 1.35f, 0.8f).Sound.In(Room.Field, 0.3f);
    }

    /// <summary>A bullet on armour: a tick, a plate, and sometimes it sings off.</summary>
    public static Stereo MetalHit(int take)
    {
        var plate = Struck(
            0.35f, 690 * (1 + take * 0.13f),
            (1, 0.8f, 20), (1.62f, 0.9f, 24), (2.41f, 0.8f, 28), (3.87f, 0.6f, 36), (5.93f, 0.5f, 48));
        var tick = Noise(0.03f, 350 + take).Band(3400, 1.3f).Shape(Hit(120)) * 2.5f;
        var dull = Noise(0.08f, 360 + take).Band(420, 1).Shape(Hit(55)) * 2;
        var hit = (plate * 0.7f + tick + dull).Drive(1.2f);
        if (take == 1)
            hit += (Tone(0.3f, Glide(3100, 1500, 0.28f), 1, 0.2f).Shape(Swell(0.3f, 0.15f)) * 0.22f).After(0.02f);
        return hit.In(Room.Field, 0.12f);
    }

    static Stereo Explode(float seconds, float pitch, int seed, int pieces)
    {
        var flash = Noise(0.07f, seed).Above(1500).Below(6000).Shape(Hit(60)) * 1.4f;
        var thump = Tone(0.9f, Glide(170 * pitch, 44 * pitch, 0.11f), 1, 0.4f, 0.15f);
        var ground = (thump.Shape(Hit(9 - 2 * seconds, 0.002f)).Fade(0.4f) * 1.3f).Drive(1.8f) * 1.6f;
        var push = (float at, float force) =>
            (Noise(seconds * 0.6f, seed + 10 + (int)(at * 100)).Band(Glide(760 * pitch, 150 * pitch, seconds * 0.3f), 1.7f)
                .Shape(Hit(7 / seconds)) * (force * 5)).After(at * seconds);
        var body = (push(0, 1) + push(0.045f, 0.75f) + push(0.13f, 0.6f)).Drive(1.8f).Below(5000) * 1.1f;
        var fire = Stereo.Wide(seed + 20, each =>
            Noise(seconds, each).Under(Glide(3600 * pitch, 150, seconds * 0.9f)).Shape(Hit(3.2f / seconds, 0.012f))
                .Shape(Roll(seconds, each)) * 1.1f);
        var thunder = Stereo.Wide(seed + 30, each =>
            Noise(seconds * 1.25f, each).Band(Glide(330 * pitch, 90, seconds), 1.3f).Shape(Hit(2.6f / seconds, 0.08f))
                .Shape(Roll(seconds, each + 3)) * 4);
        var rumble = Stereo.Wide(seed + 40, each =>
            Noise(seconds * 1.2f, each).Band(68, 1.1f).Shape(Hit(3 / seconds, 0.03f))
                .Shape(Roll(seconds, each)).Fade(0.4f) * 12);
        return (fire + thunder + rumble + (flash + ground + body) + Rubble(seconds, pieces, seed)).In(Room.Field, 0.18f);
    }

    /// <summary>Fire doesn't fade evenly: it comes in waves.</summary>
    static Func<float, float> Roll(float seconds, int seed)
    {
        var start = seed % 7;
        return time => 0.7f + 0.3f * MathF.Sin(start + time / seconds * 19) + 0.25f * MathF.Sin(start * 2 + time / seconds * 43);
    }

    /// <summary>Stones and iron that fall, fewer and fewer.</summary>
    static Stereo Rubble(float seconds, int pieces, int seed)
    {
        var random = new Random(seed);
        var ground = new Tape(seconds * 1.35f);
        for (var i = 0; i < pieces; i++)
        {
            var (share, size, side) = (random.NextSingle(), random.NextSingle(), random.NextSingle() * 2 - 1);
            var piece = i % 4 == 0
                ? Struck(0.14f, 800 + 1700 * size, (1, 0.5f, 34), (1.71f, 0.5f, 40), (2.9f, 0.4f, 55)) * 0.5f
                : Noise(0.08f, seed + i).Band(500 + 2300 * size, 0.9f).Shape(Hit(50 + 70 * size)) * 1.5f;
            var force = 0.64f * (0.3f + 0.7f * random.NextSingle()) * (1 - share * 0.6f);
            ground.Add(piece, seconds * (0.12f + 1.05f * share * share), force, side);
        }
        return ground.Sound;
    }
}
