namespace Kelvarn.Content;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Miravoll.Assets;
using Miravoll.Utility;

/// <summary>What can be done with a thing of any kind, by its key.</summary>
public static class KindLoading
{
    /// <summary>
    /// Loads a picture for an object on the screen, unless that shows it already: then nothing is loaded, and
    /// <see cref="AssetUtility.defaultAssetId"/> is the answer.
    /// </summary>
    /// <param name="uniqueId">The id of the object that will show it.</param>
    /// <param name="name">Which look of it; the usual one when this is none.</param>
    /// <param name="tellsWhenShown">Whether <paramref name="show"/> then gets nothing, or isn't called.</param>
    public static AssetId Show(
        this AssetKind kind, string key, int uniqueId, Action<Sprite?>? show, string? name = null, bool tellsWhenShown = false)
    {
        var shown = AssetSystem.Instance.AssetInventory;
        var (path, asset) = (kind.PathOf(key), name ?? kind.Name);
        var wanted = $"{path}/{asset}";
        if (key.Length == 0 ? !shown.Exists(uniqueId) : shown.Inspect(uniqueId) == wanted)
        {
            if (tellsWhenShown)
                show?.Invoke(null);
            return AssetUtility.defaultAssetId;
        }
        // An object that doesn't stand in the scene yet has no id of its own.
        if (uniqueId != 0)
            shown.Record(uniqueId, wanted);
        return AssetSystem.Instance.LoadAsset<Sprite>(path, asset, sprite =>
        {
            // It may be there at the next try.
            if (sprite is null && shown.Inspect(uniqueId) == wanted)
                shown.Remove(uniqueId);
            show?.Invoke(sprite);
        });
    }

    public static AssetId Load(this AssetKind kind, string key, Action<bool, Template?> completed, string? name = null) =>
        AssetSystem.Instance.LoadAsset(kind.PathOf(key), name ?? kind.Name, completed);

    /// <summary>All looks of it.</summary>
    public static IReadOnlyList<AssetId> LoadEach(
        this AssetKind kind, string key, Action<bool, IReadOnlyDictionary<string, Template?>> completed) =>
        AssetSystem.Instance.LoadSceneObjectRecipe(kind.PathOf(key), kind.Names, completed);

    public static AssetId Hear(this AssetKind kind, string key, Action<AudioData?> completeAction) =>
        AssetSystem.Instance.LoadAudio(kind.PathOf(key), kind.Name, completeAction);

    public static void Download(this AssetKind kind, string key, Action? completed) =>
        AssetSystem.Instance.DownloadAsset(kind.PathOf(key), completed);

    public static bool IsReady(this AssetKind kind, string key) => AssetSystem.Instance.IsAssetReady(kind.PathOf(key));
}
