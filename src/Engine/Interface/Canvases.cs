namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>All canvases of a game: brings their parts into place and draws them, in order, at the end of each frame.</summary>
public sealed class Canvases
{
    readonly Stage stage = Stage.Current;
    readonly List<Canvas> canvases = [];
    readonly List<Canvas> drawn = [];
    bool isOrdered;

    public Canvases()
    {
        stage.OnEach(Phase.Layout, Arrange);
        stage.OnEach(Phase.Drawing, Draw);
    }

    public static Canvases Current => Game.Current.GetOrCreate<Canvases>();

    /// <summary>
    /// Raised in each frame, and whenever everything is rebuilt at once, before the boxes are brought into place.
    /// </summary>
    public Event<Canvases> BeforeLayout { get; } = new();

    /// <summary>Every box is in its place.</summary>
    public Event<Canvases> AfterLayout { get; } = new();

    /// <summary>Brings everything into place now instead of at the end of the frame.</summary>
    public void Arrange()
    {
        Order();
        BeforeLayout.Raise(this);
        foreach (var canvas in canvases)
        {
            if (canvas.IsTop)
                canvas.Fit(stage.Window.Size);
        }
        // A part that gets its size may bring a canvas of its own, or take one away.
        for (var i = 0; i < canvases.Count; i++)
        {
            if (canvases[i].IsTop)
                canvases[i].Box.Rebuild();
        }
        AfterLayout.Raise(this);
    }

    /// <summary>The uppermost part at a place of the window that takes the pointer.</summary>
    public Graphic? Find(Vector2 place)
    {
        for (var world = 0; world < 2; world++)
        {
            for (var i = drawn.Count - 1; i >= 0; i--)
            {
                if (drawn[i].Top.InWorld == (world == 1) && drawn[i].Painter.Find(drawn[i], place) is { } found)
                    return found;
            }
        }
        return null;
    }

    /// <summary>Those with a drawing of their own, from the back to the front.</summary>
    internal IReadOnlyList<Canvas> Drawn => drawn;

    internal Canvas? Above(Box box)
    {
        Canvas? top = null;
        for (var each = box.Owner; each is not null; each = each.Parent)
            top = each.Box?.Canvas ?? top;
        return top;
    }

    internal void Add(Canvas canvas)
    {
        canvases.Add(canvas);
        MarkOrder();
    }

    internal void Remove(Canvas canvas)
    {
        canvases.Remove(canvas);
        MarkOrder();
    }

    internal void MarkOrder() => isOrdered = false;

    void Order()
    {
        if (isOrdered)
            return;
        isOrdered = true;
        drawn.Clear();
        foreach (var canvas in canvases)
            canvas.FindPlace();
        Sort();
        foreach (var canvas in canvases)
        {
            if (!canvas.IsLifted)
                continue;
            var place = drawn.Count;
            while (place > 0 && drawn[place - 1].Order > canvas.Order)
                place--;
            drawn.Insert(place, canvas);
        }
    }

    /// <summary>Those outside first, as they give the ones inside them their place; then as they stand in the scene.</summary>
    void Sort()
    {
        for (var i = 1; i < canvases.Count; i++)
        {
            var canvas = canvases[i];
            var place = i;
            for (; place > 0 && IsBefore(canvas, canvases[place - 1]); place--)
                canvases[place] = canvases[place - 1];
            canvases[place] = canvas;
        }
    }

    static bool IsBefore(Canvas one, Canvas other)
    {
        if (one.Depth != other.Depth)
            return one.Depth < other.Depth;
        var (a, b) = (one.Object, other.Object);
        for (var steps = Level(a) - Level(b); steps != 0; steps -= Math.Sign(steps))
            (a, b) = steps > 0 ? (a.Parent!, b) : (a, b.Parent!);
        while (a != b && a.Parent != b.Parent)
            (a, b) = (a.Parent!, b.Parent!);
        return a != b && a.SiblingIndex < b.SiblingIndex;
    }

    static int Level(SceneObject each)
    {
        var level = 0;
        for (; each.Parent is not null; each = each.Parent)
            level++;
        return level;
    }

    void Draw()
    {
        Order();
        foreach (var canvas in canvases)
        {
            if (canvas.IsLifted)
                canvas.Painter.Paint(canvas, stage.Window.Size);
        }
        foreach (var canvas in drawn)
            stage.Picture.Canvases.Add(canvas.Painter.Drawing);
    }
}
