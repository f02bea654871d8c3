namespace Kelvarn.BattleTrack;

using Kelvarn.Server;

/// <summary>The attacks on the player's base.</summary>
public sealed class PlayerBattleTrack
{
    public void UpdateBattleTrack() { }

    public IReadOnlyList<Tickable> GetTickableStates() => [];
}
