namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// A line that the player writes. It makes its own text and cursor; settings of the text go through <see cref="Label"/>. What it
/// holds is plain: nothing typed can act as markup. A part of it can be marked, and what is written next takes its place.
/// </summary>
public class InputField : Control, IPointerClicked, IPointerDragged, IUpdated
{
    const double BlinkTime = 0.5;

    readonly Holder view;
    readonly Image cursor;
    readonly Image marked;
    string value = "";
    string before = "";
    int place;

    /// <summary>Where the marked part begins or ends, opposite the cursor.</summary>
    int anchor;
    int grip;
    bool isTurned;
    double blinkStart;

    /// <param name="hint">Shows the hint, if not a plain text.</param>
    public InputField(Text? hint = null)
    {
        Hint = hint ?? new Text();
        (Hint.Place, Hint.Name) = (Place.Fill, "Hint");
        view = new Holder
        {
            Place = Place.Fill,
            Name = "View",
            Children =
            [
                Hint,
                marked = new Image { Place = Place.Left, Name = "Marked", Active = false, TakesPointer = false },
                Label = new Text { Place = Place.FillLeft, Name = "Text" },
                cursor = new Image { Place = Place.Left, Width = 2, Name = "Cursor", Active = false, TakesPointer = false },
            ],
        };
        view.Box.CutsOff = true;
        view.Box.Side = ReadingSide.Left;
        AddChildren(view);
    }

    /// <summary>Shows what was typed.</summary>
    public Text Label { get; }

    /// <summary>Says what belongs here while nothing does.</summary>
    public Text Hint { get; }

    /// <summary>Between the field's edges and its text.</summary>
    public Edges Padding
    {
        set
        {
            view.Size = -value.Size;
            view.Position = new Vector2(value.Left - value.Right, value.Bottom - value.Top) / 2;
        }
    }

    /// <summary>The text as it was typed.</summary>
    public string Value
    {
        get => value;
        set => Set(value, Math.Min(place, value.Length));
    }

    /// <summary>What the player has marked.</summary>
    public string Marked => value[From..To];

    /// <summary>The most characters it takes; 0 sets no bound.</summary>
    public int Limit { get; set; }

    /// <summary>Takes digits only.</summary>
    public bool IsNumeric { get; set; }

    public bool IsSecret { get; set; }

    int From => Math.Min(anchor, place);

    int To => Math.Max(anchor, place);

    /// <summary>Called with every change, the game's own included.</summary>
    public Action<string>? Changed { get; set; }

    /// <summary>Called when the player has finished with Enter.</summary>
    public Action<string>? Submitted { get; set; }

    /// <summary>Called when the field no longer gets what is typed.</summary>
    public Action<string>? Ended { get; set; }

    /// <summary>What becomes of a typed character at this place: another one, or '\0' for none.</summary>
    protected virtual char Accept(string text, int at, char typed) => !IsNumeric || typed is >= '0' and <= '9' ? typed : '\0';

    /// <summary>The text in the order in which its letters stand from the left. Turned, it begins at its right end.</summary>
    protected virtual (string Text, bool IsTurned) Draw(string text) => (text, false);

    /// <summary>Asks for something else: what the player types next takes the place of all that is there.</summary>
    public void AskAgain()
    {
        Focus.Set(this);
        Mark(0, value.Length);
    }

    public virtual void PointerClicked(PointerEvent pointer) { }

    /// <summary>The cursor goes to the character under the pointer, and what is passed from there on is marked.</summary>
    public override void PointerPressed(PointerEvent pointer)
    {
        var wasFocused = IsFocused;
        base.PointerPressed(pointer);
        if (!IsFocused || At(pointer) is not { } at)
            return;
        grip = wasFocused && Keys.IsDown(Key.Shift) ? anchor : at;
        // A number just chosen is marked as a whole: whoever types wants another one.
        if (wasFocused || !IsNumeric)
            Mark(grip, at);
    }

    public void Dragged(PointerEvent pointer)
    {
        if (IsFocused && At(pointer) is { } at)
            Mark(grip, at);
    }

    int? At(PointerEvent pointer)
    {
        if (Pointers.Current.Locate(pointer.Place, Label.Box) is not { } point)
            return null;
        var passed = 0;
        while (passed < value.Length && Label.PlaceOf(passed).Center.X < point.X)
            passed++;
        return isTurned ? value.Length - passed : passed;
    }

    public void Update()
    {
        if (IsFocused)
            cursor.Enabled = (Stage.Current.Time.RealNow - blinkStart) % (2 * BlinkTime) < BlinkTime;
    }

    protected internal override void FocusChanged()
    {
        cursor.Active = IsFocused;
        if (IsFocused)
        {
            before = value;
            Mark(IsNumeric ? 0 : value.Length, value.Length);
        }
        else
        {
            Mark(place, place);
            Ended?.Invoke(value);
        }
    }

    protected internal override void Typed(int character)
    {
        var typed = char.ConvertFromUtf32(character);
        if (!Answers || (Limit > 0 && value.Length - Marked.Length + typed.Length > Limit))
            return;
        if (typed.Length == 1)
        {
            var accepted = Accept(value.Remove(From, To - From), From, typed[0]);
            if (accepted == '\0' || char.IsControl(accepted))
                return;
            typed = accepted.ToString();
        }
        Replace(From, To, typed);
    }

    protected internal override bool KeyPressed(Key key)
    {
        switch (key)
        {
            case Key.V when Keys.IsDown(Key.Control):
                foreach (var letter in Stage.Current.Window.Clipboard.EnumerateRunes())
                    Typed(letter.Value);
                return true;
            case Key.A when Keys.IsDown(Key.Control):
                Mark(0, value.Length);
                return true;
            case Key.C or Key.X when Keys.IsDown(Key.Control) && !IsSecret:
                // Where nothing is marked, all is meant.
                if (From == To)
                    Mark(0, value.Length);
                Stage.Current.Window.Clipboard = Marked;
                if (key == Key.X)
                    Replace(From, To, "");
                return true;
            case Key.Backspace or Key.Delete when From < To:
                Replace(From, To, "");
                return true;
            case Key.Backspace when place > 0:
                Replace(Beside(-1), place, "");
                return true;
            case Key.Delete when place < value.Length:
                Replace(place, Beside(1), "");
                return true;
            case Key.Left or Key.Right or Key.Home or Key.End:
                var isOnward = key == Key.End || key == Key.Right != isTurned && key != Key.Home;
                var to = key is Key.Home or Key.End ? (isOnward ? value.Length : 0)
                    // The marked part is left at its end.
                    : From < To && !Keys.IsDown(Key.Shift) ? (isOnward ? To : From)
                    : Beside(isOnward ? 1 : -1);
                Mark(Keys.IsDown(Key.Shift) ? anchor : to, to);
                return true;
            case Key.Enter:
                Focus.Set(null);
                Submitted?.Invoke(value);
                return true;
            case Key.Escape:
                // Where nothing was written there is nothing to take back: the key leads out of the screen.
                var hasWritten = value != before;
                Value = before;
                Focus.Set(null);
                return hasWritten;
            default:
                // A field swallows letters, so that writing a name opens no menu.
                return key is >= Key.A and <= Key.Z or Key.Space or Key.Backspace or Key.Delete;
        }
    }

    /// <summary>The place one character before the cursor or behind it. Some take two places.</summary>
    int Beside(int way)
    {
        var next = Math.Clamp(place + way, 0, value.Length);
        return next > 0 && next < value.Length && char.IsSurrogatePair(value[next - 1], value[next]) ? next + way : next;
    }

    void Replace(int from, int to, string by) => Set(value[..from] + by + value[to..], from + by.Length);

    void Mark(int from, int to)
    {
        (anchor, place) = (from, to);
        ShowCursor();
    }

    void Set(string to, int cursorAt)
    {
        anchor = place = cursorAt;
        if (value == to)
        {
            ShowCursor();
            return;
        }
        value = to;
        (var drawn, isTurned) = IsSecret ? (new string('\u2022', value.Length), false) : Draw(value);
        Label.Value = Markup.Plain(drawn);
        Hint.Active = value.Length == 0;
        ShowCursor();
        Changed?.Invoke(value);
    }

    void ShowCursor()
    {
        blinkStart = Stage.Current.Time.RealNow;
        var x = EdgeOf(place);
        var room = view.Box.ActualSize.X - cursor.Width;
        // A text longer than the field is moved so far that the cursor is seen.
        var from = IsFocused ? Math.Clamp(-Label.Position.X, x - Math.Max(room, 0), x) : 0;
        // One that begins at its right end stands at the right of the field, as long as it is shorter.
        var shift = isTurned ? Math.Max(room - Label.Box.ActualSize.X, 0) : 0;
        shift -= Math.Max(from, 0);
        Label.Position = new(shift, 0);
        cursor.Position = new(x + shift, 0);
        cursor.Height = Label.FontSize * 1.2f;
        cursor.Colour = Label.Colour;
        marked.Active = IsFocused && From < To;
        if (!marked.Active)
            return;
        var other = EdgeOf(anchor);
        marked.Position = new(Math.Min(x, other) + shift, 0);
        (marked.Width, marked.Height) = (Math.Abs(x - other), cursor.Height);
        marked.Colour = Label.Colour.Fade(0.3f);
    }

    /// <summary>Where the character at this place begins, from the left end of the text.</summary>
    float EdgeOf(int at)
    {
        var passed = isTurned ? value.Length - at : at;
        return passed == 0 ? 0 : Label.PlaceOf(passed - 1).Right - Label.Box.Area.Left;
    }
}
