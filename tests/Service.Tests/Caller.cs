namespace Kelvarn.Tests;

using System.Buffers;
using System.Net.Http.Headers;
using System.Net.Http.Json;
using System.Net.WebSockets;
using System.Threading.Channels;
using Kelvarn.Documents;
using Kelvarn.Wire;
using Quorvel;

/// <summary>Somebody at the other end of the service's socket, who may send anything.</summary>
sealed class Caller : IDisposable
{
    /// <summary>Only a fault has him wait so long for a single thing, however busy the machine is.</summary>
    static readonly TimeSpan patience = TimeSpan.FromMinutes(2);

    readonly ClientWebSocket socket = new();
    readonly Channel<(Frame Frame, byte[] Body)> heard = Channel.CreateUnbounded<(Frame, byte[])>();

    /// <param name="reads">Whoever doesn't read answers no signs of life either, and soon counts as gone.</param>
    public static async Task<Caller> Connect(ServiceAddress address, bool reads = true)
    {
        var caller = new Caller();
        caller.socket.Options.RemoteCertificateValidationCallback = (_, certificate, _, _) => address.IsProvenBy(certificate);
        await caller.socket.ConnectAsync(new Uri($"wss://{address.Host}:{address.Port}/fe/game"), default).WaitAsync(patience);
        if (reads)
            caller.Read();
        return caller;
    }

    /// <summary>Asks the account service, and gives the fields of its reply.</summary>
    public static async Task<string[]> Ask(ServiceAddress address, string operation, object body)
    {
        using var client = new HttpClient(new HttpClientHandler
        {
            ServerCertificateCustomValidationCallback = (_, certificate, _, _) => address.IsProvenBy(certificate),
        });
        client.DefaultRequestHeaders.Authorization = new AuthenticationHeaderValue("Bearer", address.Invitation);
        using var content = body is string text ? new StringContent(text) : (HttpContent)JsonContent.Create(body);
        var reply = await client.PostAsync($"https://{address.Host}:{address.Port}/auth/api/kelvarn/live/1/{operation}", content);
        return (await reply.EnsureSuccessStatusCode().Content.ReadAsStringAsync()).Split(',');
    }

    /// <summary>Connects as the player of this name, who is new unless he was there before.</summary>
    public static async Task<Caller> LogIn(ServiceAddress address, string name)
    {
        var account = await Ask(address, "create", new { type = 0, name, pass = $"{name}'s secret" });
        var caller = await Connect(address);
        var reply = await caller.Ask<RspPlayerLogin>(new ReqPlayerLogin(1, long.Parse(account[3]), account[0]));
        Assert.Equal(Error.NONE, reply.Results);
        caller.Key = reply.Player!.Base!.PKey;
        caller.Welcome = reply;
        return caller;
    }

    /// <summary>Logs in and finds a place in the land, if he has none yet.</summary>
    public static async Task<Caller> Settle(ServiceAddress address, string name)
    {
        var caller = await LogIn(address, name);
        Assert.Equal(Error.NONE, (await caller.Ask<RspAreaEnter>(new ReqAreaEnter("1", 0))).Results);
        return caller;
    }

    /// <summary>The player, once he has logged in.</summary>
    public long Key { get; private set; }

    /// <summary>What the service said when he did.</summary>
    public RspPlayerLogin? Welcome { get; private set; }

    /// <summary>Asks and takes the reply, passing over what came before it.</summary>
    public async Task<T> Ask<T>(IMessage request) where T : IMessage<T>
    {
        await Send(request, 1);
        return await Await<T>();
    }

    /// <summary>Has a script run that must do what it is asked.</summary>
    public async Task<TReply> Run<TReply>(IScript<TReply> script)
    {
        var data = await Answer(script);
        Assert.True(data.GetValue("result") is true, $"{script.ScriptName}: {data.GetValue("response")}");
        data.Find("response", out var response);
        return script.ReadReply(response);
    }

    /// <summary>Why the service won't run a script.</summary>
    public async Task<string> WhyNot(IScript script)
    {
        var data = await Answer(script);
        Assert.False((bool)data.GetValue("result")!);
        return (string)data.GetValue("response")!;
    }

    /// <summary>Why the service won't run a script; nothing when it did.</summary>
    public async Task<string?> Try(IScript script)
    {
        var data = await Answer(script);
        return data.GetValue("result") is true ? null : (string)data.GetValue("response")!;
    }

    /// <summary>Some of what the player's own client knows.</summary>
    public async Task<T> Look<T>() where T : IDocument<T> => Document.Read<T>(
        Message.Read<PayloadPlayer>((await Ask<RspPlayerProfile>(new ReqPlayerProfile())).Data!).Props!);

    /// <summary>Waits for one kind of news; whatever else comes before it is passed over.</summary>
    public async Task<T> Await<T>(Predicate<T>? isMeant = null) where T : IMessage<T>
    {
        while (true)
        {
            var (frame, body) = (await Hear())!.Value;
            if (frame.Type == T.CommType && Message.Read<T>(body) is var message && isMeant?.Invoke(message) != false)
                return message;
        }
    }

    public Task Send(byte[] bytes) => socket.SendAsync(bytes, WebSocketMessageType.Binary, true, default).WaitAsync(patience);

    public Task Send(IMessage message, short? number = null)
    {
        var frame = new ArrayBufferWriter<byte>();
        new Frame(message.CommType, number).Write(message, frame);
        return Send(frame.WrittenSpan.ToArray());
    }

    /// <summary>What comes next; none when the service says goodbye, with <see cref="Goodbye"/> as its reason.</summary>
    public async Task<(Frame Frame, byte[] Body)?> Hear() =>
        await heard.Reader.WaitToReadAsync().AsTask().WaitAsync(patience) && heard.Reader.TryRead(out var next) ? next : null;

    public async Task<T> Hear<T>() where T : IMessage<T>
    {
        var (frame, body) = (await Hear())!.Value;
        Assert.Equal(T.CommType, frame.Type);
        return Message.Read<T>(body);
    }

    /// <summary>Reads all that comes, also while the test waits for somebody else.</summary>
    public void Read() => Task.Run(async () =>
    {
        try
        {
            var buffer = new byte[1_000_000];
            var count = 0;
            while (await socket.ReceiveAsync(buffer.AsMemory(count), default) is { MessageType: not WebSocketMessageType.Close } part)
            {
                count += part.Count;
                if (!part.EndOfMessage)
                    continue;
                var frame = Frame.Read(buffer.AsSpan(0, count), out var body);
                heard.Writer.TryWrite((frame, buffer.AsSpan(0, count)[body].ToArray()));
                count = 0;
            }
            heard.Writer.Complete();
        }
        catch (Exception broken)
        {
            // Whoever listens for more learns it.
            heard.Writer.Complete(broken);
        }
    });

    async Task<MsgPackMap> Answer(IScript script) => (MsgPackMap)Document.ReadValue(
        (await Ask<RspPlayerRequest>(new ReqPlayerRequest(script.ScriptName, Document.ToBytes(script)))).Data!)!;

    public Task SayGoodbye() => socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default).WaitAsync(patience);

    /// <summary>Says goodbye, and waits until somebody else sees that he is gone: no time passes before.</summary>
    public async Task Leave(Caller witness)
    {
        await SayGoodbye();
        while ((await witness.Ask<RspPresenceFilter>(new ReqPresenceFilter([Key]))).PKeys.Count > 0)
            await Task.Delay(5);
    }

    public WebSocketCloseStatus? Goodbye => socket.CloseStatus;

    public void Dispose() => socket.Dispose();
}
