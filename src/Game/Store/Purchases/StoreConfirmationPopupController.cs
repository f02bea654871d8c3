/*
 * Wraps a PurchaseForm in a panel and sends the chosen amount to the Buy of its offer. StartPopup
 * fills the form, and only if the offer has a thing.
 */
namespace Kelvarn.Store;

using Kelvarn.UI;
using Lingrel;

/// <summary>The player chooses how many he buys of something that the store never runs out of.</summary>
public sealed class StoreConfirmationPopupController : Popup<StoreOffer>
{
    readonly Panel panel;
    readonly PurchaseForm form;

    public StoreConfirmationPopupController() => Children =
        [panel = new Panel { Close = OnClose, Children = [form = new PurchaseForm { Bought = Purchase }] }];

    public override void StartPopup()
    {
        if (Data.Thing is not { } thing)
            return;
        panel.Title = Phrase.Key(RewardItemUI.GetDisplayInfo(thing.Id, thing.Type));
        form.Load(thing, Data.Price);
    }

    public void OnClose() => Complete();

    void Purchase(int amount)
    {
        if (form.IsAsking)
            return;
        form.IsAsking = true;
        // The answer can come after the popup has gone, hence the look at IsAlive before it is
        // completed.
        Data.Buy(_ => { if (IsAlive) Complete(); }, amount);
    }
}
