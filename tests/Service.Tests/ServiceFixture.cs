namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.Service;
using Microsoft.Extensions.DependencyInjection;

/// <summary>A service on a folder of its own.</summary>
public class ServiceFixture : IAsyncDisposable
{
    public string Folder { get; } = Directory.CreateTempSubdirectory("kelvarn").FullName;

    public DrivenClock Clock { get; } = new(new DateTimeOffset(2030, 5, 17, 12, 0, 0, TimeSpan.Zero));

    public Tables Tables { get; init; } = new();

    public Task<ServiceHost> Start(Action<IServiceCollection>? addParts = null) =>
        ServiceHost.Start(Folder, Clock, new Rules(Tables), addParts);

    public ValueTask DisposeAsync()
    {
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
        return ValueTask.CompletedTask;
    }
}
