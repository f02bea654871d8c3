namespace Quorvel.App;

/// <summary>Which other players are online.</summary>
public sealed class Presence(Protocol.Presence presence)
{
    internal Protocol.Presence Protocol { get; } = presence;
}
