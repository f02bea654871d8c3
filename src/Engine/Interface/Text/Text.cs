namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>What becomes of a text that is larger than its box.</summary>
public enum Overflow
{
    /// <summary>It goes on beyond the box.</summary>
    Show,

    /// <summary>What does not fit is left out, with an ellipsis.</summary>
    Cut,

    /// <summary>It is drawn smaller, down to where it can still be read; what does not fit then is left out.</summary>
    Shrink,
}

/// <summary>
/// Shows a text. It is markup (<see cref="Markup"/>); a value that is to stand as it is goes through <see cref="Markup.Plain"/>.
/// </summary>
public class Text : Graphic, IMeasured
{
    /// <summary>Letters don't shrink below it.</summary>
    const float SmallestSize = 10;

    /// <summary>Nor below this share of their size for the sake of a single word.</summary>
    const float SmallestForWord = 0.7f;

    readonly Typesetting set = new();
    string value = "";
    float fontSize = 19;
    float spacing;
    Anchor align = Anchor.Left;
    bool endsLeft;
    bool wraps;
    bool hasShadow;
    bool hasEdge;
    Overflow overflow;

    // What the lines were last set for.
    (float Width, float Height, float Scale) setFor = (float.NaN, 0, 0);

    public Text() => TakesPointer = false;

    public Text(string value) : this() => this.value = value;

    public virtual string Value
    {
        get => value;
        set { if (this.value != value) { this.value = value; Reset(); } }
    }

    /// <summary>Height of the letters from ascent to descent, in units.</summary>
    public float FontSize
    {
        get => fontSize;
        set { if (fontSize != value) { fontSize = value; Reset(); } }
    }

    /// <summary>Where the text stands in its box, and its lines within the text.</summary>
    public Anchor Align
    {
        get => align;
        set { if (align != value) { align = value; MarkLook(); } }
    }

    /// <summary>Left and right change places, for languages that are read from the right.</summary>
    protected bool IsMirrored
    {
        get;
        set { if (field != value) { field = value; MarkLook(); } }
    }

    /// <summary>Its letters are read from the right: where it is cut, its left end is missing.</summary>
    protected bool EndsLeft
    {
        get => endsLeft;
        set { if (endsLeft != value) { endsLeft = value; Reset(); } }
    }

    /// <summary>The text whose lines were broken beforehand for the box as it is: with it the box may become wider again.</summary>
    protected string? Unbroken { get; set; }

    /// <summary>Breaks into lines at the width of its box. Otherwise only line feeds break.</summary>
    public bool Wraps
    {
        get => wraps;
        set { if (wraps != value) { wraps = value; Reset(); } }
    }

    public Overflow Overflow
    {
        get => overflow;
        set { if (overflow != value) { overflow = value; Reset(); } }
    }

    /// <summary>Extra room between lines, as a share of their size.</summary>
    public float LineSpacing
    {
        get => spacing;
        set { if (spacing != value) { spacing = value; Reset(); } }
    }

    /// <summary>A soft dark shadow, for texts over the world.</summary>
    public bool HasShadow
    {
        get => hasShadow;
        set { if (hasShadow != value) { hasShadow = value; MarkLook(); } }
    }

    /// <summary>A firm dark line around each letter, for texts over a picture.</summary>
    public bool HasEdge
    {
        get => hasEdge;
        set { if (hasEdge != value) { hasEdge = value; MarkLook(); } }
    }

    /// <summary>The lines as they stand in the box now.</summary>
    public IReadOnlyList<TextLine> Lines
    {
        get
        {
            FitBox();
            return set.Lines;
        }
    }

    /// <summary>
    /// Where a character of <see cref="Value"/> stands, in the space of the box. One that is not drawn,
    /// markup for instance, has no width.
    /// </summary>
    public Area PlaceOf(int index)
    {
        FitBox();
        var characters = set.Characters;
        if (characters.IsEmpty)
            return new(Corner(0), Corner(0));
        var character = characters[Math.Clamp(index, 0, characters.Length - 1)];
        var line = set.Lines[character.Line];
        var left = Corner(character.Line) + new Vector2(character.X, -line.Top - line.Height);
        var place = new Area(left, left + new Vector2(index < characters.Length ? character.Width : 0, line.Height));
        return Box.BeginsRight ? place.Moved(new(2 * (Box.Area.Center.X - place.Center.X), 0)) : place;
    }

    /// <summary>How many lines a text would take here in a box of this size.</summary>
    public int CountLines(string text, Vector2 box)
    {
        var trial = new Typesetting();
        if (text.Length == 0 || box.Y <= 0)
            return 0;
        trial.Set(text, fontSize, wraps ? box.X : float.MaxValue, spacing);
        return trial.Lines.Count;
    }

    public Extents MeasureWidth()
    {
        if (value.Length == 0)
            return default;
        var measured = set;
        if (Unbroken is { } whole)
            (measured = new()).Set(whole, fontSize, float.MaxValue, spacing);
        else
            Set(float.MaxValue, 1);
        // Whole units, so that rounding elsewhere breaks no line.
        var width = MathF.Ceiling(measured.Width);
        return new(wraps || overflow != Overflow.Show ? Math.Min(width, fontSize) : width, width);
    }

    public Extents MeasureHeight(float width)
    {
        if (value.Length == 0)
            return new(MathF.Ceiling(fontSize * Typesetting.LineHeight));
        Set(wraps ? width : float.MaxValue, 1);
        return new(MathF.Ceiling(set.Height));
    }

    protected internal override bool IsAlwaysUpright => true;

    protected internal override void Build(Shape shape)
    {
        FitBox();
        if (hasShadow)
            Draw(shape, GlyphKind.Shadow);
        if (hasEdge)
            Draw(shape, GlyphKind.Edge);
        Draw(shape, GlyphKind.Letter);
    }

    void Draw(Shape shape, GlyphKind kind)
    {
        var glyphs = Glyphs.Current;
        var characters = set.Characters;
        var line = -1;
        Vector2 corner = default;
        for (var i = 0; i < characters.Length; i++)
        {
            ref readonly var character = ref characters[i];
            if (character.Letter?.Outline is null)
                continue;
            if (character.Line != line)
            {
                line = character.Line;
                corner = Corner(line) - new Vector2(0, set.Lines[line].Baseline);
            }
            var colour = character.Colour is { } own ? own.Fade(Colour.A / 255f) : Colour;
            glyphs.Draw(shape, character, corner + new Vector2(character.X, 0), colour, kind);
        }
    }

    /// <summary>The upper left of the text, moved to where the line begins.</summary>
    Vector2 Corner(int line)
    {
        var area = Box.Area;
        var share = align.Share();
        if (IsMirrored || Box.BeginsRight)
            share.X = 1 - share.X;
        var width = line < set.Lines.Count ? set.Lines[line].Width : 0;
        return new(area.Left + (area.Width - width) * share.X, area.Top - (area.Height - set.Height) * (1 - share.Y));
    }

    void Reset()
    {
        setFor.Width = float.NaN;
        Box.MarkContent();
        MarkLook();
    }

    void Set(float width, float scale)
    {
        if (setFor == (width, 0, scale))
            return;
        setFor = (width, 0, scale);
        set.Set(value, fontSize, width, spacing, scale);
    }

    /// <summary>Sets the lines for the box as it is now.</summary>
    void FitBox()
    {
        var size = Box.ActualSize;
        if (overflow == Overflow.Show)
        {
            Set(wraps ? size.X : float.MaxValue, 1);
            return;
        }
        if (setFor is { Height: > 0 } && setFor.Width == size.X && setFor.Height == size.Y)
            return;
        Set(wraps ? size.X : float.MaxValue, 1);
        if (overflow == Overflow.Cut)
            set.Cut(size, fontSize, endsLeft);
        else
            Shrink(size);
        setFor = (size.X, Math.Max(size.Y, 0.01f), 0);
    }

    void Shrink(Vector2 size)
    {
        var smallest = Math.Min(SmallestSize / fontSize, 1);
        var scale = 1f;
        // A name stays whole. What is much longer, as a link may be, goes on in the next line: all else would be small because of it.
        if (wraps && set.MeasureLongestWord(value) is var word && word > size.X && size.X >= word * Math.Max(smallest, SmallestForWord))
        {
            scale = size.X / word;
            Set(size.X, scale);
        }
        // The free space above and below the letters may lie outside.
        size.Y += fontSize * (Typesetting.LineHeight - 1);
        while (scale > smallest && (set.Width > size.X + 0.1f || set.Height > size.Y + 0.1f))
        {
            // A single line is as much too large as it looks; lines that break anew are tried step by step.
            var needed = Math.Min(size.X / Math.Max(set.Width, 1), size.Y / Math.Max(set.Height, 1));
            scale = Math.Max(smallest, wraps ? scale - 0.04f : Math.Min(scale * needed, scale - 0.005f));
            Set(wraps ? size.X : float.MaxValue, scale);
        }
        set.Cut(size, fontSize * scale, endsLeft);
    }
}
