namespace Kelvarn.Bench;

/// <summary>What the first two months of a player have to be like, and whether they are.</summary>
static class MonthGoals
{
    /// <summary>What comes home from outside, and what makes a player stronger without building.</summary>
    static readonly string[]
        outside = ["missions", "camps", "raids", "war depots", "trucks"],
        army = ["research", "training", "hero repair"];

    /// <param name="onlyFollows">Who does no more than the next step sees less of the game; that no good keeps him waiting counts for him, too.</param>
    public static void Show(Seat seat, Diary diary, bool onlyFollows)
    {
        var (days, month) = (diary.Days, diary.Days.Take(30).ToList());
        Console.WriteLine();
        if (!onlyFollows)
            ShowProgress();
        Tell(
            "evenings on which an advised work lacks a good, in %", 30, () => 100.0 * month.Count(day => day.Wish is not null) / month.Count,
            onlyFollows ? "40 to 75" : "40 to 65", share => share >= 40 && share <= (onlyFollows ? 75 : 65));
        Tell("days in a row that it is the same good", 30, () => LongestRun(month.Select(day => day.Wish?.Good)), "3 at most", run => run <= 3);
        ShowAttacks();

        void ShowProgress()
        {
            Tell("days with something new, first 30", 30, () => Fresh(30), "28 or more", found => found >= 28);
            Tell("the same, first 60", 60, () => Fresh(60), "50 or more", found => found >= 50);
            var won = days.Index().SelectMany(day => Enumerable.Repeat(day.Index + 1, day.Item.CampaignsWon)).ToList();
            foreach (var (number, (first, last)) in new[] { (8, 14), (20, 30), (45, 60) }.Index())
                Tell($"campaign {number + 1} won on day", last, () => won.ElementAtOrDefault(number), $"{first} to {last}", day => day >= first && day <= last);
            Tell("heroes after 30 days", 30, () => days[29].Heroes, "25 to 35", heroes => heroes is >= 25 and <= 35);
            Tell("heroes after 60 days", 60, () => days[59].Heroes, "40 or more", heroes => heroes >= 40);
            var (can, all) = GoodSources.CountHeroes(seat.Tables);
            Tell("heroes who can ever be called", 0, () => can, $"all {all}", heroes => heroes == all);
            Tell("stores full, first two days", 2, () => Percent(days.Take(2).Select(day => day.Stores)), "10% at most", full => full <= 10);
            foreach (var (day, least, most) in new[] { (1, 7, 10), (7, 13, 15), (30, 18, 30), (60, 22, 30) })
            {
                Tell(
                    $"command center after {day} days", day, () => days[day - 1].Center, most < 30 ? $"{least} to {most}" : $"{least} or more",
                    level => level >= least && level <= most);
            }
            Tell(
                "speed-ups in % of the builder's own hours, first 30 days", 30,
                () => 100 * month.Sum(day => day.HurriedHours) / month.Sum(day => day.BuilderHours), "140% at most", share => share <= 140);
            Tell("land seen after 30 days", 30, () => 100 * days[29].Land, "8% or more", share => share >= 8);
            Tell("visits with a fitting camp and field near", 1, () => Percent(days.Select(day => day.Sights)), "100%", share => share > 99.9);
            Tell("research, training and repair in % of what is spent", 30, () => diary.Share(false, army), "30 to 45", share => share is >= 30 and <= 45);
            Tell("what comes home from outside in % of income", 30, () => diary.Share(true, outside), "35 to 50", share => share is >= 35 and <= 50);
        }

        void ShowAttacks()
        {
            var (lost, attacks) = (seat.Done("failed_pvp_defense"), seat.Done("failed_pvp_defense") + seat.Done("successful_pvp_defense"));
            Tell($"attacks on his base that succeed, in %, of {attacks}", 30, () => 100.0 * lost / attacks, "20 to 40", share => share is >= 20 and <= 40);
            Tell("day of the first attack", 7, () => days.FindIndex(day => day.AttacksSoFar > 0) + 1, "4 or later", day => day is 0 or >= 4);
            Tell(
                $"of {diary.Absences.Count} absences of 30 hours, those with an attack", 30, () => diary.Absences.Count(absence => absence.All > 0),
                "4 to 8", count => count is >= 4 and <= 8);
            Tell(
                "hours of work that the worst attack cost", 30,
                () => diary.Absences.Select(absence => absence.Hours).Concat(days.Select(day => day.LostHours)).Max(), "3 at most", hours => hours <= 3);
        }

        int Fresh(int count) => days.Take(count).Count(day => day.News.Count > 0);

        // A month that ends earlier can't tell.
        void Tell(string what, int least, Func<double> measure, string wanted, Func<double, bool> isReached)
        {
            if (days.Count < least)
                return;
            var found = measure();
            Console.WriteLine($"{(isReached(found) ? "+" : "-")} {what,-60}{found,8:0.#}   {wanted}");
        }
    }

    static int LongestRun(IEnumerable<string?> names)
    {
        var (before, run, longest) = ((string?)null, 0, 0);
        foreach (var name in names)
        {
            run = name is null ? 0 : name == before ? run + 1 : 1;
            (before, longest) = (name, Math.Max(longest, run));
        }
        return longest;
    }

    static double Percent(IEnumerable<(int Some, int All)> counts) => 100.0 * counts.Sum(count => count.Some) / counts.Sum(count => count.All);
}
