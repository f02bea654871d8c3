namespace Kelv.Systems;

using Kelvarn;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Shell;
using Miravoll.Utility;
using Sonnvik;

/// <summary>
/// Plays music, effects and voices by their names. A few are there as long as the game; scenes and screens
/// bring the others, which end with the scene.
/// </summary>
public sealed class AudioSystem : SystemComponent<AudioSystem>
{
    const string MainMixer = "Master";
    const string Music = "BGM";
    const string ButtonClick = "UI_Button_Click";
    const string LoadingScreen = "LoadingScreen";

    /// <summary>Seconds in which one music takes the place of another.</summary>
    const float FadeTime = 0.5f;

    static readonly string[] lastingMusic = [LoadingScreen, "LOD1", "LOD2"];
    static readonly string[] lastingEffects = [ButtonClick];

    readonly Dictionary<string, AudioSource> sources = [];
    readonly HashSet<string> sceneMusic = [];
    readonly HashSet<string> sceneEffects = [];
    IReadOnlyList<string> mixerGroups = [];
    bool isInitialized;

    // The music that goes on by itself; what doesn't loop only interrupts it.
    string playingBgmName = "";
    string awaitedBgmName = "";
    string lastPlayedVOName = "";

    /// <summary>Brings what is always there, once.</summary>
    public void Initialize()
    {
        if (isInitialized)
            return;
        isInitialized = true;
        MixerAsset.GetMixer(MainMixer, groups =>
        {
            if (groups is null)
                Log.Error($"AudioMixer {MainMixer} not found");
            mixerGroups = groups ?? [];
            SetBGMVolume(Kelvarn.UI.Host.Current?.MusicVolume ?? 1);
            SetSFXVolume(Kelvarn.UI.Host.Current?.EffectVolume ?? 1);
            foreach (var name in lastingMusic)
                BGMAsset.GetBGMAudioData(name, data => Keep(name, data, Music));
            foreach (var name in lastingEffects)
                SFXAsset.GetSFXAudioData(name, data => Keep(name, data, Audio.Effects));
        });
    }

    /// <summary>Makes an effect of the scene known; nothing when there is one of this name.</summary>
    public AudioSource? LoadSFX(string audioName, AudioData audioData) => Load(audioName, audioData, Audio.Effects, sceneEffects);

    /// <summary>Makes music of the scene known; nothing when there is one of this name.</summary>
    public AudioSource? LoadBGM(string audioName, AudioData audioData) => Load(audioName, audioData, Music, sceneMusic);

    public void UnloadSFX(string audioName)
    {
        if (sceneEffects.Remove(audioName))
            Forget(audioName);
    }

    public void UnloadBGM(string audioName)
    {
        if (sceneMusic.Remove(audioName))
            Forget(audioName);
    }

    public void UnloadSFXs() => sceneEffects.ToList().ForEach(UnloadSFX);

    public void UnloadBGMs() => sceneMusic.ToList().ForEach(UnloadBGM);

    /// <summary>Whether a sound has come already.</summary>
    public bool IsThere(string audioName) => sources.ContainsKey(audioName);

    /// <summary>Plays an effect over whatever else is heard of it.</summary>
    /// <param name="randomize">Takes any of the recordings that the name has.</param>
    public void PlaySFX(string audioName, bool randomize = false) =>
        Find(audioName)?.PlayOnce(GetAudioClip(audioName, randomize)!);

    /// <summary>Lets an effect go on, silent at first, until whoever asked for it stops it.</summary>
    public Voice? PlayLoop(string audioName) =>
        Find(audioName) is { Clip: var clip } ? Audio.Current.Play(clip, Audio.Effects, volume: 0, loops: true) : null;

    /// <summary>Buttons that are pressed before the sounds have come are silent.</summary>
    public void PlaySFXButtonClick()
    {
        if (IsThere(ButtonClick))
            PlaySFX(ButtonClick, true);
    }

    /// <summary>Lets somebody speak, and nobody else. Whoever is speaking this very line isn't interrupted.</summary>
    public void PlayVO(string audioName, bool randomize = false)
    {
        if (Find(audioName) is not { } source || !TryToStopCurrentVO(audioName))
            return;
        source.PlayOnce(GetAudioClip(audioName, randomize)!);
        lastPlayedVOName = audioName;
    }

    public bool TryToStopCurrentVO(string audioName)
    {
        if (sources.GetValueOrDefault(lastPlayedVOName) is not { IsPlaying: true } speaking)
            return true;
        if (lastPlayedVOName == audioName)
            return false;
        speaking.Stop();
        return true;
    }

    public void PlayBGM(string audioName, bool randomize = false)
    {
        if (Find(audioName) is not { IsPlaying: false } source)
            return;
        source.Play(GetAudioClip(audioName, randomize)!);
        if (source.Loops)
            playingBgmName = audioName;
    }

    public void StopSFX(string audioName) => sources.GetValueOrDefault(audioName)?.Stop();

    public void StopBGM(string audioName)
    {
        sources.GetValueOrDefault(audioName)?.Stop();
        if (playingBgmName == audioName)
            playingBgmName = "";
    }

    public void PauseSFX(string audioName) => sources.GetValueOrDefault(audioName)?.Pause();

    public void PauseBGM(string audioName) => sources.GetValueOrDefault(audioName)?.Pause();

    /// <summary>
    /// Lets this music take the place of what plays. Music that ends gives the place back.
    /// </summary>
    public void FadeInBGM(string audioName, bool randomize = false)
    {
        // What is always there may still be on its way.
        awaitedBgmName = sources.ContainsKey(audioName) ? "" : audioName;
        if (sources.GetValueOrDefault(audioName) is not { IsPlaying: false } source)
            return;
        var old = sources.GetValueOrDefault(playingBgmName) is { IsPlaying: true } playing ? playing : null;
        source.Volume = 0;
        source.Play(GetAudioClip(audioName, randomize)!);
        if (source.Loops)
            playingBgmName = audioName;
        Tweens.Value(this, 0, 1, FadeTime, share =>
        {
            source.Volume = share;
            old?.Volume = 1 - share;
        }).Completed = () =>
        {
            if (source.Loops)
                old?.Stop();
            else
                old?.Pause();
            old?.Volume = 1;
            if (!source.Loops)
                SonnRoutine.StartRoutine(Object, GiveBack(source.TimeLeft));
        };
    }

    public void FadeOutBGM(string audioName)
    {
        if (sources.GetValueOrDefault(audioName) is not { IsPlaying: true } source)
            return;
        Tweens.Value(this, 1, 0, FadeTime, volume => source.Volume = volume).Completed = () =>
        {
            StopBGM(audioName);
            source.Volume = 1;
        };
    }

    public void PlayBGMLoadingScreen() => PlayBGM(LoadingScreen);

    public void StopBGMLoadingScreen() => StopBGM(LoadingScreen);

    public void FadeInBGMLoadingScreen() => FadeInBGM(LoadingScreen);

    public void FadeOutBGMLoadingScreen() => FadeOutBGM(LoadingScreen);

    /// <param name="value">In decibels.</param>
    public void SetBGMVolume(float value) => Audio.Current.Group(Music).Decibels = value;

    /// <param name="value">In decibels.</param>
    public void SetSFXVolume(float value) => Audio.Current.Group(Audio.Effects).Decibels = value;

    /// <summary>One of the recordings of a name; nothing when it is unknown.</summary>
    public Sound? GetAudioClip(string audioName, bool randomize) =>
        sources.GetValueOrDefault(audioName)?.Data.AudioClips is { } clips
            ? clips[randomize ? Random.Shared.Next(clips.Count) : 0]
            : null;

    /// <summary>The group of this name, or the usual one when the mixer has none.</summary>
    public string GetAudioMixerGroup(string defaultAudioMixerGroupName, string audioMixerGroupName)
    {
        if (audioMixerGroupName.Length == 0 || audioMixerGroupName == defaultAudioMixerGroupName)
            return defaultAudioMixerGroupName;
        if (mixerGroups.Contains(audioMixerGroupName))
            return audioMixerGroupName;
        Log.Error($"AudioGroup {audioMixerGroupName} not found. Defaulting to {defaultAudioMixerGroupName}");
        return defaultAudioMixerGroupName;
    }

    /// <summary>After music that has ended, what it interrupted goes on.</summary>
    IEnumerator<Wait> GiveBack(float seconds)
    {
        yield return Wait.For(seconds);
        FadeInBGM(playingBgmName);
    }

    void Keep(string name, AudioData? data, string group)
    {
        if (data is null)
            Log.Error($"Persistent AudioData {name} not found");
        else if (sources.TryAdd(name, Make(data, group)) && awaitedBgmName == name)
            FadeInBGM(name);
    }

    AudioSource? Load(string name, AudioData data, string group, HashSet<string> scene)
    {
        if (sources.ContainsKey(name))
            return null;
        scene.Add(name);
        return sources[name] = Make(data, group);
    }

    AudioSource Make(AudioData data, string group) => new(data, GetAudioMixerGroup(group, data.AudioMixerGroupName));

    AudioSource? Find(string name)
    {
        if (sources.GetValueOrDefault(name) is { } source)
            return source;
        Log.Error($"Audio file {name} - not found");
        return null;
    }

    void Forget(string name)
    {
        if (sources.Remove(name, out var source))
            source.Stop();
        if (playingBgmName == name)
            playingBgmName = "";
    }
}
