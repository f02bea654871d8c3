/*
 * Checks that Seal.Check deletes a file that no longer matches the seal Seal.Put stored beside it
 * under the added ending ".sum". A missing or empty seal counts as a mismatch too.
 */
namespace Kelvarn.Tests;

public sealed class SealTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("kelvarn").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Each case has a name, which also serves as the file name, a change made between sealing and
    /// checking, and whether the file should remain.
    /// </summary>
    public static TheoryData<string, Action<string>, bool> Changes => new()
    {
        { "none", _ => { }, true },
        { "another byte", file => File.WriteAllBytes(file, [1, 2, 7, 4]), false },
        { "cut off", file => File.WriteAllBytes(file, [1, 2]), false },
        { "written anew and never sealed", file => File.WriteAllBytes(file, [5, 6, 7, 8, 9]), false },
        { "no seal", file => File.Delete(file + ".sum"), false },
        { "a damaged seal", file => File.WriteAllBytes(file + ".sum", []), false },
    };

    [Theory]
    [MemberData(nameof(Changes))]
    public void Only_a_file_that_is_as_it_was_sealed_stays(string how, Action<string> change, bool stays)
    {
        var file = Path.Combine(folder, how);
        File.WriteAllBytes(file, [1, 2, 3, 4]);
        Seal.Put(file);
        change(file);
        Seal.Check(file);
        Assert.Equal(stays, File.Exists(file));
    }
}
