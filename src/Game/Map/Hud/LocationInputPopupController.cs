/*
 * Moves the map view to a coordinate that is typed in or picked from the player's bookmarks. The
 * constructor builds the frame, and Started adds what depends on Data and the player: the two
 * fields and the list. Both ways end alike, as AcceptClicked and Visit send the map to the place
 * and complete the popup. Each row gets its bookmark and the Visit callback through Load.
 */
namespace Kelvarn.Map;

using System.Globalization;
using System.Numerics;
using Kelvarn.Bookmarks;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>
/// Takes the player to a tile whose numbers he writes, or to one that he has marked. What he leaves empty stays as it is.
/// </summary>
public sealed class LocationInputPopupController : Popup<Vector2>
{
    const float HeightWithoutMarks = 160;

    /// <summary>So many marks are seen at once.</summary>
    const int MostRows = 5;

    readonly HorizontalLayout fields;
    readonly ActionButton go;
    readonly Holder marks;
    /// <summary>
    /// Both fields are null until Started creates them, so AcceptClicked must not run before that.
    /// </summary>
    TextField xInput = null!;
    TextField yInput = null!;

    public LocationInputPopupController() => Children =
    [
        new Panel
        {
            Title = Phrase.Key("LOCATION_POPUP_TITLE"),
            Close = Complete,
            Children =
            [
                fields = new HorizontalLayout { Spacing = 12 },
                go = new ActionButton { Name = "Go", Icon = "pin", Label = Phrase.Key("LOCATION_POPUP_GO"), Height = 68, Clicked = AcceptClicked },
                new SectionTitle(Phrase.Key("MAP_MARKS_TITLE")) { Height = 28 },
                marks = new Holder(),
            ],
        },
    ];

    public void AcceptClicked()
    {
        // Each axis falls back on its own: with Data at (120, 45), 300 typed for X and no number
        // for Y, the target is (300, 45).
        var target = new Coord(xInput.Number ?? (int)Data.X, yInput.Number ?? (int)Data.Y);
        LOD2Map.Existing?.GoToCoord(target, immediately: true);
        Complete();
    }

    public static string ToEnglishNumber(string value) => KelvInputField.ToEnglishNumber(value);

    protected override void Started()
    {
        fields.AddChildren(xInput = Field("X", Data.X), yInput = Field("Y", Data.Y));
        yInput.Submitted = _ => go.Click();
        AskFor(xInput, () => go);
        var places = PlayerSystem.Instance.PlayerBookmarks.MapBookmarks;
        // Three marks give 3 * 62 = 186, and eight give 5 * 62 = 310. With none the product would
        // be 0 and leave no room for the empty note.
        marks.Height = places.Count == 0 ? HeightWithoutMarks : Math.Min(places.Count, MostRows) * MarkedPlaceRow.Tall;
        marks.AddChildren(new ScrollList<KeyValuePair<Coord, BookmarkData>>(new VerticalLayout { Spacing = 6 })
        {
            KeyOf = mark => mark.Key,
            Rows = { { () => new MarkedPlaceRow(), (row, mark) => row.Load(mark.Key, mark.Value, Visit) } },
            Empty = new EmptyNote(BookmarkData.FavoriteIcon, Phrase.Key("MAP_MARKS_NONE")),
            Items = [.. places.OrderByDescending(mark => mark.Value.Timestamp)],
        });
    }

    void Visit(Coord place)
    {
        LOD2Map.Existing?.GoToCoord(place, immediately: true);
        Complete();
    }

    static TextField Field(string name, float now) =>
        new(((int)now).ToString(CultureInfo.InvariantCulture)) { Name = name, Grow = new(1, 0), IsNumeric = true, Limit = 6 };
}

/// <summary>A place that the player has marked, and the way there.</summary>
sealed class MarkedPlaceRow : Button
{
    /// <summary>With the gap to the next.</summary>
    public const float Tall = 62;

    /// <summary>
    /// Must match the Spacing of the list in the popup: a row is 62 - 6 = 56 high and takes up 62
    /// with its gap, which the height of the marks relies on.
    /// </summary>
    const float Gap = 6;

    readonly Sign sign = new("", 26);
    readonly Label name = new() { Grow = new(1, 0) };
    readonly Label coordinates = new("", TextKind.Value) { IsQuiet = true, IgnoreLocalizationAligment = true };

    public MarkedPlaceRow()
    {
        Height = Tall - Gap;
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        Object.Add(new ReadingLine { Padding = new Edges(14, 0), Spacing = 12 });
        AddChildren(sign, name, coordinates);
    }

    /// <summary>
    /// Sets all that depends on the bookmark by assignment, Clicked too, so loading a row again
    /// replaces the earlier place.
    /// </summary>
    public void Load(Coord place, BookmarkData mark, Action<Coord> visit)
    {
        (sign.Icon, sign.Colour) = (PlaceMark.IconOf(mark.Type), PlaceMark.ColourOf(mark.Type));
        name.Value = Markup.Plain(mark.Name);
        coordinates.Phrase = Phrase.Key("LOCATION_BOX", place.X, place.Y);
        Clicked = () => visit(place);
    }
}
