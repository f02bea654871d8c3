namespace Quorvel;

using System.Security.Cryptography;
using System.Text;
using Kelvarn.Engine;
using Convert = System.Convert;

/// <summary>
/// Protects what lies in files that others may read. The key is made at the first use and never leaves the secure storage;
/// password and salt only tie a text to its place.
/// </summary>
public static class Crypto
{
    const string KeyName = "quorvel_key";
    const int KeySize = 32, NonceSize = 12, TagSize = 16;

    // No Base64 text contains a colon.
    const string Mark = "sealed:";

    const string SaltCharacters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";

    public static string Encrypt(string value, string password, string salt) =>
        Encrypt(Encoding.UTF8.GetBytes(value), password, salt);

    public static string Encrypt(byte[] value, string password, string salt)
    {
        var bytes = new byte[NonceSize + TagSize + value.Length];
        var nonce = bytes.AsSpan(0, NonceSize);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = new AesGcm(Key(), TagSize);
        cipher.Encrypt(nonce, value, bytes.AsSpan(NonceSize + TagSize), bytes.AsSpan(NonceSize, TagSize), Place(password, salt));
        return Mark + Convert.ToBase64String(bytes);
    }

    /// <summary>A text that was never protected comes back as it is, one that was tampered with not at all.</summary>
    public static string? Decrypt(string text, string password, string salt)
    {
        if (!text.StartsWith(Mark, StringComparison.Ordinal))
            return text;
        return DecryptBinary(text, password, salt) is { } value ? Encoding.UTF8.GetString(value) : null;
    }

    public static byte[]? DecryptBinary(string text, string password, string salt)
    {
        try
        {
            if (!text.StartsWith(Mark, StringComparison.Ordinal))
                return Convert.FromBase64String(text);
            ReadOnlySpan<byte> bytes = Convert.FromBase64String(text[Mark.Length..]);
            if (bytes.Length < NonceSize + TagSize)
                return null;
            var value = new byte[bytes.Length - NonceSize - TagSize];
            using var cipher = new AesGcm(Key(), TagSize);
            const int head = NonceSize + TagSize;
            cipher.Decrypt(bytes[..NonceSize], bytes[head..], bytes[NonceSize..head], value, Place(password, salt));
            return value;
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            return null;
        }
    }

    /// <summary>Letters and digits that nobody can guess.</summary>
    public static string SaltGen(int maxSize) => RandomNumberGenerator.GetString(SaltCharacters, maxSize);

    public static ulong HashFNV(byte[] bytes) =>
        bytes.Aggregate(0x811C9DC5UL, (hash, each) => unchecked((hash ^ each) * 0x100000001B3));

    static byte[] Place(string password, string salt) => Encoding.UTF8.GetBytes($"{password}\n{salt}");

    static byte[] Key()
    {
        var storage = SecureStorage.Current;
        if (storage.Get(KeyName) is { } known)
            return Convert.FromBase64String(known);
        var key = RandomNumberGenerator.GetBytes(KeySize);
        storage.Set(KeyName, Convert.ToBase64String(key));
        return key;
    }
}

/// <summary>The system's own store of accounts. This client has none.</summary>
public static class KeyChain
{
    public static bool Enabled => false;

    public static string? GetInfo() => null;

    public static void SetInfo(string info) { }

    public static void DeleteInfo() { }
}
