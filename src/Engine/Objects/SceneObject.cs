namespace Kelvarn.Engine;

using System.Numerics;
using System.Runtime.InteropServices;

/// <summary>
/// A thing in the scene: a name, a place among its parent's children, a local place, an active switch, and the components that
/// make it something. Once destroyed it is gone for everyone who asks <see cref="IsAlive"/>.
/// </summary>
public sealed class SceneObject(string name = "") : IMortal
{
    readonly List<Component> components = [];
    readonly List<SceneObject> children = [];
    Vector3 position;
    Quaternion rotation = Quaternion.Identity;
    Vector3 scale = Vector3.One;
    Matrix4x4 world = Matrix4x4.Identity;
    bool moved = true;
    bool active = true;

    public string Name { get; set; } = name;

    /// <summary>
    /// Its number among all objects that ever stood on the stage; 0 before it does. Loads are asked for under it.
    /// </summary>
    public int Id { get; internal set; }

    public string Tag { get; set; } = "";

    /// <summary>What cameras and ray casts select by, 0 to 31.</summary>
    public int Layer { get; set; }

    public bool IsAlive { get; private set; } = true;

    /// <summary>Stays when another scene is loaded. Counts on objects at the top only.</summary>
    public bool IsPersistent { get; set; }

    public SceneObject? Parent { get; private set; }

    /// <summary>In drawing order: the last lies on top.</summary>
    public IReadOnlyList<SceneObject> Children => children;

    public IReadOnlyList<Component> Components => components;

    /// <summary>The children for loops that change nothing: going through them takes no memory.</summary>
    internal ReadOnlySpan<SceneObject> ChildSpan => CollectionsMarshal.AsSpan(children);

    /// <summary>The stage it stands on; none until it is instantiated there.</summary>
    public Stage? Stage { get; internal set; }

    /// <summary>Where an interface part lies in its parent; none for things of the world.</summary>
    public Box? Box { get; internal set; }

    public Vector3 LocalPosition
    {
        get
        {
            Box?.Settle(ref position);
            return position;
        }
        set
        {
            var by = value - LocalPosition;
            if (by == Vector3.Zero)
                return;
            position = value;
            MarkMoved();
            Box?.Follow(new(by.X, by.Y));
        }
    }

    public Quaternion LocalRotation
    {
        get => rotation;
        set { if (rotation != value) { rotation = value; MarkMoved(); Box?.Follow(Vector2.Zero); } }
    }

    public Vector3 LocalScale
    {
        get => scale;
        set { if (scale != value) { scale = value; MarkMoved(); Box?.Follow(Vector2.Zero); } }
    }

    /// <summary>Turned over where another side comes first than around it.</summary>
    internal Vector3 DrawnScale => Box is { IsTurned: true } ? scale with { X = -scale.X } : scale;

    /// <summary>Grows with every change of its place in the world, its parents' moves included.</summary>
    public int MoveCount { get; private set; }

    /// <summary>From its own space to the world's; vectors stand on the left.</summary>
    public ref readonly Matrix4x4 World
    {
        get
        {
            if (moved)
            {
                world = Matrix4x4.CreateScale(DrawnScale) * Matrix4x4.CreateFromQuaternion(rotation);
                world.Translation = LocalPosition;
                if (Parent is not null)
                    world *= Parent.World;
                moved = false;
            }
            return ref world;
        }
    }

    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = Parent is not null && Matrix4x4.Invert(Parent.World, out var inverse)
            ? Vector3.Transform(value, inverse)
            : value;
    }

    public Quaternion Rotation
    {
        get => Parent is null ? rotation : Parent.Rotation * rotation;
        set => LocalRotation = Parent is null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    /// <summary>Turns it until its z points to a place.</summary>
    /// <param name="up">Where its head shall be, as far as that goes; none for upright.</param>
    public void LookAt(Vector3 target, Vector3? up = null)
    {
        if (target == Position)
            return;
        Matrix4x4.Invert(Matrix4x4.CreateLookAtLeftHanded(Position, target, up ?? Vector3.UnitY), out var turn);
        Rotation = Quaternion.CreateFromRotationMatrix(turn);
    }

    /// <summary>Its own switch. Whether it really takes part is <see cref="IsActive"/>.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || !IsAlive)
                return;
            active = value;
            Stage?.RefreshActivity(this);
            Box?.ActivityChanged();
        }
    }

    /// <summary>Switched on together with all its parents.</summary>
    public bool IsActive
    {
        get
        {
            for (var each = this; each is not null; each = each.Parent)
            {
                if (!each.active)
                    return false;
            }
            return IsAlive;
        }
    }

    /// <summary>Its place among its parent's children, or among the objects at the top.</summary>
    public int SiblingIndex
    {
        get => Parent?.children.IndexOf(this) ?? Stage?.IndexOf(this) ?? 0;
        set
        {
            if (Parent is null)
                return;
            Parent.children.Remove(this);
            Parent.children.Insert(Math.Clamp(value, 0, Parent.children.Count), this);
            Parent.Box?.MarkArranged();
        }
    }

    /// <summary>Puts a component on this object; what it already carried below itself comes along.</summary>
    public T Add<T>(T component) where T : Component
    {
        if (component.Carrier is { } shell)
        {
            if (shell.Stage is not null || shell.components.Count > 1)
                throw new InvalidOperationException($"{typeof(T).Name} already belongs to \"{shell.Name}\".");
            if (Box is null && shell.Box is { } box)
                (Box, box.Owner) = (box, this);
            foreach (var child in shell.children.ToArray())
                child.SetParent(this);
        }
        Carry(component);
        Stage?.Enter(component);
        return component;
    }

    internal void Carry(Component component)
    {
        components.Add(component);
        component.Carrier = this;
        if (component is Element)
            Box ??= new Box(this);
        Box?.MarkArranged();
        if (Name.Length == 0)
            Name = component.GetType().Name;
    }

    internal void Drop(Component component)
    {
        components.Remove(component);
        Box?.MarkArranged();
    }

    /// <summary>The first component of this type or interface on this object.</summary>
    public T? Find<T>() where T : class
    {
        foreach (var component in components)
        {
            if (component is T found)
                return found;
        }
        return null;
    }

    /// <summary>On this object, else below it, nearest branch first; inactive objects count only when asked for.</summary>
    public T? FindBelow<T>(bool inactiveToo = false) where T : class
    {
        if (!inactiveToo && !active)
            return null;
        if (Find<T>() is { } own)
            return own;
        foreach (var child in children)
        {
            if (child.FindBelow<T>(inactiveToo) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>On this object, else on the nearest parent that has one.</summary>
    public T? FindAbove<T>() where T : class
    {
        for (var each = this; each is not null; each = each.Parent)
        {
            if (each.Find<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>All of this type on this object and below it, in drawing order.</summary>
    public List<T> FindAll<T>(bool inactiveToo = false) where T : class
    {
        List<T> found = [];
        Collect(found, inactiveToo);
        return found;
    }

    void Collect<T>(List<T> found, bool inactiveToo) where T : class
    {
        if (!inactiveToo && !active)
            return;
        foreach (var component in components)
        {
            if (component is T match)
                found.Add(match);
        }
        foreach (var child in children)
            child.Collect(found, inactiveToo);
    }

    /// <summary>The child at a path of names, "body/turret"; none when there is no such child.</summary>
    public SceneObject? FindChild(string path)
    {
        var each = this;
        foreach (var name in path.Split('/'))
        {
            each = each.children.Find(child => child.Name == name);
            if (each is null)
                return null;
        }
        return each;
    }

    /// <summary>
    /// Makes it the last child of another object, or the top of the scene when there is none. Its local place stays as it is
    /// unless it shall keep its place in the world.
    /// </summary>
    public void SetParent(SceneObject? parent, bool keepPlace = false)
    {
        if (!IsAlive || parent == Parent || parent is { IsAlive: false })
            return;
        for (var each = parent; each is not null; each = each.Parent)
        {
            if (each == this)
                throw new InvalidOperationException($"\"{Name}\" can't stand below itself.");
        }
        var (place, turn) = keepPlace ? (Position, Rotation) : default;
        Parent?.children.Remove(this);
        Parent?.Box?.MarkArranged();
        Parent = parent;
        parent?.children.Add(this);
        MarkMoved();
        // A plain object among interface parts covers its parent, so that those below it have something to hang on.
        if (parent?.Box is not null)
            Box ??= new Box(this) { Place = Place.Fill };
        Box?.EnterParent();
        if (keepPlace)
            (Position, Rotation) = (place, turn);
        if (parent?.Stage is { } stage && Stage is null)
            stage.Enter(this);
        else
            Stage?.Reparented(this);
    }

    /// <summary>Ends it and all below it, at once.</summary>
    public void Destroy()
    {
        if (!IsAlive)
            return;
        Stage?.Leave(this);
        Parent?.children.Remove(this);
        Parent?.Box?.MarkArranged();
        End();
    }

    void End()
    {
        IsAlive = false;
        foreach (var child in children)
            child.End();
    }

    public override string ToString() => Parent is null ? Name : $"{Parent}/{Name}";

    internal void MarkMoved()
    {
        MoveCount++;
        if (moved && children.Count == 0)
            return;
        moved = true;
        foreach (var child in children)
            child.MarkMoved();
    }
}
