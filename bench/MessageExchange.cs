/*
 * Compares writing and reading one mail header with Apache Thrift doing the same. Each method
 * prepares its buffers once and passes a single operation to Repeat, which makes a sample of it.
 */
namespace Kelvarn.Bench;

using System.Buffers;
using Kelvarn.Wire;
using Quorvel;

/// <summary>A thousand headers of mails, as a mailbox lists them.</summary>
public sealed class MessageExchange : ISubject
{
    /// <summary>
    /// With a thousand in a call, milliseconds per call read as microseconds per mail.
    /// </summary>
    const int Mails = 1000;
    const string peer = "Apache Thrift";

    static readonly InfoMailHead mail = new(
        77_012, 4_001, 4_002, 1_760_000_000_000, "Reinforcements", -1, ["77012", "mail_report", "battle"], "Ada", "Grace");

    public IEnumerable<Measurement> Measurements =>
    [
        Measurement.Time("messages-write", Write, peer, WriteByPeer),
        Measurement.Time("messages-read", Read, peer, ReadByPeer),
    ];

    static Action Write()
    {
        var frame = new ArrayBufferWriter<byte>(256);
        return Repeat(() =>
        {
            // Keeps the buffer but starts again at its head; otherwise the frame would grow with
            // each mail.
            frame.ResetWrittenCount();
            Message.Write(mail, frame);
        });
    }

    static Action Read()
    {
        var body = Message.ToBytes(mail);
        return Repeat(() => Message.Read<InfoMailHead>(body));
    }

    static Action WriteByPeer()
    {
        var thrift = new ThriftMail();
        return Repeat(() => thrift.Write(mail).GetAwaiter().GetResult());
    }

    static Action ReadByPeer()
    {
        // Both readers get the same bytes, encoded once and outside the measured time.
        var thrift = new ThriftMail(Message.ToBytes(mail));
        return Repeat(() => thrift.Read().GetAwaiter().GetResult());
    }

    static Action Repeat(Action call) => () =>
    {
        for (var i = 0; i < Mails; i++)
            call();
    };
}
