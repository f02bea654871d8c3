namespace Kelvarn.Alliance;

using System.Globalization;
using System.Numerics;
using System.Text;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>A link in a text.</summary>
/// <param name="CharIds">Its first and its last character.</param>
public sealed record CharInfo(int[] CharIds, Action ClickAction);

/// <summary>Where a link can be touched, in the space of its text.</summary>
public readonly record struct RectInfo(Area Rect, Action ClickAction);

/// <summary>What somebody has said, its places of the map and its gifts as links.</summary>
public sealed class TextWithEvents() : Paragraph("", TextKind.Button)
{
    public const string LINK_TEXT_LOC_KEY = "GUILD_GIFT_CHAT_LINK_TEXT";

    const string LinkStart = "<color=#F6C013FF>", LinkEnd = "</color>";

    /// <summary>The rows of a list show the same texts again and again.</summary>
    const int MostKnown = 100;

    readonly Dictionary<string, Marked> known = [];
    readonly List<CharInfo> charIds = [];
    readonly List<RectInfo> linkAreas = [];
    Func<string, string>? mark;
    Action<Vector2>? coordinateAction;
    Action? guildGiftAction;

    /// <summary>The links in the order of the text.</summary>
    public IReadOnlyList<CharInfo> CharIds => charIds;

    /// <summary>An area for each line on which a link stands.</summary>
    public IReadOnlyList<RectInfo> LinkAreas => linkAreas;

    public void Load(Action<Vector2> coordinateAction, Action guildGiftAction) =>
        (this.coordinateAction, this.guildGiftAction) = (coordinateAction, guildGiftAction);

    /// <summary>Shows a text that has links; one without is left empty.</summary>
    /// <param name="text">As markup.</param>
    public void SetMessage(string text)
    {
        linkAreas.Clear();
        Kelv.Systems.EmojiSystem.Instance.SetText(text, this, mark ??= Mark);
        MarkLook();
    }

    public static bool IsCoordMessage(string text) => CoordinateText.Has(text);

    public static bool IsGuildGiftMessage(string text) => text.Contains(ChatMessage.GiftLink, StringComparison.OrdinalIgnoreCase);

    public string ProcessCoordinateMessage(string text)
    {
        var result = new StringBuilder();
        var done = 0;
        foreach (var pair in CoordinateText.FindAll(text).Cast<System.Text.RegularExpressions.Match>())
        {
            result.Append(text, done, pair.Index - done);
            var (x, y) = (Read("xCoord"), Read("yCoord"));
            AddLink(result, $"X:{x} Y:{y}", () => coordinateAction?.Invoke(new(x, y)));
            done = pair.Index + pair.Length;

            int Read(string name) => int.Parse(pair.Groups[name].ValueSpan, CultureInfo.InvariantCulture);
        }
        return done == 0 ? "" : result.Append(text, done, text.Length - done).ToString();
    }

    public string ProcessGuildGiftMessage(string text)
    {
        var end = text.LastIndexOf(ChatMessage.GiftLink, StringComparison.OrdinalIgnoreCase);
        if (end < 0)
            return "";
        var result = new StringBuilder(text, 0, end, 0);
        AddLink(result, Localization.Get(LINK_TEXT_LOC_KEY), () => guildGiftAction?.Invoke());
        return result.ToString();
    }

    string Mark(string text)
    {
        charIds.Clear();
        var language = Localization.Instance?.SelectedLanguage ?? "";
        if (known.TryGetValue(text, out var marked) && marked.Language == language)
        {
            charIds.AddRange(marked.Links);
            return marked.Text;
        }
        if (known.Count == MostKnown)
            known.Clear();
        var result = IsCoordMessage(text) ? ProcessCoordinateMessage(text) : ProcessGuildGiftMessage(text);
        known[text] = new Marked(result, [.. charIds], language);
        return result;
    }

    protected override void Build(Shape shape)
    {
        base.Build(shape);
        linkAreas.Clear();
        var last = 0;
        foreach (var link in charIds)
        {
            var (from, to) = (link.CharIds[0], link.CharIds[1]);
            if (Drawn != Value)
                (from, to) = FindDrawn(link, ref last);
            AddAreas(from, to, link.ClickAction);
        }
    }

    void AddLink(StringBuilder result, string shown, Action clicked)
    {
        result.Append(LinkStart);
        charIds.Add(new CharInfo([result.Length, result.Length + shown.Length - 1], clicked));
        result.Append(shown).Append(LinkEnd);
    }

    /// <summary>
    /// Arabic is drawn in another order than it is read. Numbers keep theirs, so a place is found by its words; all else that is
    /// drawn like a link is the gift.
    /// </summary>
    (int From, int To) FindDrawn(CharInfo link, ref int last)
    {
        var (from, to) = (link.CharIds[0], link.CharIds[1]);
        var place = Drawn.IndexOf(Value[from..(to + 1)], last, StringComparison.Ordinal);
        if (place >= 0)
        {
            last = place + 1;
            return (place, place + to - from);
        }
        return (
            Drawn.IndexOf(LinkStart, StringComparison.Ordinal) + LinkStart.Length,
            Drawn.LastIndexOf(LinkEnd, StringComparison.Ordinal) - 1);
    }

    void AddAreas(int from, int to, Action clicked)
    {
        Area? line = null;
        for (var i = from; i <= to; i++)
        {
            var letter = PlaceOf(i);
            if (line is { } begun && begun.Bottom == letter.Bottom)
            {
                line = new Area(Vector2.Min(begun.Min, letter.Min), Vector2.Max(begun.Max, letter.Max));
                continue;
            }
            if (line is { } full)
                linkAreas.Add(new RectInfo(full, clicked));
            line = letter;
        }
        if (line is { } rest)
            linkAreas.Add(new RectInfo(rest, clicked));
    }

    /// <param name="Language">In which links to gifts have their name.</param>
    sealed record Marked(string Text, CharInfo[] Links, string Language);
}

/// <summary>Lies over a text and takes only the touches on its links; all others reach what lies behind.</summary>
public sealed class TextButton : Button
{
    readonly TextWithEvents targetText;
    Action? clickAction;

    public TextButton(TextWithEvents targetText)
    {
        this.targetText = targetText;
        (Place, IsFree) = (Place.Fill, true);
        AddChildren(new LinkSurface(this));
    }

    public TextWithEvents TargetText => targetText;

    protected override void OnClick() => clickAction?.Invoke();

    /// <summary>Remembers which link it is.</summary>
    bool IsOnLink(Vector2 place)
    {
        foreach (var link in targetText.LinkAreas)
        {
            if (!link.Rect.Contains(place))
                continue;
            clickAction = link.ClickAction;
            return true;
        }
        return false;
    }

    sealed class LinkSurface : Image
    {
        readonly TextButton button;

        public LinkSurface(TextButton button) => (this.button, Place, Colour) = (button, Place.Fill, Colour.Clear);

        // It covers the text, but has an origin of its own.
        protected override bool Meets(Vector2 place) => button.IsOnLink(place - Box.Area.Min + button.TargetText.Box.Area.Min);
    }
}
