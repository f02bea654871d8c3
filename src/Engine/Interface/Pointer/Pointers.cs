namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// Brings what the player does with mouse and fingers to the parts that listen: the interface first, from the top canvas down,
/// then the world. The nearest object on the way up that listens gets it, and a press or drag stays with that object
/// until it is over.
/// </summary>
public sealed partial class Pointers
{
    const double ClickTime = 0.3;

    readonly Stage stage;
    readonly List<Held> held = [];

    internal Pointers(Stage stage)
    {
        this.stage = stage;
        stage.OnEach(Phase.Incoming, Read);
    }

    public static Pointers Current => Game.Current.Get<Pointers>();

    /// <summary>Layers whose colliders the pointer meets through the main camera, a bit each.</summary>
    public int TouchedLayers { get; set; } = Colliders.EveryLayer;

    /// <summary>Window points that a pressed pointer must move before it drags.</summary>
    public float DragThreshold { get; set; } = 10;

    /// <summary>Where the mouse is, in points of the window from its lower left.</summary>
    public Vector2 MousePlace => Take(-1).Event.Place;

    /// <summary>When the latest press began, in seconds of <see cref="GameTime.RealNow"/>.</summary>
    public double LastPressTime { get; private set; }

    /// <summary>Pointers that are pressed now.</summary>
    public int PressedCount
    {
        get
        {
            var count = 0;
            foreach (var each in held)
                count += each.IsDown ? 1 : 0;
            return count;
        }
    }

    /// <summary>Whether one that is pressed now is on an interface part.</summary>
    public bool IsInterfacePressed => held.Exists(each => each.IsDown && IsOverInterface(each.Event.Place));

    /// <summary>Whether a place of the window is on an interface part.</summary>
    public bool IsOverInterface(Vector2 place) => Canvases.Current.Find(place) is not null;

    /// <summary>A place of the window in the space of a box; none when it is seen from the side.</summary>
    public Vector2? Locate(Vector2 place, Box box)
    {
        if (!Matrix4x4.Invert(box.Owner.World, out var inverse))
            return null;
        if (Canvases.Current.Above(box) is not { InWorld: true })
        {
            var local = Vector3.Transform(new Vector3(place, 0), inverse);
            return new(local.X, local.Y);
        }
        if (Camera.Main?.RayThrough(place) is not { } ray)
            return null;
        var from = Vector3.Transform(ray.Origin, inverse);
        var along = Vector3.TransformNormal(ray.Direction, inverse);
        var distance = -from.Z / along.Z;
        if (!float.IsFinite(distance) || distance < 0)
            return null;
        var met = from + along * distance;
        return new(met.X, met.Y);
    }

    /// <summary>
    /// Something goes away. Whoever clicked on a thing there, and clicks once more at once at the same place, means nobody else.
    /// </summary>
    public void IgnoreRepeats(SceneObject on)
    {
        foreach (var each in held)
            each.IgnoresRepeats = each.LastHit is { } hit && (!hit.IsAlive || IsAbove(on, hit));
    }

    void Read()
    {
        foreach (var happened in stage.Input.Events)
        {
            var place = new Vector2(happened.Place.X, stage.Window.Size.Y - happened.Place.Y);
            switch (happened.Kind)
            {
                case InputKind.Move:
                    Move(happened.Pointer, place);
                    break;
                case InputKind.Press:
                    Press(Take(happened.Pointer), place);
                    break;
                case InputKind.Release:
                    Release(Take(happened.Pointer), place);
                    break;
                case InputKind.Wheel:
                    Turn(Take(-1), place, new(happened.Aside, happened.Amount));
                    break;
            }
        }
    }

    Held Take(int pointer)
    {
        foreach (var each in held)
        {
            if (each.Event.Pointer == pointer)
                return each;
        }
        held.Add(new Held(new PointerEvent { Pointer = pointer }));
        return held[^1];
    }

    /// <summary>All buttons of a mouse are in one place.</summary>
    void Move(int pointer, Vector2 place)
    {
        if (pointer >= 0)
        {
            Move(Take(pointer), place);
            return;
        }
        Take(-1);
        for (var i = 0; i < held.Count; i++)
        {
            if (held[i].Event.Pointer < 0)
                Move(held[i], place);
        }
    }

    void Move(Held mover, Vector2 place)
    {
        Aim(mover, place);
        var pointer = mover.Event;
        if (!mover.IsDown || mover.Dragged is null)
            return;
        if (!pointer.IsDragging)
        {
            if (Vector2.Distance(place, pointer.PressPlace) < DragThreshold)
                return;
            pointer.IsDragging = true;
            mover.Dragged = Taker(mover.Dragged, place - pointer.PressPlace) ?? mover.Dragged;
            Tell<IPointerDragged>(mover.Dragged, pointer, static (listener, pointer) => listener.DragStarted(pointer));
        }
        Tell<IPointerDragged>(mover.Dragged, pointer, static (listener, pointer) => listener.Dragged(pointer));
    }

    void Press(Held mover, Vector2 place)
    {
        Aim(mover, place);
        var pointer = mover.Event;
        var isNext = stage.Time.RealNow - pointer.PressTime < ClickTime
            && Vector2.Distance(place, pointer.PressPlace) < DragThreshold
            && pointer.ClickCount > 0;
        if (isNext && mover.IgnoresRepeats)
            return;
        (mover.IgnoresRepeats, mover.LastHit) = (false, pointer.Hit);
        pointer.ClickCount = isNext ? pointer.ClickCount + 1 : 1;
        (pointer.PressPlace, pointer.PressTime, pointer.IsDragging) = (place, stage.Time.RealNow, false);
        (mover.IsDown, LastPressTime) = (true, pointer.PressTime);
        mover.Pressed = Listener<IPointerPressed>(pointer.Hit);
        // A press on what still moves was meant for something else, also when that stands still by the time of the release.
        mover.Clicked = pointer.Hit is { } hit && Group.Moves(hit) ? null : Listener<IPointerClicked>(pointer.Hit);
        mover.Dragged = Listener<IPointerDragged>(pointer.Hit);
        pointer.Pressed = mover.Pressed ?? mover.Clicked;
        if (Focus.On is { } focused && mover.Pressed?.Find<Control>() != focused)
            Focus.Set(null);
        Tell<IPointerPressed>(mover.Pressed, pointer, static (listener, pointer) => listener.PointerPressed(pointer));
        Tell<IPointerDragged>(mover.Dragged, pointer, static (listener, pointer) => listener.DragAwaited(pointer));
    }

    void Release(Held mover, Vector2 place)
    {
        if (!mover.IsDown)
            return;
        Aim(mover, place);
        var pointer = mover.Event;
        mover.IsDown = false;
        Tell<IPointerPressed>(mover.Pressed, pointer, static (listener, pointer) => listener.PointerReleased(pointer));
        if (!pointer.IsDragging && mover.Clicked is not null && Listener<IPointerClicked>(pointer.Hit) == mover.Clicked)
            Tell<IPointerClicked>(mover.Clicked, pointer, static (listener, pointer) => listener.PointerClicked(pointer));
        if (pointer.IsDragging)
        {
            Tell<IPointerDragged>(mover.Dragged, pointer, static (listener, pointer) => listener.DragEnded(pointer));
            pointer.ClickCount = 0;
        }
        pointer.IsDragging = false;
        pointer.Pressed = mover.Pressed = mover.Clicked = mover.Dragged = null;
        // A lifted finger is nowhere.
        if (pointer.Pointer >= 0)
            Meet(mover, null);
    }

    void Turn(Held mover, Vector2 place, Vector2 wheel)
    {
        Aim(mover, place);
        mover.Event.Wheel = wheel;
        var listener = Listener<IPointerScrolled>(mover.Event.Hit);
        Tell<IPointerScrolled>(listener, mover.Event, static (listener, pointer) => listener.PointerScrolled(pointer));
        mover.Event.Wheel = Vector2.Zero;
    }

    /// <summary>Finds out what the pointer meets at this place.</summary>
    void Aim(Held mover, Vector2 place)
    {
        var pointer = mover.Event;
        pointer.Delta = place - pointer.Place;
        pointer.Place = place;
        if (Canvases.Current.Find(place) is { } graphic)
        {
            pointer.HitPoint = new(place, 0);
            Meet(mover, graphic.Object);
            return;
        }
        var hit = Camera.Main is { } camera ? Colliders.Cast(camera.RayThrough(place), TouchedLayers) : null;
        if (hit is { } met)
            pointer.HitPoint = met.Point;
        Meet(mover, hit?.Object);
    }

    void Meet(Held mover, SceneObject? met)
    {
        var pointer = mover.Event;
        var last = pointer.Hit;
        pointer.Hit = met;
        // The mouse is over something once, whatever its buttons do.
        if (last == met || pointer.Pointer < -1)
            return;
        for (var each = last; each is not null; each = each.Parent)
        {
            if (!IsAbove(each, met))
                Tell<IPointerEntered>(each, pointer, static (listener, pointer) => listener.PointerLeft(pointer));
        }
        for (var each = met; each is not null; each = each.Parent)
        {
            if (!IsAbove(each, last))
                Tell<IPointerEntered>(each, pointer, static (listener, pointer) => listener.PointerEntered(pointer));
        }
    }

    static bool IsAbove(SceneObject above, SceneObject? below)
    {
        while (below is not null && below != above)
            below = below.Parent;
        return below is not null;
    }

    static SceneObject? Listener<T>(SceneObject? from) where T : class
    {
        for (var each = from; each is not null; each = each.Parent)
        {
            for (var i = 0; i < each.Components.Count; i++)
            {
                if (each.Components[i] is T && each.Components[i].IsRunning)
                    return each;
            }
        }
        return null;
    }

    /// <summary>
    /// The nearest that can be dragged this way: a row of cards goes sideways, the list it lies in up and down.
    /// </summary>
    static SceneObject? Taker(SceneObject? from, Vector2 way)
    {
        for (var each = Listener<IPointerDragged>(from); each is not null; each = Listener<IPointerDragged>(each.Parent))
        {
            for (var i = 0; i < each.Components.Count; i++)
            {
                if (each.Components[i] is IPointerDragged dragged && each.Components[i].IsRunning && dragged.TakesDrag(way))
                    return each;
            }
        }
        return null;
    }

    static void Tell<T>(SceneObject? listening, PointerEvent pointer, Action<T, PointerEvent> tell) where T : class
    {
        if (listening is not { IsAlive: true })
            return;
        for (var i = 0; i < listening.Components.Count; i++)
        {
            if (listening.Components[i] is not T listener || !listening.Components[i].IsRunning)
                continue;
            try
            {
                tell(listener, pointer);
            }
            catch (Exception error)
            {
                Log.Error($"[{listener.GetType().Name}] failed on \"{listening}\"", error);
            }
        }
    }

    sealed class Held(PointerEvent pointer)
    {
        public PointerEvent Event { get; } = pointer;

        public bool IsDown { get; set; }

        /// <summary>What its last press met.</summary>
        public SceneObject? LastHit { get; set; }

        public bool IgnoresRepeats { get; set; }

        public SceneObject? Pressed { get; set; }

        public SceneObject? Clicked { get; set; }

        public SceneObject? Dragged { get; set; }
    }
}
