namespace Quorvel;

public sealed record ChatPlayer(string Name, long Key)
{
    /// <summary>Wherever a player's key is asked for, the player himself will do.</summary>
    public static implicit operator long(ChatPlayer player) => player.Key;
}

/// <summary>A chat line as the client keeps it, ordered by time.</summary>
public sealed class ChatMsg : IComparable<ChatMsg>
{
    public required ChatPlayer Player { get; init; }

    /// <summary>The player wrote it.</summary>
    public bool IsEcho { get; init; }

    /// <summary>To whom the player wrote a private line that is shown before the service has it.</summary>
    public string? EchoName { get; init; }

    public ulong EchoKey { get; init; }

    public string? Text { get; init; }

    public byte[]? Data { get; init; }

    public ulong Time { get; init; }

    public ulong Expires { get; init; }

    public int CompareTo(ChatMsg? other) => other is null ? 1 : Time.CompareTo(other.Time);
}
