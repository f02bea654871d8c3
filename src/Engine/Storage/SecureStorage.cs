namespace Kelvarn.Engine;

using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

/// <summary>
/// Where credentials lie: a file that only its owner can read, encrypted and sealed with a key that lies beside it with the same
/// rights, on Windows wrapped for the user's own log-in. Elsewhere the system's store may be locked, absent or ask for a password
/// from one start to the next, and a player who can't come to his key has lost his game. It keeps secrets from other users, from
/// backups of single files and from a glance, not from whoever owns the account.
/// </summary>
/// <remarks>
/// Both files have a second copy, so that no damage to one of them loses a secret. What can't be opened stays where it is until
/// something new is kept, and then beside it: it may open again when its owner finds the other half.
/// </remarks>
public sealed class SecureStorage
{
    const int KeySize = 32, NonceSize = 12, TagSize = 16;

    readonly string folder;
    Dictionary<string, string> secrets = [];
    byte[]? key;

    /// <summary>
    /// Reads what is kept. A file that merely can't be read now throws: to go on without it would end in a new account written
    /// over the old one.
    /// </summary>
    public SecureStorage(string folder)
    {
        this.folder = folder;
        Reload();
    }

    public static SecureStorage Current => Game.Current.Get<SecureStorage>();

    /// <summary>Something was kept here that can't be opened.</summary>
    public bool IsLost { get; private set; }

    string[] KeyFiles => [Path.Combine(folder, "vault.key"), Path.Combine(folder, "vault.key.copy")];

    string[] DataFiles => [Path.Combine(folder, "vault"), Path.Combine(folder, "vault.copy")];

    IEnumerable<string> Files => [.. KeyFiles, .. DataFiles];

    /// <summary>Reads the files once more, as their owner may have put them back.</summary>
    public void Reload()
    {
        var keys = ReadAll(KeyFiles).Select(Unwrap).OfType<byte[]>().ToList();
        var opened =
            from data in ReadAll(DataFiles)
            from tried in keys
            let content = Open(data, tried)
            where content is not null
            select (data, tried, content);
        var (sealedData, fitting, found) = opened.FirstOrDefault();
        (key, secrets) = (fitting ?? keys.FirstOrDefault(), found ?? []);
        IsLost = found is null && DataFiles.Any(File.Exists);
        if (IsLost)
            Log.Error("[SecureStorage] what is kept can't be opened: it is damaged, or its key is damaged or gone");
        else if (found is not null)
            Mend(sealedData);
    }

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

    static IEnumerable<byte[]> ReadAll(IEnumerable<string> files) => files.Where(File.Exists).Select(File.ReadAllBytes);

    static Dictionary<string, string>? Open(byte[] sealedData, byte[] key)
    {
        if (sealedData.Length < NonceSize + TagSize)
            return null;
        try
        {
            using var cipher = new AesGcm(key, TagSize);
            var plain = new byte[sealedData.Length - NonceSize - TagSize];
            cipher.Decrypt(
                sealedData.AsSpan(0, NonceSize),
                sealedData.AsSpan(NonceSize + TagSize),
                sealedData.AsSpan(NonceSize, TagSize),
                plain);
            return JsonSerializer.Deserialize<Dictionary<string, string>>(plain);
        }
        catch (Exception error) when (error is CryptographicException or JsonException)
        {
            return null;
        }
    }

    void Write(Dictionary<string, string> changed)
    {
        Directory.CreateDirectory(folder);
        if (IsLost)
        {
            SetAside(Files);
            (key, IsLost) = (null, false);
        }
        if (key is null)
        {
            var made = RandomNumberGenerator.GetBytes(KeySize);
            foreach (var file in KeyFiles)
                OwnerOnlyFile.Write(file, Wrap(made));
            key = made;
        }
        var sealedData = Seal(changed, key);
        OwnerOnlyFile.Write(DataFiles[0], sealedData);
        // Who has the first one has it all. A copy that lags behind is mended at the next start.
        secrets = changed;
        OwnerOnlyFile.Write(DataFiles[1], sealedData);
    }

    static byte[] Seal(Dictionary<string, string> content, byte[] key)
    {
        var plain = Encoding.UTF8.GetBytes(JsonSerializer.Serialize(content));
        var sealedData = new byte[NonceSize + TagSize + plain.Length];
        RandomNumberGenerator.Fill(sealedData.AsSpan(0, NonceSize));
        using var cipher = new AesGcm(key, TagSize);
        cipher.Encrypt(
            sealedData.AsSpan(0, NonceSize),
            plain,
            sealedData.AsSpan(NonceSize + TagSize),
            sealedData.AsSpan(NonceSize, TagSize));
        return sealedData;
    }

    /// <summary>Makes both copies whole again when one of them has suffered.</summary>
    void Mend(byte[] sealedData)
    {
        var keys = KeyFiles.Where(file => !File.Exists(file) || Unwrap(File.ReadAllBytes(file))?.SequenceEqual(key!) != true);
        var data = DataFiles.Where(file => !File.Exists(file) || !File.ReadAllBytes(file).SequenceEqual(sealedData));
        try
        {
            var (lackingKeys, lackingData) = (keys.ToList(), data.ToList());
            SetAside([.. lackingKeys, .. lackingData]);
            foreach (var file in lackingKeys)
                OwnerOnlyFile.Write(file, Wrap(key!));
            foreach (var file in lackingData)
                OwnerOnlyFile.Write(file, sealedData);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[SecureStorage] there is no second copy: {error.Message}");
        }
    }

    /// <summary>
    /// Moves files out of the way under one number, as they may belong together; what was set aside before stays, too.
    /// </summary>
    static void SetAside(IEnumerable<string> files)
    {
        var existing = files.Where(File.Exists).ToList();
        var number = 1;
        while (existing.Exists(file => File.Exists(Aside(file))))
            number++;
        foreach (var file in existing)
            File.Move(file, Aside(file));

        string Aside(string file) => string.Create(CultureInfo.InvariantCulture, $"{file}.lost{number}");
    }

    static byte[] Wrap(byte[] key) =>
        OperatingSystem.IsWindows() ? ProtectedData.Protect(key, null, DataProtectionScope.CurrentUser) : key;

    /// <summary>None when it is damaged, or was lost with the user's log-in.</summary>
    static byte[]? Unwrap(byte[] kept)
    {
        try
        {
            var key = OperatingSystem.IsWindows() && kept.Length != KeySize
                ? ProtectedData.Unprotect(kept, null, DataProtectionScope.CurrentUser)
                : kept;
            return key.Length == KeySize ? key : null;
        }
        catch (CryptographicException)
        {
            return null;
        }
    }
}
