/*
 * Checks that Preferences and SecureStorage bring back from disk what was stored, and what they do
 * when files are damaged, missing or locked. A test stores with one instance and reads with a new
 * one on the same folder, so that the answer comes from the files and not from memory. Every test
 * has a temporary folder of its own, which Dispose deletes with all its contents.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;

public sealed class StorageTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("kelvarn").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Fact]
    public void Preferences_last_and_a_broken_file_is_set_aside()
    {
        using var log = Log.Capture();
        var file = Path.Combine(folder, "preferences.json");
        var first = new Preferences(file);
        first.SetFloat("volume", 0.1f);
        first.SetInt("count", 3);
        first.Save();
        var second = new Preferences(file);
        Assert.Equal((0.1f, 3, "none"), (second.GetFloat("volume"), second.GetInt("count"), second.GetString("other", "none")));

        // JSON that breaks off after the colon, as an interrupted write might leave it.
        File.WriteAllText(file, "{ \"volume\": ");
        Assert.False(new Preferences(file).Has("volume"));
        Assert.True(File.Exists(file + ".broken"));
        Assert.Single(log.Lines);
    }

    [Fact]
    public void Secrets_are_neither_readable_nor_changeable_on_disk()
    {
        using var log = Log.Capture();
        new SecureStorage(folder).Set("password", "moonlit harbour");
        Assert.Equal("moonlit harbour", new SecureStorage(folder).Get("password"));

        var file = Path.Combine(folder, "vault");
        var data = File.ReadAllBytes(file);
        Assert.DoesNotContain("harbour", System.Text.Encoding.UTF8.GetString(data));
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(file));
        data[^1] ^= 1;
        File.WriteAllBytes(file, data);
        // The copy has to go as well, or the secret would be restored from it and the changed bit
        // in the vault would go unnoticed.
        File.Delete(file + ".copy");
        Assert.Null(new SecureStorage(folder).Get("password"));
    }

    /// <summary>
    /// The read between the two damages matters: it has to renew the first file from the second,
    /// since the second is spoilt next and the first is then the only source. The rows take the
    /// vault and the key in both orders.
    /// </summary>
    [Theory]
    [InlineData("vault", "vault.copy")]
    [InlineData("vault.copy", "vault")]
    [InlineData("vault.key", "vault.key.copy")]
    [InlineData("vault.key.copy", "vault.key")]
    public void One_file_after_the_other_may_be_damaged(string first, string second)
    {
        new SecureStorage(folder).Set("password", "moonlit harbour");
        foreach (var name in new[] { first, second })
        {
            File.WriteAllBytes(Path.Combine(folder, name), [1, 2, 3]);
            Assert.Equal("moonlit harbour", new SecureStorage(folder).Get("password"));
        }
    }

    [Fact]
    public void Whoever_lost_his_key_can_keep_new_secrets_and_has_the_old_ones_when_he_finds_it()
    {
        using var log = Log.Capture();
        var (vault, key) = (Path.Combine(folder, "vault"), Path.Combine(folder, "vault.key"));
        new SecureStorage(folder).Set("password", "moonlit harbour");
        var found = File.ReadAllBytes(key);
        File.Delete(key);
        File.Delete(key + ".copy");

        var storage = new SecureStorage(folder);
        Assert.Equal((true, null), (storage.IsLost, storage.Get("password")));
        // Storing under a new key sets the unreadable vault aside as "vault.lost1" instead of
        // overwriting it, which is what lets the old secrets come back below.
        storage.Set("password", "new");
        Assert.False(storage.IsLost);
        Assert.Equal("new", new SecureStorage(folder).Get("password"));

        // Vault and key belong together, so both are put back before Reload reads them.
        File.Move(vault + ".lost1", vault, overwrite: true);
        File.WriteAllBytes(key, found);
        storage.Reload();
        Assert.Equal("moonlit harbour", storage.Get("password"));
    }

    [Fact]
    public void Secrets_that_cant_be_read_now_are_there_the_next_time()
    {
        using var log = Log.Capture();
        new SecureStorage(folder).Set("password", "moonlit harbour");
        // A locked file is neither damaged nor lost. The constructor has to pass the error on,
        // because carrying on with an empty vault could replace the secrets. The lock ends with
        // this statement, before the next read.
        using (File.Open(Path.Combine(folder, "vault"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Throws<IOException>(() => new SecureStorage(folder));
        Assert.Equal("moonlit harbour", new SecureStorage(folder).Get("password"));
    }
}
