namespace Kelvarn.Tests;

using System.Text.Json;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Quorvel;

/// <summary>What is brought onto the machine before the game begins.</summary>
public sealed class StarterArtTests : ArtGame
{
    const string List = AssetGroupsManifest.DEFAULT_FILENAME;

    readonly DefinitionSystem definitions;

    public StarterArtTests() => definitions = Stage.Instantiate(() => new DefinitionSystem());

    [Fact]
    public void All_starter_bundles_come_and_a_failed_one_is_told()
    {
        using var log = Log.Capture();
        Start(
        [
            .. Packages(
                Bundle("Models/Homes/a"), Bundle("Models/Homes/b"), Bundle("Models/Homes/c"), Bundle("Models/Tanks/light")),
            Groups(
                (AssetGroupExportOptions.Embedded, "models-homes", ["models-homes-a", "models-homes-b"]),
                (AssetGroupExportOptions.None, "models-tanks", ["models-tanks-light"]),
                (AssetGroupExportOptions.StarterDownload, "models-homes", ["models-homes-c", "models-homes-a"])),
        ]);
        Assert.Equal([("", 0, 0, Error.NONE)], LoadStarters());
        Assert.Equal(Error.NONE, Await(definitions.FetchAssetGroupsManifest));
        Delivery = (asset, _, file) => Task.FromResult(asset == "models-homes-b" ? [] : file);
        var told = LoadStarters();
        Assert.Equal([1, 2, 3, 4], told.Select(each => each.Item2));
        Assert.All(told, each => Assert.Equal(4, each.Item3));
        Assert.Equal(
            [
                ("models-homes-a", Error.NONE),
                ("models-homes-a", Error.NONE),
                ("models-homes-b", Error.NET_DOWNLOAD_FAILED),
                ("models-homes-c", Error.NONE),
            ],
            told.Select(each => (each.Item1, each.Item4)).Order());
        Assert.DoesNotContain("models-tanks-light", Fetched);
        // The next start-up has better luck.
        Delivery = null;
        Assert.All(LoadStarters(), each => Assert.Equal(Error.NONE, each.Item4));
        Assert.Equal(["models-homes-b"], Fetched);
    }

    [Fact]
    public void A_list_that_is_missing_or_broken_leaves_the_last_one_in_use()
    {
        using var log = Log.Capture();
        Start(Groups((AssetGroupExportOptions.Embedded, "models-homes", [])));
        Assert.Equal(Error.NONE, Await(definitions.FetchAssetGroupsManifest));
        Publish(Package(PackageArchive.PlatformPrefix + List, (List, "{")));
        Assert.Equal(Error.INVALID_DATA, Await(definitions.FetchAssetGroupsManifest));
        Publish(Package("tuning"));
        Assert.Equal(Error.NONE, Await(Store.SyncMasterManifest));
        Assert.Equal(Error.NET_INVALID_PACKAGE, Await(definitions.FetchAssetGroupsManifest));
        Assert.Equal("models-homes", definitions.AssetGroupsManifest!.AssetGroups[0].AssetPackages[0].PackageName);
    }

    static Kelvarn.Content.Package Groups(params (AssetGroupExportOptions Options, string Package, string[] Bundles)[] groups) =>
        Package(PackageArchive.PlatformPrefix + List, (List, JsonSerializer.Serialize(new AssetGroupsManifest(
            "test",
            [
                .. groups.Select(group =>
                    new AssetGroupMeta("", [new PackageMeta(group.Package, group.Bundles)], group.Options)),
            ]))));

    List<(string, int, int, Error)> LoadStarters()
    {
        List<(string, int, int, Error)> told = [];
        Art.LoadStarterAssets(DefinitionSystem.Instance.AssetGroupsManifest, (name, done, total, error) => told.Add((name, done, total, error)));
        Until(() => told.Count > 0 && told[^1].Item2 == told[^1].Item3);
        return told;
    }
}
