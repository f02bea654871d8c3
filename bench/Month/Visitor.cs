namespace Kelvarn.Bench;

using Kelvarn.Base;
using Kelvarn.Definitions;
using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Player;
using Kelvarn.Service.Map;
using Quorvel;

/// <summary>Something on the map, as far as a player cares.</summary>
/// <param name="Kind">The name of its row in the tables; nothing where it has none.</param>
/// <param name="Away">In tiles, from his base.</param>
sealed record Spot(long Key, Tile Tile, string Kind, int Level, double Away);

/// <summary>Who plays: somebody with little time, who does what he can and books what it brings.</summary>
sealed class Visitor(Seat seat, Diary diary)
{
    public static readonly IReadOnlyList<string> Goods = ["oil", "steel", "silver"];

    public Seat Seat => seat;

    public Diary Diary => diary;

    public Tables Tables => seat.Tables;

    /// <summary>When this visit ends, and when the next begins.</summary>
    public DateTimeOffset Leaves { get; set; }

    public DateTimeOffset NextVisit { get; set; }

    /// <summary>The good that he lacks for what the game advises.</summary>
    public string? Wanted { get; set; }

    /// <summary>He saves: it has lacked since yesterday, and no step of the way can do without it.</summary>
    public bool IsSaving => Wanted is not null && diary.Days is [.., var yesterday, _] && yesterday.Wish?.Good == Wanted;

    /// <summary>Whether it can be spent while he saves: it hardly takes of what he lacks.</summary>
    public bool Spares(IEnumerable<InventoryItem> cost) =>
        !IsSaving || cost.All(item => item.ItemName != Wanted || item.Count < 0.15 * seat.Count(Wanted));

    public double SecondsLeft => (Leaves - seat.Now).TotalSeconds;

    public long Absence => (long)(NextVisit - seat.Now).TotalMilliseconds;

    public HomeBase Home => seat.Get<HomeBase>();

    public (string Area, BaseSite Place) Address => seat.Get<Places>().Locations.Select(home => (home.Key, home.Value)).First();

    /// <summary>Of each kind of building, the highest level.</summary>
    public Dictionary<string, int> Levels =>
        Home.Buildings.Values.GroupBy(building => building.Type).ToDictionary(type => type.Key, type => type.Max(one => one.Level));

    /// <summary>Does it and books what that brought and cost.</summary>
    /// <param name="where">Under which name.</param>
    /// <param name="mayFail">He just tries, since there is no harm in it.</param>
    public bool Do<T>(string where, IScript<T> script, bool mayFail = false)
    {
        if (seat.Run(script, out _, (item, count) => diary.Enter(where, item, count)) is { } why)
        {
            if (!mayFail)
                diary.Refuse($"{script.ScriptName} {why}");
            return false;
        }
        return true;
    }

    /// <summary>What of a kind he sees on the map, the nearest first.</summary>
    /// <param name="isUnderFog">Also what he doesn't see yet.</param>
    public List<Spot> Look(string kind, bool isUnderFog = false)
    {
        var (area, home) = Address;
        return seat.See(turn =>
        {
            var open = OpenRegions(turn.Player.Get<UncoveredLand>(), area);
            return seat.Part<Land>().All(AreaEntityType.ELEMENT)
                .Where(site => site.Area == area && Document.Read<NodeOnMap>(site.Card).Kind == kind
                    && (isUnderFog || open.Contains(RegionOf(site.Place.X, site.Place.Y))))
                .Select(site =>
                {
                    var (row, level) = Describe(kind, site.Card);
                    var away = Coord.Distance(new Coord(site.Place.X, site.Place.Y), new Coord(home.X, home.Y));
                    return new Spot(site.Key, new Tile(site.Place.X, site.Place.Y), row, level, away);
                })
                .OrderBy(spot => spot.Away).ToList();
        });
    }

    public HashSet<Coord> OpenRegions() => OpenRegions(seat.Get<UncoveredLand>(), Address.Area);

    public Coord RegionOf(int x, int y) => new(x / Tables.Fog.fogSquareSize, y / Tables.Fog.fogSquareSize);

    static HashSet<Coord> OpenRegions(UncoveredLand land, string area) => [.. RegionBitmap.Read(land.Areas?.GetValueOrDefault(area) ?? [])];

    (string Row, int Level) Describe(string kind, byte[] card)
    {
        if (kind == NodeOnMap.Resource)
            return Document.Read<ResourceOnMap>(card) is var field ? (field.TuningId, field.Tier) : default;
        return kind == NodeOnMap.Camp && Document.Read<CampOnMap>(card) is var camp
            ? (camp.TuningId, Tables.PveGeneric.Find(camp.TuningId)?.Level ?? 0)
            : ("", 0);
    }
}
