/*
 * Shows given contracts as a horizontal row of cards that share one click callback. Load stores
 * the callback and then hands over the contracts; the row function passes the callback on to each
 * card as it fills it.
 */
namespace Kelvarn.Troops;

using Kelvarn.Engine;
using Kelvarn.UI;
using TroopContract = Kelvarn.Player.TroopContract;

/// <summary>Any troops in a row. Nobody shows it yet.</summary>
public sealed class TroopListInfiniteScroll : Holder
{
    readonly ScrollList<TroopContract> troopCards;

    public TroopListInfiniteScroll()
    {
        Place = Place.Fill;
        AddChildren(troopCards = new ScrollList<TroopContract>(new HorizontalLayout { Spacing = 8 })
        {
            KeyOf = troop => troop.TroopId,
            Rows =
            {
                {
                    () => new TroopCardController(),
                    (card, troop) => card.Load(troop.TroopName, troop.Level, troop.Tier, OnTroopContractClicked)
                },
            },
        });
    }

    Action<TroopContract>? OnTroopContractClicked { get; set; }

    public void Load(IReadOnlyList<TroopContract> contracts, Action<TroopContract>? onClick = null)
    {
        // Must come before the items are set: a card receives the value the property has when it
        // is filled, so the other order could give it the previous callback.
        OnTroopContractClicked = onClick;
        troopCards.Items = contracts;
    }
}
