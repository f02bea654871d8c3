namespace Kelvarn.Content.Sounds;

using static Tones;

/// <summary>
/// Somebody who speaks over the radio when a battle is over. The speaker is too far away for words: one hears how it went, in
/// every language.
/// </summary>
static class Radio
{
    /// <summary>Seconds for which the music speaks alone.</summary>
    const float Wait = 1.1f;

    /// <summary>Where a mouth that forms a vowel lets the voice through, in Hertz.</summary>
    static readonly Dictionary<char, float[]> vowels = new()
    {
        ['a'] = [730, 1090, 2440], ['e'] = [530, 1840, 2480], ['i'] = [300, 2250, 2900], ['o'] = [560, 860, 2410], ['u'] = [330, 900, 2240],
    };

    /// <summary>Those who don't always speak: one for the battles with each faction and one for raids on bases.</summary>
    /// <param name="Name">Whose battles he tells of.</param>
    /// <param name="Vowels">What he says, as far as one hears it.</param>
    /// <param name="Pitch">How high he speaks, in Hertz.</param>
    /// <param name="Pace">Seconds for a syllable.</param>
    /// <param name="Swing">How much every second syllable rises above the others.</param>
    sealed record Speaker(string Name, string Vowels, float Pitch, float Pace, float Swing)
    {
        public Stereo Tell(bool hasWon, int seed) => Speak(seed, [.. Vowels.Select((vowel, i) =>
        {
            var (way, isLast) = (i / (Vowels.Length - 1f), i == Vowels.Length - 1);
            // Good news climbs and comes quickly; bad news takes its time and sinks.
            var pitch = Pitch * (hasWon ? 1 + 0.45f * way : 0.96f - 0.24f * way) * (i % 2 == 1 ? 1 + Swing : 1);
            return (vowel, Pace * (hasWon ? 1 : 1.5f) * (isLast ? 2.1f : 1), pitch);
        })]);
    }

    static readonly Speaker[] speakers =
    [
        new("duneraiders", "aoaiauea", 104, 0.085f, 0.3f),
        new("ironorder", "eeieie", 112, 0.15f, 0),
        new("ardentlegion", "ouaoea", 92, 0.17f, 0.12f),
        new("newmilitia", "iaeoia", 186, 0.12f, 0.16f),
        new("neighbour", "eauieo", 214, 0.1f, 0.22f),
    ];

    /// <summary>By whose battles they end, and whether those were won.</summary>
    public static IEnumerable<(string Name, Func<Stereo> Make)> Others =>
        from hasWon in new[] { true, false }
        from voice in speakers.Index().Select(each => (each.Item.Name, Make: (Func<Stereo>)(() => each.Item.Tell(hasWon, 740 + each.Index * 10))))
            .Append(("everybody", () => TellTogether(hasWon)))
        select ($"radio_{voice.Name}_{(hasWon ? "won" : "lost")}", voice.Make);

    /// <summary>At the end of a campaign all want to say it first, or nobody does.</summary>
    static Stereo TellTogether(bool hasWon) => speakers.Where(speaker => speaker.Name != "ironorder").Index()
        .Select(each => (Voice: each.Item.Tell(hasWon, 800 + each.Index * 10), Wait: each.Index * (hasWon ? 0.13f : 0.34f)))
        .Select(each => new Stereo(each.Voice.Left.After(each.Wait), each.Voice.Right.After(each.Wait)))
        .Aggregate((one, other) => one + other);

    /// <summary>Ever higher, and in a hurry.</summary>
    public static Stereo Won(int take) => take == 0
        ? Speak(
            700, ('a', 0.13f, 122), ('i', 0.09f, 136), ('e', 0.11f, 132), ('o', 0.18f, 172), ('i', 0.08f, 148), ('a', 0.12f, 140),
            ('u', 0.09f, 156), ('e', 0.26f, 192))
        : Speak(
            710, ('o', 0.12f, 130), ('e', 0.19f, 176), ('a', 0.09f, 146), ('i', 0.1f, 138), ('u', 0.11f, 150), ('a', 0.28f, 196));

    /// <summary>Slowly, and down at the end.</summary>
    public static Stereo Lost(int take) => take == 0
        ? Speak(
            720, ('o', 0.2f, 118), ('e', 0.14f, 108), ('a', 0.22f, 112), ('i', 0.13f, 99), ('u', 0.17f, 101), ('o', 0.3f, 90))
        : Speak(730, ('a', 0.23f, 120), ('u', 0.16f, 104), ('i', 0.13f, 108), ('e', 0.15f, 98), ('a', 0.32f, 88));

    static Stereo Speak(int seed, params (char Vowel, float Seconds, float Pitch)[] syllables)
    {
        var length = syllables.Sum(syllable => syllable.Seconds) + 0.08f;
        // Every syllable sinks a little, the last one most.
        var throat = Tone(
            length,
            time => Follow(time, 0.12f, syllable => syllable.Pitch) * (1 - Find(time) switch
            {
                var (number, since) when number == syllables.Length - 1 => since * 0.9f,
                var (_, since) => since * 0.35f,
            }),
            [.. Enumerable.Range(1, 30).Select(partial => 1f / partial)]);
        var mouth = Enumerable.Range(0, 3).Select(way =>
            throat.Band(time => Follow(time, 0.08f, syllable => vowels[syllable.Vowel][way]), 0.16f) * (3f / (way + 1))).Aggregate((one, other) => one + other);
        var breath = Noise(length, seed).Band(2300, 0.8f).Shape(time => 0.5f * MathF.Exp(-Since(time) * 42));
        var voice = (mouth.Shape(time => MathF.Min(1, 0.1f + Since(time) * 16) * MathF.Exp(-Since(time) * 3)) + breath).Fade(0.09f);
        // A small loudspeaker, and the hiss while the key is down.
        var hiss = Noise(length + 0.24f, seed + 1).Band(1700, 1.1f) * 0.1f;
        var click = Noise(0.05f, seed + 2).Above(900).Shape(Hit(90)) * 0.5f;
        var heard = (voice.After(0.12f).Above(420).Above(300).Below(2900).Below(3400) * 0.9f).Drive(1.5f) + hiss + click + click.After(length + 0.2f);
        return heard.After(Wait).In(Room.Field, 0.05f);

        // From one syllable on to the next without a leap.
        float Follow(float time, float seconds, Func<(char Vowel, float Seconds, float Pitch), float> target)
        {
            var (number, since) = Find(time);
            var now = target(syllables[number]);
            var share = MathF.Min(1, since / seconds);
            return number == 0 ? now : float.Lerp(target(syllables[number - 1]), now, share * share * (3 - 2 * share));
        }

        float Since(float time) => Find(time).Since;

        (int Number, float Since) Find(float time)
        {
            for (var i = 0; i < syllables.Length - 1; time -= syllables[i++].Seconds)
            {
                if (time < syllables[i].Seconds)
                    return (i, time);
            }
            return (syllables.Length - 1, time);
        }
    }
}
