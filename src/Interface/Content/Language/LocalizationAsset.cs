namespace Lingrel;

using System.Text;
using Kelvarn;
using Kelvarn.Systems;

public enum LocalizationAssetFormat
{
    CSV,
    TSV,
}

/// <summary>Where a table of texts comes from: the program itself, or a content package.</summary>
public sealed record LocalizationAsset(string Name)
{
    public LocalizationAssetFormat Format { get; init; } = LocalizationAssetFormat.TSV;

    /// <summary>The rows themselves, when they are not in a package.</summary>
    public string? Text { get; init; }

    public string PackageName { get; init; } = "";

    /// <summary>The text stands behind a marker and its length, as values of a tuning document do.</summary>
    public bool SkipHeaderBytes { get; init; }

    public bool IsStream => PackageName.Length > 0;

    public char Separator => Format == LocalizationAssetFormat.CSV ? ',' : '\t';

    /// <summary>Opens it at its first row; nothing when there is no such asset.</summary>
    public Stream? OpenStream()
    {
        if (!IsStream)
            return Text is null ? null : new MemoryStream(Encoding.UTF8.GetBytes(Text));
        var stream = Game.Current.Find<IPackageStore>()?.ReadStream(PackageName, Name, 0);
        if (stream is not null && SkipHeaderBytes)
            SkipHeader(stream);
        return stream;
    }

    static void SkipHeader(Stream stream)
    {
        var marker = stream.ReadByte();
        var lengthBytes = marker switch { 0xD9 => 1, 0xDA => 2, 0xDB => 4, _ => 0 };
        if (lengthBytes == 0)
            Log.Error($"[LocalizationImporter]Cannot skip msgpack header with unknown type {marker:X2}");
        for (; lengthBytes > 0; lengthBytes--)
            stream.ReadByte();
    }
}
