namespace XKCore;

using Kelvarn;

/// <summary>
/// The name of a player's property, such as troops/7. All names with the same root are equal, as one element reads them.
/// </summary>
public readonly struct PlayerDataPropertyKey : IEquatable<PlayerDataPropertyKey>
{
    public PlayerDataPropertyKey(string value)
    {
        Value = value;
        var end = value.IndexOf('/');
        (RootKey, SubKey) = end < 0 ? (value, "") : (value[..end], value[(end + 1)..]);
    }

    public string Value { get; }

    public string RootKey { get; }

    /// <summary>What follows the first stroke.</summary>
    public string SubKey { get; }

    public static implicit operator string(PlayerDataPropertyKey key) => key.Value;

    public static bool operator ==(PlayerDataPropertyKey key, PlayerDataPropertyKey other) => key.Equals(other);

    public static bool operator !=(PlayerDataPropertyKey key, PlayerDataPropertyKey other) => !key.Equals(other);

    public bool Equals(PlayerDataPropertyKey other) => RootKey == other.RootKey;

    public override bool Equals(object? obj) => obj is PlayerDataPropertyKey other && Equals(other);

    public override int GetHashCode() => RootKey.GetHashCode(StringComparison.Ordinal);
}

/// <summary>Reads one subject of what the service knows about the player.</summary>
public abstract class PlayerSystemElement
{
    /// <summary>What of this subject takes time.</summary>
    protected List<Tickable> Tickables { get; } = [];

    public Event<PlayerSystemElement> UpdateEvent { get; } = new();

    /// <param name="propertyRawData">As it was decoded: a number, flag, text, list or dictionary.</param>
    public abstract void UpdateData(PlayerDataPropertyKey propertyKey, object? propertyRawData);

    public void UpdateAll(PlayerDataPropertyKey propertyKey, object? propertyRawData)
    {
        UpdateData(propertyKey, propertyRawData);
        UpdateEvent.Raise(this);
    }

    public Tickable[] GetTickableStates() => [.. Tickables];
}

/// <summary>A subject that is a single value.</summary>
public abstract class SingleValueElement<T> : PlayerSystemElement
{
    public T? Value { get; set; }

    public static implicit operator T?(SingleValueElement<T> element) => element.Value;
}
