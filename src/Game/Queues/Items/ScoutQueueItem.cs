namespace Kelvarn.Queues;

using Kelvarn.Definitions;
using Kelvarn.Map;
using Kelvarn.MapTypes;
using Kelvarn.Server;
using Kelvarn.UI;
using Lingrel;

/// <summary>A scout who looks under the fog, or one who is free.</summary>
public sealed class ScoutQueueItem : QueueItem<ScoutQueue>
{
    protected override void Show(ScoutQueue entry)
    {
        var fogScout = entry.FogScout;
        Name = fogScout?.Key ?? "Scout";
        Introduce(Phrase.Key("SCOUT_TITLE"));
        ShowPicture("scout", Rays.Blue, JourneyArt.Scout);
        // One whose news were heard is free again.
        if (fogScout is null || !Player.PlayerScout.PlayerFogScouts.ContainsKey(fogScout.Key))
        {
            SetDialog(QueueState.IdleQueue);
            Offer("fog", Phrase.Key("QUEUE_GO_SCOUT"), () => ActionsSystem.Instance?.Action("FindFogTile", MapWays.FreeScout, Close));
        }
        else if (fogScout.IsBack)
        {
            SetDialog(QueueState.CompleteQueue);
            OfferReward("eye", Phrase.Key("QUEUE_VIEW"), () => Visit(fogScout.TargetQuad));
        }
        else if (Player.FindActivity(ActivityKind.Scouting, fogScout.Key) is { } flight)
        {
            SetDialog(QueueState.InProgressQueue);
            Follow(flight);
        }
    }

    /// <summary>The player sees the land of which the scout has to tell.</summary>
    void Visit(Coord? region)
    {
        Close?.Invoke();
        if (region is { } seen && Player.PlayerMapRegion is var land && land.RegionCoordToGameCoord(seen) is var corner)
            MapWays.Visit(new Coord(corner.X + land.GetRegionSize() / 2, corner.Y + land.GetRegionSize() / 2));
    }
}
