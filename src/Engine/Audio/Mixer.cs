namespace Kelvarn.Engine;

/// <summary>Adds up all voices to the one stream that a loudspeaker plays: 16-bit samples, left and right in turn.</summary>
public sealed class Mixer(int rate)
{
    /// <summary>Seconds in which a volume reaches a new value, so that nothing clicks.</summary>
    const float Glide = 0.005f;

    /// <summary>
    /// The game counts time without the delay of the device. A sound that it stops this shortly before its end, in seconds, has
    /// simply run out: the listener hears the rest.
    /// </summary>
    const float Rest = 0.3f;

    readonly List<Playing> voices = [];
    float[] sum = [];

    public bool IsSilent => voices.Count == 0;

    public void Play(int voice, Sound sound, float volume, float pitch, bool loop)
    {
        if (sound.Frames > 0)
            voices.Add(new Playing(voice, sound, loop) { Volume = volume, Goal = volume, Pitch = pitch });
    }

    public void Change(int voice, float volume, float pitch)
    {
        if (voices.Find(each => each.Number == voice) is { } playing)
            (playing.Goal, playing.Pitch) = (volume, pitch);
    }

    public void Stop(int voice)
    {
        if (voices.Find(each => each.Number == voice) is not { } playing)
            return;
        var left = (playing.Frames - playing.Place) / (playing.Sound.Rate * Math.Max(playing.Pitch, 0.01));
        if (playing.Loops || left > Rest)
            (playing.Goal, playing.IsStopping) = (0, true);
    }

    public void Mix(Span<short> output)
    {
        if (sum.Length < output.Length)
            sum = new float[output.Length];
        var mixed = sum.AsSpan(0, output.Length);
        mixed.Clear();
        for (var i = voices.Count - 1; i >= 0; i--)
        {
            if (!Add(voices[i], mixed))
                voices.RemoveAt(i);
        }
        for (var i = 0; i < output.Length; i++)
            output[i] = (short)(Soften(mixed[i]) * short.MaxValue);
    }

    /// <summary>False when the voice is over.</summary>
    bool Add(Playing voice, Span<float> output)
    {
        var (samples, channels) = (voice.Samples, voice.Sound.Channels);
        var step = (double)voice.Sound.Rate / rate * voice.Pitch;
        var glide = 1 / (Glide * rate);
        for (var i = 0; i < output.Length; i += 2)
        {
            if (voice.Place >= voice.Frames)
            {
                if (!voice.Loops)
                    return false;
                voice.Place %= voice.Frames;
            }
            voice.Volume += Math.Clamp(voice.Goal - voice.Volume, -glide, glide);
            if (voice.IsStopping && voice.Volume == 0)
                return false;
            var first = (int)voice.Place;
            var next = first + 1 < voice.Frames ? first + 1 : voice.Loops ? 0 : first;
            var share = (float)(voice.Place - first);
            var volume = voice.Volume / short.MaxValue;
            for (var side = 0; side < 2; side++)
            {
                var channel = Math.Min(side, channels - 1);
                float a = samples[first, channel], b = samples[next, channel];
                output[i + side] += (a + (b - a) * share) * volume;
            }
            voice.Place += step;
        }
        return true;
    }

    /// <summary>Leaves quiet sounds as they are and bends what is too loud for the device instead of cutting it off.</summary>
    static float Soften(float value)
    {
        const float Knee = 0.8f;
        var size = MathF.Abs(value);
        return size <= Knee ? value : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh((size - Knee) / (1 - Knee)), value);
    }

    sealed class Playing(int number, Sound sound, bool loops)
    {
        public readonly int Number = number;
        public readonly Sound Sound = sound;
        public readonly bool Loops = loops;
        public readonly Sound.Reader Samples = new(sound);
        public readonly int Frames = sound.Frames;
        public double Place;
        public float Volume;
        public float Goal;
        public float Pitch;
        public bool IsStopping;
    }
}
