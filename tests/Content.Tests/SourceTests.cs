namespace Kelvarn.Tests;

using Kelvarn.Content;
using Kelvarn.Content.Icons;

public sealed class SourceTests : IDisposable
{
    readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    [Theory]
    [InlineData("oil\tNoSuchIcon", 4, "NoSuchIcon")]
    [InlineData("oil\tBarrel\noil\tAnvil", 5, "already")]
    [InlineData("oil", 4, "\"outline\" is missing")]
    [InlineData("oil\tBarrel\tred", 4, "3 cells")]
    public void A_wrong_row_is_named_with_its_file(string rows, int row, string reason)
    {
        File.WriteAllText(file, $"# Icons\nname\toutline\n\n{rows}\n");
        var error = Assert.Throws<SourceException>(() => IconSet.Read(file).ToArray());
        Assert.StartsWith($"{file}({row}): error", error.ToString());
        Assert.Contains(reason, error.Message);
    }
}
