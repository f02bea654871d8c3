/*
 * Checks that TablePackage turns a folder of tables and documents into assets, and that a mistake
 * is told with its file and, if it lies inside, its line. Write lays the files down in a temporary
 * folder, Read takes them in, and MessagePack's JSON view makes the packed bytes readable for
 * comparing.
 */
namespace Kelvarn.Tests;

using Kelvarn.Content;
using MessagePack;

public sealed class TableTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("kelvarn").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    string Write(string name, string text)
    {
        var file = Path.Combine(folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        return file;
    }

    [Fact]
    public void Rows_and_documents_become_the_assets_of_their_names()
    {
        // The first column names the row. Cells that read as numbers, truth values or JSON become
        // such, empty ones are left out, and the rest stays text, like 007 and 1,5. The folder
        // base isn't part of the asset's name.
        Write(
            "base/units.tsv",
            "# Units\nkey\tName\tCost\tSpeed\tCan_Fly\tTags\n"
            + "tank\tHeavy tank\t1200\t0.5\tfalse\t[\"slow\", {\"a\": null}]\n"
            + "drone\t007\t\t\t1,5");
        // 3000000000 is above int's 2,147,483,647 and must not wrap.
        Write("gameconfig.json", "{ \"B\": 3000000000, \"A\": [true, 1.5,], /* later */ \"C\": {} }");
        Write("words.txt", "raw");
        var assets = TablePackage.Read("tuning", folder).Assets;
        Assert.Equal(
            """{"tank":{"Name":"Heavy tank","Cost":1200,"Speed":0.5,"Can_Fly":false,"Tags":["slow",{"a":null}]},"drone":"""
            + """{"Name":"007","Can_Fly":"1,5"}}""",
            MessagePackSerializer.ConvertToJson(assets["units"]));
        Assert.Equal("""{"B":3000000000,"A":[true,1.5],"C":{}}""", MessagePackSerializer.ConvertToJson(assets["gameconfig"]));
        Assert.Equal("raw"u8.ToArray(), assets["words"]);
    }

    [Theory]
    [InlineData("a.tsv", "key\tx\none\t1\none\t2", "a.tsv(3): error", "already")]
    [InlineData("a.json", "{\n\"a\": 1\n\"b\": 2 }", "a.json(3): error", "")]
    [InlineData("a.json", "{ \"a\": 1, \"a\": 2 }", "a.json(1): error", "Duplicate")]
    [InlineData("sub/b.json", "{}", "sub/b.json: error", "already")]
    public void A_mistake_is_named_with_its_place(string name, string text, string place, string reason)
    {
        // b.tsv is there in each case so that sub/b.json meets an asset that already bears its
        // name.
        Write("b.tsv", "key\n");
        Write(name, text);
        var error = Assert.Throws<SourceException>(() => TablePackage.Read("tuning", folder)).ToString();
        Assert.Contains(place, error);
        Assert.Contains(reason, error);
    }
}
