namespace Kelvarn.Service.People;

using Kelvarn.Base;
using Kelvarn.Service.Base;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Miravoll.Utility;

/// <summary>
/// Lets other people grow where somebody plays, so that the rankings move. Each raises a building a few times a day, also while no
/// service ran.
/// </summary>
sealed class Strivers(Crowd crowd, Store store, Roster players, Land land, Rules rules, TimeProvider time) : IHappening
{
    /// <summary>Milliseconds from one to the next: each of them grows about four times a day.</summary>
    const long Pace = 32_000;

    /// <summary>Of those who are late so many grow at once, and after so many milliseconds others do.</summary>
    const int AtOnce = 15, Pause = 25;

    /// <summary>What was longer ago nobody remembers.</summary>
    const long Memory = 24 * 3_600_000;

    /// <summary>So many medals somebody wins meanwhile, for each level of his command centre.</summary>
    const int Fame = 4;

    readonly QVRandom random = new(31);
    long? due;

    public long Due => crowd.IsComplete ? due ??= Last + Pace : long.MaxValue;

    Properties Notes => new(store, "strivers");

    /// <summary>When somebody grew last.</summary>
    long Last => Notes.GetNumber("last") ?? time.Now;

    public void Happen(long now)
    {
        var last = Math.Max(Last, now - Memory);
        var count = (int)Math.Min((now - last) / Pace, AtOnce);
        var played = players.Played.ToHashSet();
        foreach (var area in land.PlayedAreas)
        {
            var others = store.Read($"SELECT key FROM landmarks WHERE type = 2 AND area = {area.Name}", row => row.GetInt64(0))
                .FindAll(key => !played.Contains(key));
            for (var i = 0; i < count && others.Count > 0; i++)
                Grow(players.Get(others[random.Range(0, others.Count)]), now);
        }
        last += count * Pace;
        Notes.SetNumber("last", last);
        due = last + Pace <= now ? time.Now + Pause : last + Pace;
    }

    void Grow(Player player, long now)
    {
        var (home, tables) = (player.Get<HomeBase>(), rules.Tables);
        var center = home.CommandCenterLevel();
        var next = home.Buildings.Values
            .Where(building => !home.Upgrades.ContainsKey(building.InstanceId)
                && (building.Level < center || building.Type == "CommandCenter")
                && tables.Lod1.GetTuningBuildingLevel(building.Type, building.Level + 1) is not null)
            .OrderBy(building => building.Level)
            .FirstOrDefault();
        if (next is not null)
            new Turn(player, tables, now).Raise(next.InstanceId);
        player.Grow(tables, "building", 0, random.Range(1, Fame) * center);
        player.SetActive(now);
    }
}
