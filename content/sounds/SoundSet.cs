namespace Kelvarn.Content.Sounds;

/// <summary>Every sound by name. Those under "loop" go on without a seam.</summary>
static class SoundSet
{
    public static IReadOnlyDictionary<string, Func<byte[]>> All { get; } = new Dictionary<string, Func<Wave>>
    {
        ["tap"] = InterfaceSounds.Tap,
        ["open"] = InterfaceSounds.Open,
        ["close"] = InterfaceSounds.Close,
        ["confirm"] = InterfaceSounds.Confirm,
        ["refuse"] = InterfaceSounds.Refuse,
        ["coin"] = InterfaceSounds.Coin,
        ["level_up"] = InterfaceSounds.LevelUp,
        ["notice"] = InterfaceSounds.Notice,
        ["slide"] = InterfaceSounds.Slide,
        ["count"] = InterfaceSounds.Count,

        ["rifle"] = FieldSounds.Rifle,
        ["machine_gun"] = FieldSounds.MachineGun,
        ["cannon"] = FieldSounds.Cannon,
        ["rocket"] = FieldSounds.Rocket,
        ["explosion"] = FieldSounds.Explosion,
        ["explosion_small"] = FieldSounds.SmallExplosion,
        ["metal_hit"] = FieldSounds.MetalHit,
        ["hammer"] = FieldSounds.Hammer,
        ["alarm"] = FieldSounds.Alarm,
    }.Select(sound => KeyValuePair.Create<string, Func<byte[]>>(sound.Key, () => SoundWriter.Write(sound.Value().Finish())))
        .Concat(new Dictionary<string, Func<Wave>>
        {
            ["loop/truck"] = FieldSounds.TruckEngine,
            ["loop/tank"] = FieldSounds.TankEngine,
            ["loop/rotor"] = FieldSounds.Rotor,
            ["loop/wind"] = FieldSounds.Wind,
        }.Select(sound => KeyValuePair.Create<string, Func<byte[]>>(
            sound.Key, () => SoundWriter.Write(sound.Value().Finish(softEnds: false)))))
        .Append(new("music/base", Music.Write))
        .Append(new("music/interlude", Music.WriteInterlude))
        .ToDictionary();

    /// <summary>With the groups that the player can turn up and down.</summary>
    public static IEnumerable<(string Name, Func<byte[]> Make)> Assets =>
        All.Select(sound => ($"Sounds/{sound.Key}", sound.Value))
            .Prepend(("Audio/Mixers/Master/Mixer_0", () => "BGM\nSFX"u8.ToArray()));
}
