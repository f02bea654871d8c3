namespace Miravoll.Assets;

using Quorvel;

/// <summary>How far a package or a bundle has come. Packages only get as far as <see cref="Downloaded"/>.</summary>
public enum CMSLoadState
{
    Unloaded,
    Downloading,
    Downloaded,
    Loading,
    Loaded,
    LoadingDeps,

    /// <summary>Open, and so is everything that it needs.</summary>
    LoadedDeps,
}

/// <summary>A package of bundles, of which the loader needs the current list.</summary>
public sealed class CMSPackage(string packageName)
{
    public string PackageName { get; } = packageName;

    public CMSLoadState State { get; private set; }

    public bool HasErrors { get; private set; }

    /// <summary>With an error, an older list may still do.</summary>
    public void Download(Action<Error>? completed = null)
    {
        (State, HasErrors) = (CMSLoadState.Downloading, false);
        Quorvel.App.Assets.Instance.SyncPackageManifest(PackageName, true, error =>
        {
            HasErrors = error != Error.NONE;
            State = CMSLoadState.Downloaded;
            completed?.Invoke(error);
        });
    }

    public void Refresh() => State = CMSLoadState.Unloaded;
}
