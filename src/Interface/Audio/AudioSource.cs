namespace Kelvarn.Shell;

using Kelvarn.Content;
using Kelvarn.Engine;

/// <summary>One sound of the game by name. It plays one of its clips, and any others once over that.</summary>
public sealed class AudioSource(AudioData data, string group)
{
    readonly List<Voice> others = [];
    Voice? voice;
    bool isPaused;

    public AudioData Data => data;

    public bool Loops => data.Loops;

    public Sound Clip { get; private set; } = data.AudioClips[0];

    public bool IsPlaying => (voice is { IsPlaying: true } && !isPaused) || others.Exists(other => other.IsPlaying);

    /// <summary>Seconds of the clip that are left.</summary>
    public float TimeLeft => voice is { IsPlaying: true } ? Clip.Length - voice.Time : 0;

    public float Volume
    {
        get;
        set
        {
            field = value;
            if (!isPaused)
                voice?.Volume = value;
        }
    } = 1;

    /// <summary>Goes on where it was paused, unless the clip is another one.</summary>
    public void Play(Sound clip)
    {
        if (voice is { IsPlaying: true } && isPaused && clip == Clip)
        {
            (isPaused, voice.Pitch, voice.Volume) = (false, 1, Volume);
            return;
        }
        StopClip();
        Clip = clip;
        voice = Audio.Current.Play(clip, group, Volume, loops: Loops);
    }

    public void PlayOnce(Sound clip)
    {
        others.RemoveAll(other => !other.IsPlaying);
        others.Add(Audio.Current.Play(clip, group, Volume));
    }

    public void Pause()
    {
        if (voice is { IsPlaying: true })
            (isPaused, voice.Pitch, voice.Volume) = (true, 0, 0);
    }

    public void Stop()
    {
        StopClip();
        others.ForEach(other => Audio.Current.Stop(other));
        others.Clear();
    }

    void StopClip()
    {
        if (voice is not null)
            Audio.Current.Stop(voice);
        (voice, isPaused) = (null, false);
    }
}
