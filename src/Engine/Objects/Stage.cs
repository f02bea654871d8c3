namespace Kelvarn.Engine;

/// <summary>The parts of a frame in their order. Engine parts add their steps to them with <see cref="Stage.OnEach"/>.</summary>
public enum Phase
{
    /// <summary>Input, and what other threads have posted.</summary>
    Incoming,
    Updates,
    Routines,
    Animators,
    Tweens,
    LateUpdates,
    LateRoutines,
    Particles,
    Layout,
    Drawing,
}

/// <summary>
/// What a game runs in: it holds every object, gives each its life from creation to destruction, and moves all of them on by one
/// frame at a time. It draws through an interface, so a whole game also runs without a display.
/// </summary>
public sealed partial class Stage
{
    readonly List<Action>[] steps = [.. Enum.GetValues<Phase>().Select(_ => new List<Action>())];
    readonly List<SceneObject> roots = [];
    readonly StepList<Component> starting = new();
    readonly StepList<IUpdated> updated = new();
    readonly StepList<ILateUpdated> lateUpdated = new();
    readonly StepList<IFixedUpdated> fixedUpdated = new();
    double unstepped;

    public Stage(Game game, IWindow window)
    {
        Window = window;
        errands = game.Errands;
        Time = new GameTime(game.Time);
        Scenery = new Scenery(Time);
        game.Set(this);
        game.Set(new Pointers(this));
        game.Set(new Keys(this));
    }

    /// <summary>The stage of the game that this thread drives.</summary>
    public static Stage Current => Game.Current.Get<Stage>();

    public GameTime Time { get; }

    public IWindow Window { get; }

    /// <summary>What the player did since the last frame; read in <see cref="Phase.Incoming"/>.</summary>
    public InputQueue Input { get; } = new();

    /// <summary>What can be seen in the world.</summary>
    public Scenery Scenery { get; }

    /// <summary>What the current frame looks like.</summary>
    public Picture Picture { get; } = new();

    /// <summary>The objects at the top, the scene's own and those that outlive it.</summary>
    public IReadOnlyList<SceneObject> Roots => roots;

    /// <summary>Adds a step that runs in this part of every frame, after those that are there.</summary>
    public void OnEach(Phase phase, Action step) => steps[(int)phase].Add(step);

    /// <summary>Makes a part and puts it below a parent, or at the top of the scene.</summary>
    public T Instantiate<T>(Func<T> template, SceneObject? parent = null) where T : Component
    {
        var part = template();
        Place(part.Object, parent);
        return part;
    }

    /// <summary>Brings an object that was built outside onto the stage; below a parent, it enters together with that.</summary>
    public void Place(SceneObject made, SceneObject? parent = null)
    {
        if (parent is not null)
            made.SetParent(parent);
        else
            Enter(made);
    }

    /// <summary>Moves the whole game on by one frame.</summary>
    public void Frame()
    {
        Time.Advance();
        Window.Read(Input);
        TakePosted();
        Run(Phase.Incoming);
        Input.Clear();
        ChangeScene();
        StartNew();
        unstepped += Time.Delta;
        while (unstepped >= GameTime.FixedStep)
        {
            unstepped -= GameTime.FixedStep;
            foreach (var each in fixedUpdated)
                Guard(each, static each => each.FixedUpdate());
        }
        Time.StepFraction = (float)unstepped / GameTime.FixedStep;
        foreach (var each in updated)
            Guard(each, static each => each.Update());
        Run(Phase.Updates);
        Run(Phase.Routines);
        Run(Phase.Animators);
        Run(Phase.Tweens);
        foreach (var each in lateUpdated)
            Guard(each, static each => each.LateUpdate());
        Run(Phase.LateUpdates);
        Run(Phase.LateRoutines);
        Run(Phase.Particles);
        // What was made in this frame must not be drawn before it was started.
        StartNew();
        Run(Phase.Layout);
        Picture.Clear();
        Run(Phase.Drawing);
        Scenery.Collect(Picture);
        Window.Show(Picture);
    }

    public void Pause() => Tell(static component => component.ApplicationPaused());

    public void Resume() => Tell(static component => component.ApplicationResumed());

    public void Quit() => Tell(static component => component.ApplicationQuitting());

    void Run(Phase phase)
    {
        var all = steps[(int)phase];
        // A step may bring the first part of a kind that has steps of its own.
        for (var i = 0; i < all.Count; i++)
        {
            try
            {
                all[i]();
            }
            catch (Exception error)
            {
                Log.Error($"[Stage] a step of {phase} failed", error);
            }
        }
    }

    void StartNew()
    {
        foreach (var component in starting)
        {
            starting.Remove(component);
            if ((component.Stages & Stages.Started) != 0)
                continue;
            component.Stages |= Stages.Started;
            Guard(component, static component => component.Started());
            if (component.IsRunning)
                Step(component);
        }
    }

    void Tell(Action<Component> message)
    {
        foreach (var root in roots.ToArray())
        {
            foreach (var component in root.FindAll<Component>(inactiveToo: true))
                Guard(component, message);
        }
    }

    /// <summary>A failure ends this callback only, and names the object that it happened on.</summary>
    internal static void Guard<T>(T target, Action<T> callback) where T : class
    {
        try
        {
            callback(target);
        }
        catch (Exception error)
        {
            Log.Error($"[{target.GetType().Name}] failed on \"{(target as Component)?.Object}\"", error);
        }
    }
}
