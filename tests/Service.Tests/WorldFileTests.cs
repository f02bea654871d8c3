namespace Kelvarn.Tests;

using Kelvarn.Service.Storage;

public class WorldFileTests : ServiceFixture
{
    string WorldPath => Path.Combine(Folder, "world.db");

    WorldFile World => new(WorldPath, Clock);

    /// <summary>A world in which ann lives, who is in the copy, and bob, who came later.</summary>
    void Begin()
    {
        var file = World;
        using var store = file.Open();
        store.Run($"INSERT INTO players (key, name) VALUES (1, 'ann')");
        store.Commit();
        file.MakeCopy(store);
        Clock.Set(Clock.GetUtcNow().AddHours(3));
        store.Run($"INSERT INTO players (key, name) VALUES (2, 'bob')");
        store.Commit();
    }

    static List<string> People(Store store) => store.Read($"SELECT name FROM players ORDER BY key", row => row.GetString(0));

    public static TheoryData<string, Action<string>> Damages => new()
    {
        { "deleted", File.Delete },
        { "emptied", file => File.WriteAllBytes(file, []) },
        { "cut in a page", file => Change(file, file => file.SetLength(file.Length / 2 + 100)) },
        { "cut between pages", file => Change(file, file => file.SetLength(file.Length - 4096)) },
        { "without its beginning", file => Change(file, file => file.Write(new byte[100])) },
        { "overwritten in the middle", file => Change(file, file =>
            {
                file.Position = 4096;
                file.Write([.. Enumerable.Repeat((byte)0xA5, 20_000)]);
            }) },
        { "no world at all", file => File.WriteAllText(file, "It was a dark and stormy night.") },
    };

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
        var copied = Clock.GetUtcNow();
        Begin();
        var sound = World;
        using (var store = sound.Open())
            Assert.Equal(["ann", "bob"], People(store));
        Assert.Equal("", sound.Loss);

        damage(WorldPath);
        for (var start = 0; start < 2; start++)
        {
            var file = World;
            using var store = file.Open();
            Assert.Equal(["ann"], People(store));
            Assert.Equal($"{copied.ToUnixTimeMilliseconds()},{Clock.GetUtcNow().ToUnixTimeMilliseconds()}", file.Loss);
        }
        Assert.Equal(how != "deleted", File.Exists(WorldPath + ".broken"));
    }

    [Fact]
    public void A_world_is_copied_before_a_newer_version_changes_it()
    {
        using (var old = World.Open())
        {
            foreach (var table in new[] { "landmarks", "standings", "lines", "private_lines", "mails" })
                old.Run(System.Runtime.CompilerServices.FormattableStringFactory.Create($"DROP TABLE {table}"));
            old.Run($"INSERT INTO players (key, name) VALUES (1, 'ann')");
            old.Run($"PRAGMA user_version = 1");
            old.Commit();
        }
        World.Open().Dispose();
        File.Delete(WorldPath);
        using var log = Log.Capture();
        using var store = World.Open();
        Assert.Equal(["ann"], People(store));
        Assert.Equal(0, store.Count($"SELECT COUNT(*) FROM mails"));
    }
}
