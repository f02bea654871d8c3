/*
 * Checks that tables read ahead of time are handed out only while the stored assets are unchanged
 * and readable. The test class is itself the package store: TablesAhead reads from assets, which a
 * test changes between calls to Take.
 */
namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Quorvel;
using MessagePackSerializer = global::MessagePack.MessagePackSerializer;

public sealed class TablesAheadTests : IPackageStore
{
    /// <summary>
    /// xUnit makes a new instance for each test, so changing an asset here does not reach another
    /// test.
    /// </summary>
    readonly Dictionary<string, byte[]> assets = HomeTables.Assets.ToDictionary(
        asset => asset.Asset, asset => MessagePackSerializer.Serialize(asset.Content));

    public TablesAheadTests()
    {
        assets["languages"] = [0x81, 0xa9, .. "languages"u8, 0x80];
        assets["tutorial_map"] = [0x90];
        assets["pvp_battle_rewards"] = [0x81, 0xa7, .. "rewards"u8, 0x80];
    }

    [Fact]
    public void Tables_read_before_the_service_was_asked_count_until_something_newer_comes()
    {
        var ahead = new TablesAhead(this);
        Assert.NotNull(ahead.Take());
        assets["tips"] = [0x81, 0xa3, .. "tip"u8, 0x80];
        // The reader made before the change yields nothing, while a new one finds the added tip.
        Assert.Null(ahead.Take());
        Assert.NotNull(new TablesAhead(this).Take()?.Tips.Find("tip"));
    }

    [Fact]
    public void Broken_tables_are_left_to_those_who_read_them_later()
    {
        assets["tips"] = [0xc1];
        Assert.Null(new TablesAhead(this).Take());
    }

    void IPackageStore.SyncPackageManifestAndAssets(string packageName, ReqDel onLoad, ReqProgressDel? onProgress) => onLoad(Error.NONE);

    /// <summary>
    /// An asset without an entry gets a short default content, so only what a test breaks on
    /// purpose is unreadable.
    /// </summary>
    public Stream ReadStream(string packageName, string assetName, int platformFlag) =>
        new MemoryStream(assets.GetValueOrDefault(assetName) ?? [0x80]);
}
