namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// Buys something for the price that stands on it. While the player can't pay that, it is dim and the price red; a tap then tells him how
/// to get there.
/// </summary>
public sealed class PriceButton : ActionButton
{
    readonly Tone payable;

    /// <param name="payable">For whoever can pay.</param>
    public PriceButton(Tone payable = Tone.Amber) : base(payable) => this.payable = payable;

    /// <summary>Nothing when it isn't for sale.</summary>
    public InventoryItem? Price
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    }

    /// <summary>An amount, in red where the player can't pay it.</summary>
    internal static Phrase Write(long amount, bool isPayable) => isPayable
        ? StringUtility.FancyFormat(amount)
        : new Phrase($"<color=#{UserInterfaceUtility.Color32ToHex(Palette.Red)}>{StringUtility.FancyFormat(amount)}</color>");

    protected override void Created()
    {
        base.Created();
        PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => Refresh());
    }

    void Refresh()
    {
        if (Price is not { } price)
        {
            (Icon, Label) = ("", "");
            return;
        }
        var isPayable = PlayerSystem.Instance.PlayerInventory.GetItemCount(price.ItemName) >= price.Count;
        Tone = isPayable ? payable : Tone.Grey;
        IsDim = !isPayable;
        Icon = Goods.SignOf(price.ItemName);
        Label = Write(price.Count, isPayable);
        if (!isPayable)
            IconColour = Palette.Red;
        else if (payable == Tone.Grey)
            IconColour = Goods.ColourOf(price.ItemName);
    }
}
