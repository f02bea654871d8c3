namespace Kelvarn.Player;

using Kelvarn.Server;

/// <summary>The troops that are offered for special operations.</summary>
public sealed class PlayerSpecialOps
{
    public void UpdateSpecialOpsTroops() { }

    public IReadOnlyList<Tickable> GetTickableStates() => [];
}
