namespace Kelvarn.Player;

using Kelvarn.Server;

/// <summary>The events that the player takes part in.</summary>
public sealed class PlayerEvents
{
    public void UpdatePlayerEvents() { }

    public IReadOnlyList<Tickable> GetTickableStates() => [];
}
