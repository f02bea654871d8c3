namespace Quorvel.App.Asset;

using Kelvarn.Content;

/// <summary>Brings all files of a manifest into any folder, beside the store of packages.</summary>
public sealed class Downloader
{
    readonly List<Bundle> running = [];

    /// <summary>What is on its way.</summary>
    public static IReadOnlyList<Bundle> active => Own.running;

    static Downloader Own => Kelvarn.Game.Current.GetOrCreate<Downloader>();

    /// <summary>Fetches what isn't there yet, or not as the manifest has it.</summary>
    /// <param name="proto">Goes before the host: "https://".</param>
    /// <param name="url">Where the packages lie on the host.</param>
    public static void Get(string proto, string host, int port, string url, string folder, Manifest manifest, ReqDel? callback)
    {
        List<Record> files = [];
        foreach (var (name, file) in manifest.Files ?? new Dictionary<string, AssetFile>())
        {
            if (PackageFiles.Below(Path.GetFullPath(folder), name) is not { } path)
            {
                Kelvarn.Log.Error($"[Downloader] \"{name}\" of {manifest.Name} leads out of its folder");
                callback?.Invoke(Error.NET_INVALID_PACKAGE_ASSET);
                return;
            }
            files.Add(new Record(Assets.PlaceOf(url, manifest.Id, name), path, file.Hash));
        }
        ThreadQueue.Instance.RunFuncAsync(() => files.FindAll(file => !file.IsHere()), (isLookedUp, missing) =>
        {
            if (!isLookedUp)
            {
                callback?.Invoke(Error.NET_DOWNLOAD_FAILED);
                return;
            }
            var bundle = new Bundle { proto = proto, host = host, port = port };
            bundle.source.AddRange(missing!);
            Own.running.Add(bundle);
            bundle.Download(err =>
            {
                Own.running.Remove(bundle);
                callback?.Invoke(err);
            });
        });
    }

    /// <summary>Whether a stored file is whole and has this content.</summary>
    public static bool VerifyFileHash(string file, string hash)
    {
        try
        {
            using var stream = File.OpenRead(file);
            return StoredFile.IsIntact(stream, hash);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }
}
