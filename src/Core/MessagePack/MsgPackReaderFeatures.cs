namespace Kelvarn;

/// <summary>
/// How a document is read. Text is UTF-8 and a map belongs to whoever asked for it, whatever is set here: only the key cache
/// makes a difference.
/// </summary>
[Flags]
public enum MsgPackReaderFeatures
{
    None = 0,
    AllowMapPooling = 1,
    PreAllocateMapPools = 2,

    /// <summary>Equal keys come back as one string, those of <see cref="MsgPackReader.AddStringToKeyCache"/> to begin with.</summary>
    AllowKeyCaching = 4,

    /// <summary>Keys join the cache as they are met.</summary>
    AutoFillKeyCache = 8,

    SupportUTF8Keys = 16,
    SupportUTF8Values = 32,
}

public enum Endianness
{
    LittleEndian = 0,
    BigEndian = 1,
}
