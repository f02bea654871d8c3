/*
 * Holds the star crate's status as last copied from the local player by UpdateStarCrate; until
 * then, or without a crate, it reads unavailable with zeros.
 */
namespace Kelvarn.Crates.Serialization;

using Kelvarn.Player;
using Quorvel.App;

/// <summary>The crate that opens for stars.</summary>
public sealed class StarCrate
{
    public bool IsAvailable { get; private set; }

    public long Cooldown { get; private set; }

    public int Stars { get; private set; }

    public void UpdateStarCrate()
    {
        var crate = Manager.LocalPlayer.Read<StarCrateStatus>().Crate;
        (IsAvailable, Cooldown, Stars) = (crate?.IsAvailable ?? false, crate?.Cooldown ?? 0, crate?.Stars ?? 0);
    }
}
