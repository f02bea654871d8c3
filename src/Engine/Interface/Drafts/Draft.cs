namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// Screens for developers, drawn by code that runs anew in every frame: <c>if (Draft.Current.Button("Reset")) ...</c>. Whatever
/// is asked for again at its place stays the same part, so that it can be typed into and scrolled; the rest goes.
/// </summary>
public sealed class Draft
{
    /// <summary>Above all that players see.</summary>
    public const int SortOrder = 32_000;

    static readonly DraftStyle plain = new();
    static readonly Colour sheet = new(30, 35, 40, 245);
    static readonly Colour raised = new(62, 72, 80);
    static readonly Colour sunk = new(14, 17, 20);

    readonly Stack<Row> open = new();

    public Draft()
    {
        var canvas = new Canvas { Name = "Draft", SortOrder = SortOrder };
        canvas.Object.IsPersistent = true;
        Stage.Current.Place(canvas.Object);
        open.Push(new Row(canvas.Object));
        // All that a frame's code has drawn is known before it is laid out.
        Stage.Current.OnEach(Phase.Particles, Finish);
    }

    public static Draft Current => Game.Current.GetOrCreate<Draft>();

    /// <summary>A group at a fixed place, in units from the upper left.</summary>
    public void BeginArea(Area screen, DraftContent content = default, DraftStyle? style = null)
    {
        var area = Begin<Sheet>(content, style);
        (area.Place, area.Position) = (Place.TopLeft, new(screen.Left, -screen.Bottom));
        (area.Width, area.Height) = (screen.Width, screen.Height);
    }

    public void BeginHorizontal(
        DraftContent content = default, DraftStyle? style = null, params ReadOnlySpan<DraftOption> options) =>
        Begin<HorizontalLayout>(content, style, options);

    public void BeginVertical(
        DraftContent content = default, DraftStyle? style = null, params ReadOnlySpan<DraftOption> options) =>
        Begin<VerticalLayout>(content, style, options);

    /// <param name="position">How far it is scrolled, from 0 to 1 on each axis; the player changes it.</param>
    public void BeginScrollView(ref Vector2 position, DraftStyle? style = null, params ReadOnlySpan<DraftOption> options) =>
        BeginScrollView(ref position, default, style, options);

    /// <param name="position">How far it is scrolled, from 0 to 1 on each axis; the player changes it.</param>
    public void BeginScrollView(
        ref Vector2 position, DraftScrollbars bars, DraftStyle? style = null, params ReadOnlySpan<DraftOption> options)
    {
        DraftScrollView view = bars.GoAcross
            ? Keep<DraftScrollView.Wide>(style ?? plain, options)
            : Keep<DraftScrollView.Long>(style ?? plain, options);
        view.Show(bars);
        if (view.Object.Tag.Length == 0)
            (view.Object.Tag, view.Share) = ("kept", position);
        else
            position = view.SeenShare;
        open.Push(new Row(view.Content.Object));
    }

    /// <summary>Closes the group that was opened last.</summary>
    public void End()
    {
        if (open.Count == 1)
            throw new InvalidOperationException("There is no group to close.");
        open.Pop().Close();
    }

    public void Label(DraftContent content, DraftStyle? style = null, params ReadOnlySpan<DraftOption> options)
    {
        style ??= plain;
        if (content.Picture is not null)
            Keep<Image>(style, options).Sprite = content.Picture;
        if (content.Text is { Length: > 0 })
            Write(Keep<Text>(style, options), content.Text, style);
    }

    /// <summary>True in the frame after the player has clicked it.</summary>
    public bool Button(string text, DraftStyle? style = null, params ReadOnlySpan<DraftOption> options)
    {
        var button = Keep<Key>(style ?? plain, options);
        Write(button.Label, text, style ?? plain);
        return button.TakeClick();
    }

    /// <returns>The text as the player has it now.</returns>
    public string Field(string text, DraftStyle? style = null, params ReadOnlySpan<DraftOption> options)
    {
        var field = Keep<Line>(style ?? plain, options);
        if (!field.IsFocused)
            field.Value = text;
        return field.Value;
    }

    /// <summary>A title by which the player moves its group.</summary>
    /// <returns>How far he has dragged it since the last frame, in units to the right and down.</returns>
    public Vector2 Grip(string title, DraftStyle? style = null, params ReadOnlySpan<DraftOption> options)
    {
        var grip = Keep<Handle>(style ?? plain, options);
        Write(grip, title, style ?? plain);
        return grip.TakeWay();
    }

    public void Space(float size) => Keep<Holder>(plain, [DraftOption.Width(size), DraftOption.Height(size)]);

    /// <summary>Code that failed halfway has left groups open.</summary>
    void Finish()
    {
        while (open.Count > 1)
            open.Pop().Close();
        open.Peek().Close();
    }

    T Begin<T>(DraftContent content, DraftStyle? style, params ReadOnlySpan<DraftOption> options) where T : LineLayout, new()
    {
        style ??= plain;
        var group = Keep<T>(style, options);
        (group.Padding, group.Spacing) = (style.Inset, 4);
        open.Push(new Row(group.Object));
        Label(content, style);
        return group;
    }

    /// <summary>The part that stood here in the last frame, if it is of the same kind.</summary>
    T Keep<T>(DraftStyle style, params ReadOnlySpan<DraftOption> options) where T : Element, new()
    {
        var part = open.Peek().Take<T>();
        part.Size = style.Size;
        part.Grow = new(style.StretchesAcross ? 1 : 0, style.StretchesDown ? 1 : 0);
        foreach (var (axis, size) in options)
        {
            if (size is null)
                part.Grow = axis == 0 ? part.Grow with { X = 1 } : part.Grow with { Y = 1 };
            else if (axis == 0)
                part.Width = size.Value;
            else
                part.Height = size.Value;
        }
        return part;
    }

    static void Write(Text label, string text, DraftStyle style)
    {
        (label.Value, label.Colour) = (Markup.Plain(text), style.TextColour);
        label.Overflow = style.ClipsText ? Overflow.Cut : Overflow.Show;
    }

    /// <summary>A group that is being drawn, and how far.</summary>
    sealed class Row(SceneObject parent)
    {
        int next;

        public T Take<T>() where T : Element, new()
        {
            if (next < parent.Children.Count && parent.Children[next].Find<Element>() is T kept && kept.GetType() == typeof(T))
            {
                next++;
                return kept;
            }
            Close();
            next = parent.Children.Count + 1;
            return Stage.Current.Instantiate(() => new T(), parent);
        }

        public void Close()
        {
            while (parent.Children.Count > next)
                parent.Children[^1].Destroy();
            next = 0;
        }
    }

    sealed class Sheet : VerticalLayout
    {
        public Sheet() => Object.Add(new Image { Colour = sheet });
    }

    sealed class Key : Button
    {
        bool wasClicked;

        public Key()
        {
            Layout = new VerticalLayout { Padding = new(8, 4) };
            Object.Add(new Image { Colour = raised });
            Children = [Label = new Text { Align = Anchor.Center }];
        }

        public Text Label { get; }

        public bool TakeClick() => wasClicked && !(wasClicked = false);

        protected override void OnClick() => wasClicked = true;
    }

    sealed class Handle : Text, IPointerDragged
    {
        Vector2 way;

        public Handle() => TakesPointer = true;

        public Vector2 TakeWay()
        {
            var taken = way;
            way = Vector2.Zero;
            return taken;
        }

        public void Dragged(PointerEvent pointer)
        {
            var pointers = Pointers.Current;
            if (pointers.Locate(pointer.Place, Box) is { } to && pointers.Locate(pointer.Place - pointer.Delta, Box) is { } from)
                way += new Vector2(to.X - from.X, from.Y - to.Y);
        }
    }

    sealed class Line : InputField
    {
        public Line()
        {
            Object.Add(new Image { Colour = sunk });
            Box.Min = new(60, 28);
        }
    }
}
