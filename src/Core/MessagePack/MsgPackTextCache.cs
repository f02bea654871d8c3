namespace Kelvarn;

using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;

/// <summary>
/// Finds texts by their bytes, so that what repeats in a document is decoded once and becomes one string. It holds a fixed number
/// and looks at a few places only, so no document can fill it or slow it down; whoever comes first stays.
/// </summary>
sealed class MsgPackTextCache
{
    const int Size = 1024;
    const int Places = 4;

    readonly string?[] texts = new string?[Size];

    /// <summary>The text of these bytes, kept for the next time when <paramref name="keep"/> is set.</summary>
    [MethodImpl(MsgPackReader.FastAtOnce)]
    public string Get(ReadOnlySpan<byte> utf8, bool keep)
    {
        var first = Hash(utf8);
        for (var i = first; i < first + Places; i++)
        {
            ref var text = ref texts[i & (Size - 1)];
            if (text is null)
            {
                var decoded = Encoding.UTF8.GetString(utf8);
                return keep ? text = decoded : decoded;
            }
            // A text with other letters is longer in bytes than in characters and never found: it is decoded each time.
            if (text.Length == utf8.Length && Ascii.Equals(utf8, text))
                return text;
        }
        return Encoding.UTF8.GetString(utf8);
    }

    public void Add(string text)
    {
        var first = Hash(Encoding.UTF8.GetBytes(text));
        for (var i = first; i < first + Places; i++)
        {
            if ((texts[i & (Size - 1)] ??= text) == text)
                return;
        }
    }

    public void Clear() => Array.Clear(texts);

    [MethodImpl(MsgPackReader.FastAtOnce)]
    static int Hash(ReadOnlySpan<byte> utf8)
    {
        const ulong spread = 0x9E3779B97F4A7C15;
        var hash = (ulong)utf8.Length;
        if (utf8.Length >= sizeof(ulong))
        {
            for (var i = 0; i < utf8.Length - sizeof(ulong); i += sizeof(ulong))
                hash = (hash ^ MemoryMarshal.Read<ulong>(utf8[i..])) * spread;
            hash ^= MemoryMarshal.Read<ulong>(utf8[^sizeof(ulong)..]);
        }
        else
        {
            foreach (var character in utf8)
                hash = (hash << 8) ^ character;
        }
        return (int)((hash * spread) >> 40);
    }
}
