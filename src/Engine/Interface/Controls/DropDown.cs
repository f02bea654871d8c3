/*
 * Open builds the list afresh each time, as a canvas with a full-size button that catches presses
 * beside it and a frame of scrolling rows; Close destroys it. A pressed row sets Value, which
 * renews the caption and calls Chosen. New Options or a new Caption renew the shown text without
 * calling Chosen.
 */
namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// Chooses one of several texts. Pressed, it opens their list above everything else, below itself or where there is room; a press
/// beside the list closes it, and so does Escape.
/// </summary>
public class DropDown : Button
{
    const int AboveAll = 30_000;

    readonly List<string> options = [];
    int value;
    Canvas? list;

    /// <summary>The texts, as markup.</summary>
    public IReadOnlyList<string> Options
    {
        get => options;
        set
        {
            options.Clear();
            options.AddRange(value);
            // The index stays and is only pulled back to the last text: with 5 chosen and three
            // texts left it becomes 2, with none left 0.
            this.value = Math.Clamp(this.value, 0, Math.Max(options.Count - 1, 0));
            ShowValue();
        }
    }

    /// <summary>Index of the one that is chosen.</summary>
    public int Value
    {
        get => value;
        set
        {
            // An index out of range or already chosen is ignored, so Chosen isn't called for it.
            if (value < 0 || value >= options.Count || value == this.value)
                return;
            this.value = value;
            ShowValue();
            Chosen?.Invoke(value);
        }
    }

    /// <summary>Called with the index when another one is chosen, by the player or the game.</summary>
    public Action<int>? Chosen { get; set; }

    /// <summary>Shows the chosen text.</summary>
    public Text? Caption
    {
        get;
        set
        {
            field = value;
            ShowValue();
        }
    }

    /// <summary>Makes the frame of the open list.</summary>
    public Func<Element> Frame { get; init; } = () => new Image { Colour = Colour.Hex("272F34") };

    public bool IsOpen => list is { IsAlive: true };

    public void Open()
    {
        if (IsOpen || options.Count == 0 || Canvases.Current.Above(Box) is not { } canvas)
            return;
        var rows = new VerticalLayout { Place = Place.FillTop };
        for (var i = 0; i < options.Count; i++)
        {
            // The row's handler needs its own copy of the index: i is shared by the whole loop and
            // would have reached options.Count by the time of a press.
            var (index, row) = (i, MakeRow(i));
            row.Clicked += () =>
            {
                // Closed first, so that whoever Chosen calls finds IsOpen false.
                Close();
                Value = index;
            };
            rows.AddChildren(row);
        }
        var frame = Frame();
        frame.AddChildren(new ScrollView { Place = Place.Fill, Children = [rows] });
        var surroundings = new Button
        {
            Place = Place.Fill,
            Clicked = Close,
            Children = [new Image { Place = Place.Fill, Colour = Colour.Clear }],
        };
        list = new Canvas
        {
            Name = "Options",
            Place = Place.Fill,
            SortOrder = AboveAll,
            Children = [surroundings, frame],
        };
        canvas.AddChildren(list);
        PlaceBelow(canvas.Box, frame.Box, rows.Box.HeightsAt(Width).Preferred);
    }

    public void Close()
    {
        list?.Object.Destroy();
        list = null;
    }

    protected override void OnClick() => Open();

    protected internal override bool KeyPressed(Key key)
    {
        if (!IsOpen || key != Key.Escape)
            return base.KeyPressed(key);
        Close();
        return true;
    }

    protected internal override void Deactivated()
    {
        base.Deactivated();
        // The list hangs under the canvas and not under this control, so it has to be taken away
        // here.
        Close();
    }

    /// <summary>One row of the open list.</summary>
    protected virtual Button MakeRow(int index) => new()
    {
        Height = 56,
        Children = [new Image { Place = Place.Fill, Colour = Colour.Clear }, new Text(options[index]) { Inset = new(16, 0) }],
    };

    protected virtual void ShowValue()
    {
        // Without options the value is still 0, and the caption is emptied.
        if (Caption is { } caption)
            caption.Value = value < options.Count ? options[value] : "";
    }

    void PlaceBelow(Box canvas, Box frame, float height)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        Box.GetCorners(corners);
        // The corners are brought into the canvas's own space, where the room above and below is
        // measured.
        Matrix4x4.Invert(canvas.Owner.World, out var inverse);
        var low = Vector3.Transform(corners[0], inverse);
        var high = Vector3.Transform(corners[2], inverse);
        var (below, above) = (low.Y - canvas.Area.Bottom, canvas.Area.Top - high.Y);
        // Upwards only if it doesn't fit below and has more room above. A height of 300 with 200
        // below and 400 above goes up; with 100 above it stays below, cut to 200, and scrolls.
        var goesUp = below < height && above > below;
        frame.Place = new(new(0.5f), new(0.5f), new(0, goesUp ? 0 : 1));
        frame.Size = new(high.X - low.X, Math.Min(height, goesUp ? above : below));
        frame.Position = new(low.X, goesUp ? high.Y : low.Y);
    }
}
