namespace Kelvarn.Service;

using System.Globalization;
using Kelvarn.Player;
using Kelvarn.Service.Cheats;
using Microsoft.Data.Sqlite;
using Microsoft.Extensions.DependencyInjection;

/// <summary>
/// The service as a program of its own. It does what its standard input says, a line each, and says the line back when that is
/// done. It ends with its input, so whatever happens to the game leaves no service behind.
/// </summary>
public sealed class ServiceProgram(string dataFolder, bool clockIsDriven, bool isForDevelopers = false)
{
    readonly DrivenClock drivenClock = new(TimeProvider.System.GetUtcNow());

    /// <summary>Called when players can come.</summary>
    public Action? Started { get; init; }

    /// <returns>The exit code.</returns>
    public async Task<int> Run(TextReader input, TextWriter output)
    {
        try
        {
            var rules = Task.Run(() => Rules.Load(dataFolder));
            // Nobody may meet a service that doesn't know the time yet.
            if (clockIsDriven && await input.ReadLineAsync() is { } first)
                await Obey(first, null, output);
            TimeProvider clock = clockIsDriven ? drivenClock : new MachineClock();
            using var time = new WorldTime(clock, Path.Combine(dataFolder, "service", "time"));
            await using var host = await ServiceHost.Start(
                dataFolder, time, rules, parts => parts.AddSingleton(new DeveloperMode(isForDevelopers)));
            Started?.Invoke();
            while (true)
            {
                // Standard input keeps its reader waiting, whatever its name promises.
                var next = Task.Run(input.ReadLineAsync);
                await Task.WhenAny(next, host.Broken);
                if (host.Broken.IsCompleted)
                    return 1;
                if (await next is not { } line)
                    return 0;
                await Obey(line, host, output);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or SqliteException)
        {
            Log.Error($"[ServiceProgram] {error.Message}");
            return 1;
        }
    }

    async Task Obey(string line, ServiceHost? host, TextWriter output)
    {
        switch (line.Split(' '))
        {
            case ["time", var moment] when long.TryParse(moment, CultureInfo.InvariantCulture, out var milliseconds):
                drivenClock.Set(DateTimeOffset.FromUnixTimeMilliseconds(milliseconds));
                break;
            case ["notice", "on" or "off"]:
                new DowntimeNotice(Path.Combine(dataFolder, "service")).Set(line == "notice on");
                break;
            case ["publish", var package] when host is not null && await host.Publish(package):
                break;
            case ["alive"] when host is not null:
                // It may wait for long. Whoever asks notices, and this program still has to notice when nobody asks any more.
                _ = host.Answer().ContinueWith(_ => output.WriteLine(line), TaskContinuationOptions.OnlyOnRanToCompletion);
                return;
            case ["left"] when clockIsDriven && host is not null:
                _ = host.BeLeft().ContinueWith(_ => output.WriteLine(line), TaskContinuationOptions.OnlyOnRanToCompletion);
                return;
            case ["hang"] when clockIsDriven && host is not null:
                host.Hang();
                break;
            case ["attack"] when clockIsDriven && host is not null && await host.Attack():
                break;
            case ["give", var type, var key, var count]
                when clockIsDriven && host is not null && long.TryParse(count, CultureInfo.InvariantCulture, out var number)
                    && await host.Give(new Reward(key, number, type)):
                break;
            default:
                Log.Warning($"[ServiceProgram] \"{line}\" is no command");
                return;
        }
        output.WriteLine(line);
    }
}
