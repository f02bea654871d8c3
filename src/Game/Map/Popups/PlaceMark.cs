namespace Kelvarn.Map;

using Kelvarn.Bookmarks;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.MapTypes;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using BookmarkType = Kelvarn.Bookmarks.BookmarkData.BookmarkType;

/// <summary>The sign on a popup of the map that tells how the player has marked the place, and lets him mark it.</summary>
sealed class PlaceMark : SignButton
{
    /// <summary>No longer name is kept.</summary>
    const int LongestName = 30;

    readonly Panel panel;
    readonly Coord place;
    HorizontalLayout? choices;

    public PlaceMark(Panel panel, Coord place) : base(BookmarkData.FavoriteIcon)
    {
        (Name, this.panel, this.place, Clicked) = ("Mark", panel, place, Choose);
    }

    static PlayerSystem Player => PlayerSystem.Instance;

    BookmarkData? Bookmark => Player.PlayerBookmarks.MapBookmarks.GetValueOrDefault(place);

    /// <summary>Whose base it is, or what the popup calls the place.</summary>
    string PlaceName
    {
        get
        {
            var name = MapSystem.Instance.GetPlayerInfo(place) is { IsNameSet: true } home ? home.Name : Markup.Read(panel.Title.ToString());
            return name[..Math.Min(name.Length, LongestName)];
        }
    }

    public static string IconOf(BookmarkType type) => type switch
    {
        BookmarkType.Friend => BookmarkData.FriendIcon,
        BookmarkType.Enemy => BookmarkData.EnemyIcon,
        _ => BookmarkData.FavoriteIcon,
    };

    public static Colour ColourOf(BookmarkType type) => type switch
    {
        BookmarkType.Friend => Palette.Green,
        BookmarkType.Enemy => Palette.Red,
        _ => Palette.Amber,
    };

    protected override void Started()
    {
        Player.PlayerChangedEvent.Subscribe(this, _ => Load());
        Load();
    }

    void Load() => (Sign.Icon, Sign.Colour) = Bookmark is { } mark
        ? (IconOf(mark.Type), ColourOf(mark.Type))
        : (BookmarkData.FavoriteIcon, Palette.Quiet);

    /// <summary>A second tap leaves everything as it is.</summary>
    void Choose()
    {
        if (choices is { IsAlive: true })
        {
            choices.Object.Destroy();
            return;
        }
        panel.AddChildren(choices = new HorizontalLayout
        {
            Name = "Marks",
            Spacing = 6,
            Children =
            [
                .. Enum.GetValues<BookmarkType>().Select(type =>
                    new MarkChoice(IconOf(type), ColourOf(type), Phrase.Key($"MAP_MARK_{type}".ToUpperInvariant()), () => Mark(type))),
            ],
        });
        if (Bookmark is not null)
            choices.AddChildren(new MarkChoice(BookmarkData.RemoveIcon, Palette.Text, Phrase.Key("MAP_MARK_REMOVE"), Forget));
        choices.Object.SiblingIndex = 0;
    }

    void Mark(BookmarkType type)
    {
        choices?.Object.Destroy();
        RequestSystem.Instance.BookmarkTile(PlaceName, type, place, null);
    }

    void Forget()
    {
        choices?.Object.Destroy();
        RequestSystem.Instance.DeleteBookmark(place);
    }
}

sealed class MarkChoice : Button
{
    public MarkChoice(string icon, Colour colour, Phrase text, Action clicked)
    {
        (Name, Height, Grow, Clicked) = (icon, 72, new(1, 0), clicked);
        Object.Add(new Image(Plates.Button(Tone.Grey)));
        Object.Add(new ButtonSFXController());
        Object.Add(new VerticalLayout { Align = Anchor.Center, Spacing = 2 });
        AddChildren(new Sign(icon, 30) { Colour = colour }, new Label(text, TextKind.Caption) { Align = Anchor.Center });
    }
}
