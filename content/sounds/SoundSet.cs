namespace Kelvarn.Content.Sounds;

/// <summary>
/// Every sound by name, with its loudness in LUFS: of music all in all, of the others that of their loudest moment. Those under
/// "loop" and "music" go on without a seam. What is heard often has several recordings.
/// </summary>
static class SoundSet
{
    const float Music = -18;

    static readonly IEnumerable<KeyValuePair<string, Func<byte[]>>>[] groups =
    [
        Takes("tap", -27, 3, Signals.Tap),
        One("slide", -27, Signals.Slide),
        Takes("count", -29, 2, Signals.Count),
        One("open", -24, Signals.Open),
        One("close", -25, Signals.Close),
        One("confirm", -20, Signals.Confirm),
        One("refuse", -22, Signals.Refuse),
        One("notice", -20, Signals.Notice),
        One("alarm", -18, Signals.Alarm),

        Takes("coin", -22, 2, Goods.Coin),
        Takes("metal", -22, 2, Goods.Metal),
        Takes("oil", -22, 2, Goods.Oil),
        Takes("hammer", -22, 2, Goods.Hammer),
        Takes("reward", -17, 2, Goods.Reward),
        One("fireworks", -21, Goods.Fireworks),

        Takes("rifle", -23, 3, Guns.Rifle),
        Takes("machine_gun", -22, 3, Guns.MachineGun),
        Takes("flame", -23, 2, Guns.Flame),
        Takes("rocket", -20, 2, Guns.Rocket),
        Takes("cannon", -18, 3, Guns.Cannon),
        Takes("metal_hit", -27, 3, Blasts.MetalHit),
        Takes("explosion_small", -19, 3, Blasts.Small),
        Takes("explosion", -14, 2, Blasts.Large),
        One("collapse", -14, Blasts.Collapse),

        Takes("radio_won", -22, 2, Radio.Won),
        Takes("radio_lost", -22, 2, Radio.Lost),
        .. Radio.Others.Select(voice => One(voice.Name, -22, voice.Make)),

        One("repair", -20, Powers.Repair),
        One("rally", -19, Powers.Rally),
        One("weaken", -20, Powers.Weaken),
        One("shield_up", -21, Powers.ShieldUp),
        One("shield_down", -22, Powers.ShieldDown),
        One("reveal", -22, Powers.Reveal),

        Takes("flyby", -18, 2, Machines.Flyby),
        One("column", -22, Machines.Column),
        One("truck", -25, Machines.Departure),
        Loop("tank", -28, Machines.Tank),
        Loop("truck", -30, Machines.Truck),
        Loop("rotor", -27, Machines.Rotor),
        Loop("spraying", -27, Guns.Spraying),
        Loop("burning", -27, Guns.Burning),
        Loop("wind", -30, Machines.Wind),

        Piece("level_up", Music + 1, Stings.LevelUp),
        Piece("victory", Music + 2, Stings.Victory),
        Piece("defeat", Music, Stings.Defeat),
        Piece("music/base", Music, HomeMusic.Play, loops: true),
        Piece("music/map", Music, MapMusic.Play, loops: true),
        Piece("music/interlude", Music, HomeMusic.PlayInterlude, loops: true),
        .. BattleMusic.Fronts.Select(front =>
            Piece($"music/{front.Key}", Music, () => BattleMusic.Play(front.Value), loops: true)),
    ];

    public static IReadOnlyDictionary<string, Func<byte[]>> All { get; } = groups.SelectMany(group => group).ToDictionary();

    /// <summary>With the groups that the player can turn up and down.</summary>
    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets =>
        All.Select(sound => ($"Sounds/{sound.Key}", sound.Value))
            .Prepend(("Audio/Mixers/Master/Mixer_0", () => "BGM\nSFX"u8.ToArray()));

    /// <summary>The first has the plain name, the next are "name_2" and "name_3".</summary>
    static IEnumerable<KeyValuePair<string, Func<byte[]>>> Takes(
        string name, float loudness, int count, Func<int, Stereo> make) =>
        Enumerable.Range(0, count).SelectMany(take =>
            One(take == 0 ? name : $"{name}_{take + 1}", loudness, () => make(take)));

    static IEnumerable<KeyValuePair<string, Func<byte[]>>> One(string name, float loudness, Func<Stereo> make) =>
        [new(name, () => SoundWriter.Write(Master.Effect(make(), loudness)))];

    static IEnumerable<KeyValuePair<string, Func<byte[]>>> Loop(string name, float loudness, Func<Stereo> make) =>
        [new($"loop/{name}", () => SoundWriter.Write(Master.Loop(make(), loudness)))];

    static IEnumerable<KeyValuePair<string, Func<byte[]>>> Piece(
        string name, float loudness, Func<Stereo> play, bool loops = false) =>
        [new(name, () => SoundWriter.Write(Master.Music(play(), loudness, loops)))];
}
