namespace Kelvarn.Map;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Store;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>One of the things that a convoy brings: its picture, its name and how many.</summary>
public sealed class ConvoyItemTileController : Holder
{
    readonly Photo image = new() { Inset = new(8, 8, 8, 52) };
    readonly Label nameField = new("", TextKind.Caption) { Place = Place.FillBottom, Position = new(0, 28), Size = new(-8, 22), Align = Anchor.Center };
    readonly Label amountField = new("", TextKind.Value) { Place = Place.FillBottom, Position = new(0, 4), Size = new(-8, 24), Align = Anchor.Center };

    public ConvoyItemTileController()
    {
        Size = new(124, 140);
        Object.Add(new Image(Plates.Card) { TakesPointer = false });
        AddChildren(image, nameField, amountField);
    }

    public void PopulateContent(InventoryItem resource)
    {
        if (DefinitionSystem.Instance.GetInventoryItemDefinition(resource.ItemName) is { } item)
        {
            image.ShowItem(item);
            nameField.Phrase = Phrase.Key(item.LocalizationKey);
        }
        amountField.Value = $"x{resource.Count}";
    }
}
