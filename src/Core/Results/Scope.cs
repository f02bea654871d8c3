namespace Miravoll.Utility;

/// <summary>Something to be done once at the end of a using block, unless it is called off before.</summary>
public sealed class Scope(Action? dispose) : IDisposable
{
    Action? dispose = dispose;

    public static Scope Empty { get; } = new(null);

    public static Scope Create(Action dispose) => new(dispose);

    public static Scope Create(IDisposable? disposable) => disposable is null ? Empty : new Scope(disposable.Dispose);

    public void Dispose() => Interlocked.Exchange(ref dispose, null)?.Invoke();

    public void Cancel() => dispose = null;
}
