namespace Kelvarn.Heroes;

using Kelv.Systems;
using Kelvarn.Player;

/// <param name="BuildingId">The building that repairs.</param>
/// <param name="View">What the player sees once a repair has begun.</param>
public sealed record HeroRepairInfo(string BuildingId, HeroRepairInfo.ExpectedViewWhenClosed View)
{
    public enum ExpectedViewWhenClosed
    {
        BuildingInteraction = 0,
        QueueManager = 1,
        None = 2,
    }

    public static void Open(PlayerBuilding garage, ExpectedViewWhenClosed view) =>
        FullscreenSystem.Instance?.ShowFullscreen(new HeroRepairFullscreen(), new HeroRepairInfo(garage.InstanceId, view));
}
