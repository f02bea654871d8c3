namespace Kelvarn.Tests;

using Kelvarn.Service;
using Kelvarn.Service.Sessions;
using Microsoft.Extensions.DependencyInjection;

/// <summary>A service on a folder of its own.</summary>
public class ServiceFixture : IAsyncDisposable
{
    public string Folder { get; } = Directory.CreateTempSubdirectory("kelvarn").FullName;

    public DrivenClock Clock { get; } = new(new DateTimeOffset(2030, 5, 17, 12, 0, 0, TimeSpan.Zero));

    public Task<ServiceHost> Start(IRequests? requests = null) => ServiceHost.Start(Folder, Clock, parts =>
    {
        if (requests is not null)
            parts.AddSingleton(requests);
    });

    public ValueTask DisposeAsync()
    {
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
        return ValueTask.CompletedTask;
    }
}
