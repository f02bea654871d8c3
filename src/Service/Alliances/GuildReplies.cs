namespace Kelvarn.Service.Alliances;

using Kelvarn.Alliance;
using Kelvarn.Documents;
using Kelvarn.Service.Scripts;

/// <summary>How everything is answered that has to do with alliances.</summary>
static class GuildReplies
{
    public static byte[] Accept() => Document.ToBytes(new GuildReply(true));

    public static byte[] Accept(Outcome outcome)
    {
        var answer = new MsgPackValue(Document.ReadValue(outcome.Response!));
        // Clients look for lists where the reasons of refusals are.
        return Document.ToBytes(new GuildReply(true, answer, answer.ToObject() is MsgPackList ? answer : null));
    }

    public static byte[] Refuse(Refused refusal) =>
        Document.ToBytes(new GuildReply(false, Reason: new MsgPackValue(refusal.Reason)));
}
