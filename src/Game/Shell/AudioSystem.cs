namespace Kelv.Systems;

using Kelvarn.Engine;

/// <summary>Plays music, effects and voices by their names.</summary>
public sealed class AudioSystem : SystemComponent<AudioSystem>
{
    /// <param name="randomize">Takes any of the recordings that the name has.</param>
    public void PlaySFX(string audioName, bool randomize = false)
    {
        if (Assets.Current.Find<Sound>($"Sounds/{audioName}") is { } sound)
            Audio.Current.Play(sound);
    }

    /// <summary>Lets this music take the place of what plays.</summary>
    public void FadeInBGM(string audioName, bool randomize = false) { }
}
