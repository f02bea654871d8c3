namespace Kelvarn.Content.Sounds;

/// <summary>The call in a few seconds: how it goes on tells what has happened.</summary>
static class Stings
{
    static readonly Part horn = new(Instruments.Horn, 0.5f, -0.2f, 0.2f, 0.5f);
    static readonly Part brass = new(Instruments.Brass, 0.5f, 0.1f, 0.3f, 0.4f);
    static readonly Part strings = new(Instruments.Strings, 0.4f, 0, 0.6f, 0.4f);
    static readonly Part pad = new(Instruments.Pad, 0.22f, 0, 0.7f, 0.5f);
    static readonly Part bass = new(Instruments.Bass, 0.45f, 0, 0, 0.2f);
    static readonly Part harp = new(Instruments.Harp, 0.5f, 0.3f, 0, 0.4f, 2);
    static readonly Part war = new(Drums.War, 0.7f, 0, 0, 0.4f, 3);
    static readonly Part snare = new(Drums.Snare, 0.25f, 0.1f, 0, 0.4f, 3);
    static readonly Part cymbal = new(Drums.Cymbal, 0.25f, 0, 0.6f, 0.4f);
    static readonly Part fall = new(Drums.Fall, 0.5f, 0, 0, 0.3f);

    /// <summary>The call, and for the first time it arrives: in major, an octave above where it began.</summary>
    public static Stereo Victory()
    {
        var score = new Score(11, 112, loops: false);
        for (var i = 0; i < 4; i++)
            score.Add(snare, 60, i / 4f, 0.2f, 0.3f + i * 0.2f);
        const string Call = "D4:.75 A4:.25 C5:.5 Bb4:.5 | C5:.75 D5:.25 E5:1 | D5:4";
        score.Sing(brass, Call, 1);
        score.Sing(horn, Call, 1, -12, 0.8f);
        score.Sing(brass, "A4:1 F4:1 | G4:1 C5:1 | F#4:4", 1, 0, 0.6f);
        score.Sing(strings, "D5:2 | E5:2 | F#5:4", 1);
        foreach (var (chord, at, length) in new[] { ("Bb", 1f, 2f), ("C", 3, 2), ("D", 5, 4) })
        {
            score.Add(bass, Keys.Root(chord, 34), at, length);
            score.Add(war, 36, at, 1);
            score.Add(war, 36, at + 0.75f, 1, 0.5f);
            foreach (var key in Keys.Chord(chord, 57))
                score.Add(pad, key, at, length);
        }
        score.Add(cymbal, 60, 1, 1, 0.5f);
        score.Add(cymbal, 60, 5, 1);
        foreach (var (at, i) in new[] { 5.5f, 6, 6.5f, 7, 7.5f }.Select((at, i) => (at, i)))
            score.Add(war, 36, at, 1, i == 4 ? 0.9f : 0.35f);
        return score.Play();
    }

    /// <summary>The call leaps, and sinks step by step below where it began.</summary>
    public static Stereo Defeat()
    {
        var score = new Score(15, 84, loops: false);
        score.Sing(horn, "D4:1.5 A4:.5 Ab4:1 G4:1 | F4:1.5 E4:.5 D4:2 | A3:4", 0);
        score.Sing(strings, "F4:2 D4:2 | Bb3:2 G3:2 | F3:5", 0, 0, 0.7f);
        foreach (var (root, at, length) in new[] { (38, 0f, 2f), (35, 2, 2), (34, 4, 2), (31, 6, 2), (26, 8, 5) })
            score.Add(bass, root, at, length);
        foreach (var (chord, at) in new[] { ("Dm", 0f), ("Gm", 6), ("Dm", 8) })
        {
            foreach (var key in Keys.Chord(chord, 50))
                score.Add(pad, key, at, at == 0 ? 5.5f : at == 6 ? 2 : 5);
        }
        score.Add(fall, 60, 0, 2, 0.7f);
        foreach (var (at, force) in new[] { (0f, 0.9f), (4, 0.5f), (8, 0.8f), (8.75f, 0.4f), (12, 0.3f) })
            score.Add(war, 33, at, 1, force);
        return score.Play();
    }

    /// <summary>Only the leap, and the octave that completes it.</summary>
    public static Stereo LevelUp()
    {
        var score = new Score(3.5f, 126, loops: false);
        score.Sing(brass, "D4:.5 A4:.25 A4:.25 D5:2", 0);
        score.Sing(brass, "D4:.5 F#4:.5 A4:2", 0, 0, 0.6f);
        score.Sing(horn, "-:1 F#4:2", 0);
        foreach (var (key, i) in new[] { 74, 78, 81, 86, 90 }.Select((key, i) => (key, i)))
            score.Add(harp, key, 1 + i / 8f, 1.5f);
        score.Add(war, 38, 0, 1, 0.7f);
        score.Add(war, 38, 1, 1);
        score.Add(bass, 38, 1, 2);
        score.Add(cymbal, 60, 1, 1, 0.5f);
        return score.Play();
    }
}
