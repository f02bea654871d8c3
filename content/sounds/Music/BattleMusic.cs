namespace Kelvarn.Content.Sounds;

/// <summary>What an enemy changes in the music of a battle.</summary>
/// <param name="Pulse">Steps of the scale above the root that the low strings play, eight to a bar.</param>
/// <param name="Beats">Where the great drums hit, in eighths of a bar.</param>
/// <param name="Lead">Who sings the call.</param>
/// <param name="Colour">Struck on the second and fourth beat.</param>
sealed record Front(float Speed, int Higher, string Pulse, string Beats, Part Lead, Part Colour)
{
    public string Scale { get; init; } = "D E F G A Bb C";
}

/// <summary>
/// The music of a battle. It grows every eight bars: drums and low strings, the call, the answer, all of them; then it takes a
/// breath of four and begins again.
/// </summary>
static class BattleMusic
{
    const string Call = """
        D4:3 A4:1 | C5:2 Bb4:2 | A4:3 F4:1 | G4:4
        D4:3 A4:1 | D5:3 C5:1 | Bb4:2 G4:2 | A4:4
        """;

    const string Answer = """
        A4:1 D5:1 F5:2 | F5:1 D5:1 Bb4:2 | C5:1 F5:1 A5:2 | G5:3 E5:1
        F5:1 E5:1 D5:2 | D5:1 F5:1 Bb5:2 | Bb5:1 G5:1 D5:2 | C#5:2 E5:2
        """;

    const string Chords = """
        Dm Dm Eb Dm | Dm Dm Bb A
        Dm Bb F C | Dm Bb Gm A
        Dm Bb F C | Dm Bb Gm A
        Dm Bb F C | Dm Bb Gm A
        Dm Dm Eb A
        """;

    static readonly Part low = new(Instruments.ShortStrings, 0.56f, -0.1f, 0.45f, 0.2f, 2);
    static readonly Part high = new(Instruments.ShortStrings, 0.26f, 0.2f, 0.5f, 0.3f, 2);
    static readonly Part bass = new(Instruments.Engine, 0.26f, 0, 0, 0.05f);
    static readonly Part horn = new(Instruments.Horn, 0.6f, -0.2f, 0.2f, 0.45f);
    static readonly Part brass = new(Instruments.Brass, 0.62f, 0.1f, 0.35f, 0.35f);
    static readonly Part choir = new(Instruments.Choir, 0.42f, 0, 0.5f, 0.5f);
    static readonly Part strings = new(Instruments.Strings, 0.42f, 0, 0.6f, 0.35f);
    static readonly Part reed = new(Instruments.Reed, 0.5f, 0.1f, 0.2f, 0.45f);
    static readonly Part pad = new(Instruments.Pad, 0.08f, 0, 0.8f, 0.4f);
    static readonly Part war = new(Drums.War, 0.62f, 0, 0, 0.35f, 3);
    static readonly Part hand = new(Drums.Hand, 0.4f, 0.35f, 0, 0.3f, 3);
    static readonly Part snare = new(Drums.Snare, 0.48f, -0.15f, 0, 0.35f, 3);
    static readonly Part anvil = new(Drums.Anvil, 0.3f, 0.3f, 0, 0.45f, 3);
    static readonly Part shaker = new(Drums.Shaker, 0.4f, 0.5f, 0, 0.2f, 3);
    static readonly Part cymbal = new(Drums.Cymbal, 0.38f, 0, 0.6f, 0.3f);
    static readonly Part swell = new(Drums.Swell, 0.2f, 0, 0.6f, 0.3f);
    static readonly Part fall = new(Drums.Fall, 0.55f, 0, 0, 0.2f);

    public static IReadOnlyDictionary<string, Front> Fronts { get; } = new Dictionary<string, Front>
    {
        ["battle"] = new(132, 0, "0 0 4 0 0 5 4 0", "0 3 6", horn, snare),
        ["player"] = new(140, 2, "0 7 0 4 0 7 5 4", "0 3 4 6", brass, snare),
        ["raiders"] = new(126, -1, "0 1 0 3 0 1 3 1", "0 3 5", reed, hand) { Scale = "D Eb F G A Bb C" },
        ["order"] = new(112, -2, "0 0 0 0 4 0 0 1", "0 4 6 7", brass, anvil),
        ["militia"] = new(136, 3, "0 4 0 4 7 4 0 4", "0 3 6", horn, hand),
        ["legion"] = new(120, 1, "0 0 1 0 4 0 5 4", "0 2 5", choir, snare),
        ["depot"] = new(104, -4, "0 0 0 7 0 0 1 0", "0 5 6", brass, anvil),
    };

    public static Stereo Play(Front front)
    {
        var chords = Keys.Bars(Chords);
        var score = new Score(chords.Length * 4, front.Speed);
        for (var bar = 0; bar < chords.Length; bar++)
            Fight(score, front, chords[bar], bar);
        score.Sing(front.Lead, Call, 32, front.Higher, 0.8f);
        score.Sing(strings, Answer, 64, front.Higher, 1.1f);
        score.Sing(horn, Call, 64, front.Higher - 12, 0.6f);
        score.Sing(brass, Call, 96, front.Higher);
        score.Sing(front.Lead, Call, 96, front.Higher, 0.6f);
        score.Sing(strings, Answer, 96, front.Higher, 0.8f);
        foreach (var part in new[] { 32, 64, 96, 128 })
        {
            score.Add(swell, 60, part - 4, 4, part == 128 ? 0.5f : 1);
            score.Add(cymbal, 60, part, 1);
        }
        score.Add(fall, 60, 128, 4);
        score.Add(swell, 60, 140, 4);
        score.Add(cymbal, 60, 0, 1, 0.8f);
        return score.Play();
    }

    static void Fight(Score score, Front front, string chord, int bar)
    {
        var (beat, heat) = (bar * 4, bar / 8);
        var breathes = heat == 4;
        // Few players have to fill the hall.
        var alone = heat == 0 ? 1.2f : 1;
        var root = Keys.Root(chord, 38);
        var steps = front.Pulse.Split(' ').Select(step => Keys.Up(root, int.Parse(step), front.Scale) + front.Higher).ToArray();
        for (var i = 0; i < 8; i++)
        {
            var isHeavy = front.Beats.Contains((char)('0' + i));
            score.Add(low, steps[i], beat + i / 2f, 0.45f, (isHeavy ? 1 : 0.6f) * alone);
            // Halfway through the first part the violins join in.
            if (bar is >= 4 and < 8)
                score.Add(high, steps[i] + 12, beat + i / 2f, 0.45f, 0.3f + (bar - 4) * 0.15f + (isHeavy ? 0.3f : 0));
            if (isHeavy && !(breathes && bar % 2 == 1))
                score.Add(war, 41, beat + i / 2f, 1, (i == 0 ? 1 : 0.75f) * alone);
            if (!breathes)
                score.Add(bass, root - 12 + front.Higher, beat + i / 2f, 0.4f, isHeavy ? 1 : 0.5f);
            if (!breathes && !isHeavy)
                score.Add(hand, 50 + i % 3 * 2, beat + i / 2f, 0.5f, (0.5f + i % 2 * 0.3f) * (heat == 0 ? 0.6f : 1));
            if (heat is 2 or 3 && i % 4 != 0)
                score.Add(hand, 55, beat + i / 2f + 0.25f, 0.4f, 0.3f);
            if (heat is 2 or 3)
                score.Add(shaker, 60, beat + i / 2f, 0.2f, i % 2 == 0 ? 0.6f : 1);
        }
        if (heat is 2 or 3)
        {
            score.Add(front.Colour, 60, beat + 1, 0.5f);
            score.Add(front.Colour, 60, beat + 3, 0.5f);
        }
        var close = Keys.Chord(chord, 57).Select(key => key + front.Higher).ToArray();
        foreach (var key in heat is 1 or 2 or 3 ? close : [])
            score.Add(pad, key, beat, 4);
        // The last wave: violins run, and the brass cuts in between the lines.
        for (var i = 0; heat == 3 && i < 16; i++)
            score.Add(high, close[i % 4 == 3 ? 1 : i % 4] + 12, beat + i / 4f, 0.22f, i % 4 == 0 ? 1 : 0.6f);
        // Before a new part the drums run ahead.
        for (var i = 0; bar % 8 == 7 && i < 8; i++)
            score.Add(i < 6 ? hand : war, i < 6 ? 52 - i : 41, beat + 2 + i / 4f, 0.5f, 0.6f + i * 0.06f);
    }
}
