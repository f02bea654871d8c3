namespace Kelvarn.Map;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>
/// The places of a lane. The player can fill his own lane and those of his friends from the front, and attack the last one in an
/// enemy's; a tap on another place says why not.
/// </summary>
public sealed class WarDepotSlotsController : HorizontalLayout
{
    readonly WarDepotSlotController[] slots =
        [.. Enumerable.Range(0, WarDepotDefinition.SLOT_MAX).Select(slot => new WarDepotSlotController { Name = $"Slot{slot}" })];

    Action<int>? slotClicked;
    WarDepotData warDepotData = null!;
    int nodeId;
    int selectedSlot;

    public WarDepotSlotsController()
    {
        (Spacing, Height) = (6, WarDepotSlotController.Tall);
        AddChildren(slots);
    }

    public void Load(WarDepotData warDepot, int nodeIndex, Action<int> slotClickedAction)
    {
        (warDepotData, nodeId, slotClicked) = (warDepot, nodeIndex, slotClickedAction);
        SlotSelected(UpdateSlots());
    }

    /// <summary>Whoever looks at a place where somebody else stands now looks at the lane anew.</summary>
    public void UpdateWarDepot(WarDepotData updatedWarDepot)
    {
        var before = FindSquad();
        warDepotData = updatedWarDepot;
        var first = UpdateSlots();
        if (before != FindSquad())
            SlotSelected(first);
        else
            slots[selectedSlot].ShowArrow(true);

        long? FindSquad() => FindOccupant(selectedSlot)?.SquadId;
    }

    public void SlotSelected(int slotId)
    {
        selectedSlot = slotId;
        foreach (var (slot, item) in slots.Index())
            item.ShowArrow(slot == slotId);
        slotClicked?.Invoke(slotId);
    }

    static void Explain(string title, string body) => PopupSystem.Instance.ShowStandardPopup(title, body, dualAction: false);

    static void ShowCannotReinforceAllyPopup() =>
        Explain("WARDEPOT_ALLY_REINFORCEMENT_NOT_ALLOWED_TITLE", "WARDEPOT_ALLY_REINFORCEMENT_NOT_ALLOWED_BODY");

    static void ShowReinforcementNotAllowedPopup() =>
        Explain("WARDEPOT_REINFORCEMENT_NOT_ALLOWED_TITLE", "WARDEPOT_REINFORCEMENT_NOT_ALLOWED_BODY");

    static void ShowReinforcingEnemyNotAllowedPopup() =>
        Explain("WARDEPOT_ENEMY_REINFORCEMENT_NOT_ALLOWED_TITLE", "WARDEPOT_ENEMY_REINFORCEMENT_NOT_ALLOWED_BODY");

    WarDepotOccupant? FindOccupant(int slot) => warDepotData.TryGetOccupant(nodeId, slot, out var occupant) ? occupant : null;

    /// <returns>The place to begin with.</returns>
    int UpdateSlots()
    {
        int? first = null;
        var firstFree = Array.FindIndex(slots, slot => FindOccupant(Array.IndexOf(slots, slot)) is null);
        var holder = FindOccupant(0)?.GetSide();
        for (var slot = 0; slot < slots.Length; slot++)
        {
            var (place, refusal) = (slot, FindRefusal(slot, firstFree, holder));
            slots[slot].Load(refusal ?? (() => SlotSelected(place)));
            slots[slot].UpdateSlot(FindOccupant(slot), miningNode: slot == 0);
            if (refusal is null)
                first ??= slot;
        }
        return first ?? 0;
    }

    /// <returns>What tells why a place can't be chosen; nothing when it can.</returns>
    Action? FindRefusal(int slot, int firstFree, Side? holder)
    {
        var isTaken = FindOccupant(slot) is not null;
        var isLast = isTaken && FindOccupant(slot + 1) is null;
        return holder switch
        {
            null or Side.Own => isTaken || slot == firstFree ? null : ShowReinforcementNotAllowedPopup,
            Side.Ally when isTaken => null,
            Side.Ally when warDepotData.IsPlayerMining() => ShowCannotReinforceAllyPopup,
            Side.Ally => slot == firstFree ? null : ShowReinforcementNotAllowedPopup,
            _ => isLast ? null : ShowReinforcingEnemyNotAllowedPopup,
        };
    }
}
