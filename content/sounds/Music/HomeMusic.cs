namespace Kelvarn.Content.Sounds;

/// <summary>
/// The music of the base: the call of Kelvarn, answered, then sung by all. 32 bars that lead back to the first.
/// </summary>
static class HomeMusic
{
    /// <summary>The first five notes are the game's own: a leap of a fifth, a step too far, and back to the fifth.</summary>
    public const string Call = """
        D4:1.5 A4:.5 C5:1 Bb4:1 | A4:3 F4:1 | G4:1.5 A4:.5 Bb4:1 G4:1 | A4:4
        D4:1.5 A4:.5 D5:1 C5:1 | Bb4:3 G4:1 | A4:1.5 F4:.5 E4:1 D4:1 | E4:4
        """;

    const string Answer = """
        F4:1 G4:1 A4:1 C5:1 | C5:1.5 Bb4:.5 A4:2 | G4:1 A4:1 Bb4:1 D5:1 | C5:4
        D5:1.5 C5:.5 Bb4:1 A4:1 | A4:1.5 G4:.5 F4:2 | G4:1 F4:1 E4:1 G4:1 | A4:2 C#5:2
        """;

    /// <summary>Above the call when all sing it.</summary>
    const string Sky = """
        A5:4 | C6:2 A5:2 | Bb5:2 G5:2 | F5:4
        F5:4 | G5:2 D5:2 | F5:4 | C#5:2 E5:2
        """;

    const string Chords = """
        Dm Dm Bb C
        Dm F Gm Dm | Dm Gm Bb A
        F Dm Gm C | Bb F C A
        Dm F Gm Dm | Dm Gm Bb A
        Dm Bb F C
        """;

    static readonly Part horn = new(Instruments.Horn, 0.58f, -0.25f, 0.12f, 0.5f);
    static readonly Part brass = new(Instruments.Brass, 0.36f, 0.2f, 0.2f, 0.45f);
    static readonly Part strings = new(Instruments.Strings, 0.38f, 0, 0.6f, 0.4f);
    static readonly Part pad = new(Instruments.Pad, 0.1f, 0, 0.8f, 0.5f);
    static readonly Part bass = new(Instruments.Bass, 0.34f, 0.1f, 0, 0.15f);
    static readonly Part harp = new(Instruments.Harp, 0.45f, 0.35f, 0, 0.4f, 2);
    static readonly Part war = new(Drums.War, 0.5f, -0.1f, 0, 0.5f, 3);
    static readonly Part snare = new(Drums.Snare, 0.2f, 0.25f, 0, 0.6f, 3);
    static readonly Part swell = new(Drums.Swell, 0.14f, 0, 0.6f, 0.3f);
    static readonly Part cymbal = new(Drums.Cymbal, 0.22f, 0, 0.6f, 0.4f);

    public static Stereo Play()
    {
        var chords = Keys.Bars(Chords);
        var score = new Score(chords.Length * 4, 80);
        for (var bar = 0; bar < chords.Length; bar++)
            Accompany(score, chords[bar], bar * 4, bar);
        score.Sing(horn, Call, 16);
        score.Sing(strings, Answer, 48);
        score.Sing(horn, Answer, 48, -12, 0.45f);
        score.Sing(horn, Call, 80);
        score.Sing(brass, Call, 80);
        score.Sing(strings, Sky, 80, 0, 0.8f);
        // Far away, somebody has heard it.
        score.Sing(horn, "-:2 D4:1.5 A4:.5 | C5:1 Bb4:1 A4:2", 116, 0, 0.5f);
        foreach (var part in new[] { 48, 80 })
        {
            score.Add(swell, 60, part - 3, 3);
            score.Add(cymbal, 60, part, 1);
        }
        return score.Play();
    }

    /// <summary>While the player waits: the harp and a horn far behind it.</summary>
    public static Stereo PlayInterlude()
    {
        var chords = Keys.Bars(Chords)[4..12];
        var score = new Score(chords.Length * 4, 72);
        for (var bar = 0; bar < chords.Length; bar++)
            Accompany(score, chords[bar], bar * 4, bar % 4);
        score.Sing(horn, Call, 0, 0, 0.4f);
        return score.Play();
    }

    static void Accompany(Score score, string chord, int beat, int bar)
    {
        var (isAnswer, isFull, isQuiet) = (bar is >= 12 and < 20, bar is >= 20 and < 28, bar is < 4 or >= 28);
        foreach (var key in Keys.Chord(chord, 55))
            score.Add(pad, key, beat, 4, isFull ? 1.2f : 1);
        var root = Keys.Root(chord, 33);
        score.Add(bass, root, beat, isFull ? 2.4f : 3.9f);
        if (isFull)
            score.Add(bass, root, beat + 2.5f, 1.4f, 0.8f);
        var close = Keys.Chord(chord, 62);
        int[] walk = isAnswer
            ? [root + 12, close[0], close[1], close[2], close[1] + 12, close[2], close[1], close[0]]
            : [root + 12, root + 19, close[0], close[1], close[2], close[1], close[0], root + 19];
        for (var i = 0; i < walk.Length; i++)
            score.Add(harp, walk[i], beat + i / 2f, 1.4f, (i % 4 == 0 ? 1 : 0.65f) * (isFull ? 0.7f : 1));
        foreach (var (at, force) in isFull
            ? [(0f, 1f), (1.5f, 0.55f), (2.5f, 0.7f), (3, 0.45f)]
            : isQuiet ? bar % 2 == 0 ? [(0f, 0.5f), (0.5f, 0.25f)] : [] : new[] { (0f, 0.7f), (2.5f, 0.4f) })
            score.Add(war, 36, beat + at, 1, force);
        if (isFull)
            March(score, beat, bar % 4 == 3);
    }

    static void March(Score score, float beat, bool rolls)
    {
        foreach (var (at, force) in new[] { (0f, 0.7f), (1, 1), (1.5f, 0.4f), (1.75f, 0.5f), (2, 0.6f), (3, 1) })
            score.Add(snare, 60, beat + at, 0.3f, force);
        for (var i = 1; rolls && i < 8; i++)
            score.Add(snare, 60, beat + 3 + i / 8f, 0.15f, 0.3f + i * 0.09f);
    }
}
