namespace Kelv.Systems;

using Kelvarn;
using Kelvarn.Content;
using Kelvarn.Engine;

/// <summary>Plays music, effects and voices by their names.</summary>
public sealed class AudioSystem : SystemComponent<AudioSystem>
{
    readonly Dictionary<string, AudioData> audioDatas = [];

    /// <summary>Makes an effect known. The first one of a name stays.</summary>
    public void LoadSFX(string audioName, AudioData audioData) => audioDatas.TryAdd(audioName, audioData);

    /// <summary>Makes music known. The first one of a name stays.</summary>
    public void LoadBGM(string audioName, AudioData audioData) => audioDatas.TryAdd(audioName, audioData);

    /// <param name="randomize">Takes any of the recordings that the name has.</param>
    public void PlaySFX(string audioName, bool randomize = false)
    {
        if (audioDatas.TryGetValue(audioName, out var data))
            Audio.Current.Play(data.AudioClips[randomize ? Random.Shared.Next(data.AudioClips.Count) : 0]);
        else if (Assets.Current.Find<Sound>($"Sounds/{audioName}") is { } sound)
            Audio.Current.Play(sound);
        else
            Log.Error($"Audio file {audioName} - not found");
    }

    /// <summary>Lets this music take the place of what plays.</summary>
    public void FadeInBGM(string audioName, bool randomize = false) { }
}
