/*
 * Relays bytes between a loopback port and the service, so that a test can break the line by hand.
 * Each accepted client gets its own connection onward and two loops, one for each direction; Cut
 * closes both ends, while IsDead leaves them open.
 */
namespace Kelvarn.Tests;

using System.Net;
using System.Net.Sockets;
using Kelvarn.Wire;

/// <summary>A line to the service that can be cut, or go dead so that neither end hears of it.</summary>
sealed class Cable : IDisposable
{
    readonly TcpListener plug = new(IPAddress.Loopback, 0);
    readonly List<TcpClient> ends = [];
    readonly ServiceAddress service;

    public Cable(ServiceAddress service)
    {
        this.service = service;
        plug.Start();
        _ = Connect();
    }

    public int Port => ((IPEndPoint)plug.LocalEndpoint).Port;

    /// <summary>
    /// While this is set, bytes are still read but thrown away, so a sender sees no error. They are
    /// not delivered later.
    /// </summary>
    public volatile bool IsDead;

    public void Cut()
    {
        // Connect adds ends from another thread, hence the lock.
        lock (ends)
        {
            ends.ForEach(end => end.Dispose());
            ends.Clear();
        }
    }

    public void Dispose()
    {
        plug.Dispose();
        Cut();
    }

    async Task Connect()
    {
        while (true)
        {
            var near = await plug.AcceptTcpClientAsync();
            var far = new TcpClient();
            await far.ConnectAsync(service.Host, service.Port);
            lock (ends)
                ends.AddRange([near, far]);
            _ = Carry(near.GetStream(), far.GetStream());
            _ = Carry(far.GetStream(), near.GetStream());
        }
    }

    async Task Carry(NetworkStream from, NetworkStream to)
    {
        var buffer = new byte[4096];
        while (await from.ReadAsync(buffer) is > 0 and var length)
        {
            if (!IsDead)
                await to.WriteAsync(buffer.AsMemory(0, length));
        }
    }
}
