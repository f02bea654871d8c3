namespace Kelvarn.Engine;

using System.Numerics;
using System.Reflection;

/// <summary>One thing an animated object can be doing, and what makes it do something else.</summary>
public sealed record AnimatorState(string Name, MotionClip Clip)
{
    /// <summary>The state that follows when the clip is over; none stays at its end.</summary>
    public string? Next { get; init; }

    /// <summary>The state that each trigger leads to from here.</summary>
    public IReadOnlyDictionary<string, string> On { get; init; } = new Dictionary<string, string>();

    /// <summary>The state to change to as soon as a flag has a value.</summary>
    public IReadOnlyList<(string Flag, bool Value, string State)> When { get; init; } = [];
}

/// <summary>
/// Plays clips on its object and what is below it. States are played by name, by triggers and by flags; a trigger that no state
/// knows plays the state of that name. Moments of a clip call methods of the object's components by name.
/// </summary>
public sealed class Animator : Component
{
    readonly Dictionary<string, AnimatorState> states = [];
    readonly Dictionary<string, bool> flags = [];
    readonly Dictionary<MotionTrack, SceneObject?> targets = new(ReferenceEqualityComparer.Instance);
    AnimatorState? state;
    float time;

    public Animator(params IEnumerable<AnimatorState> states)
    {
        foreach (var each in states)
            this.states.TryAdd(each.Name, each);
        First = this.states.Values.FirstOrDefault();
    }

    public Animator(IEnumerable<MotionClip> clips)
        : this(clips.Select(clip => new AnimatorState(clip.Name, clip) { Next = clip.Next })) { }

    /// <summary>What it does when it is switched on for the first time; none rests.</summary>
    public AnimatorState? First { get; init; }

    public string? Current => state?.Name;

    public float Speed { get; set; } = 1;

    /// <summary>Seconds into the current clip.</summary>
    public float Time => time;

    /// <summary>Seconds of the current clip at normal speed.</summary>
    public float Length => state?.Clip.Length ?? 0;

    public bool IsPlaying => state is not null && (state.Clip.Loops || time < state.Clip.Length);

    /// <summary>The clips of all its states.</summary>
    public IEnumerable<MotionClip> Clips => states.Values.Select(each => each.Clip);

    /// <summary>Adds a moment to a clip, for this animator only.</summary>
    public void AddEvent(string clip, ClipEvent moment)
    {
        foreach (var (name, each) in states.ToArray())
        {
            if (each.Clip.Name != clip)
                continue;
            var changed = each with { Clip = each.Clip with { Events = [.. each.Clip.Events, moment] } };
            states[name] = changed;
            if (state == each)
                state = changed;
        }
    }

    public bool HasState(string name) => states.ContainsKey(name);

    /// <summary>Whether a trigger or flag of this name changes what it does.</summary>
    public bool Knows(string parameter) => HasState(parameter)
        || states.Values.Any(each => each.On.ContainsKey(parameter) || each.When.Any(change => change.Flag == parameter));

    public void Play(string name)
    {
        if (!states.TryGetValue(name, out var next))
        {
            Log.Warning($"[Animator] \"{Object}\" has no state {name}");
            return;
        }
        (state, time) = (next, 0);
        Pose();
        Tell(-1, 0);
    }

    public void SetTrigger(string name)
    {
        if (state?.On.GetValueOrDefault(name) is { } next)
            Play(next);
        else if (states.ContainsKey(name))
            Play(name);
    }

    public void SetFlag(string name, bool value) => flags[name] = value;

    public bool GetFlag(string name) => flags.GetValueOrDefault(name);

    protected internal override void Activated()
    {
        Game.Current.GetOrCreate<Animators>().Members.Add(this);
        if (state is null && First is not null)
            Play(First.Name);
    }

    protected internal override void Deactivated() => Game.Current.GetOrCreate<Animators>().Members.Remove(this);

    internal void Step(float delta)
    {
        if (state is null)
            return;
        foreach (var (flag, value, next) in state.When)
        {
            if (GetFlag(flag) == value)
            {
                Play(next);
                return;
            }
        }
        var playing = state;
        var length = playing.Clip.Length;
        if (!playing.Clip.Loops && time >= length)
            return;
        var before = time;
        time += delta * Speed;
        var ended = time >= length;
        if (ended && playing.Clip.Loops && length > 0)
        {
            Tell(before, length);
            if (state != playing)
                return;
            time %= length;
            before = -1;
        }
        else if (ended)
        {
            time = length;
        }
        Pose();
        Tell(before, time);
        if (ended && !playing.Clip.Loops && state == playing && playing.Next is { } following)
            Play(following);
    }

    void Pose()
    {
        var tracks = state!.Clip.Tracks;
        for (var i = 0; i < tracks.Count; i++)
        {
            var track = tracks[i];
            if (Find(track) is not { IsAlive: true } target)
                continue;
            var value = track.At(time);
            switch (track.Value)
            {
                case TrackValue.Position:
                    target.LocalPosition = new(value.X, value.Y, value.Z);
                    break;
                case TrackValue.Rotation:
                    target.LocalRotation = Quaternion.Normalize(MotionTrack.ToQuaternion(value));
                    break;
                case TrackValue.Scale:
                    target.LocalScale = new(value.X, value.Y, value.Z);
                    break;
                case TrackValue.Opacity:
                    if (target.Find<IFading>() is { } fading)
                        fading.Opacity = value.X;
                    break;
            }
        }
    }

    SceneObject? Find(MotionTrack track)
    {
        if (targets.TryGetValue(track, out var target) && target is null or { IsAlive: true })
            return target;
        return targets[track] = track.Target.Length == 0 ? Object : Object.FindChild(track.Target);
    }

    /// <summary>Calls the clip's events after the first moment, up to and including the second.</summary>
    void Tell(float after, float upTo)
    {
        var playing = state!;
        var events = playing.Clip.Events;
        for (var i = 0; i < events.Count; i++)
        {
            var moment = events[i];
            if (moment.Time > after && moment.Time <= upTo)
                Call(moment);
            if (state != playing)
                return;
        }
    }

    void Call(ClipEvent moment)
    {
        foreach (var component in Object.Components)
        {
            var method = component.GetType().GetMethod(moment.Method, BindingFlags.Public | BindingFlags.Instance);
            if (method is null)
                continue;
            object?[]? arguments = method.GetParameters().Length == 0 ? null : [moment.Argument];
            Stage.Guard(component, component => method.Invoke(component, arguments));
            return;
        }
        Log.Warning($"[Animator] nobody on \"{Object}\" answers {moment.Method}");
    }
}

/// <summary>Something that can be shown more or less: interface groups.</summary>
public interface IFading
{
    float Opacity { get; set; }
}

sealed class Animators
{
    public Animators()
    {
        var stage = Stage.Current;
        stage.OnEach(Phase.Animators, () =>
        {
            foreach (var animator in Members)
                animator.Step(stage.Time.Delta);
        });
    }

    public StepList<Animator> Members { get; } = new();
}
