namespace Kelvarn.Service.People;

using System.Globalization;
using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service.Alliances;
using Kelvarn.Service.Map;
using Kelvarn.Service.Players;
using Kelvarn.Service.Storage;
using Miravoll.Utility;

/// <param name="IsWanted">Whether the world has other people than those who log in.</param>
public sealed record CrowdSettings(bool IsWanted = true);

/// <summary>
/// Fills a new world with other people, the same in every world. They come in small groups with pauses between, so nobody who
/// connects meanwhile waits for them. The area in which newcomers begin is full of life, and has people of their levels in all its
/// lands, also in worlds that are older than those people; in each of the other areas live a few.
/// </summary>
sealed class Crowd(
    CrowdSettings settings,
    Store store,
    Roster players,
    AllianceBook alliances,
    Land land,
    Settlement settlement,
    Rules rules,
    TimeProvider time)
    : IHappening
{
    const int Seed = 4711;
    const int Pause = 25;
    const int LonerGroups = 4;
    const int LonersInGroup = 15;

    /// <summary>So many villages lie in each land where nobody begins, and so many people live in each.</summary>
    const int Villages = 6, Villagers = 10;

    /// <summary>What the strongest have studied adds at most this share to what they have built.</summary>
    const double MostStudied = 0.25;

    /// <summary>Nobody waits for those who live elsewhere.</summary>
    const int LongPause = 400;

    static readonly long day = (long)TimeSpan.FromDays(1).TotalMilliseconds;

    readonly Names names = new();
    readonly IReadOnlyList<Group> groups = Arrange(land.Areas, Sources.Rows("alliances.tsv"), rules.Tables);
    readonly Dictionary<string, int[]> powers = [];
    long? due;
    bool isComplete;

    public long Due => due ??= settings.IsWanted && GroupsDone < groups.Count ? 0 : long.MaxValue;

    /// <summary>Everybody has come who lives where newcomers begin.</summary>
    public bool IsComplete => settings.IsWanted && (isComplete |= GroupsDone >= groups.Count(IsNear));

    int GroupsDone => (int)(Progress.GetNumber("groups") ?? 0);

    Properties Progress => new(store, "people");

    public void Happen(long now)
    {
        var number = GroupsDone;
        var (random, group) = (new QVRandom(Seed + number), groups[number]);
        if (group.Alliance is { } founded)
            Found(founded, group.Area, random, now);
        else if (group.Land is { } place)
            AddVillage(group.Area, place, random, now);
        else
            AddLoners(group.Area, random, now);
        Progress.SetNumber("groups", number + 1);
        due = number + 1 == groups.Count ? long.MaxValue : time.Now + (IsNear(groups[number + 1]) ? Pause : LongPause);
    }

    /// <summary>
    /// Has those come at once who haven't yet, so that a newcomer finds the same land wherever he begins. Others elsewhere may take their
    /// time.
    /// </summary>
    public void Complete()
    {
        while (settings.IsWanted && !IsComplete)
            Happen(time.Now);
    }

    /// <summary>First all who live near newcomers.</summary>
    static List<Group> Arrange(IReadOnlyList<Region> areas, IReadOnlyList<string[]> founded, Tables tables) =>
    [
        .. from area in areas
           let alliances = founded.Where(row => row[^1] == area.Name).Select(row => new Group(area, row))
           let loners = Enumerable.Repeat(new Group(area), area == areas[0] ? LonerGroups : 1)
           from @group in alliances.Concat(loners)
           select @group,
        // Worlds know how many groups have come, so what is added later stands at the end.
        .. from zone in tables.MapZones.Values
           where zone.MinPlayerLevel > 1
           from village in Enumerable.Range(0, Villages)
           select new Group(areas[0], Land: zone),
    ];

    bool IsNear(Group group) => group.Area == land.Areas[0] && group.Land is null;

    void Found(string[] row, Region area, QVRandom random, long now)
    {
        if (row is not [var name, var tag, var country, var closed, var size, var strength, var message, _])
            throw new InvalidDataException($"An alliance has {row.Length} fields.");
        var language = LanguageOf(country);
        var level = 2 * int.Parse(strength, CultureInfo.InvariantCulture);
        var leader = Add(area, random, language, level + 3, now);
        var alliance = alliances.Found(
            leader, name, tag, message, country, area.Name, closed == "1", now - random.Range(20, 400) * day);
        // From the highest rank down, with more members in each.
        var roles = rules.Tables.Guild.Roles.Keys.Skip(1).ToList();
        for (var member = 1; member < int.Parse(size, CultureInfo.InvariantCulture); member++)
        {
            var rank = Math.Min((int)Math.Log2(member), roles.Count - 1);
            alliances.Admit(alliance, Add(area, random, language, level - rank, now), rank < 0 ? "" : roles[rank]);
        }
    }

    void AddLoners(Region area, QVRandom random, long now)
    {
        for (var i = 0; i < LonersInGroup; i++)
            Add(area, random, "en", 6, now);
    }

    void AddVillage(Region area, MapZoneGroupDefinition place, QVRandom random, long now)
    {
        if (settlement.FindIn(area, place, random) is not { } middle)
            return;
        for (var i = 0; i < Villagers; i++)
            Add(area, random, "en", CenterAt(random.Range(place.MinPlayerLevel, place.MaxPlayerLevel + 1)), now, middle);
    }

    /// <summary>How high the command centre is of somebody who has reached a level by building.</summary>
    int CenterAt(int level)
    {
        var tables = rules.Tables;
        var highest = PowersOf("CommandCenter").Length - 1;
        return Enumerable.Range(1, highest).FirstOrDefault(IsEnough, highest);

        bool IsEnough(int center) => tables.ExperienceLevels.GetExperienceLevelDefinitionByExperience(
            ExperienceLevelDefinition.Player,
            tables.Lod1.TuningBaseProgression.Values.Where(plot => plot.CommandCenterLevelRequired <= center)
                .Select(plot => PowersOf(plot.BuildingType))
                .Sum(reached => reached[Math.Min(center, reached.Length - 1)]),
            int.MaxValue)?.Level >= level;
    }

    Player Add(Region area, QVRandom random, string language, int level, long now, Coord? near = null)
    {
        var tables = rules.Tables;
        var player = players.Add();
        player.Rename(names.Invent(random, language));
        player.SetActive(now - random.Range(1, 72 * 60) * 60_000L);

        var center = Math.Max(level + random.Range(-2, 3), 1);
        var buildings = new Dictionary<string, Building>();
        var (power, isDone) = (0, true);
        foreach (var plot in tables.Lod1.TuningBaseProgression.Values.Where(plot => plot.CommandCenterLevelRequired <= center))
        {
            var reached = PowersOf(plot.BuildingType);
            var wanted = plot.BuildingType == "CommandCenter" ? center : Math.Max(1, center - random.Range(0, 3));
            var height = Math.Min(wanted, reached.Length - 1);
            if (height < 1)
                continue;
            var id = (buildings.Count + 1).ToString(CultureInfo.InvariantCulture);
            buildings.Add(id, new Building(id, plot.BuildingType, height, plot.PlotInstanceId));
            power += reached[height];
            isDone &= height == reached.Length - 1;
        }
        player.Set(new HomeBase(buildings, new Dictionary<string, BuildingUpgrade>(), new Dictionary<string, Generator>()));
        player.Grow(tables, "building", power, power / 50);
        // Whoever has nothing left to build has studied, each for another time. By the golden ratio neighbours are far apart.
        if (isDone)
            player.Grow(tables, "research", (int)(power * MostStudied * (player.Key * 0.618034 % 1)), medals: 0);

        if (tables.Heroes.Values.Where(hero => hero.Enabled).ToList() is { Count: > 0 } heroes)
        {
            var commander = heroes[random.Range(0, heroes.Count)].Key;
            player.Set(new Command(new ActiveCommander(commander, "", new Dictionary<string, EquipmentSet>())));
        }
        // Gaps between them are for those who come later.
        settlement.Settle(player, area, settlement.FindFree(area, random.Range(0, 3), near));
        return player;
    }

    /// <summary>How strong a building makes its player at each of its levels.</summary>
    int[] PowersOf(string building)
    {
        if (powers.TryGetValue(building, out var known))
            return known;
        var sums = new List<int> { 0 };
        while (rules.Tables.Lod1.GetTuningBuildingLevel(building, sums.Count) is { } level)
            sums.Add(sums[^1] + level.UpgradePowerValue);
        return powers[building] = [.. sums];
    }

    /// <param name="Alliance">Its row; without one they have none.</param>
    /// <param name="Land">Where in the area they live; without one, where newcomers do.</param>
    sealed record Group(Region Area, string[]? Alliance = null, MapZoneGroupDefinition? Land = null);

    string LanguageOf(string country) => Languages.Of(rules.Tables, country);
}

static class Languages
{
    /// <summary>What people of a country speak, in two letters, such as "en".</summary>
    public static string Of(Tables tables, string country) => tables.Countries.Find(country)?.Language ?? "en";
}
