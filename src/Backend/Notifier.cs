namespace Quorvel.Utils;

/// <summary>
/// Whoever others listen to. Its listeners are told in the order in which they registered; one that registers during a
/// notification hears the next, one that unregisters hears nothing more.
/// </summary>
public class Notifier<T> where T : class
{
    public delegate void NotifyDel(T listener);

    /// <summary>Replaced by every change, never changed itself: who walks over it sees what it was at the start.</summary>
    protected T[] Delegates { get; private set; } = [];

    /// <summary>Adds a listener at the end, or moves it there.</summary>
    public void Register(T listener) => Delegates = [.. Others(listener), listener];

    /// <summary>Adds a listener at the front, or moves it there.</summary>
    public void RegisterHead(T listener) => Delegates = [listener, .. Others(listener)];

    public void Unregister(T listener) => Delegates = [.. Others(listener)];

    public void ClearListeners() => Delegates = [];

    /// <summary>A listener that fails ends it, and the caller gets the failure.</summary>
    public void Notify(NotifyDel del)
    {
        var told = Delegates;
        foreach (var listener in told)
        {
            if (ReferenceEquals(told, Delegates) || IsRegistered(listener))
                del(listener);
        }
    }

    bool IsRegistered(T listener) => Delegates.Any(each => ReferenceEquals(each, listener));

    IEnumerable<T> Others(T listener) => Delegates.Where(each => !ReferenceEquals(each, listener));
}

/// <summary>Whoever has two kinds of listeners, each with a list of its own.</summary>
public class Notifier<T1, T2> where T1 : class where T2 : class
{
    readonly Notifier<T1> first = new();
    readonly Notifier<T2> second = new();

    public void Register(T1 listener) => first.Register(listener);

    public void Register(T2 listener) => second.Register(listener);

    public void RegisterHead(T1 listener) => first.RegisterHead(listener);

    public void RegisterHead(T2 listener) => second.RegisterHead(listener);

    public void Unregister(T1 listener) => first.Unregister(listener);

    public void Unregister(T2 listener) => second.Unregister(listener);

    public void NotifyT1(Notifier<T1>.NotifyDel del) => first.Notify(del);

    public void NotifyT2(Notifier<T2>.NotifyDel del) => second.Notify(del);

    public void ClearListeners()
    {
        first.ClearListeners();
        second.ClearListeners();
    }
}
