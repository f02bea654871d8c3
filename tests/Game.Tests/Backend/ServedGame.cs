namespace Kelvarn.Tests;

using Kelvarn.Backend;
using Kelvarn.Definitions;
using Kelvarn.Service;
using Microsoft.Extensions.DependencyInjection;

/// <summary>A game and its service in one process, on loopback, both by the clock of the test.</summary>
public class ServedGame : GameFixture
{
    public ServedGame() => Game.Set(new ServiceLocation(Folder));

    public string Folder { get; } = Directory.CreateTempSubdirectory("kelvarn").FullName;

    public ServiceHost? Service { get; private set; }

    public ServiceHost StartService(Action<IServiceCollection>? addParts = null) =>
        Service = ServiceHost.Start(Folder, Clock, Task.FromResult(new Rules(new Tables())), addParts).GetAwaiter().GetResult();

    public void StopService()
    {
        Service?.DisposeAsync().AsTask().GetAwaiter().GetResult();
        Service = null;
    }

    public override void Dispose()
    {
        StopService();
        base.Dispose();
        Directory.Delete(Folder, recursive: true);
    }
}
