namespace Kelvarn.Store;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>A thing that is bought one at a time, at a tap.</summary>
public class StoreRegularItemController : GenericStoreItemController
{
    protected override void Choose(StoreOffer wanted) => BuyOne(wanted);
}

/// <summary>A thing of which the player is asked how many he wants.</summary>
public sealed class StoreGoldCostItemController : StoreRegularItemController
{
    protected override void Choose(StoreOffer wanted) => AskHowMany(wanted);
}

/// <summary>Gold, in its own light.</summary>
public sealed class GoldStoreItem : StoreRegularItemController
{
    static readonly Plate gold = new() { Top = Colour.Hex("8E6C36"), Bottom = Colour.Hex("4A3618") };

    public GoldStoreItem() => Ground = gold;
}

/// <summary>Something for heroes, with what the store says of it; of a part, how rare that is.</summary>
public sealed class StorePartItem : StoreRegularItemController
{
    readonly Label description;

    public StorePartItem() => AddChildren(description = new Label("", TextKind.Caption)
    {
        Place = Place.FillTop, Position = new(0, -8), Size = new(-20, 24), Align = Anchor.Center, HasEdge = true,
    });

    public override void Load(StoreOffer loaded)
    {
        base.Load(loaded);
        description.Phrase = Phrase.Key(loaded.Bundle.DescriptionLocalizationKey is { Length: > 0 } own
            ? own
            : DefinitionSystem.Instance.Tables.HeroParts.Find(loaded.Thing?.Id ?? "")?.RarityLocalizationString ?? "");
    }
}

/// <summary>The way to the things of one kind.</summary>
public sealed class CategoryStoreItemController : Button
{
    readonly Sign itemImage;
    readonly Label nameText;

    public CategoryStoreItemController()
    {
        (Height, Grow) = (92, new(1, 0));
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        AddChildren(
            itemImage = new Sign("", 40) { Place = Place.Top, Position = new(0, -12), Colour = Palette.Amber },
            nameText = new Label { Place = Place.FillBottom, Position = new(0, 6), Size = new(-12, 30), Align = Anchor.Center });
    }

    /// <param name="categorySelected">Told the shop and the key of its name.</param>
    public void Load(string localizationKey, string departmentId, Action<string, string> categorySelected)
    {
        (Name, nameText.Phrase) = (departmentId, Phrase.Key(localizationKey));
        itemImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => StoreAsset.GetStoreDepartmentSprite(departmentId, false, id, show));
        Clicked = () => categorySelected(departmentId, localizationKey);
    }
}
