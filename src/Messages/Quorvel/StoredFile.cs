namespace Quorvel;

using System.Security.Cryptography;

/// <summary>
/// How manifests and assets travel and lie on disks: the MD5 digest of the content, four bytes that mean nothing, the content.
/// </summary>
public static class StoredFile
{
    /// <summary>Where the content begins.</summary>
    public const int Head = DigestLength + 4;

    const int DigestLength = 16;

    public static byte[] Wrap(ReadOnlySpan<byte> content)
    {
        var file = new byte[Head + content.Length];
        MD5.HashData(content, file);
        content.CopyTo(file.AsSpan(Head));
        return file;
    }

    /// <summary>The name by which a manifest knows this content, without a look at the content itself.</summary>
    public static string HashOf(ReadOnlySpan<byte> file) => Convert.ToHexStringLower(file[..DigestLength]);

    /// <summary>
    /// Whether a file is whole and has the content it says, which is the one wanted when there is a hash. An intact one stands at
    /// its content afterwards.
    /// </summary>
    public static bool IsIntact(Stream file, string? hash = null)
    {
        file.Position = 0;
        Span<byte> head = stackalloc byte[Head];
        if (file.ReadAtLeast(head, Head, throwOnEndOfStream: false) < Head || (hash is not null && HashOf(head) != hash))
            return false;
        Span<byte> digest = stackalloc byte[DigestLength];
        MD5.HashData(file, digest);
        file.Position = Head;
        return digest.SequenceEqual(head[..DigestLength]);
    }
}
