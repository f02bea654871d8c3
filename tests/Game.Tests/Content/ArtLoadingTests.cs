/*
 * Follows art from the service to the disk, into an open bundle and out to whoever asked for it.
 * The tests publish bundles, load from them by path and name, and compare the answers with the
 * list of files that were fetched. Reading that list empties it, so several tests read it once
 * just to start counting afresh. Faults are made in two places: in the delivery, or by overwriting
 * a stored file.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using Quorvel;

public sealed class ArtLoadingTests : ArtGame
{
    [Fact]
    public void Things_of_one_bundle_come_with_one_download()
    {
        using var log = Log.Capture();
        Start(Packages(Bundle("Sprites/Items/oil_1", null, ("icon_0", "a barrel"), ("icon_1", "two barrels"))));
        List<string?> answers = [];
        var first = Art.LoadAsset<string>("Sprites/Items/oil_1", "icon_1", answers.Add);
        // The path differs in case alone and must lead to the same bundle, or a second download
        // would show up below.
        var second = Art.LoadAsset<string>("sprites/items/OIL_1", "icon_0", answers.Add);
        Assert.True(first.Id > 0 && second.Id == first.Id + 1);
        Until(() => answers.Count == 2);
        Assert.Equal(["a barrel", "two barrels"], answers.Order());
        Assert.Equal(["manifest.thrift", "sprites-items-oil-1"], Fetched.Order());
        Assert.Equal(["sprites-items-oil-1:2"], Art.GetLoadedCMSBundlesDebugData());
        // Three ways to be missing: a name that the bundle lacks, a bundle that its package lacks,
        // and a package that does not exist. Each has to be answered with null, or the caller
        // would wait for ever.
        Assert.Null(Load("Sprites/Items/oil_1", "icon_2"));
        Assert.Null(Load("Sprites/Items/steel", "icon_0"));
        Assert.Null(Load("Sprites/Heroes/anvil", "icon_0"));
    }

    [Fact]
    public void What_a_bundle_needs_is_open_before_anything_in_it_is_handed_out()
    {
        Start(Packages(
            Bundle("Models/Tanks/light", ["Shared/Tracks/narrow"], ("tank", "a light tank")),
            Bundle("Shared/Tracks/narrow", ["Shared/Steel/plain"], ("track", "a track")),
            Bundle("Shared/Steel/plain")));
        using var gate = new SemaphoreSlim(0);
        Delivery = async (asset, _, file) =>
        {
            // Holds back the last bundle of the chain, which the tank needs only by way of the
            // tracks. So the test shows that needs of needs count too.
            if (asset == "shared-steel-plain")
                await gate.WaitAsync();
            return file;
        };
        string? tank = null;
        Art.LoadAsset<string>("Models/Tanks/light", "tank", found => tank = found);
        // Three bundles in three packages make six files, a manifest and a bundle each. The names
        // are noted before the delivery is held, so the one at the gate is counted as well.
        var fetched = 0;
        Until(() => (fetched += Fetched.Length) == 6);
        // Time for the tank to be handed out too early, if the loader did not wait for the steel.
        Frames(10);
        Assert.Null(tank);
        gate.Release();
        Until(() => tank is not null);
    }

    /// <summary>One bad hour must not leave the player without a picture until he ends the game.</summary>
    [Theory]
    [InlineData("models-tanks-light")]
    [InlineData("shared-tracks-narrow")]
    [InlineData("shared-steel-plain")]
    [InlineData("manifest.thrift")]
    public void What_failed_is_tried_again_when_it_is_asked_for_anew(string broken)
    {
        using var log = Log.Capture();
        Start(Packages(
            Bundle("Models/Tanks/light", ["Shared/Tracks/narrow"], ("tank", "a light tank")),
            Bundle("Shared/Tracks/narrow", ["Shared/Steel/plain"]),
            Bundle("Shared/Steel/plain")));
        // The broken file comes one byte short each time, so repeated tries within the first load
        // fail as well.
        Delivery = (asset, _, file) => Task.FromResult(asset == broken ? file[..^1] : file);
        _ = Load("Models/Tanks/light", "tank");
        // Readiness speaks of the bundle's own file. It is there when merely a needed bundle
        // failed, but not when the bundle itself or the manifests are broken.
        Assert.Equal(broken is "shared-tracks-narrow" or "shared-steel-plain", Art.IsAssetReady("Models/Tanks/light"));
        _ = Fetched;
        Delivery = null;
        Assert.Equal("a light tank", Load("Models/Tanks/light", "tank"));
        // The second load has to fetch the broken file again, which shows that the failure was not
        // remembered. The third below fetches nothing.
        Assert.Contains(broken, Fetched);
        Assert.Equal("a light tank", Load("Models/Tanks/light", "tank"));
        Assert.Empty(Fetched);
    }

    [Fact]
    public void Whoever_waited_for_a_file_may_ask_at_once_for_what_is_in_it()
    {
        Start(Packages(Bundle("Models/Tanks/light", null, ("tank", "a light tank"))));
        Assert.False(Art.IsAssetReady("Models/Tanks/light"));
        List<string?> answers = [];
        Art.DownloadAsset("Models/Tanks/light", () =>
        {
            Assert.True(Art.IsAssetReady("Models/Tanks/light"));
            // The file is on the disk but the bundle isn't open yet. Asking for its contents from
            // within this callback must work all the same.
            Assert.Empty(Art.GetLoadedCMSBundlesDebugData());
            Art.LoadAsset<string>("Models/Tanks/light", "tank", answers.Add);
        });
        Until(() => answers.Count > 0);
        Assert.Equal(["a light tank"], answers);
    }

    [Fact]
    public void What_happens_to_the_file_of_an_open_bundle_is_never_seen()
    {
        using var log = Log.Capture();
        Start(Packages(Bundle("Units/scout", null, ("own", "blue"), ("enemy", "red"))));
        Assert.Equal("blue", Load("Units/scout", "own"));
        var file = Path.Combine(Store.BasePath, PackageArchive.PlatformPrefix + "units-scout", "units-scout");
        // Zeros of the same length, so the size gives nothing away. The enemy's picture was not
        // loaded before, and still comes out right because the bundle is already open.
        File.WriteAllBytes(file, new byte[new FileInfo(file).Length]);
        Assert.Equal("red", Load("Units/scout", "enemy"));
        // Reading through the store does check the file: it yields nothing and removes the broken
        // copy.
        Assert.Null(Store.ReadAssetBundle("units-scout", "units-scout", platform: true));
        Assert.False(File.Exists(file));
    }

    /// <summary>The player would else stand in a world without ground until he ends the game.</summary>
    [Fact]
    public void Art_that_broke_on_the_disk_comes_anew_before_anybody_misses_it()
    {
        using var log = Log.Capture();
        Start(Packages(Bundle("Units/scout", null, ("own", "blue"))));
        var isHere = false;
        Art.DownloadAsset("Units/scout", () => isHere = true);
        Until(() => isHere);
        _ = Fetched;
        var file = Path.Combine(Store.BasePath, PackageArchive.PlatformPrefix + "units-scout", "units-scout");
        // Here the file was downloaded but never opened, so the damage is met at the first load.
        // The bundle alone is fetched again, without its manifest.
        File.WriteAllBytes(file, new byte[new FileInfo(file).Length]);
        Assert.Equal("blue", Load("Units/scout", "own"));
        Assert.Equal(["units-scout"], Fetched);
    }

    [Fact]
    public void After_a_refresh_changed_art_comes_anew_unless_it_is_in_use()
    {
        // One tank for each state: the light one stays in use, the heavy one is loaded and given
        // back, and the reserve is downloaded but not opened.
        string[] tanks = ["Models/Tanks/light", "Models/Tanks/heavy", "Models/Tanks/reserve"];
        Start(Packages([.. tanks.Select(tank => Bundle(tank, null, ("tank", "old")))]));
        var isHere = false;
        Art.DownloadAsset(tanks[2], () => isHere = true);
        Until(() => isHere);
        Assert.Equal(("old", "old"), (Load(tanks[0], "tank"), Load(tanks[1], "tank")));
        Publish(Packages([.. tanks.Select(tank => Bundle(tank, null, ("tank", "new")))]));
        var loader = Art.Object.Find<Miravoll.Assets.CMSLoader>()!;
        // Ids are handed out in sequence, so taking a new one tells those before it: last - 1 is
        // the load of the heavy tank, last - 2 that of the light one.
        var last = Miravoll.Assets.AssetId.GenerateAssetId().Id;
        loader.UnLoadAsset(new(last - 1));
        // Giving back the same id twice must not count against the light tank, which would then
        // lose its old content below.
        loader.UnLoadAsset(new(last - 1));
        Art.RefreshAssets();
        Assert.Equal(["old", "new", "new"], tanks.Select(tank => Load(tank, "tank")));
    }

    [Fact]
    public void Several_things_are_handed_over_together_and_say_whether_one_is_missing()
    {
        using var log = Log.Capture();
        Start(Packages(Bundle("Units/scout", null, ("own", "blue"), ("enemy", "red"))));
        List<(bool, string)> answers = [];
        foreach (var names in new string[][] { [], ["own", "enemy"], ["own", "ally"] })
        {
            // A name that was not found is still a key in the answer, with null as its value; a
            // missing key would throw here.
            Art.LoadAssets<string>("Units/scout", names, (isComplete, found) =>
                answers.Add((isComplete, string.Join(' ', names.Select(name => found[name] ?? "-")))));
        }
        // Even a request for nothing is not answered within the call, so callers can rely on the
        // answer coming later.
        Assert.Empty(answers);
        Until(() => answers.Count == 3);
        // False sorts before true. An empty request counts as complete, and one missing name makes
        // the whole answer incomplete while the found part is still handed over.
        Assert.Equal([(false, "blue -"), (true, ""), (true, "blue red")], answers.Order());
    }

    [Fact]
    public void A_template_made_by_code_is_found_where_files_are()
    {
        Start(Packages(Bundle("FX/UI/glow")));
        // The key is the path and the name joined by a slash. No bundle delivers this path, so the
        // answer can come from the registered template alone, and still not within the call.
        Assets.Current.Register("FX/UI/spark/FX_Prefab_0", () => new Particles());
        Template? spark = null;
        Art.LoadAsset<Template>("FX/UI/spark", "FX_Prefab_0", found => spark = found);
        Assert.Null(spark);
        Until(() => spark is not null);
        Assert.IsType<Particles>(spark!.Make());
    }
}
