namespace Kelvarn;

/// <summary>Keeps a second program of the same kind off a data folder for as long as this one lives, whatever ends it.</summary>
public sealed class FolderLock : IDisposable
{
    /// <summary>How Windows, Linux and macOS number the fault that somebody else holds a file.</summary>
    static readonly int[] heldElsewhere = [unchecked((int)0x80070020), 11, 35];

    readonly FileStream held;

    FolderLock(FileStream held) => this.held = held;

    /// <summary>None when another program holds it.</summary>
    /// <exception cref="IOException">The folder can't be used at all.</exception>
    public static FolderLock? TryTake(string folder, string name)
    {
        Directory.CreateDirectory(folder);
        try
        {
            var file = Path.Combine(folder, name + ".lock");
            return new FolderLock(new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException error) when (heldElsewhere.Contains(error.HResult))
        {
            return null;
        }
    }

    public void Dispose() => held.Dispose();
}
