namespace Kelvarn;

/// <summary>Keeps a second program of the same kind off a data folder for as long as this one lives, whatever ends it.</summary>
public sealed class FolderLock : IDisposable
{
    readonly FileStream held;

    FolderLock(FileStream held) => this.held = held;

    /// <summary>None when another program holds it.</summary>
    public static FolderLock? TryTake(string folder, string name)
    {
        Directory.CreateDirectory(folder);
        try
        {
            var file = Path.Combine(folder, name + ".lock");
            return new FolderLock(new FileStream(file, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None));
        }
        catch (IOException)
        {
            return null;
        }
    }

    public void Dispose() => held.Dispose();
}
