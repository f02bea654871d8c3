namespace Kelvarn.Engine;

using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

/// <summary>
/// Where credentials lie: a file that only its owner can read, encrypted and sealed with a key that lies beside it with the same
/// rights, on Windows wrapped for the user's own log-in. Elsewhere the system's store may be locked, absent or ask for a password
/// from one start to the next, and a player who can't come to his key has lost his game. It keeps secrets from other users, from
/// backups of single files and from a glance, not from who owns the account.
/// </summary>
public sealed class SecureStorage
{
    const int KeySize = 32, NonceSize = 12, TagSize = 16;

    readonly string folder;
    Dictionary<string, string> secrets;

    /// <summary>
    /// Reads what is kept. A file that is damaged is set aside; one that merely can't be read now throws: to go on without it
    /// would end in a new account written over the old one.
    /// </summary>
    public SecureStorage(string folder)
    {
        this.folder = folder;
        secrets = Read();
    }

    string KeyFile => Path.Combine(folder, "vault.key");

    string DataFile => Path.Combine(folder, "vault");

    public static SecureStorage Current => Game.Current.Get<SecureStorage>();

    public string? Get(string name) => secrets.GetValueOrDefault(name);

    public void Set(string name, string value) => Set((name, value));

    /// <summary>Keeps secrets that are worth something only together: all of them or none.</summary>
    public void Set(params ReadOnlySpan<(string Name, string Value)> values)
    {
        var changed = new Dictionary<string, string>(secrets);
        foreach (var (name, value) in values)
            changed[name] = value;
        Write(changed);
    }

    public void Delete(params ReadOnlySpan<string> names)
    {
        var changed = new Dictionary<string, string>(secrets);
        foreach (var name in names)
            changed.Remove(name);
        if (changed.Count < secrets.Count)
            Write(changed);
    }

    Dictionary<string, string> Read()
    {
        if (!File.Exists(DataFile))
            return [];
        try
        {
            var sealedData = File.ReadAllBytes(DataFile);
            using var cipher = new AesGcm(ReadKey(), TagSize);
            var plain = new byte[sealedData.Length - NonceSize - TagSize];
            cipher.Decrypt(
                sealedData.AsSpan(0, NonceSize),
                sealedData.AsSpan(NonceSize + TagSize),
                sealedData.AsSpan(NonceSize, TagSize),
                plain);
            return JsonSerializer.Deserialize<Dictionary<string, string>>(plain) ?? [];
        }
        catch (Exception error) when (error is CryptographicException or JsonException or ArgumentException or OverflowException
            or FileNotFoundException)
        {
            Log.Warning($"[SecureStorage] can't be read and is set aside: {error.Message}");
            File.Move(DataFile, DataFile + ".broken", overwrite: true);
            return [];
        }
    }

    void Write(Dictionary<string, string> changed)
    {
        Directory.CreateDirectory(folder);
        var key = FindKey() ?? MakeKey();
        var plain = Encoding.UTF8.GetBytes(JsonSerializer.Serialize(changed));
        var sealedData = new byte[NonceSize + TagSize + plain.Length];
        RandomNumberGenerator.Fill(sealedData.AsSpan(0, NonceSize));
        using var cipher = new AesGcm(key, TagSize);
        cipher.Encrypt(
            sealedData.AsSpan(0, NonceSize),
            plain,
            sealedData.AsSpan(NonceSize + TagSize),
            sealedData.AsSpan(NonceSize, TagSize));
        OwnerOnlyFile.Write(DataFile, sealedData);
        secrets = changed;
    }

    /// <summary>
    /// None when there is none yet, or when it was lost with the user's log-in: what it had locked can't be read any more.
    /// </summary>
    byte[]? FindKey()
    {
        try
        {
            return File.Exists(KeyFile) && ReadKey() is { Length: KeySize } key ? key : null;
        }
        catch (CryptographicException)
        {
            return null;
        }
    }

    byte[] MakeKey()
    {
        var key = RandomNumberGenerator.GetBytes(KeySize);
        OwnerOnlyFile.Write(KeyFile, Wrap(key));
        return key;
    }

    static byte[] Wrap(byte[] key) =>
        OperatingSystem.IsWindows() ? ProtectedData.Protect(key, null, DataProtectionScope.CurrentUser) : key;

    byte[] ReadKey()
    {
        var key = File.ReadAllBytes(KeyFile);
        return OperatingSystem.IsWindows() && key.Length != KeySize
            ? ProtectedData.Unprotect(key, null, DataProtectionScope.CurrentUser)
            : key;
    }
}
