namespace Kelvarn.Bench;

using Quorvel;
using Thrift;
using Thrift.Protocol;
using Thrift.Protocol.Entities;
using Thrift.Transport.Client;

/// <summary>
/// The header of a mail, written and read through the Apache Thrift package, call by call as its compiler has it done. One buffer
/// and one protocol serve all of them, which is the best that can be made of it.
/// </summary>
sealed class ThriftMail
{
    readonly TMemoryBufferTransport buffer;
    readonly TProtocol protocol;

    public ThriftMail(byte[]? body = null)
    {
        var settings = new TConfiguration();
        buffer = body is null ? new TMemoryBufferTransport(settings, 256) : new TMemoryBufferTransport(body, settings);
        protocol = new TCompactProtocol(buffer);
    }

    public async Task Write(InfoMailHead mail)
    {
        buffer.SetLength(0);
        await protocol.WriteStructBeginAsync(new TStruct("InfoMailHead"));
        await Begin("mailKey", TType.I64, 1);
        await protocol.WriteI64Async(mail.MailKey);
        await protocol.WriteFieldEndAsync();
        await Begin("toKey", TType.I64, 2);
        await protocol.WriteI64Async(mail.ToKey);
        await protocol.WriteFieldEndAsync();
        await Begin("fromKey", TType.I64, 3);
        await protocol.WriteI64Async(mail.FromKey);
        await protocol.WriteFieldEndAsync();
        await Begin("received", TType.I64, 4);
        await protocol.WriteI64Async(mail.Received);
        await protocol.WriteFieldEndAsync();
        await Begin("title", TType.String, 5);
        await protocol.WriteStringAsync(mail.Title);
        await protocol.WriteFieldEndAsync();
        await Begin("expires", TType.I64, 6);
        await protocol.WriteI64Async(mail.Expires!.Value);
        await protocol.WriteFieldEndAsync();
        await Begin("tags", TType.List, 7);
        await protocol.WriteListBeginAsync(new TList(TType.String, mail.Tags!.Count));
        foreach (var tag in mail.Tags)
            await protocol.WriteStringAsync(tag);
        await protocol.WriteListEndAsync();
        await protocol.WriteFieldEndAsync();
        await Begin("toName", TType.String, 8);
        await protocol.WriteStringAsync(mail.ToName!);
        await protocol.WriteFieldEndAsync();
        await Begin("fromName", TType.String, 9);
        await protocol.WriteStringAsync(mail.FromName!);
        await protocol.WriteFieldEndAsync();
        await protocol.WriteFieldStopAsync();
        await protocol.WriteStructEndAsync();
    }

    public async Task<InfoMailHead> Read()
    {
        buffer.Seek(0, SeekOrigin.Begin);
        buffer.ResetMessageSizeAndConsumedBytes();
        long mailKey = 0, toKey = 0, fromKey = 0, received = 0, expires = 0;
        string title = "", toName = "", fromName = "";
        List<string> tags = [];
        await protocol.ReadStructBeginAsync();
        while (await protocol.ReadFieldBeginAsync() is { Type: not TType.Stop } field)
        {
            switch (field.ID)
            {
                case 1: mailKey = await protocol.ReadI64Async(); break;
                case 2: toKey = await protocol.ReadI64Async(); break;
                case 3: fromKey = await protocol.ReadI64Async(); break;
                case 4: received = await protocol.ReadI64Async(); break;
                case 5: title = await protocol.ReadStringAsync(); break;
                case 6: expires = await protocol.ReadI64Async(); break;
                case 7:
                    var list = await protocol.ReadListBeginAsync();
                    for (var i = 0; i < list.Count; i++)
                        tags.Add(await protocol.ReadStringAsync());
                    await protocol.ReadListEndAsync();
                    break;
                case 8: toName = await protocol.ReadStringAsync(); break;
                case 9: fromName = await protocol.ReadStringAsync(); break;
            }
            await protocol.ReadFieldEndAsync();
        }
        await protocol.ReadStructEndAsync();
        return new InfoMailHead(mailKey, toKey, fromKey, received, title, expires, tags, toName, fromName);
    }

    Task Begin(string name, TType type, short number) => protocol.WriteFieldBeginAsync(new TField(name, type, number));
}
