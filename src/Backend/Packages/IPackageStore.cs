namespace Kelvarn.Systems;

using Quorvel;

/// <summary>What the tables need of the store that keeps the content packages on this machine.</summary>
public interface IPackageStore
{
    /// <summary>Brings a package up to date. <paramref name="onLoad"/> is called once, with the result.</summary>
    void SyncPackageManifestAndAssets(string packageName, ReqDel onLoad, ReqProgressDel? onProgress);

    /// <summary>Opens an asset behind its header, from any thread; nothing when it can't be opened.</summary>
    Stream? ReadStream(string packageName, string assetName, int platformFlag);
}
