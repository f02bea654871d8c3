namespace Kelvarn.Service.People;

using System.Globalization;
using Kelvarn.Base;
using Kelvarn.Definitions;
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
/// connects meanwhile waits for them.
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

    static readonly long day = (long)TimeSpan.FromDays(1).TotalMilliseconds;

    readonly Names names = new();
    readonly IReadOnlyList<string[]> founded = Sources.Rows("alliances.tsv");
    readonly Dictionary<string, int[]> powers = [];
    long? due;

    public long Due => due ??= settings.IsWanted && GroupsDone < founded.Count + LonerGroups ? 0 : long.MaxValue;

    /// <summary>Everybody has come.</summary>
    public bool IsComplete => settings.IsWanted && Due == long.MaxValue;

    int GroupsDone => (int)(Progress.GetNumber("groups") ?? 0);

    Properties Progress => new(store, "people");

    public void Happen(long now)
    {
        var group = GroupsDone;
        var random = new QVRandom(Seed + group);
        if (group < founded.Count)
            Found(founded[group], random, now);
        else
            AddLoners(random, now);
        Progress.SetNumber("groups", group + 1);
        due = group + 1 < founded.Count + LonerGroups ? time.Now + Pause : long.MaxValue;
    }

    /// <summary>Has those come at once who haven't yet, so that a newcomer finds the same land wherever he begins.</summary>
    public void Complete()
    {
        while (Due != long.MaxValue)
            Happen(time.Now);
    }

    void Found(string[] row, QVRandom random, long now)
    {
        if (row is not [var name, var tag, var country, var closed, var size, var strength, var message])
            throw new InvalidDataException($"An alliance has {row.Length} fields.");
        var language = LanguageOf(country);
        var level = 2 * int.Parse(strength, CultureInfo.InvariantCulture);
        var leader = Add(random, language, level + 3, now);
        var alliance = alliances.Found(
            leader, name, tag, message, country, land.Areas[0].Name, closed == "1", now - random.Range(20, 400) * day);
        // From the highest rank down, with more members in each.
        var roles = rules.Tables.Guild.Roles.Keys.Skip(1).ToList();
        for (var member = 1; member < int.Parse(size, CultureInfo.InvariantCulture); member++)
        {
            var rank = Math.Min((int)Math.Log2(member), roles.Count - 1);
            alliances.Admit(alliance, Add(random, language, level - rank, now), rank < 0 ? "" : roles[rank]);
        }
    }

    void AddLoners(QVRandom random, long now)
    {
        for (var i = 0; i < LonersInGroup; i++)
            Add(random, "en", 6, now);
    }

    Player Add(QVRandom random, string language, int level, long now)
    {
        var tables = rules.Tables;
        var player = players.Add();
        player.Rename(names.Invent(random, language));
        player.SetActive(now - random.Range(1, 72 * 60) * 60_000L);

        var center = Math.Clamp(level + random.Range(-2, 3), 1, 25);
        var buildings = new Dictionary<string, Building>();
        var power = 0;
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
        }
        player.Set(new HomeBase(buildings, new Dictionary<string, BuildingUpgrade>(), new Dictionary<string, Generator>()));
        player.Grow(tables, "building", power, power / 50);

        if (tables.Heroes.Values.Where(hero => hero.Enabled).ToList() is { Count: > 0 } heroes)
        {
            var commander = heroes[random.Range(0, heroes.Count)].Key;
            player.Set(new Command(new ActiveCommander(commander, "", new Dictionary<string, EquipmentSet>())));
        }
        // Gaps between them are for those who come later.
        settlement.Settle(player, land.Areas[0], settlement.FindFree(land.Areas[0], skip: random.Range(0, 3)));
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

    string LanguageOf(string country) => Languages.Of(rules.Tables, country);
}

static class Languages
{
    const string Prefix = "LANGUAGE_NAME_";

    /// <summary>What people of a country speak, in two letters, such as "en".</summary>
    public static string Of(Tables tables, string country) =>
        tables.Countries.Find(country)?.CountryLanguageLocalizationKey is { } key
        && key.StartsWith(Prefix, StringComparison.Ordinal)
            ? key[Prefix.Length..].ToLowerInvariant()
            : "en";
}
