namespace Kelvarn.Queues;

using Kelvarn.Definitions;
using Kelvarn.Map;
using Lingrel;

/// <summary>One of the player's squads in a war depot: it digs, or waits for its turn behind those who do.</summary>
public sealed class WarDepotQueueItem : QueueItem<WarDepotQueue>
{
    protected override void Show(WarDepotQueue entry)
    {
        var (warDepotId, squad) = entry;
        if (!Player.PlayerWarDepots.TryGetWarDepot(warDepotId, out var depot) || depot.Definition is not { } definition)
            return;
        // Since the list was made it may have moved up.
        var now = depot.Occupants.Values.FirstOrDefault(occupant => occupant.SquadId == squad.SquadId) ?? squad;
        var state = now.GetCurrentState();
        Name = $"{warDepotId}_{squad.SquadId}";
        Introduce(Phrase.Key(definition.LocalizationKey), Phrase.Key("TROOPTRAINING_TROOP_LVL_NUM_LABEL", definition.WarDepotLevel));
        ShowPicture(definition);
        SetDialog(state?.Name == WarDepotOccupantState.Mining ? QueueState.InProgressQueue : QueueState.IdleQueue);
        OfferWay("eye", Phrase.Key("QUEUE_VIEW"), () => WarDepotFullscreenController.Open(warDepotId));
        ShowTime(state);
    }
}
