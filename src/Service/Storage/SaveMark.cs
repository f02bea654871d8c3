namespace Kelvarn.Service.Storage;

using System.Buffers.Binary;
using Microsoft.Win32.SafeHandles;

/// <summary>
/// How often the world was saved, noted beside it. A world that knows of fewer times has lost something, however sound its file is.
/// </summary>
sealed class SaveMark : IDisposable
{
    const int Length = sizeof(long) + sizeof(uint);

    readonly SafeFileHandle? file;

    public SaveMark(string path)
    {
        try
        {
            file = File.OpenHandle(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.Read);
            Span<byte> note = stackalloc byte[Length];
            if (RandomAccess.Read(file, note, 0) == Length
                && Checksum.Of(note[..sizeof(long)]) == BinaryPrimitives.ReadUInt32LittleEndian(note[sizeof(long)..]))
            {
                Count = BinaryPrimitives.ReadInt64LittleEndian(note);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[SaveMark] {error.Message}");
        }
    }

    /// <summary>0 when nobody knows.</summary>
    public long Count { get; private set; }

    /// <summary>The system has it at once, so the end of the program doesn't take it away.</summary>
    public void Set(long count)
    {
        Count = count;
        if (file is null)
            return;
        Span<byte> note = stackalloc byte[Length];
        BinaryPrimitives.WriteInt64LittleEndian(note, count);
        BinaryPrimitives.WriteUInt32LittleEndian(note[sizeof(long)..], Checksum.Of(note[..sizeof(long)]));
        try
        {
            RandomAccess.Write(file, note, 0);
        }
        catch (IOException error)
        {
            Log.Warning($"[SaveMark] {error.Message}");
        }
    }

    public void Dispose() => file?.Dispose();
}
