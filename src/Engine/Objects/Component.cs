namespace Kelvarn.Engine;

/// <summary>
/// A part of a scene object that makes it do something. A component made with <c>new</c> brings an object of its own, so a tree
/// of parts is written as it looks: <c>Children = [title = new Label { ... }, list = new Rows { ... }]</c>.
/// To be stepped, a component also implements <see cref="IUpdated"/>, <see cref="ILateUpdated"/> or <see cref="IFixedUpdated"/>.
/// </summary>
public abstract class Component : IMortal
{
    bool enabled = true;

    internal SceneObject? Carrier { get; set; }

    internal Stages Stages { get; set; }

    /// <summary>The object that carries it.</summary>
    public SceneObject Object
    {
        get
        {
            if (Carrier is null)
                new SceneObject().Carry(this);
            return Carrier!;
        }
    }

    public bool IsAlive => (Stages & Stages.Destroyed) == 0 && (Carrier?.IsAlive ?? true);

    public string Name
    {
        get => Object.Name;
        set => Object.Name = value;
    }

    /// <summary>The object's switch; <see cref="Enabled"/> is this component's own.</summary>
    public bool Active
    {
        get => Object.Active;
        set => Object.Active = value;
    }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (enabled == value)
                return;
            enabled = value;
            Carrier?.Stage?.RefreshActivity(this);
            Carrier?.Box?.MarkArranged();
        }
    }

    /// <summary>Created, and both it and its object are switched on.</summary>
    public bool IsRunning => (Stages & Stages.Active) != 0;

    /// <summary>The parts inside this one, in drawing order. Setting it adds to those that are there.</summary>
    public IReadOnlyList<Component> Children
    {
        init => AddChildren(value);
    }

    /// <summary>Where parts given as <see cref="Children"/> go: a frame with a header puts them below it.</summary>
    protected virtual SceneObject Inside => Object;

    public void AddChildren(params IReadOnlyList<Component> parts)
    {
        foreach (var part in parts)
            part.Object.SetParent(Inside);
    }

    /// <summary>Starts a routine that ends with this component; its first step is taken at once.</summary>
    public ComponentRoutine StartRoutine(IEnumerator<Wait> routine) =>
        Game.Current.GetOrCreate<ComponentRoutines>().Start(this, routine);

    /// <summary>
    /// Does something every so many seconds, for the first time after the first of them, until this component ends. It rests while the
    /// object is switched off.
    /// </summary>
    public ComponentRoutine Every(float seconds, Action step)
    {
        return Game.Current.GetOrCreate<ComponentRoutines>().Start(this, Repeat(), rests: true);

        IEnumerator<Wait> Repeat()
        {
            while (true)
            {
                yield return Wait.For(seconds);
                step();
            }
        }
    }

    /// <summary>Takes only this component away; its object stays.</summary>
    public void Remove()
    {
        if (!IsAlive)
            return;
        Carrier?.Stage?.Leave(this);
        Carrier?.Drop(this);
        Stages |= Stages.Destroyed;
    }

    /// <summary>Inside instantiation: all parts exist, nobody else has seen the object yet.</summary>
    protected internal virtual void Created() { }

    /// <summary>Once, before the first frame in which it is active; whoever made it has set its data by then.</summary>
    protected internal virtual void Started() { }

    protected internal virtual void Activated() { }

    protected internal virtual void Deactivated() { }

    /// <summary>The size of its interface box is another than at the last call.</summary>
    protected internal virtual void SizeChanged() { }

    protected internal virtual void ParentChanged() { }

    protected internal virtual void Destroyed() { }

    /// <summary>The application was minimised or the machine fell asleep; lost focus does not count.</summary>
    protected internal virtual void ApplicationPaused() { }

    protected internal virtual void ApplicationResumed() { }

    protected internal virtual void ApplicationQuitting() { }
}

/// <summary>How far a component has come in its life.</summary>
[Flags]
enum Stages : byte
{
    None = 0,
    Created = 1,
    Active = 2,
    Started = 4,
    Stepped = 8,
    Destroyed = 16,
}

/// <summary>Stepped once a frame.</summary>
public interface IUpdated
{
    void Update();
}

/// <summary>Stepped once a frame, after all updates, routines, animators and tweens.</summary>
public interface ILateUpdated
{
    void LateUpdate();
}

/// <summary>Stepped every 0.02 seconds of game time.</summary>
public interface IFixedUpdated
{
    void FixedUpdate();
}

/// <summary>A component that exists once in its scene and is reached as <c>Instance</c> from everywhere in the game.</summary>
public abstract class SystemComponent<T> : Component where T : SystemComponent<T>
{
    public static T Instance => Game.Current.Get<T>();

    /// <summary>The system when the current scene has one.</summary>
    public static T? Existing => Game.Current.Find<T>();

    protected internal override void Created() => Game.Current.Set((T)this);

    protected internal override void Destroyed() => Game.Current.Remove((T)this);
}
