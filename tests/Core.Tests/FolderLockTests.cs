/*
 * Checks that FolderLock.TryTake gives null while the same name is held in the same folder, and
 * that disposing of the lock frees it.
 */
namespace Kelvarn.Tests;

public sealed class FolderLockTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("kelvarn-lock").FullName;

    [Fact]
    public void A_folder_belongs_to_one_program_at_a_time()
    {
        using (FolderLock.TryTake(folder, "game"))
        {
            Assert.Null(FolderLock.TryTake(folder, "game"));
            using var other = FolderLock.TryTake(folder, "service");
            Assert.NotNull(other);
        }
        using var next = FolderLock.TryTake(folder, "game");
        Assert.NotNull(next);
    }

    /// <summary>
    /// Null means in use, so a name too long for a file must throw instead. ThrowsAny takes
    /// subclasses of IOException too.
    /// </summary>
    [Fact]
    public void A_folder_that_can_not_be_used_is_not_taken_for_one_in_use() =>
        Assert.ThrowsAny<IOException>(() => FolderLock.TryTake(folder, new string('x', 300)));

    public void Dispose() => Directory.Delete(folder, recursive: true);
}
