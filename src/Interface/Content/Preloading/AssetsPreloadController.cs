namespace Kelvarn.Content;

using Kelv.Systems;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>Holds back the curtain of a scene until all that it needs from its first moment on is in memory.</summary>
public abstract class AssetsPreloadController : SceneItem
{
    readonly AssetIdUtility loadedAssets = new();
    int current;
    int total;

    protected AssetsPreloadController() => preload = Object.Add(new Preload());

    /// <summary>What to load, in this order.</summary>
    protected abstract IEnumerable<LoadGroup> Groups { get; }

    /// <summary>Sounds that can be played by name from then on.</summary>
    protected static LoadGroup Sounds(IEnumerable<string> names) => new("SFX", [.. names], (name, loaded) =>
    [
        SFXAsset.GetSFXAudioData(name, data =>
        {
            if (data is not null)
                AudioSystem.Existing?.LoadSFX(name, data);
            loaded();
        }),
    ]);

    protected static LoadGroup Music(string name) => new("BGM", [name], (_, loaded) =>
    [
        BGMAsset.GetBGMAudioData(name, data =>
        {
            if (data is not null)
                AudioSystem.Existing?.LoadBGM(name, data);
            loaded();
        }),
    ]);

    /// <param name="progress">
    /// Told after each thing, whether it came or not: what it was, how many are there, and of how many.
    /// </param>
    protected void StartLoading(Action<string, int, int> progress, Action completed)
    {
        LoadGroup[] groups = [.. Groups];
        // The first may arrive while others are still being asked for.
        total = groups.Sum(group => group.Names.Count);
        foreach (var group in groups)
        {
            foreach (var name in group.Names)
            {
                loadedAssets.AddRange(group.Load(name, () =>
                {
                    progress($"[{group.Title}] {name}", ++current, total);
                    if (current >= total)
                        completed();
                }));
            }
        }
    }

    protected override void Started() => StartLoading((_, _, _) => { }, CompletePreload);

    protected override void Destroyed() => loadedAssets.UnLoadAssets();

    /// <param name="Title">What progress calls them.</param>
    /// <param name="Load">Begins to load one of them, and tells once when that has ended.</param>
    protected sealed record LoadGroup(string Title, IReadOnlyList<string> Names, Func<string, Action, IReadOnlyList<AssetId>> Load);
}
