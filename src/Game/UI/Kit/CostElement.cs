namespace Kelvarn.UI;

using Kelvarn.Definitions;
using Kelvarn.Systems;
using Lingrel;
using Miravoll.Utility;

/// <summary>A line of a price: what the player has of it, what is needed, and whether that is enough.</summary>
public sealed class CostElement : NeedRow
{
    public CostElement() : base("", "", true) => Height = 46;

    public InventoryItem? InventoryItem { get; private set; }

    /// <param name="numOfItems">How many times the price is to be paid.</param>
    public void Load(InventoryItem item, int numOfItems)
    {
        InventoryItem = item;
        var (needed, owned) = (item.Count * numOfItems, PlayerSystem.Instance.PlayerInventory.GetItemCount(item.ItemName));
        (Icon, IconColour) = (Goods.SignOf(item.ItemName), Goods.ColourOf(item.ItemName));
        IsMet = owned >= needed;
        Text = Phrase.Key(item.GetDefinition()?.LocalizationKey ?? "");
        Value = $"{StringUtility.FancyFormat(owned)} / {StringUtility.FancyFormat(needed)}";
        ValueColour = owned >= needed ? Palette.Text : Palette.Red;
    }
}
