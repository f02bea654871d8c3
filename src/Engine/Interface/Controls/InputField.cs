namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// A line that the player writes. It makes its own text and cursor; settings of the text go through <see cref="Label"/>. What it
/// holds is plain: nothing typed can act as markup.
/// </summary>
public class InputField : Control, IPointerClicked, IPointerDragged, IUpdated
{
    const double BlinkTime = 0.5;

    readonly Holder view;
    readonly Image cursor;
    string value = "";
    string before = "";
    int place;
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

    /// <summary>The most characters it takes; 0 sets no bound.</summary>
    public int Limit { get; set; }

    /// <summary>Takes digits only.</summary>
    public bool IsNumeric { get; set; }

    public bool IsSecret { get; set; }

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

    public virtual void PointerClicked(PointerEvent pointer) { }

    public override void PointerPressed(PointerEvent pointer)
    {
        base.PointerPressed(pointer);
        Dragged(pointer);
    }

    /// <summary>The cursor goes to the character under the pointer.</summary>
    public void Dragged(PointerEvent pointer)
    {
        if (!IsFocused || Pointers.Current.Locate(pointer.Place, Label.Box) is not { } at)
            return;
        place = 0;
        while (place < value.Length && Label.PlaceOf(place).Center.X < at.X)
            place++;
        if (isTurned)
            place = value.Length - place;
        ShowCursor();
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
            (before, place) = (value, value.Length);
            ShowCursor();
        }
        else
        {
            Ended?.Invoke(value);
        }
    }

    protected internal override void Typed(int character)
    {
        var typed = char.ConvertFromUtf32(character);
        if (!Answers || (Limit > 0 && value.Length + typed.Length > Limit))
            return;
        if (typed.Length == 1)
        {
            var accepted = Accept(value, place, typed[0]);
            if (accepted == '\0' || char.IsControl(accepted))
                return;
            typed = accepted.ToString();
        }
        Set(value.Insert(place, typed), place + typed.Length);
    }

    protected internal override bool KeyPressed(Key key)
    {
        switch (key)
        {
            case Key.V when Keys.IsDown(Key.Control):
                foreach (var letter in Stage.Current.Window.Clipboard.EnumerateRunes())
                    Typed(letter.Value);
                return true;
            case Key.C or Key.X when Keys.IsDown(Key.Control) && !IsSecret:
                Stage.Current.Window.Clipboard = value;
                if (key == Key.X)
                    Set("", 0);
                return true;
            case Key.Backspace when place > 0:
                var length = place > 1 && char.IsSurrogatePair(value[place - 2], value[place - 1]) ? 2 : 1;
                Set(value.Remove(place - length, length), place - length);
                return true;
            case Key.Delete when place < value.Length:
                Set(value.Remove(place, char.IsHighSurrogate(value[place]) ? 2 : 1), place);
                return true;
            case Key.Left or Key.Right or Key.Home or Key.End:
                place = key switch
                {
                    Key.Left or Key.Right => Math.Clamp(place + (key == Key.Left == isTurned ? 1 : -1), 0, value.Length),
                    Key.Home => 0,
                    _ => value.Length,
                };
                ShowCursor();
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

    void Set(string to, int cursorAt)
    {
        place = cursorAt;
        if (value == to)
            return;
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
        var passed = isTurned ? value.Length - place : place;
        var x = passed == 0 ? 0 : Label.PlaceOf(passed - 1).Right - Label.Box.Area.Left;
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
    }
}
