namespace Kelvarn.Play;

using System.Net;
using System.Net.Sockets;
using System.Threading.Channels;

/// <summary>A line to the service on which every answer and all news are so much later.</summary>
sealed class SlowLine : IDisposable
{
    readonly TcpListener near = new(IPAddress.Loopback, 0);
    readonly int port;
    readonly TimeSpan delay;

    /// <param name="port">The service's.</param>
    public SlowLine(int port, TimeSpan delay)
    {
        (this.port, this.delay) = (port, delay);
        near.Start();
        _ = Connect();
    }

    public int Port => ((IPEndPoint)near.LocalEndpoint).Port;

    public void Dispose() => near.Dispose();

    async Task Connect()
    {
        while (true)
            _ = Carry(await near.AcceptTcpClientAsync());
    }

    async Task Carry(TcpClient game)
    {
        using var service = new TcpClient();
        using (game)
        {
            try
            {
                await service.ConnectAsync(IPAddress.Loopback, port);
                await Task.WhenAny(game.GetStream().CopyToAsync(service.GetStream()), Delay(service.GetStream(), game.GetStream()));
            }
            catch (SocketException)
            {
                // The service is down, and the game hears nothing else.
            }
        }
    }

    /// <summary>More may be under way at once, so a long answer takes no longer than a short one.</summary>
    async Task Delay(NetworkStream from, NetworkStream to)
    {
        var underway = Channel.CreateUnbounded<(DateTime Due, byte[] Data)>();
        var arriving = Task.Run(async () =>
        {
            await foreach (var (due, data) in underway.Reader.ReadAllAsync())
            {
                if (due - DateTime.UtcNow is var left && left > TimeSpan.Zero)
                    await Task.Delay(left);
                await to.WriteAsync(data);
            }
        });
        var buffer = new byte[16 * 1024];
        while (await from.ReadAsync(buffer) is > 0 and var length)
            underway.Writer.TryWrite((DateTime.UtcNow + delay, buffer[..length]));
        underway.Writer.Complete();
        await arriving;
    }
}
