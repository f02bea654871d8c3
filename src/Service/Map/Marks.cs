namespace Kelvarn.Service.Map;

using System.Globalization;
using Kelvarn.Map;
using Kelvarn.Player;
using Kelvarn.Service.Scripts;
using Kelvarn.Service.Storage;
using Quorvel;

/// <summary>Keeps the places that players mark on the map.</summary>
sealed class Marks(Land land) : IScripts
{
    const int LongestName = 30, MostMarks = 200;

    static readonly string[] types = ["Favorite", "Friend", "Enemy"];

    public Answer<string> Mark(Turn turn, BookmarkTile order)
    {
        if (land.FindArea(order.AreaId) is null || !Land.IsOnMap(order.X, order.Y))
            return new Refused("off_the_map");
        if (!types.Contains(order.Type) || order.Name.Length > LongestName)
            return new Refused("unfit_name");
        var areas = turn.Player.Get<Bookmarks>().Areas ?? new Dictionary<string, IReadOnlyDictionary<string, Bookmark>>();
        var marks = areas.GetValueOrDefault(order.AreaId) ?? new Dictionary<string, Bookmark>();
        var tile = KeyOf(order.X, order.Y);
        if (marks.Count >= MostMarks && !marks.ContainsKey(tile))
            return new Refused("too_many_bookmarks");
        var here = land.At(order.AreaId, order.X, order.Y);
        var mark = new Bookmark(
            order.Name, order.Type, turn.Now, KindOf(here), here is null ? null : new MsgPackValue(Kelvarn.Documents.Document.ReadValue(here.Card)));
        turn.Player.Set(new Bookmarks(areas.With(order.AreaId, marks.With(tile, mark))));
        return "ok";
    }

    public Answer<string> Forget(Turn turn, DeleteBookmark order)
    {
        var tile = KeyOf(order.X, order.Y);
        if (turn.Player.Get<Bookmarks>().Areas is not { } areas || areas.GetValueOrDefault(order.AreaId)?.ContainsKey(tile) != true)
            return new Refused("no_bookmark");
        var marks = areas[order.AreaId].Where(mark => mark.Key != tile).ToDictionary();
        turn.Player.Set(new Bookmarks(areas.With(order.AreaId, marks)));
        return "ok";
    }

    static string KeyOf(int x, int y) => string.Create(CultureInfo.InvariantCulture, $"{x}_{y}");

    static string KindOf(Landmark? landmark) => landmark switch
    {
        null => "empty",
        { Type: AreaEntityType.PLAYER } => "player",
        _ => Kelvarn.Documents.Document.Read<NodeOnMap>(landmark.Card).Kind ?? "empty",
    };
}
