namespace Kelvarn.Battle;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Engine;
using Miravoll.Utility;

/// <summary>The noise of a fight. Many shots at once are heard as a few, or they would drown all else.</summary>
sealed class FireSounds : Component
{
    const double Gap = 0.16, OwnGap = 0.35;

    readonly AssetIdUtility loadedAssets = new();
    readonly Dictionary<string, double> lastPlayed = [];
    double last;

    public void Load(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
        {
            if (name.Length > 0 && lastPlayed.TryAdd(name, 0))
            {
                loadedAssets.Add(SFXAsset.GetSFXAudioData(name, data =>
                {
                    if (data is not null)
                        AudioSystem.Existing?.LoadSFX(name, data);
                }));
            }
        }
    }

    /// <summary>Something that happens seldom: it is heard in any case, and need not be loaded before.</summary>
    public void Call(string name)
    {
        if (name.Length == 0)
            return;
        loadedAssets.Add(SFXAsset.GetSFXAudioData(name, data =>
        {
            if (data is null || AudioSystem.Existing is not { } audio)
                return;
            audio.LoadSFX(name, data);
            audio.PlaySFX(name, true);
        }));
    }

    public void Play(string name)
    {
        var now = Stage.Current.Time.RealNow;
        if (now < last + Gap || !lastPlayed.TryGetValue(name, out var before) || now < before + OwnGap)
            return;
        lastPlayed[name] = last = now;
        AudioSystem.Existing?.PlaySFX(name, true);
    }

    protected override void Destroyed() => loadedAssets.UnLoadAssets();
}
