namespace Quorvel.App;

using System.Globalization;
using Kelvarn;
using Kelvarn.Content;
using Quorvel.Transport;

// How a single file is brought up to date: look at what is here, fetch, check what came, and try again a few times.
public sealed partial class Assets
{
    const int Tries = 4;

    /// <summary>Whoever wants a file that is being fetched waits for that, and then mostly finds it there.</summary>
    readonly Dictionary<string, Queue<Action>> turns = [];

    /// <summary>Counted up by each <see cref="Release"/>: what was begun before it must not go on.</summary>
    int era;

    /// <summary>Reads a package's manifest as it lies here; nothing when it is missing or broken.</summary>
    public void ReadManifest(string packageName, Action<Manifest?> del) =>
        ThreadQueue.Instance.RunOftenAsync(() => files.ReadManifest(packageName), (_, manifest) => del(manifest));

    static void InBackground(Func<bool> work, Action<bool> done) =>
        ThreadQueue.Instance.RunOftenAsync(work, (success, value) => done(success && value));

    /// <summary>Brings a manifest up to date, reads it, and cleans up after it.</summary>
    void SyncManifest(
        string kind, string host, string package, long id, Action<Manifest> clean, Action<Manifest?, Error> done)
    {
        FetchManifest(host, package, id, err =>
        {
            if (err != Error.NONE)
            {
                Log.Error($"[Sync{kind}] SyncManifest Failed: {package}, Error: {err.Name()}");
                done(null, err);
                return;
            }
            ReadManifest(package, manifest =>
            {
                // A manifest cleans its own package, no other one.
                if (manifest is null || manifest.Name != package)
                {
                    Log.Error($"[Sync{kind}] ReadManifest Failed: {package}");
                    done(null, Error.NET_INVALID_PACKAGE);
                    return;
                }
                InBackground(Clean, isClean =>
                {
                    if (!isClean)
                        Log.Error($"[Sync{kind}] Clean{kind} Failed: {package}");
                    done(manifest, isClean ? Error.NONE : Error.NET_INVALID_PACKAGE);
                });

                bool Clean()
                {
                    clean(manifest);
                    return true;
                }
            });
        });
    }

    void FetchManifest(string host, string package, long id, ReqDel done)
    {
        var (file, place) = (files.ManifestOf(package)!, PlaceOf(prefix, id, "manifest.thrift"));
        Try(file, $"[SyncManifest] Package Name: {package}, Out of Retries", done, tried =>
            Http.Info(Scheme + host, port, place, (header, err) =>
            {
                if (err != Error.NONE)
                {
                    tried(false);
                    return;
                }
                var tag = header!["etag"].Replace("\"", "");
                InBackground(() => files.IsCurrent(package, tag), isCurrent =>
                {
                    if (isCurrent)
                        tried(true);
                    else
                        DownloadAsset(host, place, file, Check);
                });

                void Check(Error result)
                {
                    if (result == Error.NONE)
                        InBackground(() => files.Accept(package, tag), tried);
                    else
                        tried(false);
                }
            }));
    }

    void SyncAsset(string package, long id, string asset, string hash, ReqDel done)
    {
        if (files.Find(package, asset) is not { } file || !PackageFiles.IsHash(hash))
        {
            done(Error.NET_INVALID_PACKAGE_ASSET);
            return;
        }
        Try(file, $"[SyncAsset] Package Name: {package}, Asset Nane: {asset}, Out of Retries", done, tried =>
        {
            if (files.IsCurrent(package, asset, hash))
            {
                tried(true);
                return;
            }
            DownloadAsset(PlaceOf(prefix, id, asset), file, err =>
            {
                if (err == Error.NONE)
                    InBackground(() => files.Accept(package, asset, hash), tried);
                else
                    tried(false);
            });
        });
    }

    void SyncAll(string package, long id, IReadOnlyDictionary<string, AssetFile> wanted, ReqDel? del, ReqProgressDel? progress)
    {
        if (wanted.Count == 0)
        {
            Log.Warning($"[SyncPackageAssets] Succeeded With No Assets {package}");
            progress?.Invoke(0, 0, Error.NONE);
            del?.Invoke(Error.NONE);
            return;
        }
        var (done, result) = (0, Error.NONE);
        foreach (var (asset, file) in wanted)
        {
            SyncAsset(package, id, asset, file.Hash, err =>
            {
                if (err != Error.NONE)
                {
                    Log.Error($"[SyncPackageAssets] SyncAsset Failed: {asset}");
                    result = Error.NET_DOWNLOAD_FAILED;
                }
                done++;
                progress?.Invoke(done, wanted.Count, err);
                if (done == wanted.Count)
                    del?.Invoke(result);
            });
        }
    }

    /// <summary>Where a package's file lies on its host.</summary>
    internal static string PlaceOf(string prefix, long id, string file) => string.Create(
        CultureInfo.InvariantCulture, $"{prefix}/{id}/{string.Join('/', file.Split('/').Select(Uri.EscapeDataString))}");

    /// <summary>Makes a few attempts at a file, while nobody else has to do with it.</summary>
    void Try(string file, string outOfRetries, ReqDel done, Action<Action<bool>> attempt)
    {
        var (begun, left) = (era, Tries);
        if (turns.TryGetValue(file, out var waiting))
        {
            waiting.Enqueue(Next);
            return;
        }
        turns[file] = [];
        Next();

        void Next()
        {
            if (begun != era)
            {
                End(Error.NET_DOWNLOAD_FAILED);
            }
            else if (left-- == 0)
            {
                Log.Error(outOfRetries);
                End(Error.NET_DOWNLOAD_FAILED);
            }
            else
            {
                attempt(isDone =>
                {
                    if (isDone)
                        End(Error.NONE);
                    else
                        Next();
                });
            }
        }

        void End(Error err)
        {
            if (turns[file].TryDequeue(out var next))
                ThreadQueue.Instance.QueueOnMainThread(next);
            else
                turns.Remove(file);
            done(err);
        }
    }
}
