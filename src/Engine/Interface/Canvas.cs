namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// What interface parts are drawn on. At the top of the scene it covers the window, scaled so that at least 640 x 1136 units fit
/// into it; as <see cref="InWorld"/> it stands where its object stands. On an object inside another canvas it lifts that object
/// and all below it out of their order, until it is removed again.
/// </summary>
public sealed class Canvas : Element
{
    /// <summary>The smallest room in units that a screen design can count on.</summary>
    public static readonly Vector2 Reference = new(640, 1136);

    int? sortOrder;

    /// <summary>Points for each unit of a canvas that covers a window of this size.</summary>
    public static float ScaleIn(Vector2 window) => Math.Max(Math.Min(window.X / Reference.X, window.Y / Reference.Y), 0.01f);

    /// <summary>Higher lies on top. Without one, a canvas inside another is drawn in its place; the others count as 0.</summary>
    public int? SortOrder
    {
        get => sortOrder;
        set
        {
            if (sortOrder == value)
                return;
            sortOrder = value;
            if (IsRunning)
                Canvases.Current.MarkOrder();
        }
    }

    /// <summary>Stands in the world at the size of its box, one unit a metre unless its object is scaled.</summary>
    public bool InWorld { get; init; }

    /// <summary>Points drawn for each unit of a canvas in the world, where the window's scale says nothing.</summary>
    public float Sharpness { get; init; } = 2;

    public bool TakesPointer { get; set; } = true;

    /// <summary>Points drawn for each unit.</summary>
    internal float Resolution { get; private set; } = 1;

    /// <summary>What a display draws of it, and what the pointer can meet on it.</summary>
    internal CanvasPainter Painter { get; } = new();

    /// <summary>Has a drawing of its own instead of a place in that of the canvas around it.</summary>
    internal bool IsLifted { get; set; }

    /// <summary>The outermost canvas around it, or itself.</summary>
    internal Canvas Top { get; private set; } = null!;

    internal bool IsTop => Top == this;

    internal int Order => sortOrder ?? 0;

    internal int Depth { get; private set; }

    /// <summary>Those inside it must know it even while it is switched off.</summary>
    protected internal override void Created() => Box.Canvas = this;

    protected internal override void Activated()
    {
        Canvases.Current.Add(this);
        Box.MarkDrawing();
    }

    protected internal override void Deactivated()
    {
        Canvases.Current.Remove(this);
        Box.Parent?.MarkDrawing();
    }

    protected internal override void ParentChanged() => Canvases.Current.MarkOrder();

    protected internal override void Destroyed()
    {
        if (Box.Canvas == this)
            Box.Canvas = null;
        Box.MarkDrawing();
    }

    /// <summary>Looks at the canvases around it. One that is switched off hides what is inside it.</summary>
    internal void FindPlace()
    {
        (Top, Depth) = (this, 0);
        var isHidden = false;
        for (var each = Object.Parent; each is not null; each = each.Parent)
        {
            if (each.Box?.Canvas is { } around)
            {
                (Top, Depth) = (around, Depth + 1);
                isHidden |= !around.Enabled;
            }
        }
        var isLifted = !isHidden && (IsTop || sortOrder is not null);
        if (IsLifted == isLifted)
            return;
        IsLifted = isLifted;
        Painter.IsStale = true;
        Box.Parent?.MarkDrawing();
    }

    /// <summary>
    /// A canvas on the screen covers the window and keeps its scale; what lies on it then has window points as its
    /// place in the world.
    /// </summary>
    internal void Fit(Vector2 window)
    {
        if (InWorld)
        {
            Resolution = Sharpness;
            return;
        }
        Resolution = ScaleIn(window);
        var size = window / Resolution;
        if (Box.ActualSize != size)
            (Width, Height) = (size.X, size.Y);
        Object.LocalPosition = new(window / 2, 0);
        Object.LocalScale = new(Resolution, Resolution, 1);
    }

    /// <summary>Whether it is the one that draws what has changed.</summary>
    internal bool MarkDrawing()
    {
        if (!IsLifted)
            return false;
        Painter.IsStale = true;
        return true;
    }
}

/// <summary>Fades a branch of the interface and switches its answers to the player, all at once.</summary>
public sealed class Group : Element
{
    float opacity = 1;
    bool isInteractable = true;

    public float Opacity
    {
        get => opacity;
        set { if (opacity != value) { opacity = value; Box.MarkDrawing(); } }
    }

    /// <summary>Controls below it answer; off, they look switched off and still stop the pointer.</summary>
    public bool IsInteractable
    {
        get => isInteractable;
        set
        {
            if (isInteractable == value)
                return;
            isInteractable = value;
            foreach (var control in Object.FindAll<Control>(inactiveToo: true))
                control.ShowState();
        }
    }

    /// <summary>Controls below it don't answer for a moment, and look as before: it moves.</summary>
    public bool IsOnItsWay { get; set; }

    /// <summary>The pointer meets what is below it; off, it passes through to what lies behind.</summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>Whether no group on or above an object has switched it off.</summary>
    internal static bool Allows(SceneObject asking) => !IsBelow(asking, static group => !group.IsInteractable);

    internal static bool Moves(SceneObject asking) => IsBelow(asking, static group => group.IsOnItsWay);

    static bool IsBelow(SceneObject asking, Func<Group, bool> wanted)
    {
        for (var each = asking; each is not null; each = each.Parent)
        {
            if (each.Find<Group>() is { Enabled: true } group && wanted(group))
                return true;
        }
        return false;
    }
}

/// <summary>Cuts off whatever its children have outside its box.</summary>
public sealed class Mask : Element
{
    protected internal override void Activated() => Box.CutsOff = true;

    protected internal override void Deactivated() => Box.CutsOff = false;
}
