namespace Kelvarn.Content.Sounds;

using System.Globalization;

/// <summary>
/// Makes one note: its frequency and its length in seconds; the result may ring on. No two takes are quite the same.
/// </summary>
delegate Wave Instrument(float frequency, float seconds, int take);

/// <summary>A place in the orchestra.</summary>
/// <param name="Side">From -1, left, to 1.</param>
/// <param name="Width">How far two halves of a section sit apart; 0 is a single player.</param>
/// <param name="Depth">The share that comes back from the hall: what is far away has more.</param>
/// <param name="Takes">How many recordings take turns.</param>
sealed record Part(Instrument Instrument, float Loudness, float Side = 0, float Width = 0, float Depth = 0.3f, int Takes = 1);

/// <summary>Notes on a sheet. One that loops joins its own end: what rings on past the last bar is heard in the first.</summary>
sealed class Score(float beats, float beatsPerMinute, bool loops = true)
{
    readonly List<(Part Part, int Take, int Key, float Beat, float Beats, float Loudness, float Side)> notes = [];

    /// <param name="key">60 is the C in the middle.</param>
    public void Add(Part part, int key, float beat, float length, float force = 1)
    {
        var take = part.Takes == 1 ? 0 : notes.Count % part.Takes;
        if (part.Width == 0)
        {
            notes.Add((part, take, key, beat, length, force * part.Loudness, part.Side));
            return;
        }
        foreach (var half in new[] { 0, 1 })
        {
            var side = part.Side + (half * 2 - 1) * part.Width;
            notes.Add((part, take * 2 + half, key, beat, length, force * part.Loudness * 0.7f, side));
        }
    }

    /// <summary>Notes as "D4:1.5", with their length in beats; "-" is a rest and "|" is for the eye.</summary>
    public void Sing(Part part, string melody, float beat, int higher = 0, float force = 1)
    {
        foreach (var word in melody.Split([' ', '|', '\n', '\r'], StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = word.Split(':');
            var length = float.Parse(parts[1], CultureInfo.InvariantCulture);
            if (parts[0] != "-")
                Add(part, Keys.Note(parts[0]) + higher, beat, length * 0.97f, force);
            beat += length;
        }
    }

    public Stereo Play()
    {
        var second = 60 / beatsPerMinute;
        var seconds = beats * second + (loops ? 0 : 2);
        var (near, far) = (new Tape(seconds, loops), new Tape(seconds, loops));
        var hand = new Random(5);
        // Equal notes are made once; most of an accompaniment repeats. All of them together would fill the memory.
        var different = notes.Select(note => (
                note.Part,
                note.Side,
                // Nobody is exactly in time, nor twice as loud.
                At: note.Beat * second + hand.NextSingle() * 0.011f,
                Volume: note.Loudness * (0.92f + 0.16f * hand.NextSingle()),
                Sound: (note.Part.Instrument, note.Take, note.Key, note.Beats)))
            .GroupBy(note => note.Sound)
            .AsParallel().AsOrdered().WithMergeOptions(ParallelMergeOptions.NotBuffered)
            .Select(group => (Notes: group, Sound: group.Key.Instrument(
                440 * MathF.Pow(2, (group.Key.Key - 69) / 12f), group.Key.Beats * second, group.Key.Take)));
        foreach (var (same, sound) in different)
        {
            foreach (var (part, side, at, volume, _) in same)
            {
                near.Add(sound, at, volume, side);
                far.Add(sound, at, volume * part.Depth, side);
            }
        }
        return (near.Sound + Room.Hall.Answer(far.Sound, loops)).Each(Brighten);
    }

    /// <summary>A little more air, as every recording gets.</summary>
    static Wave Brighten(Wave wave) => (wave + wave.Above(2500).Below(8000) * 0.6f).Below(13000);
}
