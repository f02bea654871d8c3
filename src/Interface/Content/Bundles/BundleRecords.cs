namespace Miravoll.Assets;

using Kelvarn.Definitions;
using Kelvarn.Engine;

/// <summary>Where a path's art lies, for tools that pack by other rules than the game loads by.</summary>
public readonly record struct CMSPackageInfo(
    string AssetPath, string PackageName, string BundleName, bool PlatformBased, bool AutoDispose)
{
    public const char NameDelimiter = '-';
    public const string SHARED_FOLDER_NAME = "shared";

    /// <summary>A package takes two parts of the path, a bundle a third; what the path is too short for is empty.</summary>
    public static CMSPackageInfo GetPackageInfoFromAssetPath(string path, bool platformBased, bool autoDispose)
    {
        var parts = path.ToLowerInvariant().Replace('_', NameDelimiter).Split('/');
        var package = parts.Length >= 2 ? $"{parts[0]}{NameDelimiter}{parts[1]}" : "";
        return new(path, package, parts.Length >= 3 ? $"{package}{NameDelimiter}{parts[2]}" : "", platformBased, autoDispose);
    }
}

public sealed record CmsAssetBundleLoadRequest(
    string PackageName, string BundleName, bool Platform, bool Unmanaged, bool IsDependency, Action<Bundle?> OnComplete);

public sealed record AssetBundleCache(
    Bundle AssetBundle, IReadOnlyList<AssetBundlePackageInfo> Dependencies, bool Ready, bool Unmanaged);

/// <summary>A bundle that a build can ask for at its start.</summary>
public sealed record StartupAssetRequestInfo(string bundleName, string packageName);

public sealed record StartupAssetRequestInfoContainer(params IReadOnlyList<StartupAssetRequestInfo> items);
