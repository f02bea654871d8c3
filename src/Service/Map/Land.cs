namespace Kelvarn.Service.Map;

using Kelvarn.Documents;
using Kelvarn.Map;
using Kelvarn.Service.Storage;
using Quorvel;

/// <summary>A part of the world.</summary>
/// <param name="Name">Its id.</param>
/// <param name="Title">What players call it.</param>
/// <param name="Map">The map of its ground.</param>
/// <param name="DaysOld">How long people lived there when this world began.</param>
public sealed record Region(string Name, string Title, string Map, int DaysOld = 0)
{
    /// <summary>The layers of the map: bases stand in the first, all else in the second.</summary>
    public const sbyte Homes = 0, Sites = 1;

    /// <summary>What clients know of it, without what stands there.</summary>
    internal PayloadArea Describe() => new(
        new InfoArea(Name, Map, AreaCategory.GRID_SQUARE, "open", Layers: Sites + 1), Document.ToBytes(new AreaFacts(Title, Map)));
}

/// <summary>Something that stands on the map.</summary>
/// <param name="Key">That of the player whose base it is, or one from <see cref="Land.NewKey"/>.</param>
/// <param name="Place">The tiles that it covers.</param>
/// <param name="Card">The document that others see.</param>
public sealed record Landmark(AreaEntityType Type, long Key, string Area, sbyte Layer, Point4i Place, byte[] Card)
{
    public AreaEntity Entity => new(Key, Type, Place.Serialize(), Card);
}

/// <summary>Where everything stands. Those who look at a place hear at once what changes there.</summary>
public sealed class Land(Store store, Views views) : IKeeper
{
    /// <summary>So many tiles long and wide is every map.</summary>
    public const int Size = 1260;

    Dictionary<(AreaEntityType, long), Landmark>? landmarks;
    Dictionary<(string, int, int), Landmark>? tiles;

    /// <summary>Newcomers begin in the first.</summary>
    public IReadOnlyList<Region> Areas { get; } =
    [
        new Region("1", "Northmark", "map_0"), new Region("2", "Saltmarsh", "map_0", DaysOld: 45),
        new Region("3", "Longshore", "map_0", DaysOld: 200), new Region("4", "Highfield", "map_0", DaysOld: 12),
    ];

    /// <summary>Those in which somebody lives who plays, and the first.</summary>
    public IReadOnlyList<Region> PlayedAreas
    {
        get
        {
            var played = store.Read(
                $"SELECT DISTINCT area FROM landmarks JOIN accounts ON player = key WHERE type = 2", row => row.GetString(0));
            return [.. Areas.Where((area, index) => index == 0 || played.Contains(area.Name))];
        }
    }

    Dictionary<(AreaEntityType, long), Landmark> Landmarks => landmarks ??= store.Read(
        $"SELECT type, key, area, layer, x, y, width, height, card FROM landmarks",
        row => new Landmark(
            (AreaEntityType)row.GetInt32(0),
            row.GetInt64(1),
            row.GetString(2),
            (sbyte)row.GetInt32(3),
            new Point4i(row.GetInt32(4), row.GetInt32(5), row.GetInt32(6), row.GetInt32(7)),
            row.GetFieldValue<byte[]>(8)))
        .ToDictionary(landmark => (landmark.Type, landmark.Key));

    Dictionary<(string, int, int), Landmark> Covered => tiles ??= Landmarks.Values
        .SelectMany(landmark => TilesOf(landmark).Select(tile => (tile, landmark)))
        .ToDictionary(covered => covered.tile, covered => covered.landmark);

    public Region? FindArea(string name) => Areas.FirstOrDefault(area => area.Name == name);

    public Landmark? Find(AreaEntityType type, long key) => Landmarks.GetValueOrDefault((type, key));

    public IEnumerable<Landmark> All(AreaEntityType type) => Landmarks.Values.Where(landmark => landmark.Type == type);

    public Landmark? At(string area, int x, int y) => Covered.GetValueOrDefault((area, x, y));

    public static bool IsOnMap(int x, int y) => x is >= 0 and < Size && y is >= 0 and < Size;

    /// <summary>
    /// A key for something that is no player's base. Games keep everything on the map in one table, so no base may have it.
    /// </summary>
    public long NewKey()
    {
        var keys = new Properties(store, "land");
        var key = (keys.GetNumber("last") ?? 0) - 1;
        keys.SetNumber("last", key);
        return key;
    }

    /// <summary>What stands within a view, a list for each layer.</summary>
    public IReadOnlyList<IReadOnlyList<AreaEntity>> In(View view, View? except = null) => Views.ByLayer(
        Landmarks.Values.Where(landmark => view.Shows(landmark) && except?.Shows(landmark) != true));

    /// <summary>Puts something on the map, moves it or changes how it looks. Its tiles must be free.</summary>
    public void Put(Landmark landmark)
    {
        if (landmark.Key > 0 != (landmark.Type == AreaEntityType.PLAYER))
            throw new InvalidOperationException($"{landmark.Type} {landmark.Key} has a key of the wrong kind.");
        var before = Find(landmark.Type, landmark.Key);
        if (before is not null && before.Place == landmark.Place && before.Area == landmark.Area
            && before.Card.AsSpan().SequenceEqual(landmark.Card))
            return;
        if (TilesOf(landmark).Any(tile => Covered.TryGetValue(tile, out var other) && other != before))
            throw new InvalidOperationException($"The place of {landmark.Type} {landmark.Key} is taken.");
        if (before is not null)
            Uncover(before);
        Landmarks[(landmark.Type, landmark.Key)] = landmark;
        foreach (var tile in TilesOf(landmark))
            Covered.Add(tile, landmark);
        var (x, y, width, height) = (landmark.Place.X, landmark.Place.Y, landmark.Place.W, landmark.Place.H);
        store.Run($"""
            INSERT OR REPLACE INTO landmarks (type, key, area, layer, x, y, width, height, card)
            VALUES (
                {(int)landmark.Type}, {landmark.Key}, {landmark.Area}, {landmark.Layer},
                {x}, {y}, {width}, {height}, {landmark.Card})
            """);
        views.Tell(before, landmark);
    }

    public void Remove(Landmark landmark)
    {
        Uncover(landmark);
        Landmarks.Remove((landmark.Type, landmark.Key));
        store.Run($"DELETE FROM landmarks WHERE type = {(int)landmark.Type} AND key = {landmark.Key}");
        views.Tell(landmark, null);
    }

    // Those who look are told at once.
    void IKeeper.TellNews() { }

    void IKeeper.Forget() => (landmarks, tiles) = (null, null);

    static IEnumerable<(string, int, int)> TilesOf(Landmark landmark) =>
        from y in Enumerable.Range(landmark.Place.Y, landmark.Place.H)
        from x in Enumerable.Range(landmark.Place.X, landmark.Place.W)
        select (landmark.Area, x, y);

    void Uncover(Landmark landmark)
    {
        foreach (var tile in TilesOf(landmark))
            Covered.Remove(tile);
    }
}
