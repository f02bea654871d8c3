namespace Miravoll.Assets;

using System.Text.Json;
using Kelvarn;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Quorvel;

/// <summary>What those who asked for a bundle need of it.</summary>
public enum CMSIntentState
{
    /// <summary>That it is on this machine.</summary>
    Download,

    /// <summary>That it is open.</summary>
    Load,
}

/// <summary>One file with art, and how far it has come.</summary>
public sealed class CMSBundle(CMSLoader loader, CMSPackage package, string bundleName)
{
    readonly List<AssetBundlePackageInfo> dependencies = [];
    Bundle? assetBundle;
    int reading;

    public AssetBundlePackageInfo BundleData { get; } = new(bundleName, package.PackageName);

    /// <summary>What has to be open too, before anything in here is of use.</summary>
    public IReadOnlyList<AssetBundlePackageInfo> DependencyBundleDatas => dependencies;

    public CMSIntentState Intent { get; private set; }

    public CMSLoadState State { get; private set; }

    /// <summary>How many loads were asked for and not taken back.</summary>
    public int ReferenceCount { get; private set; }

    public bool HasErrors { get; private set; }

    /// <summary>How its last download ended.</summary>
    public Error DownloadResult { get; private set; }

    public void Reference() => ReferenceCount++;

    public void Dereference() => ReferenceCount = Math.Max(ReferenceCount - 1, 0);

    public void SetIntent(CMSIntentState intent) => Intent = (CMSIntentState)Math.Max((int)Intent, (int)intent);

    public void Download(Action<Error>? completed = null)
    {
        State = CMSLoadState.Downloading;
        Quorvel.App.Assets.Instance.SyncPackageAsset(package.PackageName, bundleName, true, error =>
        {
            DownloadResult = error;
            HasErrors |= error != Error.NONE;
            State = CMSLoadState.Downloaded;
            completed?.Invoke(error);
        });
    }

    public void Load(Action<Error>? completed = null) => Load(completed, mayFetchAnew: true);

    void Load(Action<Error>? completed, bool mayFetchAnew)
    {
        State = CMSLoadState.Loading;
        Quorvel.App.Assets.Instance.ReadAssetBundle(package.PackageName, bundleName, true, (opened, error) =>
        {
            // It came well, but broke on the disk since then and was thrown away.
            if (mayFetchAnew && opened is null && DownloadResult == Error.NONE && !IsHere)
            {
                Download(_ => Load(completed, mayFetchAnew: false));
                return;
            }
            if (error != Error.NONE)
            {
                End();
                return;
            }
            assetBundle = opened;
            LoadAsset<string>(KelvAssetsManifest.NameInBundle, text =>
            {
                if (!TakeDependencies(text))
                    error = Error.INVALID_DATA;
                End();
            });

            void End()
            {
                HasErrors |= error != Error.NONE;
                State = CMSLoadState.Loaded;
                completed?.Invoke(error);
            }
        });
    }

    public void LoadDeps()
    {
        State = CMSLoadState.LoadingDeps;
        var missing = dependencies.Count;
        if (missing == 0)
            State = CMSLoadState.LoadedDeps;
        foreach (var needed in dependencies)
        {
            loader.LoadAssetAsync(needed.PackageName, needed.BundleName, () =>
            {
                if (--missing == 0)
                    State = CMSLoadState.LoadedDeps;
            });
        }
    }

    /// <summary>One thing out of it; nothing when it isn't there, is broken or something else.</summary>
    public void LoadAsset<T>(string assetName, Action<T?>? callback) where T : class
    {
        if (assetBundle is null)
        {
            callback?.Invoke(null);
            return;
        }
        reading++;
        Kelvarn.Engine.Assets.Current.Load<T>(assetBundle, assetName, asset =>
        {
            reading--;
            callback?.Invoke(asset);
        });
    }

    /// <summary>Closes it; the file stays. False while something is being read out of it.</summary>
    public bool Unload() => Close(CMSLoadState.Downloaded);

    /// <summary>Closes it; at the next use it is brought up to date. False while something is being read out of it.</summary>
    public bool Refresh()
    {
        if (!Close(CMSLoadState.Unloaded))
            return false;
        dependencies.Clear();
        return true;
    }

    internal CMSPackage Package => package;

    /// <summary>Who waits for it.</summary>
    internal Queue<Action> Line { get; } = [];

    /// <summary>Whether the loader moves it on; it does until its line is served.</summary>
    internal bool HasLine { get; set; }

    /// <summary>Whether it has come as far as those need who asked for it.</summary>
    internal bool IsReady => State == (Intent == CMSIntentState.Load ? CMSLoadState.LoadedDeps : CMSLoadState.Downloaded);

    /// <summary>Whether it is open and lacks nothing that it needs.</summary>
    bool IsWhole => assetBundle is not null && !LacksSomething;

    bool IsHere => Quorvel.App.Assets.Instance.Exists(package.PackageName, bundleName, platform: true);

    bool LacksSomething =>
        State == CMSLoadState.LoadedDeps && dependencies.Exists(needed => loader.Find(needed.BundleName) is { IsWhole: false });

    /// <summary>What failed before gets another chance now that somebody asks anew.</summary>
    internal void TryAgain()
    {
        if (HasErrors && assetBundle is null)
        {
            (State, HasErrors) = (CMSLoadState.Unloaded, false);
            if (package.HasErrors)
                package.Refresh();
        }
        else if (LacksSomething)
        {
            State = CMSLoadState.Loaded;
        }
    }

    bool Close(CMSLoadState state)
    {
        if (reading > 0)
            return false;
        assetBundle?.Dispose();
        (assetBundle, HasErrors, State) = (null, false, state);
        return true;
    }

    /// <summary>Only the first entry tells about this bundle.</summary>
    bool TakeDependencies(string? text)
    {
        try
        {
            if (text is null || JsonSerializer.Deserialize<KelvAssetsManifest>(text) is not { } manifest)
                return false;
            dependencies.AddRange(manifest.AssetBundlesMeta?.FirstOrDefault()?.BundleDependencies ?? []);
            return true;
        }
        catch (JsonException error)
        {
            Log.Error($"[CMSBundle] {bundleName} doesn't say what it needs", error);
            return false;
        }
    }
}
