namespace Kelvarn.Engine;

using System.Text;
using Sonnvik;

/// <summary>
/// Routines in fixed slots, stepped in slot order once a frame, after a wait in real seconds, or late in the frame. A change of
/// the kind of waiting is noticed at the next visit of the pass that served the old kind, and that visit does not step: callers
/// rely on this rhythm.
/// </summary>
public sealed class RoutineTable(SceneObject everlasting, GameTime time, int size, string overflowText)
{
    readonly Slot[] slots = new Slot[size];
    readonly Random qualifiers = new();

    /// <summary>The highest slot in use; -1 when none is.</summary>
    int last = -1;

    public int Size => size;

    /// <summary>How many slots a pass visits, not how many routines there are.</summary>
    public int VisitedCount => last + 1;

    public SRId Start(IEnumerator<Wait> routine) => Start(everlasting, routine);

    public SRId Start(SceneObject? owner, IEnumerator<Wait> routine)
    {
        for (var i = 0; i < slots.Length; i++)
        {
            ref var slot = ref slots[i];
            if (slot.Routine is not null)
                continue;
            slot = new Slot { Id = new SRId(i, qualifiers.Next(1, int.MaxValue)), Owner = owner, Routine = routine };
            last = Math.Max(last, i);
            return slot.Id;
        }
        Log.Error(overflowText + size);
        return default;
    }

    public bool IsActive(SRId id) => Holds(id) && slots[id.index].Routine is not null;

    public bool IsPaused(SRId id) => Holds(id) && slots[id.index].IsPaused;

    public void SetPaused(SRId id, bool paused)
    {
        if (Holds(id))
            slots[id.index].IsPaused = paused;
    }

    public void SetPaused(SceneObject? owner, bool paused)
    {
        for (var i = 0; i <= last; i++)
        {
            if (owner is null || slots[i].Owner == owner)
                slots[i].IsPaused = paused;
        }
    }

    public void Stop(SRId id)
    {
        if (Holds(id))
            Release(id.index);
    }

    /// <summary>Ends the routines of one owner, or all.</summary>
    public void StopAll(SceneObject? owner = null)
    {
        for (var i = 0; i <= last; i++)
        {
            if (owner is null || slots[i].Owner == owner)
                Release(i);
        }
    }

    /// <summary>The pass in the middle of the frame: those that wait for a frame, and those that wait for a time.</summary>
    public void Update() => Pass(isLate: false);

    public void LateUpdate() => Pass(isLate: true);

    void Pass(bool isLate)
    {
        for (var i = 0; i <= last; i++)
        {
            ref var slot = ref slots[i];
            if (slot.Routine is null)
                continue;
            var isFresh = slot.Kind == WaitKind.None;
            if (isFresh)
                slot.Kind = slot.Wanted;
            if (slot.Kind == WaitKind.LateInFrame != isLate || !MayStep(i, isFresh))
                continue;
            if (slot.Kind == WaitKind.Seconds)
            {
                slot.Waited += time.RealDelta;
                if (slot.Waited < slot.Routine.Current.Time)
                    continue;
                slot.Waited = 0;
            }
            Step(i);
        }
    }

    /// <summary>Ends what lost its owner, passes over what is paused, and takes note of a new kind of waiting.</summary>
    bool MayStep(int index, bool isFresh)
    {
        ref var slot = ref slots[index];
        if (slot.Owner is not { IsAlive: true })
        {
            Release(index);
            return false;
        }
        if (slot.IsPaused)
            return false;
        if (isFresh || slot.Wanted == slot.Kind)
            return true;
        slot.Waited = 0;
        slot.Kind = slot.Wanted;
        return false;
    }

    void Step(int index)
    {
        var (id, routine) = (slots[index].Id, slots[index].Routine!);
        bool goesOn;
        try
        {
            goesOn = routine.MoveNext();
        }
        catch (Exception error)
        {
            Log.Error($"[SonnRoutine] a routine of \"{slots[index].Owner}\" failed", error);
            goesOn = false;
        }
        // The step may have stopped itself and started another routine in the same slot.
        if (!goesOn && slots[index].Id == id)
            Release(index);
    }

    bool Holds(SRId id) => (uint)id.index < (uint)slots.Length && slots[id.index].Id == id;

    void Release(int index)
    {
        slots[index] = new Slot { Id = slots[index].Id };
        if (index != last)
            return;
        while (last >= 0 && slots[last].Routine is null)
            last--;
    }

    public override string ToString() => Describe(this, size);

    /// <param name="table">None while there is no table yet.</param>
    /// <param name="size">How many routines there can be.</param>
    internal static string Describe(RoutineTable? table, int size)
    {
        var text = new StringBuilder();
        text.AppendLine("General : ").AppendLine($"isInit : {table is not null}").AppendLine($"Max Routine Count : {size}")
            .AppendLine($"Active Routine Count : {table?.VisitedCount ?? 0}");
        (string Name, WaitKind Kind)[] kinds =
            [("Update", WaitKind.Frame), ("TimedUpdate", WaitKind.Seconds), ("LateUpdate", WaitKind.LateInFrame)];
        text.AppendLine($"Paused Routine Count : {kinds.Sum(kind => table?.Count(kind.Kind, pausedOnly: true) ?? 0)}").AppendLine();
        foreach (var (name, kind) in kinds)
        {
            text.AppendLine($"{name} : ").AppendLine($"Active Routine Count : {table?.Count(kind, pausedOnly: false) ?? 0}")
                .AppendLine($"Paused Routine Count : {table?.Count(kind, pausedOnly: true) ?? 0}").AppendLine();
        }
        return text.ToString();
    }

    int Count(WaitKind kind, bool pausedOnly)
    {
        var count = 0;
        for (var i = 0; i <= last; i++)
        {
            if (slots[i].Kind == kind && (slots[i].IsPaused || !pausedOnly))
                count++;
        }
        return count;
    }

    struct Slot
    {
        public SRId Id;
        public SceneObject? Owner;
        public IEnumerator<Wait>? Routine;

        /// <summary>The kind of pass that serves it now; none until a pass has looked at it.</summary>
        public WaitKind Kind;
        public float Waited;
        public bool IsPaused;

        public readonly WaitKind Wanted => Routine!.Current.Kind is var kind and not WaitKind.None ? kind : WaitKind.Frame;
    }
}
