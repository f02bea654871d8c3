/*
 * Gives each test a temporary folder, a clock that moves only when told, and two ways to run a
 * service on them. Start runs it inside the test's own process, while StartProgram runs the built
 * program as a process that can be killed. Services started one after the other share the folder,
 * and so the world in it. They must have ended before DisposeAsync deletes it.
 */
namespace Kelvarn.Tests;

using System.Diagnostics;
using Kelvarn.Definitions;
using Kelvarn.Service;
using Kelvarn.Service.Accounts;
using Kelvarn.Service.People;
using Kelvarn.Wire;
using Microsoft.Extensions.DependencyInjection;

/// <summary>A service on a folder of its own.</summary>
public class ServiceFixture : IAsyncDisposable
{
    public string Folder { get; } = Directory.CreateTempSubdirectory("kelvarn").FullName;

    public DrivenClock Clock { get; } = new(new DateTimeOffset(2030, 5, 17, 12, 0, 0, TimeSpan.Zero));

    /// <summary>
    /// The tables are empty unless a derived constructor loads the real ones.
    /// </summary>
    public Rules Rules { get; init; } = new(new Tables());

    public Task<ServiceHost> Start(Action<IServiceCollection>? addParts = null) =>
        ServiceHost.Start(Folder, Clock, Task.FromResult(Rules), parts =>
        {
            parts.AddSingleton(new PasswordCost(1)).AddSingleton(new CrowdSettings(IsWanted: false));
            // The test's parts come last, because the container resolves a single service to its
            // latest registration; a test can thus replace the CrowdSettings above.
            addParts?.Invoke(parts);
        });

    /// <summary>Starts a service that can be killed.</summary>
    /// <param name="clockIsDriven">Its time is what <see cref="TellTime"/> says, and not the machine's.</param>
    public Process StartProgram(out ServiceAddress address, bool clockIsDriven = false)
    {
        var file = Path.Combine(Folder, ServiceAddress.FileName);
        // An address left by an earlier run would otherwise be taken for the new one.
        File.Delete(file);
        var executable = Path.Combine(AppContext.BaseDirectory, typeof(Program).Assembly.GetName().Name!);
        var program = Process.Start(new ProcessStartInfo(executable)
        {
            ArgumentList = { clockIsDriven ? "--driven-service" : "--service", Folder },
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        // The time has to be told before the wait below, since a driven service writes no address
        // until it knows the time.
        if (clockIsDriven)
            TellTime(program);
        ServiceAddress? found = null;
        Assert.True(SpinWait.SpinUntil(
            () => File.Exists(file) && ServiceAddress.TryParse(File.ReadAllText(file), out found), TimeSpan.FromMinutes(2)));
        address = found!;
        return program;
    }

    /// <summary>Lets it be as late there as it is here.</summary>
    public void TellTime(Process program)
    {
        var line = $"time {Clock.GetUtcNow().ToUnixTimeMilliseconds()}";
        program.StandardInput.WriteLine(line);
        program.StandardInput.Flush();
        // The program repeats the line once it has taken it, so the new time holds when this
        // returns. The loop also ends when the output does.
        while (program.StandardOutput.ReadLine() is { } said && said != line)
            continue;
    }

    public ValueTask DisposeAsync()
    {
        Directory.Delete(Folder, recursive: true);
        GC.SuppressFinalize(this);
        return ValueTask.CompletedTask;
    }
}
