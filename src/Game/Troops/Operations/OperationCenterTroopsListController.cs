/*
 * Lists the player's troop contracts as cards and reports the chosen one to the callback given to
 * Load. Load copies the contracts, shows the total against the capacity and chooses the first.
 * Choose remembers the id, refreshes the list so that Show marks the right card, and then tells
 * the callback. Nothing here listens for changes of the player's data, so the list stays as it was
 * until Load runs again.
 */
namespace Kelvarn.Troops;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using TroopContract = Kelvarn.Player.TroopContract;

/// <summary>The player's troops as they were when he came here, and how many more have room.</summary>
public sealed class OperationCenterTroopsListController : Content<Action<TroopContract>>
{
    readonly Label capacityText;
    readonly ScrollList<TroopContract> troops;
    Action<TroopContract>? troopSelected;
    string chosen = "";

    public OperationCenterTroopsListController() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            new ReadingLine
            {
                Padding = new Edges(14, 10, 14, 4),
                Spacing = 10,
                Children =
                [
                    new SectionTitle(Phrase.Key("LEVEL_TROOPS").InCapitals) { Grow = new(1, 0) },
                    new Sign("troops", 26),
                    capacityText = new Label(),
                ],
            },
            new Holder
            {
                Grow = new(0, 1),
                Children =
                [
                    troops = new ScrollList<TroopContract>(new GridLayout { Columns = 4, Cell = new(0, 140), Spacing = 10, Padding = 14 })
                    {
                        KeyOf = troop => troop.TroopId,
                        Rows = { { () => new TroopCardController(), Show } },
                        Empty = new EmptyNote("troops", Phrase.Key("SQUAD_NO_TROOPS")),
                    },
                ],
            },
        ],
    });

    public override void Load(Action<TroopContract> callback)
    {
        troopSelected = callback;
        var player = PlayerSystem.Instance;
        // A new list, so contracts added or removed later don't alter what is shown; the total
        // below is summed from it.
        troops.Items = [.. player.PlayerTroopContracts.TroopContracts.Values];
        var (count, room) = (troops.Items.Sum(troop => troop.Count), player.PlayerHomebase.TroopCapacity);
        capacityText.Value = $"{StringUtility.FancyFormat(count)}/<color=#87896A> {StringUtility.FancyFormat(room)} </color>";
        // With no contracts nothing is chosen and the callback isn't called; the list has its
        // empty note for that.
        if (troops.Items is [var first, ..])
            Choose(first);
    }

    void Choose(TroopContract troop)
    {
        // A click on the card already chosen neither refreshes the list nor calls the callback
        // again.
        if (troop.TroopId == chosen)
            return;
        // Set before the refresh, because Show compares each troop with it to decide which card is
        // marked.
        chosen = troop.TroopId;
        troops.Refresh();
        troopSelected?.Invoke(troop);
    }

    void Show(TroopCardController card, TroopContract troop)
    {
        card.Load(troop.TroopName, troop.Level, troop.Tier, _ => Choose(troop));
        if (troop.Count > 1)
            card.UpdateStock(troop.Count, true);
        // Both cases are needed: after a new choice the refresh must also take the mark off the
        // card chosen before.
        if (troop.TroopId == chosen)
            card.Select();
        else
            card.UnSelect();
    }
}
