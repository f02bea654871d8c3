namespace Kelvarn.Battle;

using System.Runtime.InteropServices;
using Kelv.Systems;
using Kelvarn.Engine;

/// <summary>
/// The noise of a fight. Many shots at once are heard as a few, or they would drown all else; what goes on without a pause is one
/// sound for all who make it.
/// </summary>
sealed class FireSounds : Component, ILateUpdated
{
    const double Gap = 0.16, OwnGap = 0.35;

    /// <summary>How loud one of them is, of as many as are counted at most.</summary>
    const float Alone = 0.55f;

    const int MostCounted = 4;

    /// <summary>How eagerly a noise follows those who make it.</summary>
    const float Haste = 5;

    readonly Dictionary<string, double> lastPlayed = [];
    readonly List<Noise> noises = [];
    double last;

    /// <summary>Something that happens seldom: it is heard in any case.</summary>
    public void Call(string name)
    {
        if (name.Length > 0)
            AudioSystem.Existing?.PlaySFX(name, true);
    }

    public void Play(string name)
    {
        var now = Stage.Current.Time.RealNow;
        if (now < last + Gap || now < lastPlayed.GetValueOrDefault(name) + OwnGap)
            return;
        lastPlayed[name] = last = now;
        Call(name);
    }

    /// <summary>Somebody makes a noise all through this frame.</summary>
    public void Hum(string name)
    {
        if (name.Length == 0)
            return;
        foreach (ref var noise in CollectionsMarshal.AsSpan(noises))
        {
            if (noise.Name == name)
            {
                noise.Makers++;
                return;
            }
        }
        noises.Add(new Noise { Name = name, Makers = 1 });
    }

    public void LateUpdate()
    {
        var share = MathF.Min(1, Stage.Current.Time.RealDelta * Haste);
        foreach (ref var noise in CollectionsMarshal.AsSpan(noises))
        {
            var wanted = noise.Makers == 0 ? 0 : Alone + (1 - Alone) * (Math.Min(noise.Makers, MostCounted) - 1) / (MostCounted - 1);
            noise.Makers = 0;
            noise.Loudness += (wanted - noise.Loudness) * share;
            if (noise.Loudness > 0.02f)
            {
                if (noise.Voice is null && !noise.IsMissing)
                    noise.IsMissing = (noise.Voice = AudioSystem.Existing?.PlayLoop(noise.Name)) is null;
                noise.Voice?.Volume = noise.Loudness;
            }
            else if (noise.Voice is { } voice)
            {
                Audio.Current.Stop(voice);
                noise.Voice = null;
            }
        }
    }

    protected override void Destroyed()
    {
        foreach (var noise in noises)
        {
            if (noise.Voice is { } voice)
                Audio.Current.Stop(voice);
        }
    }

    struct Noise
    {
        public string Name;
        public int Makers;
        public float Loudness;
        public bool IsMissing;
        public Voice? Voice;
    }
}
