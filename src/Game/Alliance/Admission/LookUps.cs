namespace Kelvarn.Alliance;

/// <summary>
/// What the rows of a list show that has to be asked for first. Each thing is asked for when its row comes into sight, once.
/// </summary>
/// <param name="ask">Gets the key, and what to call when the answer has come.</param>
/// <param name="arrived">The rows can be filled anew.</param>
sealed class LookUps<TKey, TValue>(Action<TKey, Action<TValue?>> ask, Action arrived) where TKey : notnull where TValue : class
{
    readonly Dictionary<TKey, TValue?> known = [];

    /// <summary>None as long as it isn't known.</summary>
    public TValue? Find(TKey key)
    {
        if (known.TryGetValue(key, out var value))
            return value;
        known.Add(key, null);
        ask(key, found =>
        {
            known[key] = found;
            if (found is not null)
                arrived();
        });
        return null;
    }
}
