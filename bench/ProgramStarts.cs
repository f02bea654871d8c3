namespace Kelvarn.Bench;

using System.Diagnostics;
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

/// <summary>
/// How long a player waits for his game, from the start of the program until he can play, on a machine that knows him. A program
/// that only tells its options is started in turn: it shows how busy the machine is.
/// </summary>
static class ProgramStarts
{
    /// <summary>What the program learns from one start for the next it has written down by then.</summary>
    static readonly TimeSpan learning = TimeSpan.FromSeconds(17);

    const string Own = "bench";

    static readonly string house = AppContext.BaseDirectory[..AppContext.BaseDirectory.LastIndexOf(
        $"{Path.DirectorySeparatorChar}{Own}{Path.DirectorySeparatorChar}", StringComparison.Ordinal)];

    static readonly string source = Path.Combine(house, "src", "Kelvarn");

    /// <summary>The one that players start, as it was built beside this one: it is compiled ahead, unlike what is measured here.</summary>
    static readonly string program =
        Path.Combine(source, Path.GetRelativePath(Path.Combine(house, Own), AppContext.BaseDirectory), "Kelvarn");

    public static void Show(int times)
    {
        var folder = Directory.CreateTempSubdirectory("kelvarn").FullName;
        try
        {
            // The intro was shown, and the rules were agreed to.
            File.WriteAllText(Path.Combine(folder, "preferences.json"), """{"PrivacyPolicyAccepted":"1","ShowIntroVideo":"0"}""");
            var first = Play(folder, learning);
            // This one goes the way of all later ones, which the first didn't.
            Play(folder, learning);
            List<double> starts = [], peers = [];
            for (var i = 0; i < times; i++)
            {
                starts.Add(Play(folder, TimeSpan.Zero));
                peers.Add(TellOptions());
            }
            var (best, peer) = (starts.Min(), peers.Min());
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"first {first:0.0} s, then {best:0.00} s at best, {best / peer:0.0} times as long as a program that only tells its options"));
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>With the settings that the players' command gives it.</summary>
    static Process Start(params string[] arguments)
    {
        var info = new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true };
        var settings = JsonNode.Parse(
            File.ReadAllText(Path.Combine(source, "Properties", "launchSettings.json")),
            documentOptions: new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip });
        foreach (var (name, value) in settings!["profiles"]!["Kelvarn"]!["environmentVariables"]!.AsObject())
            info.Environment[name] = (string?)value;
        return Process.Start(info)!;
    }

    static double TellOptions()
    {
        var begun = Stopwatch.GetTimestamp();
        using var program = Start("--help");
        program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        return Stopwatch.GetElapsedTime(begun).TotalSeconds;
    }

    static double Play(string folder, TimeSpan stay)
    {
        var log = Path.Combine(folder, "game.log");
        File.Delete(log);
        var begun = Stopwatch.GetTimestamp();
        using var program = Start("--data", folder, "--no-tutorials");
        while (!(File.Exists(log) && Read(log).Contains(" is open", StringComparison.Ordinal)))
        {
            if (program.HasExited || Stopwatch.GetElapsedTime(begun).TotalMinutes > 2)
            {
                program.Kill();
                throw new InvalidOperationException("The game didn't begin.");
            }
            Thread.Sleep(10);
        }
        var time = Stopwatch.GetElapsedTime(begun).TotalSeconds;
        Thread.Sleep(stay);
        program.Kill();
        program.WaitForExit();
        // Its service ends by itself, and lets go of the folder then.
        FolderLock? taken;
        while ((taken = FolderLock.TryTake(folder, "service")) is null)
            Thread.Sleep(10);
        taken.Dispose();
        return time;
    }

    static string Read(string file)
    {
        using var reader = new StreamReader(new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete));
        return reader.ReadToEnd();
    }
}
