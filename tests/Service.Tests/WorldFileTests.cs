/*
 * Tests how the database of a world is opened, copied and restored. Most tests call Begin, close
 * the world, harm its files and open them through a new WorldFile: the names that People reads
 * show which state came back, and Loss shows from when to when play was lost. The others start the
 * whole service, set the clock and send a request, so that the service has an occasion to copy or
 * to fail. Everything lies in the fixture's Folder, the service's own world in "service" below it.
 */
namespace Kelvarn.Tests;

using System.Runtime.CompilerServices;
using Kelvarn.Documents;
using Kelvarn.Mail;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Kelvarn.Wire;
using Microsoft.Extensions.DependencyInjection;
using Quorvel;

[Script("hoard")]
public sealed partial record Hoard([Key("room")] int Room) : IScript<string>;

/// <summary>Keeps more than fits on a disk of so many pages.</summary>
sealed class Hoarder(Store store) : IScripts
{
    public Answer<string> Keep(Turn turn, Hoard order)
    {
        store.Read(FormattableStringFactory.Create($"PRAGMA max_page_count = {order.Room}"), row => row.GetInt64(0));
        store.Run($"INSERT INTO properties (owner, name, value) VALUES ('nobody', 'hoard', zeroblob(9000000))");
        return "ok";
    }
}

public class WorldFileTests : ServiceFixture
{
    string WorldPath => Path.Combine(Folder, "world.db");

    /// <summary>
    /// Makes a new WorldFile at every access, as a new start of the program would. Keep it in a
    /// variable where Open, MakeCopy or Loss must belong to the same one.
    /// </summary>
    WorldFile World => new(WorldPath, Clock);

    /// <summary>A world in which ann lives, who is in the copy, and bob, who came later.</summary>
    void Begin()
    {
        var file = World;
        using var store = file.Open();
        store.Run($"INSERT INTO players (key, name) VALUES (1, 'ann')");
        store.Commit();
        file.MakeCopy(store);
        // Three hours between the copy and bob let Loss tell the two apart: a world restored from
        // its copy has lost the time since the first moment, one that lacks only its latest writes
        // the time since the second.
        Clock.Set(Clock.GetUtcNow().AddHours(3));
        store.Run($"INSERT INTO players (key, name) VALUES (2, 'bob')");
        store.Commit();
    }

    static List<string> People(Store store) => store.Read($"SELECT name FROM players ORDER BY key", row => row.GetString(0));

    /// <summary>
    /// Ways to harm a closed world, by name. The first 100 bytes of an SQLite file are its header,
    /// so zeros there leave the pages behind it whole, while the cuts leave the header whole.
    /// </summary>
    public static TheoryData<string, Action<string>> Damages => new()
    {
        { "deleted", File.Delete },
        { "emptied", file => File.WriteAllBytes(file, []) },
        { "cut in a page", file => Change(file, file => file.SetLength(file.Length / 2 + 100)) },
        { "cut between pages", file => Change(file, file => file.SetLength(file.Length - 4096)) },
        { "without its beginning", file => Change(file, file => file.Write(new byte[100])) },
        { "overwritten in the middle", file => Change(file, file =>
            {
                // Spares the first page with the header and the schema's root, and spoils the
                // nearly five pages after it.
                file.Position = 4096;
                file.Write([.. Enumerable.Repeat((byte)0xA5, 20_000)]);
            }) },
        { "with another letter in a name", file => Change(file, file =>
            {
                var world = new byte[file.Length];
                file.ReadExactly(world);
                // The new name is as long as the old one, so the structure of the database stays
                // valid and only its content is wrong. If the name weren't in the file, the
                // position would be -1 and the assignment would throw, so the case can't pass
                // without doing its damage.
                file.Position = world.AsSpan().IndexOf("bob"u8);
                file.Write("rob"u8);
            }) },
        { "no world at all", file => File.WriteAllText(file, "It was a dark and stormy night.") },
    };

    /// <summary>
    /// The stream begins at position 0, so a damage that only writes replaces the beginning of the
    /// file. The file must exist.
    /// </summary>
    static void Change(string path, Action<FileStream> damage)
    {
        using var file = File.Open(path, FileMode.Open);
        damage(file);
    }

    [Theory]
    [MemberData(nameof(Damages))]
    public void A_damaged_world_goes_back_to_its_last_copy_and_says_of_when_that_is(string how, Action<string> damage)
    {
        using var log = Log.Capture();
        // The clock stands still until Begin moves it, so this is the moment at which the copy is
        // made.
        var copied = Clock.GetUtcNow();
        Begin();
        // A sound world has to open with everybody in it and without a loss first, or the checks
        // after the damage would prove little.
        var sound = World;
        using (var store = sound.Open())
            Assert.Equal(["ann", "bob"], People(store));
        Assert.Equal("", sound.Loss);

        damage(WorldPath);
        // The second start finds a world that is already restored, and must still tell of the same
        // loss. With the copy made at T, both report T and T + 10,800,000 ms, which is three
        // hours.
        for (var start = 0; start < 2; start++)
        {
            var file = World;
            using var store = file.Open();
            Assert.Equal(["ann"], People(store));
            Assert.Equal($"{copied.ToUnixTimeMilliseconds()},{Clock.GetUtcNow().ToUnixTimeMilliseconds()}", file.Loss);
        }
        // A damaged file is put aside under another name rather than thrown away; only a deleted
        // one leaves nothing to keep.
        Assert.Equal(how != "deleted", File.Exists(WorldPath + ".broken"));
    }

    [Fact]
    public async Task A_new_world_is_copied_after_minutes_and_each_when_the_game_ends()
    {
        using var log = Log.Capture();
        var path = Path.Combine(Folder, "service", "world.db");
        await using (var service = await Start())
        {
            using var ann = await Caller.LogIn(service.Address, "ann");
            Clock.Set(Clock.GetUtcNow().AddMinutes(6));
            // The clock alone does nothing here. The request gives the service its occasion, and
            // the copy must be there when the answer is, as nothing waits for it.
            await ann.Ask<RspSysClockSync>(new ReqSysClockSync(0));
            Assert.True(File.Exists(path + ".copy"));
            using var bob = await Caller.LogIn(service.Address, "bob");
        }
        // Half a file is no usable world, so the next service has to go back to the copy. Ann
        // logged in first, so bob is expected as player 2.
        Change(path, file => file.SetLength(file.Length / 2));
        await using var next = await Start();
        using var again = await Caller.LogIn(next.Address, "bob");
        Assert.Equal(2, again.Key);
    }

    [Fact]
    public async Task A_new_world_is_copied_as_soon_as_somebody_has_a_name()
    {
        await using var service = await Start(parts => parts.AddSingleton<IScripts, ParcelOffice>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        await ann.Run(new PackParcel("rename_item", 1));
        // The inner request is answered first and supplies the key of the mail to open. Single
        // demands that the parcel is the only mail in the box.
        await ann.Run(new OpenMails([], [(await ann.Ask<RspMailbox>(new ReqMailbox())).Mailbox!.Mail!.Single().MailKey]));
        var copy = Path.Combine(Folder, "service", "world.db.copy");
        // The clock isn't moved in this test, so it is the name and not the passing of minutes
        // that brings the copy.
        Assert.False(File.Exists(copy));
        await ann.Ask<RspPlayerNameSet>(new ReqPlayerNameSet("Annie"));
        await ann.Ask<RspSysClockSync>(new ReqSysClockSync(0));
        Assert.True(File.Exists(copy));
    }

    [Fact]
    public async Task A_copy_that_failed_is_made_as_soon_as_there_is_room_for_it()
    {
        using var log = Log.Capture();
        await using var service = await Start();
        using var ann = await Caller.LogIn(service.Address, "ann");
        var copy = Path.Combine(Folder, "service", "world.db.copy");
        // A directory in the place of "world.db.copy.new" keeps a file of that name from being
        // written, so making a copy fails until the directory is gone.
        var obstacle = Directory.CreateDirectory(copy + ".new").FullName;
        // Ten minutes in all, more than the six after which a new world has its copy elsewhere in
        // these tests.
        for (var minute = 0; minute < 5; minute++)
            await Pass(TimeSpan.FromMinutes(2));
        Assert.False(File.Exists(copy));
        Directory.Delete(obstacle);
        await Pass(TimeSpan.FromMinutes(2));
        Assert.True(File.Exists(copy));

        // Sets the clock on and then asks for something, which also shows that the service still
        // answers after a copy has failed.
        Task Pass(TimeSpan time)
        {
            Clock.Set(Clock.GetUtcNow() + time);
            return ann.Ask<RspSysClockSync>(new ReqSysClockSync(0));
        }
    }

    [Fact]
    public async Task Whoever_plays_on_a_full_disk_is_told_so_and_goes_on_when_there_is_room()
    {
        using var log = Log.Capture();
        await using var service = await Start(parts => parts.AddSingleton<IScripts, Hoarder>());
        using var ann = await Caller.LogIn(service.Address, "ann");
        await ann.Send(new ReqPlayerRequest("hoard", Document.ToBytes(new Hoard(1))), 1);
        (Frame Frame, byte[] Body) reply;
        // Other messages may arrive before the answer and are skipped. If the connection ended
        // instead, there would be no value and the test would fail here.
        do
            reply = (await ann.Hear())!.Value;
        while (reply.Frame.Type != CommType.RSP_PLAYER_REQUEST);
        // It holds nothing but the reason.
        Assert.Equal(Error.DEVICE_UNABLE_TO_WRITE_DATA, Message.Read<RspPlayerLogout>(reply.Body).Results);
        // The same player on the same connection gets through once the limit is high enough, so a
        // full disk ends neither the session nor the service.
        await ann.Run(new Hoard(1_000_000));
    }

    [Theory]
    [InlineData("lost")]
    [InlineData("emptied")]
    [InlineData("noise")]
    public void Whoever_loses_the_last_minutes_with_a_crash_is_told_since_when(string how)
    {
        using var log = Log.Capture();
        Begin();
        // Stays open to the end of the test. Closing it would let SQLite move the log into the
        // world and delete it, and there would be nothing left to lose.
        using var file = World.Open();
        var saved = Clock.GetUtcNow();
        file.Run($"INSERT INTO players (key, name) VALUES (3, 'cat')");
        // The program ends here. What was written last lies beside the world.
        file.Commit();
        var crashed = Directory.CreateDirectory(Path.Combine(Folder, "crashed")).FullName;
        foreach (var part in Directory.GetFiles(Folder))
            File.Copy(part, Path.Combine(crashed, Path.GetFileName(part)));
        Clock.Set(saved.AddMinutes(5));
        var path = Path.Combine(crashed, "world.db");
        var whole = new WorldFile(path, Clock);
        // With its log the world is complete, so nothing counts as lost although the clock is five
        // minutes further.
        using (var store = whole.Open())
            Assert.Equal(["ann", "bob", "cat"], People(store));
        Assert.Equal("", whole.Loss);

        // Opening the world above may have changed its files, so they are laid down afresh before
        // the log is harmed.
        foreach (var part in Directory.GetFiles(Folder))
            File.Copy(part, Path.Combine(crashed, Path.GetFileName(part)), overwrite: true);
        if (how == "lost")
            File.Delete(path + "-wal");
        else
            File.WriteAllBytes(path + "-wal", how == "noise" ? [.. Enumerable.Range(0, 50_000).Select(at => (byte)(at * 7))] : []);
        for (var start = 0; start < 2; start++)
        {
            var lacking = new WorldFile(path, Clock);
            using var store = lacking.Open();
            Assert.Equal(["ann", "bob"], People(store));
            // Counts from the last commit, not from the copy three hours before it: only cat is
            // missing, and the span is 300,000 ms.
            Assert.Equal($"{saved.ToUnixTimeMilliseconds()},{Clock.GetUtcNow().ToUnixTimeMilliseconds()}", lacking.Loss);
        }
    }

    /// <summary>As a world would be that another version of the game has written.</summary>
    void SetVersion(int version)
    {
        using var store = new Store(WorldPath);
        store.Run(FormattableStringFactory.Create($"PRAGMA user_version = {version}"));
        // The sum covers the text of the schema and the version, so it must be made anew whenever
        // the version is set. Ordering by name keeps the joined text the same whatever the order
        // of the rows.
        var sum = (int)store.Count($"SELECT checksum(group_concat(sql), {version}) FROM (SELECT sql FROM sqlite_schema ORDER BY name)");
        store.Run(FormattableStringFactory.Create($"PRAGMA application_id = {sum}"));
        store.Commit();
    }

    [Fact]
    public async Task A_world_of_a_newer_version_is_left_alone_and_players_are_told()
    {
        using var log = Log.Capture();
        var path = Directory.CreateDirectory(Path.Combine(Folder, "service")).FullName;
        Begin();
        SetVersion(1000);
        // As a game leaves it that was ended at once: what was written last lies beside the world.
        using (var open = new Store(WorldPath))
        {
            open.Run($"INSERT INTO players (key, name) VALUES (3, 'cat')");
            open.Commit();
            foreach (var file in Directory.GetFiles(Folder, "world*"))
                File.Copy(file, Path.Combine(path, Path.GetFileName(file)));
        }
        var before = Worlds();
        // The blank after the name is the one before the hash. Without a log among the files, the
        // test wouldn't show that it is left alone.
        Assert.Contains(before, file => file.Contains("-wal "));
        await using (var service = await Start())
        {
            using var line = new HttpClient(new HttpClientHandler { ServerCertificateCustomValidationCallback = (_, _, _, _) => true });
            Assert.Equal("newer", await line.GetStringAsync(new Uri($"https://127.0.0.1:{service.Address.Port}/downtime.txt")));
            await service.Answer();
        }
        // Compared after the service has ended, so neither its start nor its end may change, add
        // or remove a file.
        Assert.Equal(before, Worlds());

        // Gives name and hash of each file. The "-shm" file is left out, as SQLite may rewrite
        // this index of the log even when it only reads.
        string[] Worlds() => [.. Directory.GetFiles(path, "world*").Order().Where(file => !file.EndsWith("-shm", StringComparison.Ordinal))
            .Select(file => $"{file} {Convert.ToHexString(System.Security.Cryptography.SHA256.HashData(File.ReadAllBytes(file)))}")];
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_world_that_an_older_version_took_for_damaged_comes_back(bool wasCutOff)
    {
        using var log = Log.Capture();
        Begin();
        var saved = Clock.GetUtcNow();
        // Puts the world where a damaged one is kept, and its copy under a name nobody looks for.
        // The next Open therefore finds neither and begins an empty world, that of eve.
        foreach (var file in new[] { WorldPath, WorldPath + ".copy" })
            File.Move(file, file == WorldPath ? file + ".broken" : file + ".gone");
        using (var other = World.Open())
        {
            other.Run($"INSERT INTO players (key, name) VALUES (1, 'eve')");
            other.Commit();
        }
        SetVersion(5);
        // The power went when the other world had just been put aside.
        if (wasCutOff)
        {
            File.Copy(WorldPath, WorldPath + ".copy");
            File.Move(WorldPath, WorldPath + ".older");
        }
        Clock.Set(saved.AddHours(1));
        for (var start = 0; start < 2; start++)
        {
            var file = World;
            using var store = file.Open();
            Assert.Equal(["ann", "bob"], People(store));
            // Loss counts from the last state of the returned world, an hour ago, and its third
            // part tells players that the world came back.
            Assert.Equal($"{saved.ToUnixTimeMilliseconds()},{Clock.GetUtcNow().ToUnixTimeMilliseconds()},returned", file.Loss);
        }
        using (var older = new Store(WorldPath + ".older"))
            Assert.Equal(["eve"], People(older));
        // Now only the copy is left. Where the power went it held eve's world before, so ann and
        // bob show that it was made again from the returned one.
        File.Delete(WorldPath);
        using var copied = World.Open();
        Assert.Equal(["ann", "bob"], People(copied));
    }

    [Fact]
    public void A_world_is_copied_before_a_newer_version_changes_it()
    {
        World.Open().Dispose();
        using (var old = new Store(WorldPath))
        {
            // Takes away tables that the present version has, so that with the version set to 1
            // the file looks like an old world.
            foreach (var table in new[] { "landmarks", "standings", "lines", "private_lines", "mails", "saves" })
                old.Run(System.Runtime.CompilerServices.FormattableStringFactory.Create($"DROP TABLE {table}"));
            old.Run($"INSERT INTO players (key, name) VALUES (1, 'ann')");
            old.Run($"PRAGMA user_version = 1");
            old.Run($"PRAGMA application_id = 0");
            old.Commit();
        }
        World.Open().Dispose();
        // Ann was added after the first opening, so she can only come back from a copy that the
        // second one made. Counting mails then shows that the restored world was given its missing
        // tables, too.
        File.Delete(WorldPath);
        using var log = Log.Capture();
        using var store = World.Open();
        Assert.Equal(["ann"], People(store));
        Assert.Equal(0, store.Count($"SELECT COUNT(*) FROM mails"));
    }
}
