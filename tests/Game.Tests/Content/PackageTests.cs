/*
 * Checks how the store keeps packages in step with the service, and that a file is taken only when
 * it is whole and right. Most tests start with a published package, sync it, and then look at the
 * result, the files fetched and what can be read. In between they spoil the delivery through
 * Delivery, change files on the disk or publish new content. The last tests turn to the
 * downloaders that work without the store's packages and to the list of starter bundles.
 */
namespace Kelvarn.Tests;

using Kelvarn.Content;
using Quorvel;
using Quorvel.App;
using Quorvel.App.Asset;

public sealed class PackageTests : PackageGame
{
    [Fact]
    public void A_package_is_fetched_once_and_then_only_what_changed()
    {
        // The second name has a slash, a space and a hash sign, which have to survive both in a
        // web address and on the disk.
        Start(Package("tuning", ("tips", "one"), ("maps/north #1", "hills")), Package("guild", ("guild", "roles")));
        List<(int, int, Error)> progress = [];
        Assert.Equal(
            Error.NONE,
            Await(done => Store.SyncPackageManifestAndAssets("tuning", done, (at, of, err) => progress.Add((at, of, err)))));
        // One report for each asset, with the number done so far, the total and the asset's own
        // error.
        Assert.Equal([(1, 2, Error.NONE), (2, 2, Error.NONE)], progress);
        Assert.Equal(["manifest.thrift", "maps/north #1", "tips"], Fetched.Order(StringComparer.Ordinal));
        // The guild was published but not synchronised, so nothing of it can be read.
        Assert.Equal(("one", "hills", null), (Read("tuning", "tips"), Read("tuning", "maps/north #1"), Read("guild", "guild")));

        Assert.Equal(Error.NONE, Sync("tuning"));
        Assert.Empty(Fetched);

        Publish(Package("tuning", ("tips", "two"), ("news", "three")));
        Assert.Equal(Error.NONE, Sync("tuning"));
        // The tips changed and the news are new, so both are fetched along with the package's
        // manifest. The map is no longer listed and is removed.
        Assert.Equal(["manifest.thrift", "news", "tips"], Fetched.Order(StringComparer.Ordinal));
        Assert.Equal("two", Read("tuning", "tips"));
        // Two assets with a marker each; what was replaced left nothing behind.
        Assert.Equal(4, Directory.GetFiles(Path.Combine(Store.BasePath, "tuning")).Length);
    }

    [Fact]
    public void Without_the_list_of_packages_nothing_is_synchronised()
    {
        using var log = Log.Capture();
        Start(Package("tuning", ("tips", "one")));
        Assert.Equal(Error.NET_INVALID_PACKAGE, Sync("guild"));
        Assert.Equal(Error.NONE, Sync("tuning"));
        // The package is known but the asset is not, which is a different error from an unknown
        // package.
        Assert.Equal(Error.NET_INVALID_PACKAGE_ASSET, Await(done => Store.SyncPackageAsset("tuning", "news", done)));
        Store.Release();
        Assert.Equal(Error.NET_INVALID_PACKAGE, Await(done => Store.SyncPackageAsset("tuning", "tips", done)));
        // Release forgets the list of packages, so nothing can be synchronised, but what lies on
        // the disk can still be read.
        Assert.Equal("one", Read("tuning", "tips"));
    }

    /// <summary>
    /// Cut breaks the connection after promising the full length, Shortened sends a proper answer
    /// that is too short, and Changed keeps the length but turns one byte. So the connection, the
    /// length and the content each give the fault away once.
    /// </summary>
    public enum Mischief
    {
        Cut,
        Shortened,
        Changed,
    }

    /// <summary>Whatever byte it goes wrong at, the file is fetched anew, four times in all.</summary>
    [Theory]
    [InlineData(Mischief.Cut)]
    [InlineData(Mischief.Shortened)]
    [InlineData(Mischief.Changed)]
    public void Only_a_whole_and_right_file_is_taken(Mischief mischief)
    {
        using var log = Log.Capture();
        Start(Package("tuning", ("tips", "a short tip")));
        // The first counts the spoilt deliveries and picks the place of the damage; the second
        // counts all deliveries.
        var (at, deliveries) = (0, 0);
        var goodOnes = 4;
        Delivery = async (asset, context, file) =>
        {
            // Three bad deliveries and then a good one, which is just within the four tries that a
            // file gets.
            if (++deliveries % goodOnes == 0)
                return file;
            // Moves the damage seven bytes on each time and wraps at the end: in a file of 20
            // bytes it strikes at 0, 7, 14 and then 1.
            var place = at++ * 7 % file.Length;
            // Turning all bits gives a byte that surely differs from the right one.
            if (mischief == Mischief.Changed)
                return [.. file[..place], (byte)~file[place], .. file[(place + 1)..]];
            if (mischief == Mischief.Shortened)
                return file[..place];
            // The full length is promised and the flush sends the first part on its way before the
            // connection breaks, so the client really sees a body that ends too soon.
            context.Response.ContentLength = file.Length;
            await context.Response.Body.WriteAsync(file.AsMemory(0, place));
            await context.Response.Body.FlushAsync();
            context.Abort();
            return [];
        };
        while (at < 50)
        {
            // Without this the store would keep its good files and fetch nothing in the next
            // round.
            Store.Wipe();
            Assert.Equal(Error.NONE, Sync("tuning"));
            Assert.Equal("a short tip", Read("tuning", "tips"));
        }

        // From here on no delivery is good, since the count never gets to a multiple of the
        // largest number.
        Store.Wipe();
        (deliveries, goodOnes) = (0, int.MaxValue);
        Assert.Equal(Error.NET_DOWNLOAD_FAILED, Sync("tuning"));
        Assert.Equal(4, deliveries);
        // A download that was given up leaves no file behind, not even a partial one, and the sync
        // below shows that the failure is not held against the package.
        Assert.Empty(Directory.GetFiles(Store.BasePath));
        Delivery = null;
        Assert.Equal(Error.NONE, Sync("tuning"));
    }

    [Fact]
    public void A_delivery_that_stalls_is_given_up_with_the_connection_and_tried_again()
    {
        Start(Package("tuning", ("tips", "one")));
        var stalled = false;
        Delivery = async (_, context, file) =>
        {
            if (!stalled)
            {
                stalled = true;
                // The first delivery hangs until its connection is gone; later ones pass. The
                // token ends the wait, or the service would keep the request for ever.
                await Task.Delay(Timeout.Infinite, context.RequestAborted);
            }
            return file;
        };
        Error? result = null;
        Store.SyncPackageManifestAndAssets("tuning", err => result = err, null);
        Until(() => stalled);
        Frames(5);
        // A stall by itself is no answer yet: the caller hears nothing until the connection is
        // given up and the next try succeeds.
        Assert.Null(result);
        Game.Get<Quorvel.Transport.HttpsClient>().AbortAll();
        Until(() => result is not null);
        Assert.Equal(Error.NONE, result);
    }

    /// <summary>If each file waited for itself, the player would hear after an hour what is wrong.</summary>
    [Fact]
    public void When_the_service_falls_silent_nobody_waits_in_line_for_it()
    {
        using var log = Log.Capture();
        Start(Package("tuning", [.. Enumerable.Range(0, 60).Select(i => ($"asset{i}", $"{i}"))]));
        // Fetches the manifest beforehand, so that the files counted from here on are assets.
        Assert.Equal(Error.NONE, Await(done => Store.SyncPackageManifest("tuning", done)));
        _ = Fetched;
        Delivery = async (_, context, file) =>
        {
            // One byte and then silence: the answer has begun, so a limit on the wait for its
            // beginning would not help.
            await context.Response.Body.WriteAsync(file.AsMemory(0, 1));
            await context.Response.Body.FlushAsync();
            await Task.Delay(Timeout.Infinite, context.RequestAborted);
            return [];
        };
        List<Error> results = [];
        Store.SyncPackageAssets("tuning", results.Add, null);
        var arrived = 0;
        // Waits until five downloads hang. Each look empties the list, so the numbers are added
        // up.
        Until(() => (arrived += Fetched.Length) >= 5);
        // A busy machine may take long to get so far. Only now it has little patience for the tries that are left.
        var patient = Game.Get<Quorvel.Transport.HttpsClient>();
        Game.Set(new Quorvel.Transport.HttpsClient(TimeSpan.FromSeconds(0.5)));
        patient.AbortAll();
        Until(() => results.Count > 0 && !Game.Errands.AnyUnderway);
        Assert.Equal([Error.NET_DOWNLOAD_FAILED], results);
        // Five at a time, three times, and a few that begin while others give up. If each waited for itself, it would be 180.
        Assert.InRange(Fetched.Length, 0, 90);
        Delivery = null;
        // Brings back the usual patience, so that a slow machine does not spoil the last sync.
        Game.Set(new Quorvel.Transport.HttpsClient());
        Assert.Equal(Error.NONE, Sync("tuning"));
    }

    /// <summary>
    /// A disk that forgets doesn't always change a file's time, and a machine that lost its power leaves empty files.
    /// </summary>
    [Theory]
    [InlineData("one!")]
    [InlineData("")]
    public void A_file_that_changes_on_the_disk_is_neither_read_nor_kept(string changed)
    {
        using var log = Log.Capture();
        Start(Package("tuning", ("tips", "one"), ("news", "two")));
        Assert.Equal(Error.NONE, Sync("tuning"));
        _ = Fetched;
        var tips = new FileInfo(Path.Combine(Store.BasePath, "tuning", "tips"));
        var time = tips.LastWriteTimeUtc;
        File.WriteAllText(tips.FullName, changed);
        // With the old time put back, the change can be found only by looking at the content.
        tips.LastWriteTimeUtc = time;
        Assert.Null(Read("tuning", "tips"));
        var news = Path.Combine(Store.BasePath, "tuning", "news");
        // The news are not read before the sync, so the sync itself has to notice this change.
        File.AppendAllText(news, "!");
        // Some systems count time in steps so long that it could still be that of its arrival.
        File.SetLastWriteTimeUtc(news, time.AddMinutes(1));
        // The package's manifest is spoilt too, which is why it is fetched again along with both
        // assets.
        File.AppendAllText(Path.Combine(Store.BasePath, "tuning.manifest"), "!");
        Assert.Equal(Error.NONE, Sync("tuning"));
        Assert.Equal(["manifest.thrift", "news", "tips"], Fetched.Order(StringComparer.Ordinal));
        Assert.Equal(("one", "two"), (Read("tuning", "tips"), Read("tuning", "news")));
    }

    [Fact]
    public void What_can_not_be_written_is_an_error_until_it_can()
    {
        using var log = Log.Capture();
        Start(Package("tuning", ("tips", "one")));
        var inTheWay = Path.Combine(Store.BasePath, "tuning");
        // A file in the place of the package's folder makes every write into it fail; once it is
        // gone, the same store succeeds.
        File.WriteAllText(inTheWay, "");
        Assert.Equal(Error.NET_DOWNLOAD_FAILED, Sync("tuning"));
        File.Delete(inTheWay);
        Assert.Equal(Error.NONE, Sync("tuning"));

        Directory.Delete(Store.BasePath, recursive: true);
        // Now the store's own folder is blocked, and that is found at the start, with an error
        // that speaks of the device.
        File.WriteAllText(Store.BasePath, "");
        Assert.Equal(Error.DEVICE_UNABLE_TO_WRITE_DATA, Await(done => Store.Init("Postman", "test", "1", done)));
    }

    [Fact]
    public void Five_files_are_on_their_way_at_a_time_and_a_release_drops_those_that_wait()
    {
        using var log = Log.Capture();
        // Eight assets with five on their way leave three in the queue.
        Start(Package("tuning", [.. Enumerable.Range(0, 8).Select(i => ($"asset{i}", $"{i}"))]));
        Assert.Equal(Error.NONE, Await(done => Store.SyncPackageManifest("tuning", done)));
        _ = Fetched;
        using var gate = new SemaphoreSlim(0);
        Delivery = async (_, context, _) =>
        {
            // Holds back the five until the gate opens and then sends nothing, so they fail as
            // well.
            await gate.WaitAsync(context.RequestAborted);
            return [];
        };
        List<Error> results = [];
        List<int> progress = [];
        Store.SyncPackageAssets("tuning", results.Add, (done, _, _) => progress.Add(done));
        Frames(1);
        var arrived = 0;
        Until(() => (arrived += Fetched.Length) >= 5);
        Store.Release();
        // The three waiting assets are reported as done at once, while the five at the gate have
        // not been answered.
        Until(() => progress.Count == 3);
        gate.Release(8);
        Until(() => results.Count > 0);
        Frames(3);
        Assert.Equal([Error.NET_DOWNLOAD_FAILED], results);
        // Dropped and failed assets count as progress too, so the number reaches 8 and the caller
        // gets a single result.
        Assert.Equal(Enumerable.Range(1, 8), progress);
        // The wait above emptied the list, so this shows that the dropped files were not fetched
        // and the failed ones not tried again after the release.
        Assert.Empty(Fetched);
    }

    [Theory]
    [InlineData("../evil")]
    [InlineData("a/../../evil")]
    [InlineData("/tmp/evil")]
    [InlineData("..")]
    [InlineData("")]
    public void Names_from_outside_never_leave_the_content(string name)
    {
        using var log = Log.Capture();
        // The same bad name serves as an asset in a good package and as the name of a package.
        Start(Package("tuning", (name, "bad"), ("tips", "good")), Package(name, ("tips", "bad")));
        List<Error> errors = [];
        Assert.Equal(
            Error.NET_DOWNLOAD_FAILED,
            Await(done => Store.SyncPackageManifestAndAssets("tuning", done, (_, _, err) => errors.Add(err))));
        // The good asset still arrives and the bad one is refused on its own, but the package as a
        // whole counts as failed.
        Assert.Equal([Error.NONE, Error.NET_INVALID_PACKAGE_ASSET], errors.Order());
        Assert.Equal(Error.NET_INVALID_PACKAGE, Sync(name));
        Assert.False(Store.Exists(name, "tips") || Store.Exists("tuning", name));
        Assert.Null(Read("tuning", name));
        // The archive that came with the program holds the same names and is refused too.
        Assert.Equal(Error.DEVICE_UNABLE_TO_WRITE_DATA, Await(done => Store.CopyStreamingAsset(null, done)));
        Assert.DoesNotContain(Directory.GetFiles(Folder, "*", SearchOption.AllDirectories), file => file.Contains("evil"));
    }

    [Fact]
    public void A_first_start_takes_what_came_with_the_program()
    {
        Start(Package("tuning", ("tips", "one"), ("more", "two")), Package("guild", ("guild", "roles")));
        // Empties the store, so that the files below must come from the archive and not from the
        // start.
        Store.Wipe();
        List<float> progress = [];
        Assert.Equal(Error.NONE, Await(done => Store.CopyStreamingAsset(progress.Add, done)));
        // The progress ends at 1 and does not go back on the way.
        Assert.Equal((1, true), (progress[^1], progress.SequenceEqual(progress.Order())));
        Assert.Equal(Error.NONE, Await(Store.SyncMasterManifest));
        Assert.Equal(Error.NONE, Sync("tuning"));
        Assert.Equal(Error.NONE, Sync("guild"));
        // The copied files match what the service has, so even the first syncs have nothing to
        // fetch.
        Assert.Empty(Fetched);
        Assert.Equal("two", Read("tuning", "more"));
    }

    /// <summary>
    /// The bad answers are, in turn, a plain word, three parts instead of four, a port that is no
    /// number, and a host with a space in it.
    /// </summary>
    [Theory]
    [InlineData("failed", Error.GAME_SERVER_UNAVAILABLE)]
    [InlineData("localhost,localhost,1", Error.NET_GENERIC)]
    [InlineData("localhost,localhost,one,x", Error.NET_GENERIC)]
    [InlineData("localhost,no host,1,x", Error.NET_GENERIC)]
    public void A_service_that_does_not_say_where_its_content_lies_is_an_error(string reply, Error error)
    {
        Start(Package("tuning", ("tips", "one")));
        // Start has already initialised the store with a good answer; the release takes that back
        // before the bad one is tried.
        Store.Release();
        Assert.Equal(error, Await(done => Store.Init("Says", reply, "1", done)));
        Assert.False(Store.isInited);
    }

    [Fact]
    public void The_files_of_a_package_can_be_brought_anywhere()
    {
        using var log = Log.Capture();
        Start(Package("tuning", ("tips", "one"), ("maps/north #1", "hills"), ("news", "two")));
        Assert.Equal(Error.NONE, Await(done => Store.SyncPackageManifest("tuning", done)));
        Manifest? manifest = null;
        Store.ReadManifest("tuning", read => manifest = read);
        Until(() => manifest is not null);
        _ = Fetched;
        var folder = Path.Combine(Folder, "elsewhere");
        var isLying = true;
        // While it lies, the news come one byte short and so do not match their hash.
        Delivery = (asset, _, file) => Task.FromResult(isLying && asset == "news" ? file[..^1] : file);

        Assert.Equal(Error.NET_DOWNLOAD_FAILED, Get(manifest!));
        Assert.False(File.Exists(Path.Combine(folder, "news")));
        // Three files and three fetches: this downloader does not try the failed one again by
        // itself.
        Assert.Equal(3, Fetched.Length);
        isLying = false;
        Assert.Equal(Error.NONE, Get(manifest!));
        // The files that arrived before are known by their hash and left alone, so a second call
        // fetches just what is missing.
        Assert.Equal(["news"], Fetched);
        Assert.All(
            manifest!.Files!,
            file => Assert.True(Downloader.VerifyFileHash(Path.Combine(folder, file.Key), file.Value.Hash)));
        // A name that leads out of the folder is refused, with the error for a bad asset and not
        // for a failed download.
        var evil = manifest with { Files = new Dictionary<string, AssetFile> { ["../evil"] = new("", "") } };
        Assert.Equal(Error.NET_INVALID_PACKAGE_ASSET, Get(evil));

        Error Get(Manifest wanted) => Await(done =>
            Downloader.Get("https://", Service!.Address.Host, Service.Address.Port, "/post", folder, wanted, done));
    }

    [Fact]
    public void A_pass_of_downloads_begins_when_the_one_before_has_ended_and_what_failed_gets_another()
    {
        Start(Package("tuning", ("a", "1"), ("b", "2"), ("c", "3")));
        Assert.Equal(Error.NONE, Sync("tuning"));
        Manifest? manifest = null;
        Store.ReadManifest("tuning", read => manifest = read);
        Until(() => manifest is not null);
        _ = Fetched;
        var fails = 1;
        // The count goes down only when a is asked for, so a fails at its first delivery and
        // passes at the second.
        Delivery = (asset, _, file) => Task.FromResult(asset == "a" && fails-- > 0 ? [] : file);
        // With one download at a time the order of the fetches is fixed, and one retry allows
        // exactly one more pass.
        var bundle = new Bundle
        {
            proto = "https://",
            host = Service!.Address.Host,
            port = Service.Address.Port,
            concurrents = 1,
            retries = 1,
        };
        // A record holds the place on the service, the place on the disk and the hash that the
        // file must have.
        bundle.source.AddRange(manifest!.Files!.Select(file =>
            new Record($"/post/{manifest.Id}/{file.Key}", Path.Combine(Folder, "elsewhere", file.Key), file.Value.Hash)));
        Assert.Equal(Error.NONE, Await(bundle.Download));
        // The failed file is not repeated at once: b and c come first, and a is fetched again in
        // the second pass.
        Assert.Equal(["a", "b", "c", "a"], Fetched);
        // After that pass all three are complete, the list of failures is empty and the one retry
        // is used up.
        Assert.Equal((3, 0, 0), (bundle.completed.Count, bundle.failed.Count, bundle.retries));
    }

    [Fact]
    public void The_list_of_starter_bundles_knows_their_hashes()
    {
        using var log = Log.Capture();
        var file = Path.Combine(Folder, StarterBundleList.StarterBundleListFileName);
        // Holds the awkward cases: an empty line, a line without a comma, both kinds of line
        // ending, and a name that comes twice, of which the last wins.
        File.WriteAllText(file, "tanks,12\n\nbroken\nunits,34\r\ntanks,56\n");
        using var list = new StarterBundleList(file);
        // A list whose file does not exist is simply empty and answers with an empty text, as it
        // does for an unknown name.
        using var none = new StarterBundleList(file + "x");
        Assert.Equal(["56", "34", ""], new[] { "tanks", "units", "broken" }.Select(list.GetHashForBundle));
        Assert.Equal("", none.GetHashForBundle("tanks"));
    }
}
