namespace Kelvarn.Tests;

using Kelvarn.Backend;
using Kelvarn.Definitions;
using Kelvarn.Service;
using Kelvarn.Wire;
using Microsoft.Extensions.DependencyInjection;

/// <summary>A game and its service in one process, on loopback, both by the clock of the test.</summary>
public class ServedGame : GameFixture
{
    static int services;

    public ServedGame()
    {
        Game.Set(new ServiceLocation(Folder));
        // Systems give ports from 32768 on to whoever asks for any. Of those below nobody takes one while a service is away.
        var port = 20_000 + (Environment.ProcessId * 101 + Interlocked.Increment(ref services)) % 12_000;
        var own = Directory.CreateDirectory(Path.Combine(Folder, "service")).FullName;
        File.WriteAllText(Path.Combine(own, "port"), $"{port}");
    }

    public string Folder { get; } = Directory.CreateTempSubdirectory("kelvarn").FullName;

    public ServiceHost? Service { get; private set; }

    public ServiceHost StartService(Action<IServiceCollection>? addParts = null) =>
        Service = ServiceHost.Start(Folder, Clock, Task.FromResult(new Rules(new Tables())), addParts).GetAwaiter().GetResult();

    /// <summary>As a crash would: its address stays, and leads nowhere.</summary>
    public void StopService()
    {
        if (Service is null)
            return;
        var file = Path.Combine(Folder, ServiceAddress.FileName);
        var address = File.ReadAllText(file);
        Service.DisposeAsync().AsTask().GetAwaiter().GetResult();
        File.WriteAllText(file, address);
        Service = null;
    }

    public override void Dispose()
    {
        StopService();
        base.Dispose();
        Directory.Delete(Folder, recursive: true);
    }
}
