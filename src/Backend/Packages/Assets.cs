namespace Quorvel.App;

using System.Globalization;
using System.Text;
using Kelvarn;
using Kelvarn.Backend;
using Kelvarn.Content;
using Kelvarn.Systems;
using Quorvel.Transport;

/// <summary>
/// Keeps the content packages on this machine and in step with the service. Everything is called on the game's thread, and every
/// callback comes there once, with <see cref="Error.NONE"/> when all went well.
/// </summary>
/// <param name="dataFolder">Where the game keeps what outlives it.</param>
/// <param name="archive">The content that came with the program, if it isn't where the build puts it.</param>
public sealed partial class Assets(string dataFolder, string? archive = null) : IPackageStore
{
    const string Scheme = "https://";

    readonly PackageFiles files = new(Path.Combine(dataFolder, "quorvel_assets"));
    string origin = "";
    string delivery = "";
    string prefix = "";
    int port = 443;
    Manifest? master;

    /// <summary>
    /// The manifests that were brought up to date; a package may have hundreds of assets that are asked for one by one.
    /// </summary>
    readonly Dictionary<string, Manifest> lists = [];

    /// <summary>The store of the current game.</summary>
    public static Assets Instance => Kelvarn.Game.Current.Get<Assets>();

    /// <summary>Begins the names of packages that hold what only this platform can use.</summary>
    public static string PlatformPrefix { get; } = Utils.Convert.GetPlatformString().ToLowerInvariant();

    /// <summary>The folder of all packages.</summary>
    public string BasePath => files.Folder;

    /// <summary>Whether it is known which packages there are.</summary>
    public bool isInited => master is not null;

    public static string GetPlatformPackageName(string packageName) => $"{PlatformPrefix}-{packageName}";

    /// <summary>Asks the service where the content lies, then brings the list of packages up to date.</summary>
    /// <param name="gameID">Game, stage and build decide which content is meant.</param>
    public void Init(string gameID, string stageID, string clientBuild, ReqDel? del)
    {
        try
        {
            Directory.CreateDirectory(BasePath);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[Assets] {error.Message}");
            del?.Invoke(Error.DEVICE_UNABLE_TO_WRITE_DATA);
            return;
        }
        if (ServiceLocation.Current.Address is not { } service)
        {
            del?.Invoke(Error.NET_NO_CONN);
            return;
        }
        var begun = era;
        var place = $"/cms/host/{gameID}/{stageID}/{clientBuild}".ToLowerInvariant();
        Http.Get(Scheme + service.Host, service.Port, place, (reply, err) =>
        {
            if (err == Error.NONE)
                err = begun == era ? TakeHosts(Encoding.UTF8.GetString(reply!)) : Error.NET_DOWNLOAD_FAILED;
            if (err == Error.NONE)
                SyncMasterManifest(del);
            else
                del?.Invoke(err);
        });
    }

    /// <summary>Brings the list of packages up to date. When that fails, the one of before stays in use.</summary>
    public void SyncMasterManifest(ReqDel? del)
    {
        var begun = era;
        SyncManifest("MasterManifest", origin, PackageArchive.Master, 0, files.CleanMaster, (manifest, err) =>
        {
            if (begun != era)
                err = Error.NET_DOWNLOAD_FAILED;
            if (err == Error.NONE)
                master = manifest;
            del?.Invoke(err);
        });
    }

    /// <summary>Brings a package's list of assets up to date and removes what it no longer names.</summary>
    public void SyncPackageManifest(string packageName, bool platform, ReqDel? del)
    {
        if (Find("SyncPackageManifest", ref packageName, platform, del) is not { } id)
            return;
        lists.Remove(packageName);
        SyncManifest("PackageManifest", delivery, packageName, id, files.CleanPackage, (manifest, err) =>
        {
            if (manifest is not null)
                lists[packageName] = manifest;
            del?.Invoke(err);
        });
    }

    public void SyncPackageManifest(string packageName, ReqDel? del) => SyncPackageManifest(packageName, false, del);

    /// <summary>Brings one asset up to date with the package's list as it lies here.</summary>
    public void SyncPackageAsset(string packageName, string assetName, bool platform, ReqDel? del)
    {
        if (Find("SyncPackageAsset", ref packageName, platform, del) is not { } id)
            return;
        GetList(packageName, manifest =>
        {
            if (manifest is null)
            {
                Log.Error($"[SyncPackageAsset] ReadManifest Failed: {packageName}");
                del?.Invoke(Error.NET_INVALID_PACKAGE);
            }
            else if (manifest.Files?.GetValueOrDefault(assetName) is not { } file)
            {
                Log.Error($"[SyncPackageAsset] Asset Not Found: {packageName}, {assetName}");
                del?.Invoke(Error.NET_INVALID_PACKAGE_ASSET);
            }
            else
            {
                SyncAsset(packageName, id, assetName, file.Hash, err =>
                {
                    if (err != Error.NONE)
                        Log.Error($"[SyncPackageAsset] SyncAsset Failed: {packageName}, {assetName}");
                    del?.Invoke(err);
                });
            }
        });
    }

    public void SyncPackageAsset(string packageName, string assetName, ReqDel? del) =>
        SyncPackageAsset(packageName, assetName, false, del);

    /// <summary>Brings all assets up to date with the package's list as it lies here.</summary>
    /// <param name="progress">Told after each asset how many of how many are done, and how that one went.</param>
    public void SyncPackageAssets(string packageName, bool platform, ReqDel? del, ReqProgressDel? progress)
    {
        if (Find("SyncPackageAssets", ref packageName, platform, del) is not { } id)
            return;
        GetList(packageName, manifest =>
        {
            if (manifest?.Files is { } wanted)
            {
                SyncAll(packageName, id, wanted, del, progress);
                return;
            }
            Log.Error($"[SyncPackageAssets] ReadManifest Failed: {packageName}");
            del?.Invoke(Error.NET_INVALID_PACKAGE);
        });
    }

    public void SyncPackageAssets(string packageName, ReqDel? del, ReqProgressDel? progress) =>
        SyncPackageAssets(packageName, false, del, progress);

    /// <summary>Brings a whole package up to date.</summary>
    public void SyncPackageManifestAndAssets(string packageName, bool platform, ReqDel? del, ReqProgressDel? progress) =>
        SyncPackageManifest(packageName, platform, err =>
        {
            if (err == Error.NONE)
            {
                SyncPackageAssets(packageName, platform, assetsErr => End("SyncPackageAssets", assetsErr), progress);
                return;
            }
            End("SyncPackageManifest", err);

            void End(string step, Error result)
            {
                if (result != Error.NONE)
                    Log.Error($"[LoadPackage] {step} Failed: {packageName}, Error: {result.Name()}");
                del?.Invoke(result);
            }
        });

    public void SyncPackageManifestAndAssets(string packageName, ReqDel? del, ReqProgressDel? progress) =>
        SyncPackageManifestAndAssets(packageName, false, del, progress);

    /// <summary>
    /// Forgets which packages there are, until the next <see cref="Init"/>. The files stay; what waits fails, and what is on its
    /// way gets no second try.
    /// </summary>
    public void Release()
    {
        master = null;
        lists.Clear();
        era++;
        downloadQueue.Drop();
    }

    /// <summary>Deletes all content from this machine.</summary>
    public void Wipe()
    {
        lists.Clear();
        if (Directory.Exists(BasePath))
            Directory.Delete(BasePath, recursive: true);
        Directory.CreateDirectory(BasePath);
    }

    void GetList(string packageName, Action<Manifest?> del)
    {
        if (lists.TryGetValue(packageName, out var manifest))
            del(manifest);
        else
            ReadManifest(packageName, del);
    }

    /// <summary>
    /// Four fields with commas between them: who lists the packages, who delivers them, the port and the path there.
    /// </summary>
    Error TakeHosts(string reply)
    {
        if (reply == "failed")
            return Error.GAME_SERVER_UNAVAILABLE;
        if (reply.Split(',') is not [var lists, var delivers, var number, var path]
            || !ushort.TryParse(number, NumberStyles.None, CultureInfo.InvariantCulture, out var there)
            || !IsHost(lists) || !IsHost(delivers))
            return Error.NET_GENERIC;
        (origin, delivery, port, prefix) = (lists, delivers, there, path);
        return Error.NONE;

        static bool IsHost(string name) => Uri.CheckHostName(name) is UriHostNameType.Dns or UriHostNameType.IPv4;
    }

    /// <summary>
    /// The id under which the service has a package, whose name is made that of this platform if need be. When there is none, the
    /// caller has been told.
    /// </summary>
    long? Find(string step, ref string packageName, bool platform, ReqDel? del)
    {
        if (platform)
            packageName = GetPlatformPackageName(packageName);
        if (master is null)
            Log.Error($"[{step}] Master Manifest Not Found");
        else if (master.Pkgs?.TryGetValue(packageName, out var id) != true || files.ManifestOf(packageName) is null)
            Log.Error($"[{step}] Package Manifest Not Found: {packageName}");
        else
            return id;
        del?.Invoke(Error.NET_INVALID_PACKAGE);
        return null;
    }
}
