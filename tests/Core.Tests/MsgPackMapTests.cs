/*
 * Checks the typed getters of MsgPackMap, its shorthands for server replies, its copying and its
 * lookup of keys. The number getters convert between numeric types and log a warning where the
 * value does not survive, instead of throwing. Most tests use Holding, which builds a map with the
 * single key "n", and pass 7 as the default so that falling back can be told from a conversion.
 */
namespace Kelvarn.Tests;

public class MsgPackMapTests
{
    const string uintLoss = "n: converting uint to int may result in data loss, value 2147483648.";
    const string longLoss = "n: converting long to int may result in data loss, value 4294967297.";
    const string ulongLoss = "n: converting ulong to int may result in data loss, value 2147483648.";
    const string doubleLoss = "n: converting double to int may result in data loss, value 10000000000.";

    /// <summary>
    /// Integers that do not fit wrap to their low 32 bits: 4294967297 is 2^32 + 1 and becomes 1. A
    /// double stops at the limit instead, so 1E10 gives int.MaxValue. Losing a fraction is not
    /// logged, and a string or null yields the default without a message.
    /// </summary>
    [Theory]
    [InlineData(5, 5, null)]
    [InlineData(2147483647u, int.MaxValue, null)]
    [InlineData(2147483648u, int.MinValue, uintLoss)]
    [InlineData(5L, 5, null)]
    [InlineData(4294967297L, 1, longLoss)]
    [InlineData(2147483648ul, int.MinValue, ulongLoss)]
    [InlineData(-2.9f, -2, null)]
    [InlineData(2.9, 2, null)]
    [InlineData(1E10, int.MaxValue, doubleLoss)]
    [InlineData("5", 7, null)]
    [InlineData(null, 7, null)]
    public void Any_number_can_be_read_as_an_int(object? stored, int expected, string? logged)
    {
        using var log = Log.Capture();
        Assert.Equal(expected, Holding(stored).GetInt("n", 7));
        Assert.Equal(logged is null ? [] : [logged], log.Lines.Select(line => line.Message));
    }

    /// <summary>
    /// The ulong 9223372036854775808 is 2^63, one more than a long can hold, and wraps to
    /// long.MinValue. The double 1E19 stops at long.MaxValue. Each costs one warning.
    /// </summary>
    [Theory]
    [InlineData(uint.MaxValue, uint.MaxValue, 0)]
    [InlineData(9223372036854775808ul, long.MinValue, 1)]
    [InlineData(1E19, long.MaxValue, 1)]
    [InlineData(-1.5, -1L, 0)]
    [InlineData(true, 7L, 0)]
    public void Any_number_can_be_read_as_a_long(object stored, long expected, int warnings)
    {
        using var log = Log.Capture();
        Assert.Equal(expected, Holding(stored).GetLong("n", 7));
        Assert.Equal(warnings, log.Lines.Count);
    }

    /// <summary>
    /// Only leaving the range counts as loss: 1E39 exceeds the largest float, about 3.4E38, and
    /// becomes infinity with a warning, while the rounding of 0.1 passes silently.
    /// </summary>
    [Theory]
    [InlineData(3, 3f, 0)]
    [InlineData(16777216L, 16777216f, 0)]
    [InlineData(ulong.MaxValue, 18446744073709551616f, 0)]
    [InlineData(0.1, 0.1f, 0)]
    [InlineData(1E39, float.PositiveInfinity, 1)]
    [InlineData("3", 7f, 0)]
    public void Any_number_can_be_read_as_a_float(object stored, float expected, int warnings)
    {
        using var log = Log.Capture();
        Assert.Equal(expected, Holding(stored).GetFloat("n", 7));
        Assert.Equal(warnings, log.Lines.Count);
    }

    [Fact]
    public void What_is_no_number_is_taken_as_it_is_or_refused()
    {
        var map = Holding(null);
        // A key stored with null counts as present, so the default is not used; only an absent key
        // brings it.
        Assert.Null(map.GetString("n", "default"));
        Assert.Equal("default", map.GetString("absent", "default"));
        Assert.Null(map.GetMap("n"));
        // A bool cannot hold null, so here the stored null throws rather than giving the default.
        Assert.Throws<NullReferenceException>(() => map.GetBoolean("n", true));
        Assert.Throws<KeyNotFoundException>(() => map.GetValue("absent"));

        map.SetValue("n", 5);
        Assert.Throws<InvalidCastException>(() => map.GetString("n", ""));
        Assert.Throws<InvalidCastException>(() => map.GetBoolean("n", true));
        Assert.Throws<InvalidCastException>(() => map.GetMap("n"));
        Assert.Throws<InvalidCastException>(() => map.GetList("n"));
    }

    [Fact]
    public void A_reply_says_whether_it_succeeded_and_what_it_brings()
    {
        var reply = new MsgPackMap();
        // An empty reply counts as failed, with an empty response, no data and version 1.
        Assert.Equal((false, "", null, 1), (reply.GetSuccess(), reply.GetResponse(), reply.GetData(), reply.GetVersion()));

        reply.SetValue("s", true);
        // The response is read as text whatever its type, so the number 404 comes back as "404".
        reply.SetValue("r", 404);
        reply.SetValue("d", "data");
        reply.SetValue("v", 2);
        Assert.Equal((true, "404", "data", 2), (reply.GetSuccess(), reply.GetResponse(), reply.GetData(), reply.GetVersion()));
        Assert.Equal("s => True\nr => 404\nd => data\nv => 2\n", reply.PrettyPrint());

        // Unlike an absent "r", which reads as an empty string, a stored null makes GetResponse
        // throw.
        reply.SetValue("r", null);
        Assert.Throws<NullReferenceException>(() => reply.GetResponse());
    }

    [Fact]
    public void A_copy_shares_nothing_that_can_change()
    {
        var inner = Holding("text");
        var list = new MsgPackList();
        list.AddValue(inner);
        var map = Holding(list);
        var copy = map.Clone();

        // One change on each level, the inner map, the list and the outer map, so a copy that went
        // less deep would show at least one of them.
        inner.SetValue("n", "changed");
        list.AddValue(1);
        map.SetValue("late", 1);

        Assert.Equal(1, copy.ValueCount);
        Assert.Equal(1, copy.GetList("n")!.ValueCount);
        Assert.Equal("text", ((MsgPackMap)copy.GetList("n")!.GetValue(0)!).GetString("n", ""));
    }

    [Fact]
    public void Many_keys_are_found_again()
    {
        var map = new MsgPackMap();
        for (var i = 0; i < 1000; i++)
        {
            map.SetValue($"key_{i}", i);
            // This key exists already, so it is overwritten and the count stays at 1000. The last
            // round, 999, writes key_999 and then key_499, which is why both hold 999.
            map.SetValue($"key_{i / 2}", i);
        }

        Assert.Equal(1000, map.ValueCount);
        Assert.Equal(999, map.GetValue("key_499"));
        Assert.Equal(999, map.GetValue("key_999"));
        Assert.False(map.ContainsKey("key_1000"));
    }

    static MsgPackMap Holding(object? value)
    {
        var map = new MsgPackMap();
        map.SetValue("n", value);
        return map;
    }
}
