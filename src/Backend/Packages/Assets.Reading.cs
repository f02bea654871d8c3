namespace Quorvel.App;

using System.Runtime.InteropServices;
using Kelvarn;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;

// What others take out of the store.
public sealed partial class Assets
{
    /// <summary>Whether the asset's file is here. It may be an older one than the service has.</summary>
    public bool Exists(string packageName, string assetName, bool platform = false) =>
        File.Exists(files.Find(NameOf(packageName, platform), assetName));

    /// <summary>An asset's content; nothing when it can't be read. May be called from any thread.</summary>
    public Stream? ReadStream(string packageName, string assetName, bool platform = false) =>
        Read(packageName, assetName, platform) is { } content && MemoryMarshal.TryGetArray(content, out var bytes)
            ? new MemoryStream(bytes.Array!, bytes.Offset, bytes.Count, writable: false)
            : null;

    /// <summary>An asset that is a bundle, opened; nothing when it can't be. May be called from any thread.</summary>
    public Bundle? ReadAssetBundle(string packageName, string assetName, bool platform = false)
    {
        try
        {
            return Read(packageName, assetName, platform) is { } content ? Bundle.Open(assetName, content) : null;
        }
        catch (InvalidDataException error)
        {
            Log.Warning($"[Quorvel] {error.Message}");
            return null;
        }
    }

    /// <summary>The same beside the game; the answer comes in a later frame.</summary>
    public void ReadAssetBundle(string packageName, string assetName, bool platform, ReqResultsDel<Bundle> del) =>
        ThreadQueue.Instance.RunOftenAsync(() => ReadAssetBundle(packageName, assetName, platform), (_, bundle) =>
            del(bundle, bundle is null ? Error.NET_INVALID_PACKAGE_ASSET : Error.NONE));

    /// <summary>
    /// Puts the content that came with the program into the store, so that a first start needs no download.
    /// </summary>
    /// <param name="progress">Told after each file which part of the whole is done, up to 1.</param>
    public void CopyStreamingAsset(Action<float>? progress, ReqDel? del)
    {
        var copy = new StreamingAssetCopy(archive ?? PackageArchive.Shipped, files) { progress = progress, del = del };
        copy.Object.Name = "Streaming Assets Loader";
        copy.Object.IsPersistent = true;
        Stage.Current.Place(copy.Object);
    }

    Stream? IPackageStore.ReadStream(string packageName, string assetName, int platformFlag) =>
        ReadStream(packageName, assetName, platformFlag != 0);

    ReadOnlyMemory<byte>? Read(string packageName, string assetName, bool platform)
    {
        packageName = NameOf(packageName, platform);
        try
        {
            if (files.Read(packageName, assetName) is { } content)
                return content;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[Quorvel] {error.Message}");
        }
        Log.Info($"[Quorvel] Unable to load raw stream for package '{packageName}', asset '{assetName}'");
        return null;
    }

    static string NameOf(string packageName, bool platform) => platform ? GetPlatformPackageName(packageName) : packageName;
}
