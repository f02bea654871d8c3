namespace Miravoll.Utility.Gamehost;

using Kelvarn.Engine;

/// <summary>Finds the parts of a model, and adds them to one whose maker left them out.</summary>
public static class ComponentUtility
{
    /// <summary>Whether a trigger or flag of this name means anything to it.</summary>
    public static bool CheckAnimatorParameter(Animator animator, string parameter) => animator.Knows(parameter);

    /// <summary>All on the nearest parent that has any, looking no further up than to the first boundary.</summary>
    public static IReadOnlyList<TResult> GetComponentsInParentUntilBoundary<TResult, TBoundary>(SceneObject from)
        where TResult : class where TBoundary : class
    {
        for (var each = from.Parent; each is not null; each = each.Parent)
        {
            TResult[] found = [.. each.Components.OfType<TResult>()];
            if (found.Length > 0 || each.Find<TBoundary>() is not null)
                return found;
        }
        return [];
    }

    public static TResult? GetComponentInParentUntilBoundary<TResult, TBoundary>(SceneObject from)
        where TResult : class where TBoundary : class =>
        GetComponentsInParentUntilBoundary<TResult, TBoundary>(from).FirstOrDefault();

    /// <summary>That of the first child right below that has one, else its own; an object with children gets one.</summary>
    public static T? GetOrAddComponentInImmediateChild<T>(SceneObject parent) where T : Component, new() =>
        parent.Children.Select(child => child.Find<T>()).FirstOrDefault(found => found is not null)
        ?? parent.Find<T>()
        ?? (parent.Children.Count > 0 ? parent.Add(new T()) : null);

    /// <summary>All on it and below; if there are none, every object with a fitting name gets one.</summary>
    public static IReadOnlyList<T> GetOrAddComponentsInChildren<T>(SceneObject top, Func<string, bool>? componentIdentifier)
        where T : Component, new()
    {
        var found = top.FindAll<T>();
        return found.Count > 0 || componentIdentifier is null ? found
            : [.. Named(top, componentIdentifier).ToArray().Select(each => each.Add(new T()))];
    }

    /// <summary>The first on it or below; if there is none, the first object with a fitting name gets one.</summary>
    public static T? TryAddComponentInChildren<T>(SceneObject top, Func<string, bool>? componentIdentifier)
        where T : Component, new() =>
        top.FindBelow<T>()
        ?? (componentIdentifier is null ? null : Named(top, componentIdentifier).FirstOrDefault()?.Add(new T()));

    static IEnumerable<SceneObject> Named(SceneObject top, Func<string, bool> fits)
    {
        if (!top.Active)
            return [];
        var below = top.Children.SelectMany(child => Named(child, fits));
        return fits(top.Name) ? below.Prepend(top) : below;
    }
}
