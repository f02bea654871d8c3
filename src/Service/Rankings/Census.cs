namespace Kelvarn.Service.Rankings;

using System.Globalization;
using Kelvarn.Missions;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Storage;
using Quorvel;

/// <summary>Knows the areas: how many live there, and who is the best among them.</summary>
sealed class Census(
    Store store, Land land, Rules rules, Roster players, AllianceBook alliances, StrongestPlayers strongest, MostHonouredAlliances honoured,
    TimeProvider time)
    : IPart
{
    const int TopAlliances = 3;

    static readonly long day = (long)TimeSpan.FromDays(1).TotalMilliseconds;

    /// <summary>When this world began.</summary>
    long Beginning
    {
        get
        {
            var memory = new Properties(store, "areas");
            if (memory.GetNumber("beginning") is { } known)
                return known;
            memory.SetNumber("beginning", time.Now);
            return time.Now;
        }
    }

    public long Count(string area) => store.Count($"SELECT count(*) FROM landmarks WHERE type = 2 AND area = {area}");

    /// <summary>Whether nobody else can move there.</summary>
    public bool IsFull(Region area) =>
        rules.Tables.Areas.Find(area.Map) is not { } map || map.GetFilling(Count(area.Name)) > map.HighPopulationMaxPercent;

    public AreaProfile Describe(string name)
    {
        var area = land.FindArea(name)!;
        var best = strongest.Read(name).Select(player => players.Get(long.Parse(player.Key, CultureInfo.InvariantCulture))).FirstOrDefault();
        return new AreaProfile(
            area.Title,
            area.Map,
            Beginning - area.DaysOld * day,
            Count(name),
            best?.Info.Name ?? "",
            [
                .. honoured.Read(name).Take(TopAlliances).Index().Select(alliance => new TopGuild(
                    alliances.Find(alliance.Item.Key)!.Facts.Name, alliance.Item.Score, alliance.Index + 1)),
            ]);
    }
}

/// <summary>Areas by how many live there.</summary>
sealed class AreasByPopulation(Land land, Census census) : IRanking
{
    public string Name => "area_population";

    public LeaderboardEntityType Type => LeaderboardEntityType.AREA;

    public IReadOnlyList<Ranked> Read(string owner) => Order(land.Areas, area => census.Count(area.Name));

    internal static IReadOnlyList<Ranked> Order(IEnumerable<Region> areas, Func<Region, long> score) =>
        [.. areas.Select(area => new Ranked(area.Name, score(area))).OrderByDescending(area => area.Score)];
}

/// <summary>Areas by the strength of all who live there. The score is the place, so the strongest has the least.</summary>
sealed class AreasByStrength(Store store, Land land) : IRanking
{
    public string Name => "area_rank";

    public LeaderboardEntityType Type => LeaderboardEntityType.AREA;

    public IReadOnlyList<Ranked> Read(string owner)
    {
        var best = land.Areas
            .OrderByDescending(area => store.Count($"""
                SELECT coalesce(sum(power), 0) FROM standings JOIN landmarks ON type = 2 AND key = player WHERE area = {area.Name}
                """))
            .ToList();
        return AreasByPopulation.Order(best, area => best.IndexOf(area) + 1);
    }
}

/// <summary>Areas by their names. The first in the alphabet has the highest score.</summary>
sealed class AreasByName(Land land) : IRanking
{
    public string Name => "areas_alphabetic";

    public LeaderboardEntityType Type => LeaderboardEntityType.AREA;

    public IReadOnlyList<Ranked> Read(string owner)
    {
        var names = land.Areas.Select(area => area.Title).Order(StringComparer.Ordinal).ToList();
        return AreasByPopulation.Order(land.Areas, area => names.Count - names.IndexOf(area.Title));
    }
}
