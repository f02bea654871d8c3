namespace Kelvarn.Tests;

using Kelvarn.Definitions;
using Kelvarn.Service;
using Kelvarn.Service.Accounts;
using Kelvarn.Service.People;
using Microsoft.Extensions.DependencyInjection;

/// <summary>A service on a folder of its own.</summary>
public class ServiceFixture : IAsyncDisposable
{
    public string Folder { get; } = Directory.CreateTempSubdirectory("kelvarn").FullName;

    public DrivenClock Clock { get; } = new(new DateTimeOffset(2030, 5, 17, 12, 0, 0, TimeSpan.Zero));

    public Rules Rules { get; init; } = new(new Tables());

    public Task<ServiceHost> Start(Action<IServiceCollection>? addParts = null) =>
        ServiceHost.Start(Folder, Clock, Rules, parts =>
        {
            parts.AddSingleton(new PasswordCost(1)).AddSingleton(new CrowdSettings(IsWanted: false));
            addParts?.Invoke(parts);
        });

    public ValueTask DisposeAsync()
    {
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
        return ValueTask.CompletedTask;
    }
}
