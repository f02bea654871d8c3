namespace Kelvarn.Content.Sounds;

using System.Globalization;

/// <summary>
/// The music of the base: horns over strings, a harp that keeps walking, drums from afar. 24 bars that lead back to the first.
/// </summary>
static class Music
{
    const int BeatsPerMinute = 76;
    const int Bars = 24;

    /// <summary>One for each bar; "|" is for the eye.</summary>
    const string Chords = "Dm Bb F C | Gm Dm Bb A | F C Dm Bb | Gm C F A | Dm Bb F C | Gm Dm Bb A";

    /// <summary>Notes with their length in beats.</summary>
    const string Theme = """
        D4:1.5 E4:.5 F4:2 | F4:1.5 G4:.5 D4:2 | A4:2 C5:1 A4:1 | G4:4
        Bb4:1.5 A4:.5 G4:2 | A4:1.5 F4:.5 D4:2 | F4:1 E4:1 D4:1 F4:1 | E4:4
        """;

    const string Answer = """
        C5:2 A4:2 | G4:3 E4:1 | F4:1.5 G4:.5 A4:2 | Bb4:1 A4:1 F4:2
        G4:1.5 A4:.5 Bb4:2 | C5:1.5 Bb4:.5 G4:2 | A4:4 | A4:2 C#5:2
        """;

    /// <summary>Below the theme when it returns.</summary>
    const string Second = """
        A3:1.5 C4:.5 D4:2 | D4:1.5 E4:.5 Bb3:2 | F4:2 A4:1 F4:1 | E4:4
        G4:1.5 F4:.5 D4:2 | F4:1.5 D4:.5 A3:2 | D4:1 C4:1 Bb3:1 D4:1 | C#4:4
        """;

    static int[][] AllChords { get; } =
        [.. Chords.Replace("|", "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Chord)];

    public static byte[] Write()
    {
        var score = new Score(Bars * 4, BeatsPerMinute);
        for (var bar = 0; bar < Bars; bar++)
            Accompany(score, AllChords[bar], bar);
        Sing(score, Theme, 0, 0.34f, -0.25f, Instruments.Horn);
        Sing(score, Answer, 32, 0.2f, 0.3f, Instruments.Strings);
        Sing(score, Answer, 32, 0.18f, -0.1f, Instruments.Horn);
        Sing(score, Theme, 64, 0.34f, -0.25f, Instruments.Horn);
        Sing(score, Second, 64, 0.22f, 0.2f, Instruments.Horn);
        return SoundWriter.Write(score.Play(), 2, Score.Rate, isLong: true);
    }

    /// <summary>While the player waits: the harp alone over quiet strings, eight bars of the same song.</summary>
    public static byte[] WriteInterlude()
    {
        const int Part = 8;
        var score = new Score(Part * 4, BeatsPerMinute);
        for (var bar = 0; bar < Part; bar++)
            Accompany(score, AllChords[bar], bar);
        Sing(score, Second, 0, 0.12f, 0.3f, Instruments.Strings);
        return SoundWriter.Write(score.Play(), 2, Score.Rate, isLong: true);
    }

    static void Accompany(Score score, int[] chord, int bar)
    {
        var beat = bar * 4;
        var isFull = bar >= 8;
        foreach (var (note, i) in chord.Select((note, i) => (note, i)))
            score.Add(Instruments.Strings, note, beat, 4, isFull ? 0.085f : 0.07f, -0.5f + i * 0.5f);
        score.Add(Instruments.Bass, chord[0] - 12, beat, 3.9f, 0.2f, 0);
        // The harp walks up the chord and back.
        int[] steps = [chord[0], chord[2], chord[0] + 12, chord[1] + 12, chord[2] + 12, chord[1] + 12, chord[0] + 12, chord[2]];
        for (var i = 0; i < steps.Length; i++)
            score.Add(Instruments.Harp, steps[i] + 12, beat + i * 0.5f, 1.5f, i == 0 ? 0.1f : 0.07f, 0.45f);
        if (bar % 2 == 0 || isFull)
            score.Add(Instruments.Timpani, chord[0] - 12, beat, 2, 0.2f, 0.15f);
        if (isFull)
            March(score, beat, bar % 4 == 3);
    }

    /// <summary>A snare drum far behind the others.</summary>
    static void March(Score score, float beat, bool rolls)
    {
        foreach (var (at, loudness) in new[] { (0f, 1f), (1, 0.5f), (1.5f, 0.35f), (1.75f, 0.35f), (2, 0.8f), (3, 0.5f) })
            score.Add(Instruments.Snare, 60, beat + at, 0.3f, loudness * 0.05f, -0.15f);
        for (var i = 0; rolls && i < 8; i++)
            score.Add(Instruments.Snare, 60, beat + 3 + i / 8f, 0.15f, 0.012f + i * 0.004f, -0.15f);
    }

    static void Sing(Score score, string melody, float beat, float loudness, float side, Instrument instrument)
    {
        foreach (var word in melody.Split([' ', '|', '\n'], StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = word.Split(':');
            var length = float.Parse(parts[1], CultureInfo.InvariantCulture);
            score.Add(instrument, Note(parts[0]), beat, length * 0.96f, loudness, side);
            beat += length;
        }
    }

    /// <summary>Root, third and fifth, close to the middle of the keyboard.</summary>
    static int[] Chord(string name)
    {
        var isMinor = name.EndsWith('m');
        var root = Note(name.TrimEnd('m') + "3");
        if (root > 56)
            root -= 12;
        return [root, root + (isMinor ? 3 : 4), root + 7];
    }

    /// <summary>A key of the keyboard from "C#4"; 60 is C4.</summary>
    static int Note(string name) =>
        "C D EF G A B".IndexOf(name[0]) + (name[^1] - '0' + 1) * 12 + (name[1] switch { '#' => 1, 'b' => -1, _ => 0 });
}
