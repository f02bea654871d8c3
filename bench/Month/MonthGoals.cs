namespace Kelvarn.Bench;

/// <summary>What the first two months of a player have to be like, and whether they are.</summary>
static class MonthGoals
{
    public static void Show(Seat seat, Diary diary)
    {
        var days = diary.Days;
        Console.WriteLine();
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
        Tell("command center after a day", 1, () => days[0].Center, "10 at most", level => level <= 10);
        Tell("command center after 7 days", 7, () => days[6].Center, "15 at most", level => level <= 15);
        Tell("command center after 30 days", 30, () => days[29].Center, "20 or more", level => level >= 20);
        Tell("command center after 60 days", 60, () => days[59].Center, "22 or more", level => level >= 22);
        var month = days.Take(30).ToList();
        Tell(
            "speed-ups in % of the builder's own hours, first 30 days", 30,
            () => 100 * month.Sum(day => day.HurriedHours) / month.Sum(day => day.BuilderHours), "140% at most", share => share <= 140);
        var (lost, attacks) = (seat.Done("failed_pvp_defense"), days[^1].AttacksSoFar);
        Tell($"attacks on his base that succeed, of {attacks}", 60, () => 100.0 * lost / attacks, "20% to 40%", share => share is >= 20 and <= 40);
        Tell("day of the first attack", 7, () => days.FindIndex(day => day.AttacksSoFar > 0) + 1, "4 or later", day => day is 0 or >= 4);
        Tell("land seen after 30 days", 30, () => 100 * days[29].Land, "8% or more", share => share >= 8);
        Tell("visits with a fitting camp and field near", 1, () => Percent(days.Select(day => day.Sights)), "100%", share => share > 99.9);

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

    static double Percent(IEnumerable<(int Some, int All)> counts) => 100.0 * counts.Sum(count => count.Some) / counts.Sum(count => count.All);
}
