using System.Diagnostics;
using System.Globalization;
using Kelvarn.Bench;

// All of them together, preparations included, stay well under a minute.
const double secondsForAll = 30;
const double secondsForOne = 3;
const string ForSeconds = "--for";

switch (args)
{
    case ["balance", .. var more]:
        Balance.Show(new Field(), more is [var battles] ? Number(battles) : 10_000);
        return 0;
    case ["watch", .. var what]:
        BattleViewer.Show(what);
        return 0;
    case ["campaign"]:
        CampaignFights.Show(new Field());
        return 0;
    case ["month", .. var more]:
        await Month.Show(more is [var days, ..] ? Number(days) : 60, more is [_, var seed, ..] ? Number(seed) : 0, more is [_, _, "follower"]);
        return 0;
    case ["start", .. var more]:
        ProgramStarts.Show(more is [var times] ? Number(times) : 5);
        return 0;
    case ["goods"]:
        GoodSources.Show(new Field().Tables);
        return 0;
    case [TuningLoad.Once]:
        Console.WriteLine(TuningLoad.Load().ToString(CultureInfo.InvariantCulture));
        return 0;
}

var subjects = typeof(ISubject).Assembly.GetTypes()
    .Where(type => type.IsClass && type.IsAssignableTo(typeof(ISubject)))
    .OrderBy(type => type.Name, StringComparer.Ordinal)
    .Select(type => ((ISubject)Activator.CreateInstance(type)!).Measurements.ToList())
    .ToList();
if (args is ["quick"])
{
    MeasureApart(subjects.FindAll(subject => subject.Count > 0));
    return 0;
}
var seconds = args is [ForSeconds, var given, ..] ? double.Parse(given, CultureInfo.InvariantCulture) : secondsForAll;
var wanted = subjects.SelectMany(subject => subject).Where(measurement => args.Contains(measurement.Name)).ToList();
if (wanted.Count == 0)
{
    Console.WriteLine("Say quick for all of these, or name some:");
    subjects.ForEach(subject => subject.ForEach(measurement => Console.WriteLine($"  {measurement.Name}")));
    Console.WriteLine("""
        balance [BATTLES]                 fights ten thousand battles: what decides them, what abilities are worth
        campaign                          fights every mission with the army that players have by then
        month [DAYS [SEED [follower]]]    plays the first 60 days of an eager player, or of one who only follows the next step, and tells
                                          whether they are worth playing
        start [TIMES]                     starts the whole program, in a window, until its player is in the game
        goods                             tells where every good comes from
        watch [SEED] [MISSION [LEVEL]]    tells one battle, between any two armies or against a defence of the campaign
        """);
    return 1;
}

var started = Stopwatch.GetTimestamp();
for (var i = 0; i < wanted.Count; i++)
{
    var left = seconds - Stopwatch.GetElapsedTime(started).TotalSeconds;
    Console.WriteLine(Measure(wanted[i], Math.Min(secondsForOne, left / (wanted.Count - i))));
}
return 0;

// The compiler fits busy methods to whoever calls them first, and what one leaves in memory slows down the next: each subject has
// a process of its own.
static void MeasureApart(List<List<Measurement>> subjects)
{
    var started = Stopwatch.GetTimestamp();
    for (var i = 0; i < subjects.Count; i++)
    {
        var left = secondsForAll - Stopwatch.GetElapsedTime(started).TotalSeconds;
        var share = Math.Max(0, left) * subjects[i].Count / subjects.Skip(i).Sum(subject => subject.Count);
        string[] arguments = [ForSeconds, share.ToString(CultureInfo.InvariantCulture), .. subjects[i].Select(measurement => measurement.Name)];
        using var process = Process.Start(Environment.ProcessPath!, arguments);
        process.WaitForExit();
    }
}

static string Measure(Measurement measurement, double seconds)
{
    var started = Stopwatch.GetTimestamp();
    var own = measurement.Prepare();
    var peer = measurement.Peer?.Prepare();
    // That may have taken all the time, but before the compiler has made the busy methods anew they show a fraction of their speed.
    seconds = Math.Max(seconds - Stopwatch.GetElapsedTime(started).TotalSeconds, 1.2);
    started = Stopwatch.GetTimestamp();
    List<double> samples = [], peerSamples = [];
    var isWarm = false;
    double elapsed;
    do
    {
        samples.Add(own());
        if (peer is not null)
            peerSamples.Add(peer());
        elapsed = Stopwatch.GetElapsedTime(started).TotalSeconds;
        // The first third is for the compiler: it makes the busy methods anew.
        if (!isWarm && elapsed > seconds / 3)
        {
            isWarm = true;
            samples.Clear();
            peerSamples.Clear();
        }
    }
    while (elapsed < seconds || samples.Count == 0);

    var median = Median(samples);
    var invariant = CultureInfo.InvariantCulture;
    var line = string.Create(invariant, $"{measurement.Name,-32} {median,9:0.###} {measurement.Unit}");
    return peer is null
        ? line
        : line + string.Create(invariant, $"  {median / Median(peerSamples):0.00} of {measurement.Peer!.Name}");
}

static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

static double Median(List<double> samples)
{
    samples.Sort();
    return samples[samples.Count / 2];
}
