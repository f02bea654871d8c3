namespace Kelvarn.Tests;

using System.Runtime.Serialization;

public class MsgPackReaderTests
{
    /// <summary>Documents as hexadecimal digits, and what they hold.</summary>
    public static TheoryData<string, object?> Values => new()
    {
        { "7f", 127 },
        { "e0", -32 },
        { "cc ff", 255 },
        { "cd ffff", 65535 },
        { "ce ffffffff", 4294967295u },
        { "cf ffffffffffffffff", ulong.MaxValue },
        { "d0 ff", -1 },
        { "d1 8000", -32768 },
        { "d2 80000000", int.MinValue },
        { "d3 0000000000000005", 5L },
        { "ca 3fc00000", 1.5f },
        { "cb 3ff8000000000000", 1.5 },
        { "c0", null },
        { "c2", false },
        { "c3", true },
        { "a0", "" },
        { "a3 c3a971", "éq" },
        { "d9 01 61", "a" },
        { "c4 02 0102", new byte[] { 1, 2 } },
        { "01 02", 2 },
        { "", null },
    };

    [Theory]
    [MemberData(nameof(Values))]
    public void Every_value_comes_back_as_its_type(string document, object? expected)
    {
        var value = Read(document);
        Assert.Equal(expected?.GetType(), value?.GetType());
        Assert.Equal(expected, value);
    }

    [Fact]
    public void Containers_keep_the_order_of_the_document_and_a_repeated_key_its_last_value()
    {
        // { "b": [1, {}], "a": 1, 5: nil, true: "x", "a": 2 }
        var map = Assert.IsType<MsgPackMap>(Read("85 a162 92 01 80 a161 01 05 c0 c3 a178 a161 02"));

        Assert.Equal(["b", "a", "5", "True"], map.Select(entry => entry.Key));
        Assert.Equal(2, map.GetValue("a"));
        Assert.Null(map.GetValue("5"));
        var list = map.GetList("b")!;
        Assert.Equal(1, list.GetValue(0));
        Assert.Equal(0, Assert.IsType<MsgPackMap>(list.GetValue(1)).ValueCount);
    }

    [Theory]
    [InlineData("82 a161 01", typeof(MsgPackUnexpectedEndOfStreamException))]
    [InlineData("82 a161 81 a162 01", typeof(MsgPackUnexpectedEndOfStreamException))]
    [InlineData("81", typeof(MsgPackUnexpectedEndOfStreamException))]
    [InlineData("cd 01", typeof(MsgPackUnexpectedEndOfStreamException))]
    [InlineData("a5 6162", typeof(MsgPackUnexpectedEndOfStreamException))]
    [InlineData("da ffff 6162", typeof(MsgPackUnexpectedEndOfStreamException))]
    [InlineData("dd 7fffffff 01", typeof(MsgPackUnexpectedEndOfStreamException))]
    [InlineData("df ffffffff a161 01", typeof(MsgPackUnexpectedEndOfStreamException))]
    [InlineData("c6 7fffffff 01", typeof(MsgPackUnexpectedEndOfStreamException))]
    [InlineData("db ffffffff 61", typeof(ArgumentOutOfRangeException))]
    [InlineData("d4 01 02", typeof(UnknownMsgPackFormatException))]
    [InlineData("c1", typeof(UnknownMsgPackFormatException))]
    [InlineData("81 c0 01", typeof(SerializationException))]
    [InlineData("81 81 a161 01 01", typeof(SerializationException))]
    public void A_broken_document_is_an_error(string document, Type error)
    {
        var thrown = Record.Exception(() => Read(document));
        Assert.IsType(error, thrown);
    }

    [Fact]
    public void Containers_may_stand_in_each_other_512_deep()
    {
        Assert.IsType<MsgPackList>(Read(string.Concat(Enumerable.Repeat("91", 511)) + "90"));
        Assert.Throws<SerializationException>(() => Read(string.Concat(Enumerable.Repeat("91", 512)) + "90"));
    }

    static object? Read(string hexadecimal)
    {
        var reader = new MsgPackReader();
        reader.Setup(new MemoryStream(Convert.FromHexString(hexadecimal.Replace(" ", ""))));
        return reader.Parse();
    }
}
