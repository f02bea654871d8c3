namespace Kelvarn.Tests;

using Kelvarn.Wire;
using Quorvel;

public class MessageTests
{
    [Fact]
    public void A_message_is_its_fields_in_the_compact_protocol()
    {
        var bytes = Message.ToBytes(new ReqGroupInvite("g1", 5));

        Assert.Equal("18026731160A00", Convert.ToHexString(bytes));
        Assert.Equal(new ReqGroupInvite("g1", 5), Message.Read<ReqGroupInvite>(bytes));
    }
}
