/*
 * Checks how icon rows, texts and pictures are read from source files, each case in a temporary
 * folder of its own. Mistakes come out as a SourceException whose text names the file, so that a
 * person can go there.
 */
namespace Kelvarn.Tests;

using System.Text;
using Kelvarn.Content;
using Kelvarn.Content.Icons;

public sealed class SourceTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("kelvarn").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Rows count from 1 over all lines of the file. The comment, the header and the blank line are
    /// 1 to 3, so the first row given here is 4 and a second oil is 5.
    /// </summary>
    [Theory]
    [InlineData("oil\tNoSuchIcon", 4, "NoSuchIcon")]
    [InlineData("oil\tBarrel\noil\tAnvil", 5, "already")]
    [InlineData("oil", 4, "\"outline\" is missing")]
    [InlineData("oil\tBarrel\tred", 4, "3 cells")]
    public void A_wrong_row_is_named_with_its_file(string rows, int row, string reason)
    {
        var file = Path.Combine(folder, "icons.tsv");
        File.WriteAllText(file, $"# Icons\nname\toutline\n\n{rows}\n");
        var error = Assert.Throws<SourceException>(() => IconSet.Read(file).ToArray());
        Assert.StartsWith($"{file}({row}): error", error.ToString());
        Assert.Contains(reason, error.Message);
    }

    [Fact]
    public void Texts_and_pictures_are_packed_under_their_folders_unless_they_are_broken()
    {
        Directory.CreateDirectory(Path.Combine(folder, "texts"));
        Directory.CreateDirectory(Path.Combine(folder, "pictures", "banners"));
        File.WriteAllText(Path.Combine(folder, "texts", "en.tsv"), "key\ttext\nOK\tFine\n");
        File.WriteAllText(Path.Combine(folder, "pictures", "banners", "war.png"), "no picture");
        // Reading only lists the assets. The broken picture isn't noticed until its Make is
        // called.
        var assets = SourceFiles.Read(folder).ToDictionary(asset => asset.Name);
        Assert.Equal(["Pictures/banners/war", "Texts/en"], assets.Keys);
        Assert.Equal("key\ttext\nOK\tFine\n", Encoding.UTF8.GetString(assets["Texts/en"].Make()));
        Assert.Contains("war.png", Assert.Throws<SourceException>(assets["Pictures/banners/war"].Make).ToString());
    }
}
