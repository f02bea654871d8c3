namespace Kelvarn.Alliance;

using Kelvarn.Engine;

/// <summary>
/// What the rows of a list show that has to be asked for first. Each thing is asked for when its row comes into sight, until it is
/// known.
/// </summary>
/// <param name="page">Nobody is told once it is gone.</param>
/// <param name="ask">Gets the key, and what to call when the answer has come.</param>
/// <param name="arrived">The rows can be filled anew.</param>
sealed class LookUps<TKey, TValue>(Component page, Action<TKey, Action<TValue?>> ask, Action arrived) where TKey : notnull where TValue : class
{
    /// <summary>Seconds until what failed is asked for once more.</summary>
    const float Rest = 3;

    readonly Dictionary<TKey, TValue?> known = [];

    /// <summary>None as long as it isn't known.</summary>
    public TValue? Find(TKey key)
    {
        if (known.TryGetValue(key, out var value))
            return value;
        known.Add(key, null);
        ask(key, found =>
        {
            if (!page.IsAlive)
                return;
            known[key] = found;
            if (found is not null)
                arrived();
            else
                Tweens.After(page, Rest, () => AskAgain(key));
        });
        return null;
    }

    void AskAgain(TKey key)
    {
        known.Remove(key);
        arrived();
    }
}
