namespace Kelvarn.Bookmarks;

using System.Globalization;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Quorvel.App;

/// <summary>The places on the map that the player marked.</summary>
public sealed class PlayerBookmarks
{
    static readonly Dictionary<Coord, BookmarkData> none = [];

    /// <summary>By area and tile.</summary>
    public IReadOnlyDictionary<string, Dictionary<Coord, BookmarkData>> Bookmarks { get; private set; } =
        new Dictionary<string, Dictionary<Coord, BookmarkData>>();

    /// <summary>Those of the area in which he lives.</summary>
    public IReadOnlyDictionary<Coord, BookmarkData> MapBookmarks =>
        Bookmarks.GetValueOrDefault(PlayerSystem.Instance.PlayerLocation.HomeAreaId) ?? none;

    public void UpdatePlayerBookmarks() =>
        Bookmarks = (Manager.LocalPlayer.Read<Kelvarn.Player.Bookmarks>().Areas
                ?? new Dictionary<string, IReadOnlyDictionary<string, Kelvarn.Player.Bookmark>>())
            .ToDictionary(area => area.Key, area => area.Value.ToDictionary(place => TileOf(place.Key), place => new BookmarkData(place.Value)));

    static Coord TileOf(string key)
    {
        var numbers = key.Split('_').Select(part => int.TryParse(part, CultureInfo.InvariantCulture, out var number) ? number : 0).ToArray();
        return new Coord(numbers[0], numbers.ElementAtOrDefault(1));
    }
}

/// <summary>A place that the player marked, and what he calls it.</summary>
public sealed class BookmarkData(Kelvarn.Player.Bookmark bookmark)
{
    public const string FavoriteIcon = "UI_Btn_Bookmark";
    public const string FriendIcon = "UI_Icon_Bookmark_Friend";
    public const string EnemyIcon = "UI_Icon_Bookmark_Enemy";
    public const string RemoveIcon = "UI_Icon_Bookmark_Remove";

    public enum BookmarkType
    {
        Favorite = 0,
        Friend = 1,
        Enemy = 2,
    }

    public string Name { get; } = bookmark.Name;

    public BookmarkType Type { get; } = bookmark.Type switch
    {
        nameof(BookmarkType.Friend) => BookmarkType.Friend,
        nameof(BookmarkType.Enemy) => BookmarkType.Enemy,
        _ => BookmarkType.Favorite,
    };

    public long Timestamp { get; } = bookmark.Timestamp;

    /// <summary>What stood there, as the map told of it then; nothing where nothing did.</summary>
    public MsgPackMap? TileMeta { get; } = bookmark.TileMeta?.ToObject() as MsgPackMap;

    public BookmarkTileType TileType { get; } = bookmark.TileType switch
    {
        "player" or "pve_generic" => BookmarkTileType.Base,
        "resource" => BookmarkTileType.Resource,
        "war_factory" => BookmarkTileType.WarFactory,
        "control_tile" => BookmarkTileType.ControlTile,
        _ => BookmarkTileType.Empty,
    };
}

public enum BookmarkTileType
{
    Empty = 0,
    Base = 1,
    Resource = 2,
    WarFactory = 3,
    ControlTile = 4,
}
