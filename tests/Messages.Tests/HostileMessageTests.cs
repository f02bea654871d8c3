/*
 * Checks that broken or lying bytes are refused with a MessageException, cheaply and with a clear
 * reason. The inputs are either a valid message cut short or bytes written by hand.
 */
namespace Kelvarn.Tests;

using Kelvarn.Wire;
using Quorvel;

public class HostileMessageTests
{
    [Fact]
    public void A_message_cut_short_anywhere_is_refused()
    {
        var whole = Message.ToBytes(Sample.Of(typeof(PayloadArea), isFull: true));

        // Lengths below 64 are all tried, and then the steps widen with the length, from 64 to 66
        // for instance, which keeps the number of reads small for a long message.
        for (var length = 0; length < whole.Length; length += 1 + length / 64)
            Assert.Throws<MessageException>(() => Message.Read<PayloadArea>(whole.AsSpan(0, length)));
    }

    [Theory]
    [InlineData("18FFFFFFFF07", "a text of 2 GB")]
    [InlineData("18FFFFFFFFFFFFFFFFFF01", "a text longer than any number")]
    [InlineData("79FCFFFFFFFF07", "a list of 2 billion records")]
    [InlineData("9BFFFFFFFF078C", "an unknown map of 2 billion entries")]
    [InlineData("16FFFFFFFFFFFFFFFFFFFFFF", "a number without an end")]
    [InlineData("1E", "a value of no kind")]
    public void A_lie_about_a_size_costs_nothing(string bytes, string lie)
    {
        var message = Convert.FromHexString(bytes);
        // The limit leaves room for the exception but not for a buffer or list of the announced
        // size, so memory must not be reserved on the word of the sender.
        Assert.True(Allocations.Of(() => Assert.Throws<MessageException>(() => Message.Read<InfoGroup>(message))) < 20_000, lie);
    }

    [Fact]
    public void Unknown_values_may_nest_64_levels_deep()
    {
        // The message itself is the first level.
        Assert.Equal(new ReqMailbox(), Message.Read<ReqMailbox>(Nested(63)));
        Assert.Equal("Depth limit exceeded", Assert.Throws<MessageException>(() => Message.Read<ReqMailbox>(Nested(64))).Message);

        // The repeated byte opens a record in a field 15 numbers further on, which ReqMailbox does
        // not know. The zeros then close the nested records and finally the message, hence one
        // more than the levels.
        static byte[] Nested(int levels) =>
            [.. Enumerable.Repeat<byte>(15 << 4 | WireType.Record, levels), .. new byte[levels + 1]];
    }

    /// <summary>
    /// A field of the wrong type is passed over as if unknown, so the second case ends like the
    /// first. TryRead turns the exception into false and one warning headed by the message's name.
    /// </summary>
    [Theory]
    [InlineData("1802673100", "required field PKey not set")]
    [InlineData("1802673115 0A 00", "required field PKey not set")] // An int where a long belongs.
    [InlineData("00", "required field Name not set")]
    public void A_message_without_a_required_field_names_it(string bytes, string expected)
    {
        using var log = Log.Capture();

        Assert.False(Message.TryRead<ReqGroupInvite>(Convert.FromHexString(bytes.Replace(" ", "")), out _));
        Assert.Equal((LogLevel.Warning, "[ReqGroupInvite] " + expected), Assert.Single(log.Lines));
    }
}
