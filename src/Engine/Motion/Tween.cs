namespace Kelvarn.Engine;

using System.Numerics;

/// <summary>
/// One movement of a value over a time. It ends with its owner; cancelled, it stays where it is and completes nothing; at its end
/// the value is exactly the one asked for.
/// </summary>
public sealed class Tween
{
    readonly object owner;
    readonly float duration;
    readonly Action<float> apply;
    float waited;
    int rounds = 1;

    internal Tween(object owner, float duration, Action<float> apply) =>
        (this.owner, this.duration, this.apply) = (owner, duration, apply);

    /// <summary>Names the movement, so that it can be cancelled or replaced without holding it.</summary>
    public int Id { get; init; }

    public Ease Ease { get; set; } = Eases.Out;

    /// <summary>Seconds before it begins.</summary>
    public float Delay { get; set; }

    /// <summary>Goes on while game time stands still.</summary>
    public bool InRealTime { get; set; } = true;

    /// <summary>Called once, at the end; never when cancelled.</summary>
    public Action? Completed { get; set; }

    public bool IsRunning { get; private set; } = true;

    /// <summary>Goes back and forth, or starts over, so many times; 0 is without end.</summary>
    public Tween Repeat(int times, bool backAndForth = false)
    {
        (rounds, GoesBack) = (times, backAndForth);
        return this;
    }

    bool GoesBack { get; set; }

    internal object Owner => owner;

    public void Cancel() => IsRunning = false;

    internal void Step(GameTime time)
    {
        if (owner is IMortal { IsAlive: false })
        {
            IsRunning = false;
            return;
        }
        waited += InRealTime ? Math.Min(time.RealDelta, 0.1f) : time.Delta;
        var gone = waited - Delay;
        if (gone < 0)
            return;
        var round = duration > 0 ? (int)(gone / duration) : rounds;
        var isOver = rounds > 0 && round >= rounds;
        var share = isOver ? 1 : duration > 0 ? gone / duration - round : 1;
        if (GoesBack && (isOver ? (rounds - 1) % 2 : round % 2) == 1)
            share = 1 - share;
        apply(share is 0 or 1 ? share : Ease(share));
        if (!isOver || !IsRunning)
            return;
        IsRunning = false;
        Completed?.Invoke();
    }
}

/// <summary>All movements of a game. <c>Tweens.Move(...)</c> and its kin start one on the current game.</summary>
public sealed class Tweens
{
    readonly List<Tween> running = [];
    readonly GameTime time;

    public Tweens()
    {
        time = Stage.Current.Time;
        Stage.Current.OnEach(Phase.Tweens, Step);
    }

    static Tweens Own => Game.Current.GetOrCreate<Tweens>();

    /// <summary>Calls <paramref name="apply"/> with the way done, from 0 to 1, until the duration is over.</summary>
    public static Tween Run(object owner, float duration, Action<float> apply, int id = 0)
    {
        var tween = new Tween(owner, duration, apply) { Id = id };
        Own.running.Add(tween);
        return tween;
    }

    public static Tween Value(object owner, float from, float to, float duration, Action<float> apply, int id = 0) =>
        Run(owner, duration, share => apply(share == 1 ? to : from + (to - from) * share), id);

    public static Tween Move(SceneObject moved, Vector3 to, float duration, int id = 0)
    {
        var from = moved.LocalPosition;
        return Run(moved, duration, share => moved.LocalPosition = share == 1 ? to : Vector3.Lerp(from, to, share), id);
    }

    public static Tween Scale(SceneObject scaled, Vector3 to, float duration, int id = 0)
    {
        var from = scaled.LocalScale;
        return Run(scaled, duration, share => scaled.LocalScale = share == 1 ? to : Vector3.Lerp(from, to, share), id);
    }

    public static Tween Turn(SceneObject turned, Quaternion to, float duration, int id = 0)
    {
        var from = turned.LocalRotation;
        return Run(turned, duration, share => turned.LocalRotation = share == 1 ? to : Quaternion.Slerp(from, to, share), id);
    }

    /// <summary>Something after a while: a tween that moves nothing.</summary>
    public static Tween After(object owner, float seconds, Action action)
    {
        var tween = Run(owner, seconds, static _ => { });
        tween.Completed = action;
        return tween;
    }

    /// <summary>Cancels an owner's movements, or only the one with this id.</summary>
    public static void Cancel(object owner, int id = 0)
    {
        foreach (var tween in Own.running)
        {
            if (ReferenceEquals(tween.Owner, owner) && (id == 0 || tween.Id == id))
                tween.Cancel();
        }
    }

    public static bool IsMoving(object owner, int id = 0) =>
        Own.running.Exists(tween => tween.IsRunning && ReferenceEquals(tween.Owner, owner) && (id == 0 || tween.Id == id));

    void Step()
    {
        // Those started by a step begin in the next frame.
        var count = running.Count;
        for (var i = 0; i < count; i++)
        {
            var tween = running[i];
            if (!tween.IsRunning)
                continue;
            try
            {
                tween.Step(time);
            }
            catch (Exception error)
            {
                Log.Error($"[Tween] failed for {tween.Owner}", error);
                tween.Cancel();
            }
        }
        running.RemoveAll(static tween => !tween.IsRunning);
    }
}
