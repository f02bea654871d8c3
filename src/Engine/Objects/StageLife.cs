/*
 * Walks object trees and moves each component through its life by setting and clearing flags in
 * Component.Stages around the callbacks. Entering takes two walks, first creation and then
 * activation, so the components of a tree get Created before the first of them gets Activated. A
 * newly active component waits in the starting list until StartNew in Stage.Frame has called
 * Started, and only then joins the update lists. Leaving runs the other way: children before
 * parents, and Deactivated before Destroyed. Callbacks may change the tree while it is walked, so
 * flags are set before each call and the loops read the lists anew.
 */
namespace Kelvarn.Engine;

/// <summary>How objects enter the stage, are switched on and off, and leave.</summary>
public sealed partial class Stage
{
    /// <summary>
    /// The last number given out; the first object gets 1, because an Id of 0 means that there is
    /// none yet.
    /// </summary>
    int objectCount;

    internal void Enter(SceneObject top)
    {
        if (top.Parent is null)
            roots.Add(top);
        Create(top);
        RefreshActivity(top);
    }

    /// <summary>A component that was put on an object already standing here.</summary>
    internal void Enter(Component component)
    {
        Create(component);
        RefreshActivity(component);
    }

    internal int IndexOf(SceneObject top) => roots.IndexOf(top);

    internal void Leave(SceneObject top)
    {
        if (top.Parent is null)
            roots.Remove(top);
        End(top);
    }

    internal void Leave(Component component)
    {
        Deactivate(component);
        // One that was never created gets no Destroyed call, yet is marked below, so that Create
        // passes it over from then on.
        if ((component.Stages & Stages.Created) != 0)
        {
            // It may end its own object once more.
            component.Stages &= ~Stages.Created;
            Guard(component, static component => component.Destroyed());
        }
        component.Stages |= Stages.Destroyed;
    }

    internal void Reparented(SceneObject moved)
    {
        if (moved.Parent is null)
        {
            // It may stand at the top already, and a second entry would outlive the single Remove
            // in Leave.
            if (!roots.Contains(moved))
                roots.Add(moved);
        }
        else
        {
            roots.Remove(moved);
        }
        for (var i = 0; i < moved.Components.Count; i++)
            Guard(moved.Components[i], static component => component.ParentChanged());
        RefreshActivity(moved);
    }

    /// <summary>Switches the components below on or off as their objects now stand.</summary>
    internal void RefreshActivity(SceneObject top) => Refresh(top, top.IsActive);

    internal void RefreshActivity(Component component) => Refresh(component, component.Object.IsActive);

    void Create(SceneObject made)
    {
        made.Stage = this;
        if (made.Id == 0)
            made.Id = ++objectCount;
        SceneObject child;
        // A Created callback may destroy the object, which ends both loops here.
        for (var i = 0; i < made.Components.Count && made.IsAlive; i++)
            Create(made.Components[i]);
        // With children A, B, C, if A takes itself away at 0, B now stands there and 0 is visited
        // again; if nothing changed, the walk goes on to 1.
        for (var i = 0; i < made.Children.Count && made.IsAlive; i = Next(made, i, child))
        {
            child = made.Children[i];
            // A child that a callback placed during this walk has its stage already.
            if (child.Stage is null)
                Create(child);
        }
    }

    /// <summary>The place of the child after this one, which may have taken itself or others away.</summary>
    static int Next(SceneObject parent, int place, SceneObject visited) =>
        place < parent.Children.Count && parent.Children[place] != visited ? place : place + 1;

    static void Create(Component component)
    {
        if ((component.Stages & (Stages.Created | Stages.Destroyed)) != 0)
            return;
        component.Stages |= Stages.Created;
        Guard(component, static component => component.Created());
    }

    void Refresh(SceneObject each, bool active)
    {
        for (var i = 0; i < each.Components.Count; i++)
            Refresh(each.Components[i], active);
        SceneObject child;
        for (var i = 0; i < each.Children.Count; i = Next(each, i, child))
        {
            child = each.Children[i];
            // The state is handed down, so an inactive object switches off everything below it,
            // whatever the children's own setting.
            Refresh(child, active && child.Active);
        }
    }

    void Refresh(Component component, bool objectActive)
    {
        if ((component.Stages & Stages.Created) == 0)
            return;
        var active = objectActive && component.Enabled && component.IsAlive;
        // Whoever was told before this one may have switched them all again.
        if (active == component.IsRunning || component.Object.IsActive != objectActive)
            return;
        if (!active)
        {
            Deactivate(component);
            return;
        }
        component.Stages |= Stages.Active;
        Guard(component, static component => component.Activated());
        // Activated may have switched it off again; it must not be queued then.
        if (!component.IsRunning)
            return;
        // Started comes once in a life, so a component that is switched on again goes straight
        // back to its steps, behind those already there.
        if ((component.Stages & Stages.Started) != 0)
            Step(component);
        else
            starting.Add(component);
    }

    void Deactivate(Component component)
    {
        if (!component.IsRunning)
            return;
        component.Stages &= ~Stages.Active;
        // If it was switched off before its start, it is queued anew at the next activation.
        starting.Remove(component);
        Rest(component);
        Guard(component, static component => component.Deactivated());
    }

    void End(SceneObject each)
    {
        // Callbacks may remove several children at once: if only 2 are left after the visit at 4,
        // the next place is 1.
        for (var i = each.Children.Count - 1; i >= 0; i = Math.Min(i, each.Children.Count) - 1)
            End(each.Children[i]);
        // A copy, as the callbacks may change the list.
        foreach (var component in each.Components.ToArray())
            Leave(component);
        each.Stage = null;
    }

    void Step(Component component)
    {
        // A component that switches itself off and on in Started is stepped by Refresh already
        // when StartNew asks again.
        if ((component.Stages & Stages.Stepped) != 0)
            return;
        component.Stages |= Stages.Stepped;
        if (component is IUpdated update)
            updated.Add(update);
        if (component is ILateUpdated late)
            lateUpdated.Add(late);
        if (component is IFixedUpdated fixedStep)
            fixedUpdated.Add(fixedStep);
    }

    void Rest(Component component)
    {
        if ((component.Stages & Stages.Stepped) == 0)
            return;
        component.Stages &= ~Stages.Stepped;
        if (component is IUpdated update)
            updated.Remove(update);
        if (component is ILateUpdated late)
            lateUpdated.Remove(late);
        if (component is IFixedUpdated fixedStep)
            fixedUpdated.Remove(fixedStep);
    }
}
