/*
 * Checks that messages are written byte for byte as Apache Thrift writes them, and read back
 * without loss. Sample makes up a message of a given type, ReferenceEncoder supplies the expected
 * bytes, and Read bridges from a type known only at run time to the generic reader. Other tests
 * cover repeated fields, allocation and the text form.
 */
namespace Kelvarn.Tests;

using System.Buffers;
using System.Reflection;
using Kelvarn.Wire;
using Quorvel;

public class MessageTests
{
    /// <summary>
    /// Finds the messages by reflection, so a new record class in that assembly is tested without
    /// being listed here.
    /// </summary>
    public static IEnumerable<TheoryDataRow<Type>> Messages =>
        typeof(Message).Assembly.GetTypes()
            .Where(type => type is { IsClass: true } && type.IsAssignableTo(typeof(IRecord)))
            .Select(type => new TheoryDataRow<Type>(type) { TestDisplayName = type.Name });

    [Theory, MemberData(nameof(Messages))]
    public async Task Every_message_travels_as_the_reference_sends_it(Type type)
    {
        foreach (var message in new[] { Sample.Of(type, isFull: true), Sample.Of(type, isFull: false) })
        {
            var expected = await ReferenceEncoder.Encode(message);
            Assert.Equal(expected, Message.ToBytes(message));
            // What was read is written again and compared as bytes, since records that hold lists
            // or arrays do not compare by contents.
            Assert.Equal(expected, Message.ToBytes(Read(type, expected)));

            var fromNewerPeer = await ReferenceEncoder.Encode(message, withUnknownFields: true);
            Assert.Equal(expected, Message.ToBytes(Read(type, fromNewerPeer)));
        }
    }

    [Fact]
    public void Of_a_field_that_comes_twice_the_later_counts()
    {
        var sent = new Manifest(1, "m", 2, Pkgs: new Dictionary<string, long> { ["a"] = 1, ["b"] = 2 });
        var bytes = Message.ToBytes(sent);
        // Turns the second key into a copy of the first, so the map carries "a" twice, with 1 and
        // then 2.
        bytes[Array.IndexOf(bytes, (byte)'b')] = (byte)'a';

        // The closing zero is cut off and the first field sent again: 0x06 is a long with its
        // number written out, 0x02 is number 1 and 0x0E is 7, both in zigzag form, and 0x00 closes
        // the message.
        var received = Message.Read<Manifest>([.. bytes[..^1], 0x06, 0x02, 0x0E, 0x00]);

        Assert.Equal(7, received.GKey);
        Assert.Equal(new Dictionary<string, long> { ["a"] = 2 }, received.Pkgs);
    }

    [Fact]
    public void Sending_allocates_nothing()
    {
        // The buffer is large from the start, because growing it would count as an allocation. The
        // message, too, is made outside the measured part.
        var frame = new ArrayBufferWriter<byte>(1 << 20);
        var message = Sample.Of(typeof(PayloadArea), isFull: true);
        Assert.Equal(0, Allocations.Of(() =>
        {
            frame.ResetWrittenCount();
            Message.Write(message, frame);
        }));
    }

    /// <summary>
    /// Members that are null are left out, but an empty text or a zero is shown. An enum value
    /// without a name appears as its number, and lists and bytes only by their kind.
    /// </summary>
    [Fact]
    public void The_text_of_a_message_shows_what_is_set_and_no_secret()
    {
        Assert.Equal(
            [
                "ReqPlayerLogin(GKey: 1, PKey: -2, Token: ***, Account: )",
                "RspPlayerLogin(Results: PLAYER_BANNED, Time: 0)",
                "RspChatCommand(Result: 9999)",
                "ReqMailbox()",
                "PayloadGroup(Base: InfoGroup(Id: , Vsn: 1, Name: n, Type: t, Rank: 3, Members: <list>, Mode: CLOSED), Type: x)",
                "PresenceInfo(Key: 4, Data: <bytes>)",
            ],
            new IRecord[]
            {
                new ReqPlayerLogin(1, -2, "abc", Account: ""),
                new RspPlayerLogin(Error.PLAYER_BANNED),
                new RspChatCommand((Error)9999),
                new ReqMailbox(),
                new PayloadGroup(new InfoGroup("", "1", "n", "t", 3, Members: [5], Mode: GroupMode.CLOSED), Type: "x"),
                new PresenceInfo(4, [1]),
            }.Select(message => message.ToString()));
    }

    /// <summary>
    /// A delegate is made instead of calling Invoke, which would wrap a MessageException in a
    /// TargetInvocationException.
    /// </summary>
    static IRecord Read(Type type, byte[] bytes) =>
        typeof(MessageTests).GetMethod(nameof(ReadAs), BindingFlags.NonPublic | BindingFlags.Static)!
            .MakeGenericMethod(type).CreateDelegate<Func<byte[], IRecord>>()(bytes);

    static IRecord ReadAs<T>(byte[] bytes) where T : IRecord<T> => Message.Read<T>(bytes);
}
