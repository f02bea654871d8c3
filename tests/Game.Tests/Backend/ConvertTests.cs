/*
 * Checks how values are read from and turned into bytes: property changes in MessagePack, times,
 * points and protected texts. Each test stands alone and compares what comes back with what went
 * in, with damaged input beside the good.
 */
namespace Kelvarn.Tests;

using Kelvarn.Engine;
using MessagePack;
using Quorvel;
using Convert = Quorvel.Utils.Convert;

public class ConvertTests : GameFixture
{
    static byte[] Document(object value) => MessagePackSerializer.Serialize(value);

    [Fact]
    public void Changes_replace_whole_values_and_a_broken_document_changes_nothing()
    {
        using var log = Log.Capture();
        var inside = new Dictionary<string, object> { ["y"] = 2 };
        var props = new Dictionary<string, object> { ["gone"] = 1, ["kept"] = 2, ["inside"] = inside };
        // A null takes its key away, and a map replaces the old map instead of joining it, so "y"
        // is gone afterwards. Inside a list a null is dropped.
        var changes = Document(new Dictionary<string, object?>
        {
            ["gone"] = null,
            ["inside"] = new Dictionary<string, object> { ["x"] = "Zoë" },
            ["list"] = new object?[] { 1, null, "s" },
            ["small"] = uint.MaxValue,
            ["large"] = ulong.MaxValue,
        });
        Convert.ProcessPropsMap(props, Convert.ToProps(changes));
        // The documents are cut short, no map at all, empty, or announce a text far longer than
        // what follows. Getting the same instance back isn't enough, so the contents are checked
        // after this loop.
        foreach (var broken in new[] { changes[..^3], Document(7), [], [0xDB, 0xFF, 0xFF, 0xFF, 0xFF] })
            Assert.Same(props, Convert.ProcessPropsMap(props, Convert.ToProps(broken)));

        Assert.Equal(["inside", "kept", "large", "list", "small"], props.Keys.Order());
        Assert.Equal(new Dictionary<string, object> { ["x"] = "Zoë" }, props["inside"]);
        Assert.Equal(new List<object> { 1, "s" }, props["list"]);
        // A uint comes back as a long, and a ulong beyond the range of long stays a ulong.
        Assert.Equal((long)uint.MaxValue, props["small"]);
        Assert.Equal(ulong.MaxValue, props["large"]);
    }

    /// <summary>
    /// A half goes to the even neighbour: 0.5 ms gives 0, but 1.5 ms gives 2.
    /// </summary>
    [Theory]
    [InlineData(0.0004, 0)]
    [InlineData(0.0005, 0)]
    [InlineData(0.0015, 2)]
    [InlineData(0.0026, 3)]
    public void The_time_is_told_to_the_nearest_millisecond(double seconds, long milliseconds)
    {
        var before = Convert.NetTime();
        Clock.Advance(seconds);
        Assert.Equal(milliseconds, Convert.NetTime() - before);
    }

    [Fact]
    public void Points_travel_as_bytes()
    {
        Point[] points = [new Point2i(1, -2), new Point3i(1, 2, 3), new Point4i(-1, 2, 300, int.MinValue)];
        foreach (var point in points)
        {
            Assert.Equal(point, Point.Deserialize(point.Serialize()));
            // Reading stops at the end of the point, so the extra 9 does no harm.
            Assert.Equal(point, Point.Deserialize(new MemoryStream([.. point.Serialize(), 9])));
        }
        // One byte for the kind, then X and Y in four bytes each, highest byte first.
        Assert.Equal("0100000001FFFFFFFE", System.Convert.ToHexString(points[0].Serialize()));
        // Missing bytes count as zero: after the kind, 1 and 2 become the top bytes of X.
        Assert.Equal(new Point2i(0x01020000), Point.Deserialize([1, 1, 2]));
        Assert.Null(Point.Deserialize([4, 0, 0]));
        Assert.Null(Point.Deserialize([]));
    }

    [Fact]
    public void A_protected_text_opens_only_where_it_belongs()
    {
        var folder = Directory.CreateTempSubdirectory("kelvarn").FullName;
        Game.Set(new SecureStorage(folder));
        var text = Crypto.Encrypt("Zoë", "password", "salt");

        Assert.Equal("Zoë", Crypto.Decrypt(text, "password", "salt"));
        Assert.Null(Crypto.Decrypt(text, "password", "pepper"));
        Assert.Null(Crypto.Decrypt(text[..^6] + "AAAAAA", "password", "salt"));
        // A text that was never encrypted comes back as it is, while a wrong salt or a changed
        // ending gives null.
        Assert.Equal("never protected", Crypto.Decrypt("never protected", "password", "salt"));
        Directory.Delete(folder, recursive: true);
    }
}
