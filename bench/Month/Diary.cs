namespace Kelvarn.Bench;

/// <summary>What a player's days brought: all that was new, and how much came from where.</summary>
sealed class Diary
{
    readonly Dictionary<(string Where, string Item), long> flows = [];
    readonly Dictionary<string, int> refusals = [];
    readonly HashSet<string> known = [];

    /// <summary>Every day so far; the last is today.</summary>
    public List<Day> Days { get; } = [];

    public Day Today => Days[^1];

    /// <summary>For each time that he was away for longer: how often he was attacked, how often with success, and what the worst cost.</summary>
    public List<(int All, int Lost, double Hours)> Absences { get; } = [];

    public void Note(string deed) => Today.Deeds[deed] = Today.Deeds.GetValueOrDefault(deed) + 1;

    /// <summary>Something that he has not had before.</summary>
    public void NoteNew(string what)
    {
        if (known.Add(what))
            Today.News.Add(what);
    }

    /// <summary>He has it from the start.</summary>
    public void Know(string what) => known.Add(what);

    public void Enter(string where, string item, long count) =>
        flows[(where, item)] = flows.GetValueOrDefault((where, item)) + count;

    public void Refuse(string why) => refusals[why] = refusals.GetValueOrDefault(why) + 1;

    /// <summary>What share of all goods came from there, or went there.</summary>
    public double Share(bool isIncome, params string[] places)
    {
        var goods = flows.Where(flow => Visitor.Goods.Contains(flow.Key.Item) && flow.Value > 0 == isIncome).ToList();
        return 100.0 * goods.Where(flow => places.Contains(flow.Key.Where)).Sum(flow => flow.Value) / goods.Sum(flow => flow.Value);
    }

    public void ShowFlows(Func<string, long> count)
    {
        Console.WriteLine("\nWhat came from where, and went:");
        foreach (var item in flows.Where(flow => flow.Value != 0).GroupBy(flow => flow.Key.Item).OrderBy(item => item.Key))
        {
            var ways = item.OrderByDescending(flow => Math.Abs(flow.Value)).Select(flow => $"{flow.Key.Where} {flow.Value:+#,0;-#,0}");
            Console.WriteLine($"{item.Key,-24}{count(item.Key),10:#,0}  {string.Join(", ", ways)}");
        }
        Console.WriteLine($"\nRefused: {string.Join(", ", refusals.OrderByDescending(why => why.Value).Select(why => $"{why.Key} {why.Value}"))}");
    }
}

/// <summary>One day of a player.</summary>
sealed class Day
{
    public List<string> News { get; } = [];

    public Dictionary<string, int> Deeds { get; } = [];

    /// <summary>How long his builder worked, and how much of any work speed-ups took over.</summary>
    public double BuilderHours { get; set; }

    public double HurriedHours { get; set; }

    /// <summary>Of all his looks at a store, how many found it full.</summary>
    public (int Full, int All) Stores { get; set; }

    /// <summary>Of all his visits, at how many a camp and a field worth his while lay near.</summary>
    public (int Good, int All) Sights { get; set; }

    public string Lacks { get; set; } = "";

    /// <summary>What the game advises in the evening and he can't pay, and the good that he is furthest from.</summary>
    public (string Work, string Good)? Wish { get; set; }

    public int Center { get; set; }

    public int Heroes { get; set; }

    public int CampaignsWon { get; set; }

    public int AttacksSoFar { get; set; }

    /// <summary>How long his base works for what the worst attack cost.</summary>
    public double LostHours { get; set; }

    /// <summary>How much of the island he has seen, as a share.</summary>
    public double Land { get; set; }
}
