/*
 * Checks MsgPackReader against documents spelled out in hexadecimal and against larger ones made
 * by MessagePackSerializer. A reader is given its input by Setup and returns the value from Parse;
 * Read wraps both for the short documents. The tests cover the types that come back, the order and
 * keys of containers, the errors for broken input, the limit on nesting and the reuse of keys. The
 * last one feeds a single reader with randomly damaged documents and watches how much memory it
 * takes.
 */
namespace Kelvarn.Tests;

using System.Runtime.Serialization;
using global::MessagePack;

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
        // Parse goes on to the end of the document, so "01 02" gives the last value, 2, and an
        // empty document gives null.
        var value = Read(document);
        // The type belongs to the result: "cc ff" is an int, "ce ffffffff" a uint, and "d3" brings
        // a long even for 5.
        Assert.Equal(expected?.GetType(), value?.GetType());
        Assert.Equal(expected, value);
    }

    [Fact]
    public void Containers_keep_the_order_of_the_document_and_a_repeated_key_its_last_value()
    {
        // { "b": [1, {}], "a": 1, 5: nil, true: "x", "a": 2 }
        var map = Assert.IsType<MsgPackMap>(Read("85 a162 92 01 80 a161 01 05 c0 c3 a178 a161 02"));

        // Keys that are numbers or booleans become text. The repeated "a" keeps its first place
        // but takes the later value, 2.
        Assert.Equal(["b", "a", "5", "True"], map.Select(entry => entry.Key));
        Assert.Equal(2, map.GetValue("a"));
        Assert.Null(map.GetValue("5"));
        var list = map.GetList("b")!;
        Assert.Equal(1, list.GetValue(0));
        Assert.Equal(0, Assert.IsType<MsgPackMap>(list.GetValue(1)).ValueCount);
    }

    /// <summary>
    /// Counts and lengths larger than the document end in the error for an early end, as "82" does
    /// when one entry follows instead of two. A string length of ffffffff exceeds int.MaxValue and
    /// is refused as out of range. Extension types (d4) and the unused byte c1 are unknown formats,
    /// and nil or a map cannot be a key.
    /// </summary>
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
        // IsType accepts the exact type only, and fails on the null that Record.Exception returns
        // when nothing was thrown.
        Assert.IsType(error, thrown);
        if (thrown is MsgPackUnexpectedEndOfStreamException early)
            Assert.NotNull(early.Reader);
    }

    [Fact]
    public void Containers_may_stand_in_each_other_512_deep()
    {
        // "91" opens an array of one element and "90" is an empty array, so 511 of the first
        // around one of the second make 512 containers. The next line has 513.
        Assert.IsType<MsgPackList>(Read(string.Concat(Enumerable.Repeat("91", 511)) + "90"));
        Assert.Throws<SerializationException>(() => Read(string.Concat(Enumerable.Repeat("91", 512)) + "90"));
    }

    [Fact]
    public void Rows_with_the_same_columns_stay_apart()
    {
        // The first two rows have the columns a and b, the third a and c. Adding a key to the
        // first must not reach the second, and the third must not be given the columns of those
        // before it.
        var rows = (MsgPackList)Read("93 82a16101a16202 82a16103a16204 82a16105a16306")!;
        var first = (MsgPackMap)rows.GetValue(0)!;
        var second = (MsgPackMap)rows.GetValue(1)!;
        var third = (MsgPackMap)rows.GetValue(2)!;
        first.SetValue("new", "value");

        Assert.Equal(["a", "b", "new"], first.Select(entry => entry.Key));
        Assert.Equal([3, 4], second.Select(entry => entry.Value));
        Assert.Equal(["a", "c"], third.Select(entry => entry.Key));
    }

    [Fact]
    public void A_key_named_before_comes_back_as_the_same_string()
    {
        // The constructor makes an instance apart from the literal, so Assert.Same can only pass
        // if the reader returns the very string it was given.
        var named = new string("Troop_Type");
        var reader = new MsgPackReader();
        // 0x81 opens a map of one entry and 0xaa announces a string of ten bytes, the length of
        // the key.
        reader.Setup((byte[])[0x81, 0xaa, .. "Troop_Type"u8, 0x01], MsgPackReaderFeatures.AllowKeyCaching);
        reader.AddStringToKeyCache(named);

        Assert.Same(named, ((MsgPackMap)reader.Parse()!).Single().Key);
    }

    [Fact]
    public void A_document_larger_than_the_buffer_is_read_whole()
    {
        var rows = Enumerable.Range(0, 1000).ToDictionary(row => $"row_{row}", row => new[] { row, -row });
        // The document takes more than ten times these 1024 bytes, so the buffer has to be
        // refilled many times in the middle of a container.
        var reader = new MsgPackReader(new byte[1024]);
        reader.Setup(new MemoryStream(MessagePackSerializer.Serialize(rows)));
        var map = (MsgPackMap)reader.Parse()!;

        Assert.Equal(rows.Keys, map.Select(entry => entry.Key));
        Assert.Equal(-999, map.GetList("row_999")!.GetValue(1));
    }

    /// <summary>Reading a damaged document ends, and never takes more room than its bytes could fill.</summary>
    [Fact]
    public void Damaged_documents_are_read_or_refused()
    {
        var document = MessagePackSerializer.Serialize(Enumerable.Range(0, 8).ToDictionary(
            row => $"row_{row}",
            row => new Dictionary<string, object?>
            {
                ["name"] = $"unit_{row % 3}",
                ["cost"] = new Dictionary<string, int> { ["steel"] = row },
                ["sizes"] = new[] { row, 70000 },
                ["speed"] = 1.5,
                ["flies"] = row % 2 == 0,
                ["note"] = null,
                ["bytes"] = new byte[300],
            }));
        // What announces most: long text and bytes, arrays and maps.
        byte[] announcing = [0xc6, 0xdb, 0xdc, 0xdd, 0xde, 0xdf];
        // One reader serves all rounds, so Setup must also clear away what a parse broken off by
        // an exception left behind.
        var reader = new MsgPackReader();
        // The fixed seed repeats the same damage in each run, so a failure can be reproduced.
        var random = new Random(1);
        var refused = 0;
        for (var round = 0; round < 100_000; round++)
        {
            // About a quarter of the rounds cut the document short, possibly to nothing, which is
            // why the loop below checks the length before it picks a byte.
            var damaged = document.AsSpan(0, random.Next(4) == 0 ? random.Next(document.Length) : document.Length).ToArray();
            for (var changes = random.Next(4); changes > 0 && damaged.Length > 0; changes--)
            {
                // Half of the changes write one of the announcing bytes, which a random byte would
                // hit in only 6 of 256 cases.
                damaged[random.Next(damaged.Length)] =
                    random.Next(2) == 0 ? announcing[random.Next(announcing.Length)] : (byte)random.Next(256);
            }
            // Taken after the damaged copy is made, so that copy does not count, and for this
            // thread only, so tests running beside it do not either.
            var before = GC.GetAllocatedBytesForCurrentThread();
            try
            {
                reader.Setup(damaged);
                reader.Parse();
            }
            catch (Exception error) when (error is SerializationException or ArgumentOutOfRangeException)
            {
                // Other exceptions end the test, so the errors the reader raises for damage have
                // to derive from one of these two.
                refused++;
            }
            // A damaged header can announce gigabytes. Reserving that room before the bytes have
            // turned up would break this limit.
            Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000);
        }
        // Guards the test itself: at least 10,000 documents must be refused and at least 1,000
        // read, or the damage would prove little.
        Assert.InRange(refused, 10_000, 99_000);
    }

    static object? Read(string hexadecimal)
    {
        var reader = new MsgPackReader();
        reader.Setup(new MemoryStream(Convert.FromHexString(hexadecimal.Replace(" ", ""))));
        return reader.Parse();
    }
}
