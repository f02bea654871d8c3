namespace XKUtility;

using System.Globalization;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using XKCore;

/// <summary>Where things of one kind lie, and what each calls the look that is meant.</summary>
public readonly record struct AssetPath(string Folder, string AssetName)
{
    public static AssetPath GetAssetPath(string folder, string assetName) => new(folder, assetName);

    public static string GetMilestoneRankKey(int milestone) =>
        string.Create(CultureInfo.InvariantCulture, $"Milestone_Rank_{milestone}");

    public override string ToString() => $"{Folder} => {AssetName}";
}

/// <summary>Loads things by their kind and their key.</summary>
public static class AssetUtility
{
    public const char AssetPathSeparatorChar = '/';

    static AssetSystem Assets => AssetSystem.Instance ?? throw new InvalidOperationException("There is no asset system.");

    public static void LoadAsset<T>(AssetPath path, string assetKey, Action<T?>? callback) where T : class =>
        Assets.LoadAsset(PlaceOf(path, assetKey), path.AssetName, callback);

    public static void LoadModel(AssetPath path, string assetKey, Action<Template?>? callback) =>
        LoadAsset(path, assetKey, callback);

    /// <summary>Where the model is missing comes what the game has for that.</summary>
    public static void LoadModelOrDefault(AssetPath path, string assetKey, Action<Template?>? callback) =>
        LoadModel(path, assetKey, model => callback?.Invoke(model ?? Assets.LoadFallbackAsset()));

    /// <summary>One movement of a thing, which lies in a file of its own.</summary>
    public static void LoadAnimationClip(
        AssetPath path, string assetKey, string animationType, Action<MotionClip?>? callback) =>
        Assets.LoadAsset<Model>(
            PlaceOf(path, assetKey), $"{assetKey}_{animationType}", file => callback?.Invoke(file?.Clips.FirstOrDefault()));

    public static bool IsAssetReady(AssetPath path, string assetKey) => Assets.IsAssetReady(PlaceOf(path, assetKey));

    /// <summary>The bundles that have any of the options.</summary>
    public static IReadOnlyList<AssetBundleMeta> GetMetaWithOptions(
        XkAssetsManifest? manifest, BundleExportOptions bundleOptions) =>
        Miravoll.Utility.AssetUtility.GetMetaWithOptions(manifest, bundleOptions);

    static string PlaceOf(AssetPath path, string assetKey) => $"{path.Folder}{AssetPathSeparatorChar}{assetKey}";
}
