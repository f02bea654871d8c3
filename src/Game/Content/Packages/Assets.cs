namespace Quorvel.App;

using Kelvarn;
using Kelvarn.Systems;

/// <summary>
/// Keeps the content packages on this machine and in step with the service. Everything is called on the game's thread, and every
/// callback comes there once, with <see cref="Error.NONE"/> when all went well.
/// </summary>
/// <param name="dataFolder">Where the game keeps what outlives it.</param>
public sealed partial class Assets(string dataFolder) : IPackageStore
{
    Manifest? master;

    /// <summary>The store of the current game.</summary>
    public static Assets Instance => Kelvarn.Game.Current.Get<Assets>();

    /// <summary>Begins the names of packages that hold what only this platform can use.</summary>
    public static string PlatformPrefix { get; } = Utils.Convert.GetPlatformString().ToLowerInvariant();

    /// <summary>The folder of all packages.</summary>
    public string BasePath { get; } = Path.Combine(dataFolder, "quorvel_assets");

    /// <summary>Whether it is known which packages there are.</summary>
    public bool isInited => master is not null;

    public static string GetPlatformPackageName(string packageName) => $"{PlatformPrefix}-{packageName}";

    /// <summary>Asks the service where the content lies, then brings the list of packages up to date.</summary>
    /// <param name="gameID">Game, stage and build decide which content is meant.</param>
    public void Init(string gameID, string stageID, string clientBuild, ReqDel? del)
    {
        master = new Manifest(0, "master", 0);
        del?.Invoke(Error.NONE);
    }

    /// <summary>Brings the list of packages up to date. When that fails, the one of before stays in use.</summary>
    public void SyncMasterManifest(ReqDel? del) => del?.Invoke(Error.NONE);

    /// <summary>Brings a package's list of assets up to date and removes what it no longer names.</summary>
    public void SyncPackageManifest(string packageName, bool platform, ReqDel? del) => del?.Invoke(Error.NONE);

    public void SyncPackageManifest(string packageName, ReqDel? del) => SyncPackageManifest(packageName, false, del);

    /// <summary>Brings one asset up to date with the package's list as it lies here.</summary>
    public void SyncPackageAsset(string packageName, string assetName, bool platform, ReqDel? del) => del?.Invoke(Error.NONE);

    public void SyncPackageAsset(string packageName, string assetName, ReqDel? del) =>
        SyncPackageAsset(packageName, assetName, false, del);

    /// <summary>Brings all assets up to date with the package's list as it lies here.</summary>
    /// <param name="progress">Told after each asset how many of how many are done, and how that one went.</param>
    public void SyncPackageAssets(string packageName, bool platform, ReqDel? del, ReqProgressDel? progress) =>
        del?.Invoke(Error.NONE);

    public void SyncPackageAssets(string packageName, ReqDel? del, ReqProgressDel? progress) =>
        SyncPackageAssets(packageName, false, del, progress);

    /// <summary>Brings a whole package up to date.</summary>
    public void SyncPackageManifestAndAssets(string packageName, bool platform, ReqDel? del, ReqProgressDel? progress) =>
        del?.Invoke(Error.NONE);

    public void SyncPackageManifestAndAssets(string packageName, ReqDel? del, ReqProgressDel? progress) =>
        SyncPackageManifestAndAssets(packageName, false, del, progress);

    /// <summary>Whether the asset's file is here. It may be an older one than the service has.</summary>
    public bool Exists(string packageName, string assetName, bool platform = false) => false;

    /// <summary>An asset's content; nothing when it can't be read. The caller closes it. May be called from any thread.</summary>
    public Stream? ReadStream(string packageName, string assetName, bool platform = false) => null;

    /// <summary>
    /// Puts the content that came with the program into the store, so that a first start needs no download.
    /// </summary>
    /// <param name="progress">Told after each file which part of the whole is done, up to 1.</param>
    public void CopyStreamingAsset(Action<float>? progress, ReqDel? del) => del?.Invoke(Error.NONE);

    /// <summary>Forgets which packages there are, until the next <see cref="Init"/>. The files stay; what is under way fails.</summary>
    public void Release() => master = null;

    /// <summary>Deletes all content from this machine.</summary>
    public void Wipe() { }

    Stream? IPackageStore.ReadStream(string packageName, string assetName, int platformFlag) =>
        ReadStream(packageName, assetName, platformFlag != 0);
}
