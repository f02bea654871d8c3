/*
 * Checks that documents survive the way to MessagePack bytes and back, and that misfits are
 * refused with a useful message. Garage and Tank serve as the sample documents, beside a few real
 * scripts. Map builds bytes by hand where a test needs input that the writer of documents would
 * not produce, and Parse reads bytes without any document type, to show which keys were really
 * sent. Read throws on a fault, whereas TryRead returns false and logs one line.
 */
namespace Kelvarn.Tests;

using System.Buffers;
using Kelvarn.Base;
using Kelvarn.Documents;
using Kelvarn.Mail;
using MessagePack;

public class DocumentTests
{
    /// <summary>
    /// The second tank relies on the declared defaults, while the first overrides them all. The
    /// guest is no declared key, so it travels beside the named ones and must come back among the
    /// visitors.
    /// </summary>
    static readonly Garage garage = new(
        long.MaxValue, true, 0.5f, [1, 2], [new Tank("Æ", 7, Mood.Calm, 2, "red"), new Tank("b")], new Tank("c"),
        new Dictionary<string, double> { ["main"] = 0.1 }, -1, new MsgPackValue("free"),
        new Dictionary<string, Tank> { ["guest"] = new("d") });

    [Fact]
    public void A_document_comes_back_as_it_was_sent()
    {
        // The members are compared one by one because equality of records compares arrays, lists
        // and dictionaries by reference, so two garages with equal contents would still differ.
        var received = Document.Read<Garage>(Document.ToBytes(garage));

        Assert.Equal((garage.Owner, garage.IsOpen), (received.Owner, received.IsOpen));
        Assert.Equal((garage.Heat, garage.SoldAt), (received.Heat, received.SoldAt));
        Assert.Equal(garage.Map, received.Map);
        Assert.Equal(garage.Tanks, received.Tanks);
        Assert.Equal(garage.Best, received.Best);
        Assert.Equal(garage.Fuel, received.Fuel);
        Assert.Equal("free", received.Note.ToObject());
        Assert.Equal(garage.Visitors, received.Visitors);
    }

    /// <summary>
    /// Plain dictionaries and lists stand in for parsed bytes here. The key "guest" matches no
    /// declared member and so becomes a visitor.
    /// </summary>
    [Fact]
    public void A_document_is_read_from_what_the_client_keeps_of_it()
    {
        var properties = new Dictionary<string, object>
        {
            ["owner"] = 5L,
            ["tanks"] = new List<object> { new Dictionary<string, object> { ["name"] = "a", ["level"] = 2 } },
            ["guest"] = new Dictionary<string, object> { ["name"] = "b" },
            ["note"] = new List<object> { 1, 0.5 },
        };

        var kept = Garage.Read(properties);
        Assert.Equal((5, new Tank("a", 2), new Tank("b")), (kept.Owner, kept.Tanks[0], kept.Visitors!["guest"]));

        // A note may hold anything, so a list of an integer and a fraction must pass through the
        // bytes unchanged.
        var sent = Document.Read<Garage>(Document.ToBytes(kept));
        Assert.Equal([1, 0.5], (IEnumerable<object?>)sent.Note.ToObject()!);
    }

    /// <summary>
    /// Map is a new array with the same contents and must not count as a change, so contents are
    /// compared rather than references. The keys come in declared order, tanks before sold_at. A
    /// changed list is sent whole, and a value that is gone is sent as nil under its key.
    /// </summary>
    [Fact]
    public void Only_what_changed_is_sent_and_what_is_gone_is_told()
    {
        var changes = Parse(Document.Changes(garage, garage with { SoldAt = null, Tanks = [garage.Best], Map = [1, 2] }));

        Assert.Equal(["tanks", "sold_at"], changes.Select(change => change.Key));
        Assert.Equal(1, changes.GetList("tanks")!.ValueCount);
        Assert.Null(changes.GetValue("sold_at"));
    }

    [Fact]
    public void What_is_missing_or_nil_takes_its_default()
    {
        // The byte 0x80 is an empty map, so the second document has no keys at all. Both must give
        // the same result: zero or empty for members without a declared default, and for the
        // missing tank a record made of its own defaults.
        var nils = Map(("owner", (ref writer) => writer.WriteNil()), ("tanks", (ref writer) => writer.WriteNil()));
        foreach (var received in new[] { Document.Read<Garage>(nils), Document.Read<Garage>([0x80]) })
        {
            Assert.Equal((0, false, null), (received.Owner, received.IsOpen, received.SoldAt));
            Assert.Empty(received.Tanks);
            Assert.Empty(received.Fuel);
            Assert.Equal(new Tank("", 1, Mood.Angry, 1.5f), received.Best);
        }
    }

    /// <summary>
    /// MessagePack lets the sender choose the width of an integer. Write picks the shortest form
    /// and the other calls force one, and the reader has to take them all as 7.
    /// </summary>
    [Fact]
    public void A_number_counts_in_every_width()
    {
        Write[] widths =
        [
            (ref writer) => writer.Write(7), (ref writer) => writer.WriteInt8(7), (ref writer) => writer.WriteUInt8(7),
            (ref writer) => writer.WriteInt16(7), (ref writer) => writer.WriteUInt16(7), (ref writer) => writer.WriteInt32(7),
            (ref writer) => writer.WriteUInt32(7), (ref writer) => writer.WriteInt64(7), (ref writer) => writer.WriteUInt64(7),
        ];
        Assert.All(widths, width => Assert.Equal(7, Document.Read<Tank>(Map(("level", width))).Level));
    }

    [Fact]
    public void A_value_of_another_kind_is_refused_by_its_key()
    {
        using var log = Log.Capture();
        // The fault sits two levels down, and the message names the keys from the outside in:
        // best, then level.
        var misfit = Map(("best", (ref writer) => writer.WriteRaw(Map(("level", (ref writer) => writer.Write("high"))))));

        Assert.False(Document.TryRead<Garage>(misfit, out _));
        Assert.Equal("[Garage] best: level: high stands where a whole number belongs", Assert.Single(log.Lines).Message);
        // 1L << 32 is a whole number but too large for an int. Cut to 32 bits it would become 0,
        // so it has to be refused instead.
        Assert.Throws<DocumentException>(() => Document.Read<Tank>(Map(("level", (ref writer) => writer.Write(1L << 32)))));
    }

    /// <summary>
    /// The keys are texts on the wire but numbers in the document. Both "1" and "01" become 1, so
    /// one entry remains, with the later value.
    /// </summary>
    [Fact]
    public void Of_two_keys_that_mean_the_same_number_the_last_counts()
    {
        var mails = Map(("1", (ref writer) => writer.Write("first")), ("01", (ref writer) => writer.Write("last")));

        Assert.True(Document.TryRead<DeleteMails>(Map(("mail_keys", (ref writer) => writer.WriteRaw(mails))), out var script));
        Assert.Equal((1, "last"), (Assert.Single(script.Mails).Key, script.Mails[1]));
    }

    /// <summary>
    /// The byte 81 opens a map with one entry, and A5 promises a key of five bytes that never come.
    /// The fault is passed to the assertion only to name the failing case.
    /// </summary>
    [Theory]
    [InlineData("81 A5", "cut short")]
    [InlineData("81 DB FFFFFFFF 61", "a text of 4 GB")]
    [InlineData("93 01 02 03", "a list")]
    public void Bytes_that_are_no_document_are_refused_whatever_is_wrong_with_them(string bytes, string fault)
    {
        using var log = Log.Capture();
        Assert.False(Document.TryRead<Tank>(Convert.FromHexString(bytes.Replace(" ", "")), out _), fault);
        Assert.Equal(LogLevel.Warning, Assert.Single(log.Lines).Level);
    }

    [Fact]
    public void Player_and_service_mean_the_same_script()
    {
        var script = new SpeedUpBuilding("speedup_5m", "b1", new Dictionary<string, int> { ["speedup_5m"] = 3 }, false);
        // The round trip below would pass under any name, so the name is compared with a literal.
        Assert.Equal("building_upgrade_speedup", ((IScript)script).ScriptName);

        Assert.True(Document.TryRead<SpeedUpBuilding>(Document.ToBytes(script), out var received));
        Assert.Equal((script.ItemKey, 3), (received.ItemKey, received.SpeedUps["speedup_5m"]));
    }

    /// <summary>
    /// The default passed to GetBoolean is the opposite of what is expected, so a missing "result"
    /// fails the test. The amount of 1L &lt;&lt; 40 does not fit an int, which shows that the reply
    /// keeps its full width.
    /// </summary>
    [Fact]
    public void A_reply_says_whether_the_script_did_it()
    {
        IScript<long> script = new CollectAllResources(["b1", "b2"]);

        var accepted = Parse(Document.Accept(script, 1L << 40));
        Assert.True(accepted.GetBoolean("result", false));
        Assert.True(accepted.Find("response", out var amount));
        Assert.Equal(1L << 40, script.ReadReply(amount));

        var refused = Parse(Document.Refuse("queue full"));
        Assert.Equal((false, "queue full"), (refused.GetBoolean("result", true), refused.GetString("response", null)));
    }

    /// <summary>
    /// The writer is a ref struct that has to be passed by reference, which the Action delegates
    /// can't express.
    /// </summary>
    delegate void Write(ref MessagePackWriter writer);

    /// <summary>
    /// The header announces the number of entries, so each callback must write exactly one value,
    /// or the rest of the map is misread.
    /// </summary>
    static byte[] Map(params (string Key, Write Value)[] entries)
    {
        var buffer = new ArrayBufferWriter<byte>();
        var writer = new MessagePackWriter(buffer);
        writer.WriteMapHeader(entries.Length);
        foreach (var (key, value) in entries)
        {
            writer.Write(key);
            value(ref writer);
        }
        // The writer holds back what it has written until it is flushed. Without this the buffer
        // would lack bytes.
        writer.Flush();
        return buffer.WrittenSpan.ToArray();
    }

    static MsgPackMap Parse(byte[] bytes)
    {
        var reader = new MsgPackReader();
        reader.Setup(bytes);
        return (MsgPackMap)reader.Parse()!;
    }
}
