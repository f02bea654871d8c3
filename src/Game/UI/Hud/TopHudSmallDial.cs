namespace Kelvarn.UI;

using Kelv.Systems;
using Kelvarn.Definitions;
using Lingrel;
using Miravoll.Utility;

/// <summary>How much the player has of one of the goods, and how full that makes his stores.</summary>
public sealed class TopHudSmallDial : Counter, ILocalize
{
    const string sfxSpendCurrency = "UI_Spend_Currency";

    readonly Glide glide;
    long targetCount;

    public TopHudSmallDial(string item) : base(Goods.SignOf(item), Goods.ColourOf(item))
    {
        (Name, Item, Share) = (item, item, 0);
        // Everybody taps it, and a tap is short: the note comes at once and stays to be read.
        Tooltip = Object.Add(new TooltipComponent
        {
            TooltipPosition = UI.Tooltip.TooltipPlacement.Below,
            DelayOnShowing = 0,
            DelayOnHiding = 2,
        });
        glide = new Glide(0.3f, (count, share) => (Text, Share) = (StringUtility.FancyFormat((long)count), share));
    }

    public string Item { get; }

    public TooltipComponent Tooltip { get; }

    public void Set(InventoryItem inventoryItem)
    {
        if (inventoryItem.Count < targetCount)
            AudioSystem.Existing?.PlaySFX(sfxSpendCurrency);
        targetCount = inventoryItem.Count;
        glide.GoTo(inventoryItem.Count, inventoryItem.Max);
    }

    /// <summary>Goods are on their way to it: it counts them when the first are there.</summary>
    public void Expect(float seconds) => glide.Rest(seconds);

    public void OnLocalize() => glide.ShowAgain();

    protected override void Created() => glide.Start(Object);
}
