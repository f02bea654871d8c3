namespace Miravoll.Assets;

using Kelvarn;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Quorvel;

/// <summary>
/// Loads art out of bundles that the service delivers. Whoever asks for something is put in the line of its bundle; each frame
/// moves every bundle with a line on by a step, and serves the line when the bundle is ready.
/// </summary>
public partial class CMSLoader : Component, IAssetLoader, IUpdated
{
    readonly OrderedDictionary<string, CMSPackage> cmsPackages = new(StringComparer.OrdinalIgnoreCase);
    readonly OrderedDictionary<string, CMSBundle> cmsBundles = new(StringComparer.OrdinalIgnoreCase);
    readonly List<CMSBundle> waiting = [];
    readonly Queue<CMSBundle> due = [];
    readonly Dictionary<AssetId, CMSBundle> bundlesByAssetID = [];

    public void DownloadAssetAsync(string packageName, string bundleName, Action? callback) =>
        Enqueue(GetOrCreateCMSBundle(packageName, bundleName), callback);

    public void DownloadAssetAsync(string path, Action? callback) =>
        DownloadAssetAsync(BundleNames.PackageOf(path), BundleNames.BundleOf(path), callback);

    public bool IsAssetReady(string path) =>
        GetOrCreateCMSBundle(path) is { State: > CMSLoadState.Downloading, DownloadResult: Error.NONE };

    public AssetId LoadAssetAsync<T>(string path, string assetName, Action<T?>? callback) where T : class
    {
        var bundle = GetOrCreateCMSBundle(path);
        return Load(bundle, () => bundle.LoadAsset(assetName, callback));
    }

    /// <summary>Opens a bundle, for the sake of others that need it.</summary>
    public AssetId LoadAssetAsync(string packageName, string bundleName, Action? callback) =>
        Load(GetOrCreateCMSBundle(packageName, bundleName), callback);

    public void UnLoadAsset(AssetId assetId)
    {
        if (bundlesByAssetID.Remove(assetId, out var bundle))
            bundle.Dereference();
    }

    public void UnloadAssets()
    {
        foreach (var name in cmsBundles.Keys)
            UnloadAsset(name);
    }

    /// <summary>Closes a bundle that nobody uses. False when it is in use, or not open.</summary>
    public bool UnloadAsset(string bundleName) =>
        cmsBundles.GetValueOrDefault(bundleName) is { State: CMSLoadState.LoadedDeps, ReferenceCount: 0 } bundle
        && bundle.Unload();

    public void RefreshAssets()
    {
        foreach (var name in cmsPackages.Keys)
            RefreshCMSPackage(name);
        foreach (var name in cmsBundles.Keys)
            RefreshCMSBundle(name);
    }

    public bool RefreshCMSPackage(string packageName)
    {
        cmsPackages.GetValueOrDefault(packageName)?.Refresh();
        return cmsPackages.ContainsKey(packageName);
    }

    /// <summary>Has a bundle brought up to date at its next use, unless somebody uses it now.</summary>
    public bool RefreshCMSBundle(string bundleName)
    {
        if (cmsBundles.GetValueOrDefault(bundleName) is not { } bundle)
            return false;
        // One that was never opened is only a file, which the service may have replaced.
        if (bundle.State == CMSLoadState.Downloaded)
            return bundle.Refresh();
        if (bundle.State != CMSLoadState.LoadedDeps)
            return false;
        Write(LogLevel.Info, $"Attempt to unload bundle name: {bundleName}");
        if (bundle.ReferenceCount > 0)
            return false;
        Write(LogLevel.Info, $"Unloaded bundle name: {bundleName}");
        return bundle.Refresh();
    }

    public void Update()
    {
        var left = 0;
        // Lines that open on the way, for what a bundle needs, are visited too.
        for (var i = 0; i < waiting.Count; i++)
        {
            var bundle = waiting[i];
            if (Step(bundle))
                due.Enqueue(bundle);
            else
                waiting[left++] = bundle;
        }
        waiting.RemoveRange(left, waiting.Count - left);
        while (due.TryDequeue(out var ready))
            Serve(ready);
    }

    CMSPackage GetOrCreateCMSPackage(string packageName)
    {
        if (!cmsPackages.TryGetValue(packageName, out var package))
            cmsPackages.Add(packageName, package = new CMSPackage(packageName));
        return package;
    }

    internal CMSBundle? Find(string bundleName) => cmsBundles.GetValueOrDefault(bundleName);

    protected override void Created() => MemoryWatch.Current.Low.Subscribe(this, _ => UnloadAssets());

    CMSBundle GetOrCreateCMSBundle(string path) => GetOrCreateCMSBundle(BundleNames.PackageOf(path), BundleNames.BundleOf(path));

    CMSBundle GetOrCreateCMSBundle(string packageName, string bundleName)
    {
        if (!cmsBundles.TryGetValue(bundleName, out var bundle))
            cmsBundles.Add(bundleName, bundle = new CMSBundle(this, GetOrCreateCMSPackage(packageName), bundleName));
        return bundle;
    }

    /// <summary>Tells the log.</summary>
    protected virtual void Write(LogLevel level, string message) => Log.Write(level, message);

    /// <summary>Whether a bundle stays open until each who asked for something in it has taken that back.</summary>
    protected virtual bool CountsUsers => true;

    AssetId Load(CMSBundle bundle, Action? callback)
    {
        Enqueue(bundle, callback);
        bundle.SetIntent(CMSIntentState.Load);
        if (!CountsUsers)
            return default;
        bundle.Reference();
        var id = AssetId.GenerateAssetId();
        bundlesByAssetID.Add(id, bundle);
        return id;
    }

    void Enqueue(CMSBundle bundle, Action? callback)
    {
        if (!bundle.HasLine)
        {
            bundle.TryAgain();
            bundle.HasLine = true;
            waiting.Add(bundle);
        }
        bundle.Line.Enqueue(callback ?? (static () => { }));
    }

    /// <summary>Moves a bundle on as far as it gets without waiting. True when it is ready for its line.</summary>
    static bool Step(CMSBundle bundle)
    {
        if (bundle.Package.State == CMSLoadState.Unloaded)
            bundle.Package.Download();
        if (bundle.Package.State == CMSLoadState.Downloading)
            return false;
        while (!bundle.IsReady)
        {
            switch (bundle.State)
            {
                case CMSLoadState.Unloaded:
                    bundle.Download();
                    break;
                case CMSLoadState.Downloaded:
                    bundle.Load();
                    break;
                case CMSLoadState.Loaded:
                    bundle.LoadDeps();
                    break;
            }
            if (bundle.State is CMSLoadState.Downloading or CMSLoadState.Loading or CMSLoadState.LoadingDeps)
                return false;
        }
        return true;
    }

    void Serve(CMSBundle bundle)
    {
        // Who only wanted the file may ask for what is in it now: then the bundle has to be opened first.
        while (bundle.IsReady && bundle.Line.TryDequeue(out var callback))
        {
            try
            {
                callback();
            }
            catch (Exception error)
            {
                Write(LogLevel.Error, $"[CMSLoader] who asked for {bundle.BundleData.BundleName} failed: {error}");
            }
        }
        bundle.HasLine = bundle.Line.Count > 0;
        if (bundle.HasLine)
            waiting.Add(bundle);
    }
}
