namespace Kelvarn.Content.Sounds;

/// <summary>The music of the world map: wide and patient. Pieces of the call come from different sides, far apart.</summary>
static class MapMusic
{
    const string Chords = """
        Dm Dm C C | Gm Gm Dm Dm
        Bb Bb F F | Gm Gm A A
        Dm Bb F C | Gm Dm Bb A
        """;

    static readonly Part horn = new(Instruments.Horn, 0.5f, -0.6f, 0, 0.9f);
    static readonly Part answer = new(Instruments.Horn, 0.4f, 0.7f, 0, 1.2f);
    static readonly Part choir = new(Instruments.Choir, 0.3f, 0, 0.7f, 0.8f);
    static readonly Part strings = new(Instruments.Strings, 0.4f, 0, 0.7f, 0.5f);
    static readonly Part pad = new(Instruments.Pad, 0.14f, 0, 0.9f, 0.5f);
    static readonly Part bass = new(Instruments.Bass, 0.3f, 0, 0, 0.2f);
    static readonly Part harp = new(Instruments.Harp, 0.36f, 0.3f, 0, 0.6f, 2);
    static readonly Part war = new(Drums.War, 0.42f, 0, 0, 1.1f, 3);
    static readonly Part swell = new(Drums.Swell, 0.12f, 0, 0.7f, 0.3f);

    public static Stereo Play()
    {
        var chords = Keys.Bars(Chords);
        var score = new Score(chords.Length * 4, 72);
        for (var bar = 0; bar < chords.Length; bar++)
        {
            var beat = bar * 4;
            var (root, close) = (Keys.Root(chords[bar], 33), Keys.Chord(chords[bar], 57));
            score.Add(bass, root, beat, 3.9f);
            foreach (var key in close)
                score.Add(pad, key, beat, 4);
            // Three against four, so that it never marches.
            for (var i = 0; i < 6; i++)
                score.Add(harp, (i % 3 == 0 ? root + 24 : close[i % 3]) + (i > 3 ? 12 : 0), beat + i * 2 / 3f, 1.6f, i == 0 ? 1
                    : 0.6f);
            foreach (var (at, force) in bar % 2 == 0 ? [(0f, 0.8f), (0.67f, 0.35f)] : new[] { (2.67f, 0.25f) })
                score.Add(war, 36, beat + at, 1, force);
        }
        score.Sing(horn, "D4:1.5 A4:.5 C5:1 Bb4:1 | A4:6", 0);
        score.Sing(answer, "D4:1.5 A4:.5 C5:1 Bb4:1 | G4:6", 16);
        score.Sing(choir, "D5:6 C5:2 | A4:6 C5:2 | Bb4:4 D5:4 | C#5:8", 32);
        score.Sing(horn, "-:4 F4:1.5 G4:.5 A4:2 | -:4 G4:1.5 A4:.5 Bb4:2 | A4:4", 40, 0, 0.6f);
        score.Sing(strings, "D5:1.5 A5:.5 C6:1 Bb5:1 | Bb5:3 F5:1 | A5:1.5 G5:.5 F5:2 | E5:4", 64);
        score.Sing(strings, "G5:1.5 A5:.5 Bb5:1 G5:1 | F5:3 D5:1 | F5:1.5 E5:.5 D5:2 | C#5:4", 80);
        score.Sing(choir, "D4:4 | D4:4 | C4:4 | C4:4 | D4:4 | D4:4 | D4:4 | E4:4", 64, 0, 0.7f);
        foreach (var part in new[] { 32, 64 })
            score.Add(swell, 60, part - 4, 4);
        return score.Play();
    }
}
