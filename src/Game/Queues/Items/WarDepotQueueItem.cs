namespace Kelvarn.Queues;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Map;
using Kelvarn.UI;
using Lingrel;

/// <summary>One of the player's squads in a war depot: it digs, or waits for its turn behind those who do.</summary>
public sealed class WarDepotQueueItem : QueueItem
{
    /// <param name="squad">As it was when the list was made; since then it may have moved up.</param>
    public void Load(CategoryQueueManager category, string warDepotId, WarDepotOccupant squad)
    {
        if (!Player.PlayerWarDepots.TryGetWarDepot(warDepotId, out var depot) || depot.Definition is not { } definition)
            return;
        var now = depot.Occupants.Values.FirstOrDefault(occupant => occupant.SquadId == squad.SquadId) ?? squad;
        var state = now.GetCurrentState();
        Name = $"{warDepotId}_{squad.SquadId}";
        Introduce(Phrase.Key(definition.LocalizationKey), Phrase.Key("TROOPTRAINING_TROOP_LVL_NUM_LABEL", definition.WarDepotLevel));
        ShowPicture(definition.ThumbnailAsset, Rays.Sand, () =>
            new ModelWindow($"Models/{definition.ThumbnailAsset}") { Distance = 0.8f, Turned = 200, Background = Colour.Clear });
        SetDialog(category, state?.Name == WarDepotOccupantState.Mining ? QueueState.InProgressQueue : QueueState.IdleQueue);
        OfferWay("eye", Phrase.Key("QUEUE_VIEW"), () => WarDepotFullscreenController.Open(warDepotId));
        ShowTime(state);
    }
}
