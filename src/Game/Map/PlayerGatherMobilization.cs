namespace Kelvarn.Player;

using Kelvarn.Server;

/// <summary>The trucks that the player sent out to gather.</summary>
public sealed class PlayerGatherMobilization
{
    public void UpdateGatherMobilization() { }

    public IReadOnlyList<Tickable> GetTickableStates() => [];
}
