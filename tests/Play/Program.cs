using System.Diagnostics;
using System.Globalization;
using Kelvarn;
using Kelvarn.Engine;
using Kelvarn.Engine.Desktop;
using Kelvarn.Play;

const string usage = """
    Play FILE [--window | --size 1600x900] [--data DIR] [--out DIR] [--time 2027-03-01T18:30]
    Plays the game as the script FILE says, one step a line:
      start [OPTIONS]   stop   restart          open the game with its own options, close it, both
      service down|up   kill service            end the service's process, start it again on the same data, both
      service back                              waits until the service answers again
      service say LINE                          a line to the service's standard input, such as
                                                "give item gold 100", "give hero_part KEY 3", "give hero Hero-Crow 1";
                                                "attack" has other people attack the base
      slow 0.5                                  before the start: all that the service says comes so many seconds later
      hurt Hero-Anvil 0.4                       leaves a hero this share of its health
      damage|lose|find FILE                     spoils a file of the data folder, takes it away, puts it back
      block|free FILE                           has nobody write it, lets them again
      sleep 10m                                 the machine sleeps so long
      wait 2            wait until "TEXT"|@NAME 60  seconds of the game's clock; the text may be said by somebody
      home                                      from the map, where the game begins, to the base
      skip 3h                                   game and service jump ahead (s, m, h, d), after a stop the service alone;
                                                -3h sets their clock back
      tap "TEXT"        tap @NAME   tap X Y     interface units from the lower left of 640 x 1136
      seek @NAME                                drags the land until a thing there is in sight
      dismiss "TEXT" ...                        closes what comes up by itself until nothing more does, these among it
      take "TEXT" ...                           taps each of them when it comes, in whatever order
      follow until "TEXT"|@NAME 60              does whatever a lesson shows until that comes
      learn command_center                      is led through the lesson of this name, which begins now
      follow lessons    follow for 10           does so until no lesson goes on, or for so many seconds
      drag X Y X Y SECONDS                      wheel NOTCHES at X Y
      type "TEXT"       key Escape
      see "TEXT"|@NAME  not see "TEXT"|@NAME    really visible: inside the window, not faded, not covered
      shot NAME.png                             a picture, with --window
      expect error "TEXT" ...                   from here on the game may log errors that say one of these; any other fails the step
    Whoever looks for something waits two seconds for it. Lines may end with a # remark.
    The world differs with the time at which the game begins, now unless --time tells another (UTC). A script that fails names it.
    The game's log is in game.log of the data folder; when a step fails, its end is shown.
    """;

string? file = null, data = null;
var output = ".";
var showsWindow = false;
var (width, height) = (640, 1136);
var begin = DateTimeOffset.UtcNow;
for (var i = 0; i < args.Length; i++)
{
    switch (args[i])
    {
        case "--window": showsWindow = true; break;
        case "--size" when i + 1 < args.Length && args[i + 1].Split('x') is [var across, var down]:
            (showsWindow, width, height) = (true, int.Parse(across, CultureInfo.InvariantCulture), int.Parse(down, CultureInfo.InvariantCulture));
            i++;
            break;
        case "--data" when i + 1 < args.Length: data = args[++i]; break;
        case "--out" when i + 1 < args.Length: output = args[++i]; break;
        case "--time" when i + 1 < args.Length:
            begin = DateTimeOffset.Parse(args[++i], CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal);
            break;
        case var name when !name.StartsWith('-') && file is null: file = name; break;
        default: file = null; i = args.Length; break;
    }
}
if (file is null)
{
    Console.Error.WriteLine(usage);
    return 2;
}

var ownFolder = data is null ? Directory.CreateTempSubdirectory("kelvarn-play").FullName : null;
var folder = Path.GetFullPath(data ?? ownFolder!);
var logFile = Path.Combine(folder, "game.log");
using var log = new LogFile(logFile);
var faults = new Faults();
Log.Output = (level, message) =>
{
    log.Write(level, message);
    faults.Hear(level, message);
};
var clock = new PlayClock(showsWindow, begin);
var window = new PlayWindow(showsWindow ? new DesktopWindow("Kelvarn", width, height) : new NoWindow(), clock);
try
{
    using var player = new Player(window, clock, folder, output);
    // What goes wrong while the game ends is a fault, too.
    foreach (var step in Step.ReadAll(File.ReadLines(file).Append("stop")))
    {
        var begun = Stopwatch.GetTimestamp();
        string? remark;
        try
        {
            remark = Do(player, faults, step);
            faults.Check();
        }
        catch (Exception error)
        {
            var reason = error is StepException ? error.Message : error.ToString();
            Console.WriteLine($"FAILED  {Path.GetFileName(file)}:{step.Line}  {step.Source}\n        {reason}");
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"To play in the same world: --time {begin.UtcDateTime:yyyy-MM-ddTHH:mm:ss.fff}"));
            Console.WriteLine("Texts on the screen:");
            foreach (var text in Player.TextsInSight)
                Console.WriteLine($"  {text.ReplaceLineEndings(" / ")}");
            Console.WriteLine("The end of the game's log:");
            log.Dispose();
            foreach (var line in File.ReadLines(logFile).TakeLast(30))
                Console.WriteLine($"  {line}");
            return 1;
        }
        var seconds = Stopwatch.GetElapsedTime(begun).TotalSeconds.ToString("0.00", CultureInfo.InvariantCulture);
        Console.WriteLine($"{seconds,7}  {step.Source}{(remark is null ? "" : $"  ({remark})")}");
    }
    return 0;
}
finally
{
    window.Dispose();
    if (ownFolder is not null)
        Remove(ownFolder);
}

// A download that was on its way when the game ended may still put its file there.
static void Remove(string folder)
{
    var begun = Stopwatch.GetTimestamp();
    while (Directory.Exists(folder))
    {
        try
        {
            Directory.Delete(folder, recursive: true);
        }
        catch (IOException) when (Stopwatch.GetElapsedTime(begun) < TimeSpan.FromMinutes(2))
        {
            Thread.Sleep(10);
        }
    }
}

static string? Do(Player player, Faults faults, Step step)
{
    switch (step.Verb)
    {
        case "start": player.Start([.. step.Words.Skip(1).Select(word => word.Value)]); break;
        case "stop": player.Stop(); break;
        case "restart": player.Restart(); break;
        case "service" when step.Is(1, "down"): player.KillService(); break;
        case "service" when step.Is(1, "up"): player.StartService(); break;
        case "service" when step.Is(1, "back"): player.AwaitService(); break;
        case "service" when step.Is(1, "say"):
            player.SayToService(string.Join(' ', step.Words.Skip(2).Select(word => word.Value)));
            break;
        case "slow": player.SlowDown(step.Number(1)); break;
        case "hurt": player.Hurt(step.Text(1), (float)step.Number(2)); break;
        case "kill" when step.Is(1, "service"): player.KillService(); player.StartService(); break;
        case "damage" or "lose" or "find" or "block" or "free": player.Meddle(step.Verb, step.Text(1)); break;
        case "sleep": player.Sleep(step.Time(1)); break;
        case "home": player.GoHome(); break;
        case "skip": player.Skip(step.Time(1)); break;
        case "wait" when step.Is(1, "until"):
            player.WaitUntil(step.Word(2), step.Count > 3 ? step.Number(3) : 10);
            return string.Create(CultureInfo.InvariantCulture, $"{player.SecondsPlayed:0.0} s after the start");
        case "wait": player.Wait(step.Number(1)); break;
        case "tap" when step.Count > 2: player.Tap(player.ToWindow(step.Number(1), step.Number(2))); break;
        case "tap": player.Tap(player.Aim(step.Word(1))); break;
        case "follow" when step.Is(1, "for"): player.FollowFor(step.Number(2)); break;
        case "follow" when step.Is(1, "lessons"): player.FollowToTheEnd(600); break;
        case "follow" when step.Is(1, "until"): player.Follow(step.Word(2), step.Count > 3 ? step.Number(3) : 60); break;
        case "learn": player.Learn(step.Text(1)); break;
        case "seek": player.Seek(step.Word(1)); break;
        case "dismiss": player.Dismiss(step.Words.Skip(1)); break;
        case "take": player.Take(step.Words.Skip(1)); break;
        case "drag":
            player.Drag(
                player.ToWindow(step.Number(1), step.Number(2)),
                player.ToWindow(step.Number(3), step.Number(4)),
                step.Number(5));
            break;
        case "wheel" when step.Is(2, "at"): player.Wheel(step.Number(1), player.ToWindow(step.Number(3), step.Number(4))); break;
        case "type": player.Type(step.Text(1)); break;
        case "key":
            player.Press(Enum.TryParse<Key>(step.Text(1), out var key)
                ? key
                : throw new StepException($"there is no key {step.Text(1)}"));
            break;
        case "see": player.Find(step.Word(1)); break;
        case "not" when step.Is(1, "see"): player.MissOut(step.Word(2)); break;
        case "expect" when step.Is(1, "error"):
            faults.Announce(step.Text(2));
            foreach (var word in step.Words.Skip(3))
                faults.Announce(word.Value);
            break;
        case "shot": return player.Shoot(step.Text(1)) ? null : "no picture without --window";
        default: throw new StepException($"\"{step.Verb}\" is no step");
    }
    return null;
}
