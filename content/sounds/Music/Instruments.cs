namespace Kelvarn.Content.Sounds;

/// <summary>All that hold a tone.</summary>
static class Instruments
{
    static readonly (float, float)[] wood = [(280, 0.9f), (520, 0.7f), (1150, 0.5f), (2700, 0.8f)];

    /// <summary>A section of violins and violas, singing.</summary>
    public static Wave Strings(float frequency, float seconds, int take) => Bowed(frequency, seconds, take, 0.16f, 0.45f, 5200);

    /// <summary>The same far away and slow: a carpet.</summary>
    public static Wave Pad(float frequency, float seconds, int take) => Bowed(frequency, seconds, take, 0.9f, 1.3f, 1900);

    /// <summary>Low strings that bite and let go.</summary>
    public static Wave ShortStrings(float frequency, float seconds, int take)
    {
        var bright = new Timbre(frequency, (n, f) => Timbre.Body(f, wood) / n / (1 + f / 5000));
        var soft = new Timbre(frequency, (n, f) => Timbre.Body(f, wood) / (n * n));
        var players = new Players(3, 0.007f, frequency, take);
        var tone = Wave.Make(MathF.Min(seconds, 0.35f) + 0.25f, time =>
        {
            var fresh = MathF.Exp(-time * 9);
            return players.Play(time, bright, soft, 0.25f + 0.75f * fresh) * MathF.Min(1, time / 0.008f)
                * (0.35f + 0.65f * MathF.Exp(-time * 7)) * Release(time, MathF.Min(seconds, 0.35f), 0.22f);
        });
        return tone + Tones.Noise(0.09f, take + 40).Band(2600, 0.8f).Shape(Tones.Hit(55, 0.003f)) * 0.7f;
    }

    /// <summary>Round and noble.</summary>
    public static Wave Horn(float frequency, float seconds, int take) => Blown(frequency, seconds, take, 0.08f, 560, 2100);

    /// <summary>Trombones and trumpets that mean it.</summary>
    public static Wave Brass(float frequency, float seconds, int take) => Blown(frequency, seconds, take, 0.035f, 750, 3600);

    /// <summary>Thin, sharp and never still: what is heard over the dunes.</summary>
    public static Wave Reed(float frequency, float seconds, int take)
    {
        var timbre = new Timbre(frequency, (n, f) =>
            (Timbre.Body(f, (950, 4), (2900, 3)) - 0.7f) / MathF.Pow(n, 0.6f) / (1 + f / 7000));
        var players = new Players(2, 0.005f, frequency, take) { Vibrato = 0.009f, Scoop = 0.05f };
        return Wave.Make(seconds + 0.1f, time => players.Play(time, timbre, timbre, 1) * MathF.Min(1, time / 0.03f)
            * (0.8f + 0.2f * MathF.Exp(-time * 6)) * Release(time, seconds, 0.09f));
    }

    /// <summary>Men who sing "oh".</summary>
    public static Wave Choir(float frequency, float seconds, int take)
    {
        var timbre = new Timbre(frequency, (n, f) =>
            (Timbre.Body(f, (430, 5), (820, 3.5f), (2600, 0.9f)) - 0.85f) / MathF.Pow(n, 0.9f));
        var players = new Players(6, 0.014f, frequency, take) { Vibrato = 0.006f };
        return Wave.Make(seconds + 0.6f, time => players.Play(time, timbre, timbre, 1) * MathF.Min(1, time / 0.22f)
            * Release(time, seconds, 0.55f));
    }

    /// <summary>Double basses, or a machine in their place when it bites.</summary>
    public static Wave Bass(float frequency, float seconds, int take) => Low(frequency, seconds, take, 0.05f, 500, 1.5f);

    public static Wave Engine(float frequency, float seconds, int take) =>
        Low(frequency, seconds, take, 0.006f, 1500, 7).Drive(1.6f) * 0.8f;

    /// <summary>A string that is let go: noise that runs to and fro until only the tone is left.</summary>
    public static Wave Harp(float frequency, float seconds, int take)
    {
        var random = new Random(take * 31 + (int)frequency);
        var round = Wave.Rate / frequency - 0.5f;
        var length = (int)round;
        var rest = round - length;
        var tuning = (1 - rest) / (1 + rest);
        var line = new float[length];
        var soft = 0f;
        for (var i = 0; i < length; i++)
            line[i] = soft += (random.NextSingle() * 2 - 1 - soft) * 0.45f;
        // Plucked at a fifth of its length, where some partials don't sound.
        float[] plucked = [.. line.Select((sample, i) => sample - line[(i + length / 5) % length])];
        var (place, last, lastIn, lastOut) = (0, 0f, 0f, 0f);
        var kept = MathF.Pow(0.001f, 1 / (frequency * (5.5f - MathF.Min(4, frequency / 300))));
        return Wave.Make(seconds + 0.6f, time =>
        {
            var now = plucked[place];
            var bent = (now + last) * 0.5f * kept;
            last = now;
            var output = tuning * (bent - lastOut) + lastIn;
            (lastIn, lastOut) = (bent, output);
            plucked[place] = output;
            place = place + 1 == length ? 0 : place + 1;
            return now * 1.5f * Release(time, seconds, 0.6f);
        });
    }

    static Wave Bowed(float frequency, float seconds, int take, float rise, float fall, float edge)
    {
        var bright = new Timbre(frequency, (n, f) => Timbre.Body(f, wood) / n / (1 + MathF.Pow(f / edge, 2)));
        var soft = new Timbre(frequency, (n, f) => Timbre.Body(f, wood) / MathF.Pow(n, 1.7f) / (1 + MathF.Pow(f / edge, 2)));
        var players = new Players(5, 0.011f, frequency, take) { Vibrato = 0.0045f };
        var tone = Wave.Make(seconds + fall, time =>
        {
            var swell = MathF.Sin(MathF.Min(1, time / seconds) * MathF.PI);
            return players.Play(time, bright, soft, 0.45f + 0.55f * swell) * (0.8f + 0.2f * swell)
                * MathF.Pow(MathF.Min(1, time / rise), 0.8f) * Release(time, seconds, fall);
        });
        var bow = Tones.Noise(seconds, take + 60).Band(3300, 0.9f).Shape(Tones.Swell(seconds, 0.3f));
        return tone + bow * (edge / 100000);
    }

    /// <summary>Brighter the louder it is, with a lip that finds the tone from below.</summary>
    static Wave Blown(float frequency, float seconds, int take, float rise, float softEdge, float brightEdge)
    {
        var soft = new Timbre(frequency, (n, f) => 1 / MathF.Pow(n, 0.3f) / (1 + MathF.Pow(f / softEdge, 3)));
        var bright = new Timbre(frequency, (n, f) => 1 / MathF.Pow(n, 0.3f) / (1 + MathF.Pow(f / brightEdge, 3)));
        var players = new Players(3, 0.006f, frequency, take) { Vibrato = 0.0025f, Scoop = 0.022f };
        return Wave.Make(seconds + 0.2f, time =>
        {
            var swell = MathF.Sin(MathF.Min(1, time / MathF.Max(seconds, 0.6f)) * MathF.PI);
            var blow = MathF.Min(1, time / rise) * (0.62f + 0.2f * swell + 0.3f * MathF.Exp(-time * 8));
            return players.Play(time, bright, soft, MathF.Min(1, blow * blow)) * blow * Release(time, seconds, 0.18f);
        });
    }

    static Wave Low(float frequency, float seconds, int take, float rise, float edge, float closing)
    {
        var bright = new Timbre(frequency, (n, f) => 1 / (n * (1 + MathF.Pow(f / edge, 2))));
        var soft = new Timbre(frequency, (n, f) => 1 / MathF.Pow(n, 2.2f));
        var players = new Players(2, 0.003f, frequency, take);
        return Wave.Make(seconds + 0.18f, time => players.Play(time, bright, soft, 0.2f + 0.8f * MathF.Exp(-time * closing))
            * MathF.Min(1, time / rise) * (0.7f + 0.3f * MathF.Exp(-time * 3)) * Release(time, seconds, 0.16f));
    }

    static float Release(float time, float held, float fading) =>
        time < held ? 1 : MathF.Pow(MathF.Max(0, 1 - (time - held) / fading), 2);

    /// <summary>People who play the same note and never agree quite.</summary>
    sealed class Players
    {
        readonly float frequency;
        readonly (float Tuning, float Pace, float Start)[] all;
        readonly float[] phases;
        readonly float[] steps;
        int until;

        public Players(int count, float apart, float frequency, int take)
        {
            var random = new Random(take * 131 + (int)(frequency * 3));
            this.frequency = frequency;
            all = [.. Enumerable.Range(0, count).Select(i => (
                1 + apart * ((i + 0.5f) / count - 0.5f) + apart * 0.2f * (random.NextSingle() - 0.5f),
                28 + 9 * random.NextSingle(), random.NextSingle() * 6))];
            phases = [.. all.Select(_ => random.NextSingle())];
            steps = new float[count];
        }

        /// <summary>How far the pitch sways, as a share of it.</summary>
        public float Vibrato { get; init; }

        /// <summary>How far below the tone it begins.</summary>
        public float Scoop { get; init; }

        public float Play(float time, Timbre bright, Timbre soft, float brightness)
        {
            if (until-- == 0)
            {
                until = 31;
                for (var i = 0; i < all.Length; i++)
                {
                    var (tuning, pace, start) = all[i];
                    var sway = Vibrato * MathF.Sin(pace * time + start) * Math.Clamp(time * 2 - 0.3f, 0, 1);
                    steps[i] = frequency * tuning * (1 + sway - Scoop * MathF.Exp(-time * 45)) / Wave.Rate;
                }
            }
            var sum = 0f;
            for (var i = 0; i < phases.Length; i++)
            {
                phases[i] += steps[i];
                if (phases[i] >= 1)
                    phases[i]--;
                sum += bright[phases[i]] * brightness + soft[phases[i]] * (1 - brightness);
            }
            return sum / MathF.Sqrt(phases.Length);
        }
    }
}
