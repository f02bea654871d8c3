/*
 * Keeps the voices the game has started and works out their time, fades and ends itself, without
 * asking the speaker. Play hands a sound to the window's speaker and keeps the number it returns,
 * by which Step and Stop address it later. Volume, fade level, group and Master are multiplied, so
 * turning a group reaches its voices at the next Step, which tells the speaker only what has
 * changed.
 */
namespace Kelvarn.Engine;

/// <summary>Sounds that are turned up and down together. Volume is in decibels: 0 is as recorded, -80 silent.</summary>
public sealed class SoundGroup(string name)
{
    public const float Silence = -80;

    public string Name { get; } = name;

    public float Decibels { get; set; }

    public bool IsMuted { get; set; }

    /// <summary>
    /// Twenty decibels are a factor of ten: -20 gives 0.1. At -80 the power would still be 0.0001,
    /// so silence is set to 0 outright.
    /// </summary>
    internal float Factor => IsMuted || Decibels <= Silence ? 0 : MathF.Pow(10, Decibels / 20);
}

/// <summary>A sound while it plays.</summary>
public sealed class Voice
{
    internal Voice(Sound sound, SoundGroup group, float volume, float pitch, bool loops) =>
        (Sound, Group, Volume, Pitch, Loops) = (sound, group, volume, pitch, loops);

    public Sound Sound { get; }

    public SoundGroup Group { get; }

    public float Volume { get; set; }

    public float Pitch { get; set; }

    public bool Loops { get; }

    public bool IsPlaying { get; internal set; } = true;

    /// <summary>Seconds played, counted by the game: an end never waits for a loudspeaker.</summary>
    public float Time { get; internal set; }

    /// <summary>Called once when it has played to its end; not when it was stopped.</summary>
    public Action? Ended { get; set; }

    internal int Number { get; set; }

    internal (float Volume, float Pitch) Told { get; set; }

    internal float FadeTo { get; set; } = 1;

    internal float FadeLevel { get; set; } = 1;

    internal float FadeSpeed { get; set; }
}

/// <summary>What the game lets the player hear.</summary>
public sealed class Audio
{
    /// <summary>The group of sounds for which no other is named.</summary>
    public const string Effects = "SFX";

    const int MostVoices = 32;

    readonly Stage stage = Stage.Current;
    readonly List<Voice> voices = [];
    readonly Dictionary<string, SoundGroup> groups = [];

    public Audio() => stage.OnEach(Phase.LateUpdates, Step);

    public static Audio Current => Game.Current.GetOrCreate<Audio>();

    public SoundGroup Master { get; } = new("Master");

    public SoundGroup Group(string name)
    {
        if (!groups.TryGetValue(name, out var group))
            groups[name] = group = new SoundGroup(name);
        return group;
    }

    public Voice Play(
        Sound sound, string group = Effects, float volume = 1, float pitch = 1, bool loops = false, float fadeIn = 0)
    {
        // New voices go to the end of the list, so the first without a loop is the oldest such.
        // When all of them loop, none gives way and the list grows past the limit.
        if (voices.Count >= MostVoices && voices.Find(each => !each.Loops) is { } oldest)
            Stop(oldest);
        var voice = new Voice(sound, Group(group), volume, pitch, loops);
        if (fadeIn > 0)
            (voice.FadeLevel, voice.FadeSpeed) = (0, 1 / fadeIn);
        voice.Told = Loudness(voice);
        voice.Number = stage.Window.Speaker.Play(sound, voice.Told.Volume, voice.Told.Pitch, loops);
        voices.Add(voice);
        return voice;
    }

    public void Stop(Voice voice, float fadeOut = 0)
    {
        if (!voice.IsPlaying)
            return;
        // The voice stays in the list, with IsPlaying true, until Step finds its level at 0. The
        // speed is that of a fade from full level: from 0.5, a fadeOut of 2 seconds takes one.
        if (fadeOut > 0)
        {
            (voice.FadeTo, voice.FadeSpeed) = (0, 1 / fadeOut);
            return;
        }
        voice.IsPlaying = false;
        voices.Remove(voice);
        stage.Window.Speaker.Stop(voice.Number);
    }

    void Step()
    {
        // The end of one may stop others.
        for (var i = voices.Count - 1; i >= 0; i = Math.Min(i, voices.Count) - 1)
        {
            var voice = voices[i];
            // A higher pitch uses up the sound faster: at 2, one of 3 seconds ends after 1.5.
            voice.Time += stage.Time.RealDelta * voice.Pitch;
            var change = stage.Time.RealDelta * voice.FadeSpeed;
            // The clamp keeps the level from overshooting, so it lands on exactly 0, which the
            // next comparison needs.
            voice.FadeLevel += Math.Clamp(voice.FadeTo - voice.FadeLevel, -change, change);
            if (voice.FadeTo == 0 && voice.FadeLevel == 0)
            {
                Stop(voice);
            }
            else if (!voice.Loops && voice.Time >= voice.Sound.Length)
            {
                // Comes before Ended, so that the callback finds IsPlaying false and the voice's
                // place in the list free for another sound.
                Stop(voice);
                voice.Ended?.Invoke();
            }
            else if (Loudness(voice) is var loudness && loudness != voice.Told)
            {
                voice.Told = loudness;
                stage.Window.Speaker.Change(voice.Number, loudness.Volume, loudness.Pitch);
            }
        }
    }

    (float Volume, float Pitch) Loudness(Voice voice) =>
        (voice.Volume * voice.FadeLevel * voice.Group.Factor * Master.Factor, voice.Pitch);
}
