namespace Kelvarn;

/// <summary>Something that can end while others still hold it.</summary>
public interface IMortal
{
    /// <summary>False from the moment it was destroyed.</summary>
    bool IsAlive { get; }
}

/// <summary>
/// A notification between objects. Handlers are called in the order of their subscription; those of a dead owner are dropped.
/// Subscribing or unsubscribing inside a handler is allowed: a new handler hears the next event,
/// a removed one hears nothing more.
/// </summary>
public sealed class Event<T>
{
    readonly List<Subscription?> subscriptions = [];
    int raising;
    int enough;
    bool hasGaps;

    public void Subscribe(object owner, Action<T> handler)
    {
        // What is hardly ever raised would hold on to all who are gone, each with the scene that he was in.
        if (subscriptions.Count > enough && raising == 0)
        {
            subscriptions.RemoveAll(static subscription => subscription is null or { Owner: IMortal { IsAlive: false } });
            enough = subscriptions.Count * 5 / 4;
        }
        subscriptions.Add(new Subscription(owner, handler));
    }

    public void Unsubscribe(object owner, Action<T> handler) => Remove(owner, handler);

    public void Unsubscribe(object owner) => Remove(owner, null);

    public void Raise(T value)
    {
        var count = subscriptions.Count;
        raising++;
        for (var i = 0; i < count; i++)
        {
            if (subscriptions[i] is not { } subscription)
                continue;
            if (subscription.Owner is IMortal { IsAlive: false })
            {
                subscriptions[i] = null;
                hasGaps = true;
                continue;
            }
            try
            {
                subscription.Handler(value);
            }
            catch (Exception error)
            {
                Log.Error($"[{subscription.Owner.GetType().Name}] a handler of {typeof(T).Name} failed", error);
            }
        }
        raising--;
        CloseGaps();
    }

    void Remove(object owner, Action<T>? handler)
    {
        for (var i = 0; i < subscriptions.Count; i++)
        {
            if (subscriptions[i] is { } found
                && ReferenceEquals(found.Owner, owner)
                && (handler is null || found.Handler == handler))
            {
                subscriptions[i] = null;
                hasGaps = true;
            }
        }
        CloseGaps();
    }

    void CloseGaps()
    {
        if (raising > 0 || !hasGaps)
            return;
        subscriptions.RemoveAll(subscription => subscription is null);
        hasGaps = false;
    }

    sealed record Subscription(object Owner, Action<T> Handler);
}
