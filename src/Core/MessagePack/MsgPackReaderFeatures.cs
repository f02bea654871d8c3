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

    /// <summary>Keys that were named before the reading come back as the same strings.</summary>
    AllowKeyCaching = 4,

    /// <summary>So do keys that come again.</summary>
    AutoFillKeyCache = 8,

    SupportUTF8Keys = 16,
    SupportUTF8Values = 32,
}

public enum Endianness
{
    LittleEndian = 0,
    BigEndian = 1,
}
