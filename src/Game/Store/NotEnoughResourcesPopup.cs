namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>What the player can't pay, and for what.</summary>
/// <param name="ActionText">What he wanted to do.</param>
/// <param name="Queue">Where it would have been done, for the statistics.</param>
public record NotEnoughResourcesInfo(Phrase ActionText, string Queue, Sprite? Image, IReadOnlyList<InventoryItem> ResourceList);

/// <summary>Shows which goods are missing for something.</summary>
public sealed class NotEnoughResourcesPopup : Popup<NotEnoughResourcesInfo>
{
    readonly Panel panel;

    public NotEnoughResourcesPopup() => Children =
        [panel = new Panel { Title = Phrase.Key("NOT_ENOUGH_RESOURCES_TITLE"), Close = Complete }];

    public override void StartPopup()
    {
        var prices = new VerticalLayout { Spacing = 4 };
        foreach (var item in Data.ResourceList)
        {
            var price = new CostElement();
            price.Load(item, 1);
            prices.AddChildren(price);
        }
        panel.AddChildren(
            new Paragraph(Data.ActionText),
            prices,
            new ActionButton { Name = "Ok", Label = Phrase.Key("GENERIC_OK_CAPS"), Clicked = Complete });
    }
}
