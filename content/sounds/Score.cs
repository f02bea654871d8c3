namespace Kelvarn.Content.Sounds;

/// <summary>Makes one note: its frequency and its length in seconds; the result may ring on.</summary>
delegate float[] Instrument(float frequency, float seconds);

/// <summary>Notes on a sheet that joins its own end: what rings on past the last bar is heard in the first.</summary>
sealed class Score(int beats, int beatsPerMinute)
{
    public const int Rate = 32000;

    readonly List<(Instrument Instrument, int Key, float Beat, float Beats, float Loudness, float Side)> notes = [];

    /// <summary>60 is the C in the middle; the side goes from -1, left, to 1.</summary>
    public void Add(Instrument instrument, int key, float beat, float length, float loudness, float side) =>
        notes.Add((instrument, key, beat, length, loudness, side));

    /// <summary>Both channels, sample by sample.</summary>
    public float[] Play()
    {
        var second = 60f / beatsPerMinute;
        var length = (int)(beats * second * Rate);
        var (left, right) = (new float[length], new float[length]);
        // Equal notes are made once; most of an accompaniment repeats.
        var sounds = notes.Select(note => (note.Instrument, note.Key, note.Beats)).Distinct().AsParallel().ToDictionary(
            note => note,
            note => note.Instrument(440 * MathF.Pow(2, (note.Key - 69) / 12f), note.Beats * second));
        foreach (var (instrument, key, beat, held, loudness, side) in notes)
        {
            var sound = sounds[(instrument, key, held)];
            var place = (int)(beat * second * Rate);
            var (toLeft, toRight) = (loudness * MathF.Sqrt((1 - side) / 2), loudness * MathF.Sqrt((1 + side) / 2));
            for (var i = 0; i < sound.Length; i++)
            {
                left[place] += sound[i] * toLeft;
                right[place] += sound[i] * toRight;
                if (++place == length)
                    place = 0;
            }
        }
        Hall.Fill(left, right);
        var highest = MathF.Max(left.Max(MathF.Abs), right.Max(MathF.Abs));
        var both = new float[length * 2];
        for (var i = 0; i < length; i++)
            (both[i * 2], both[i * 2 + 1]) = (left[i] * 0.75f / highest, right[i] * 0.75f / highest);
        return both;
    }
}
