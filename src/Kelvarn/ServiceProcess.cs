namespace Kelvarn;

using System.ComponentModel;
using System.Diagnostics;
using Kelvarn.Wire;

/// <summary>
/// The game's own service, run as a child process of the same program. It ends when its standard input closes, so whatever
/// happens to the game leaves nothing behind; when it dies by itself or hangs, another one is started.
/// </summary>
public sealed class ServiceProcess(string dataFolder) : IDisposable
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(10);

    /// <summary>How often the service is asked whether it still does anything.</summary>
    static readonly TimeSpan betweenQuestions = TimeSpan.FromSeconds(3);

    /// <summary>At the start a service may have to catch up with weeks in which nobody played.</summary>
    static readonly TimeSpan firstPatience = TimeSpan.FromMinutes(2);

    readonly Lock starting = new();
    string? clockLine;
    Process? process;
    bool isWanted;

    /// <summary>The service takes its time from the lines it is told, not from the machine.</summary>
    public bool ClockIsDriven { get; init; }

    /// <summary>It does what the developers' menu asks for.</summary>
    public bool IsForDevelopers { get; init; }

    /// <summary>Raised on a worker thread with each line the service says.</summary>
    public event Action<string>? Said;

    public void Start()
    {
        lock (starting)
        {
            isWanted = true;
            Launch();
        }
    }

    void Launch()
    {
        ForgetAddress();
        var started = Process.Start(StartInfo()) ?? throw new InvalidOperationException("The service could not be started.");
        process = started;
        // The process is locked while it tells of its end. Whoever asked it anything then, and held what is waited for, would never
        // come back.
        started.Exited += (_, _) => Task.Run(() => Restart(started));
        started.EnableRaisingEvents = true;
        started.OutputDataReceived += (_, line) => { if (line.Data is { } said) Said?.Invoke(said); };
        started.BeginOutputReadLine();
        if (clockLine is not null)
            Say(clockLine);
        _ = Task.Run(() => Watch(started));
    }

    /// <summary>Ends a service that doesn't answer twice in a row: once may be a machine that slept.</summary>
    async Task Watch(Process watched)
    {
        // It is asked soon, when it mostly is up: who hangs before his first answer is waited for much longer.
        var (pause, wait) = (TimeSpan.FromSeconds(1), firstPatience);
        for (var missed = 0; missed < 2;)
        {
            await Task.Delay(pause);
            if (!isWanted || process != watched)
                return;
            missed = Order("alive", wait) ? 0 : missed + 1;
            (pause, wait) = (betweenQuestions, patience);
        }
        IfNotReplaced(watched, () =>
        {
            Log.Error("[ServiceProcess] the service hangs; another one takes its place");
            watched.Kill();
        });
    }

    /// <summary>A line for the service's standard input. One that has just died doesn't hear it.</summary>
    public void Say(string line)
    {
        lock (starting)
        {
            // The next service has to know the time, too.
            if (ClockIsDriven && line.StartsWith("time ", StringComparison.Ordinal))
                clockLine = line;
            Tell(input =>
            {
                input.WriteLine(line);
                input.Flush();
            });
        }
    }

    void Tell(Action<StreamWriter> words)
    {
        try
        {
            if (process is { HasExited: false })
                words(process.StandardInput);
        }
        catch (IOException)
        {
            // It died in the middle of it, and is started again.
        }
    }

    /// <summary>Says a line and waits until the service has done it; false when it doesn't.</summary>
    public bool Order(string line) => Order(line, patience);

    public bool Order(string line, TimeSpan patience)
    {
        using var done = new SemaphoreSlim(0);
        Said += Listen;
        Say(line);
        var isDone = done.Wait(patience);
        Said -= Listen;
        return isDone;

        void Listen(string said)
        {
            if (said == line)
                done.Release();
        }
    }

    /// <summary>Ends it without warning, as a crash would.</summary>
    public void Kill()
    {
        lock (starting)
        {
            isWanted = false;
            if (process is null)
                return;
            process.Kill();
            process.WaitForExit();
            process = null;
        }
    }

    public void Dispose()
    {
        lock (starting)
        {
            isWanted = false;
            if (process is null)
                return;
            Tell(input => input.Close());
            if (!process.WaitForExit(TimeSpan.FromMilliseconds(800)))
            {
                process.Kill();
                // Until then it may still write to the data folder.
                process.WaitForExit();
            }
            process = null;
        }
    }

    /// <summary>
    /// What a crashed service left behind would send the game to a closed door; without it, it waits for the next one.
    /// </summary>
    void ForgetAddress()
    {
        using var idle = FolderLock.TryTake(dataFolder, "service");
        if (idle is not null)
            File.Delete(Path.Combine(dataFolder, ServiceAddress.FileName));
    }

    void Restart(Process died)
    {
        if (!isWanted)
            return;
        try
        {
            // By now another one may run, which the game finds by this address.
            IfNotReplaced(died, ForgetAddress);
            // A service that can't start must not be started a thousand times a second.
            Thread.Sleep(500);
            IfNotReplaced(died, () =>
            {
                Log.Warning($"[ServiceProcess] the service ended with code {died.ExitCode}; starting it again");
                Launch();
            });
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or Win32Exception)
        {
            Log.Error("[ServiceProcess] the service can't be started again", error);
        }
    }

    /// <summary>Unless another one has taken the place of this service, or none is wanted any more.</summary>
    void IfNotReplaced(Process old, Action action)
    {
        lock (starting)
        {
            if (isWanted && process == old)
                action();
        }
    }

    ProcessStartInfo StartInfo()
    {
        var program = typeof(ServiceProcess).Assembly.Location;
        var info = new ProcessStartInfo
        {
            FileName = Path.GetFileNameWithoutExtension(Environment.ProcessPath) == "dotnet"
                ? Environment.ProcessPath!
                : "dotnet",
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
            UseShellExecute = false,
        };
        var own = Path.ChangeExtension(program, OperatingSystem.IsWindows() ? ".exe" : null);
        if (File.Exists(own))
            info.FileName = own;
        else
            info.ArgumentList.Add(program);
        info.ArgumentList.Add("--service");
        info.ArgumentList.Add("--data");
        info.ArgumentList.Add(dataFolder);
        if (ClockIsDriven)
            info.ArgumentList.Add("--driven-clock");
        if (IsForDevelopers)
            info.ArgumentList.Add("--developer");
        return info;
    }
}
