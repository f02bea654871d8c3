namespace Kelvarn.Controllers;

using Kelvarn.Engine;

/// <summary>A sound that is heard from when its object enters the scene until that is destroyed.</summary>
public sealed class SoundObject(Sound sound) : Component
{
    Voice? voice;

    public bool Loops { get; init; }

    public float Volume
    {
        get;
        set
        {
            field = value;
            voice?.Volume = value;
        }
    } = 1;

    protected override void Created() => voice = Audio.Current.Play(sound, volume: Volume, loops: Loops);

    protected override void Destroyed() => Audio.Current.Stop(voice!);
}

/// <summary>
/// The sounds of single screens, such as a hero's engine. Whoever plays one puts a <see cref="SoundObject"/> below a holder; here all
/// of them end together, at once or fading.
/// </summary>
public sealed class AudioSystem : SystemComponent<AudioSystem>
{
    const float FadeTime = 0.5f;
    const float UniqueFadeTime = 0.25f;

    Voice? click;

    public AudioSystem()
    {
        AudioHolder.SetParent(Object);
        AudioHolderUnique.SetParent(Object);
    }

    /// <summary>Nothing in a scene without such sounds.</summary>
    public static new AudioSystem? Instance => Existing;

    public SceneObject AudioHolder { get; } = new("Sounds");

    /// <summary>For sounds that take the place of the one before.</summary>
    public SceneObject AudioHolderUnique { get; } = new("UniqueSounds");

    public Sound? ButtonClick { get; init; }

    public void ResetAudio() => Clear(AudioHolder);

    public void ResetAudioUnique() => Clear(AudioHolderUnique);

    public void FadeAudioVolume() => Fade(AudioHolder, FadeTime);

    public void FadeAudioVolumeUnique() => Fade(AudioHolderUnique, UniqueFadeTime);

    public void UpdateAudioVolume(float volume) => SetVolume(AudioHolder, volume);

    public void UpdateAudioVolumeUnique(float volume) => SetVolume(AudioHolderUnique, volume);

    /// <summary>A second click cuts the first one short.</summary>
    public void PlayButtonClick()
    {
        if (click is not null)
            Audio.Current.Stop(click);
        click = ButtonClick is null ? null : Audio.Current.Play(ButtonClick);
    }

    static void Clear(SceneObject holder)
    {
        foreach (var sound in holder.Children.ToArray())
            sound.Destroy();
    }

    static void SetVolume(SceneObject holder, float volume)
    {
        foreach (var sound in holder.FindAll<SoundObject>())
            sound.Volume = volume;
    }

    void Fade(SceneObject holder, float duration)
    {
        if (holder.Children.Count > 0)
            Tweens.Value(this, 1, 0, duration, volume => SetVolume(holder, volume)).Completed = () => Clear(holder);
    }
}
