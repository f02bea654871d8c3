namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Place = Kelvarn.Engine.Place;

/// <param name="MoreInfoClicked">Leads back.</param>
public sealed record PackMoreInfoContentPayload(StoreMainPack StoreMainPack, Action MoreInfoClicked);

/// <summary>A pack with everything that is in it.</summary>
public sealed class PackMoreInfoContentController : Content<PackMoreInfoContentPayload>
{
    readonly StorePackItemController pack;
    readonly ItemList<StoreItem> items;
    Action? moreInfoClicked;

    public PackMoreInfoContentController()
    {
        Object.Add(new Image(Plates.Screen));
        AddChildren(new VerticalLayout
        {
            Place = Place.Fill,
            Children =
            [
                pack = new StorePackItemController { Height = StoreCarouselContentController.FullHeight },
                new Holder
                {
                    Grow = new(0, 1),
                    Children =
                    [
                        new ScrollView
                        {
                            Place = Place.Fill,
                            Children =
                            [
                                items = new ItemList<StoreItem>(new GridLayout { Columns = 4, Cell = new(0, 146), Spacing = 8, Padding = 12 })
                                {
                                    Rows = { { () => new RewardItemUI { HasName = true }, (tile, item) => tile.Load(item.ParseAsRecipeComponent()) } },
                                },
                            ],
                        },
                    ],
                },
                new ActionButton(Tone.Grey)
                {
                    Name = "Back", Icon = "back", Label = Phrase.Key("STORE_BACK"), Height = 62, Clicked = () => moreInfoClicked?.Invoke(),
                },
            ],
        });
    }

    public override void Load(PackMoreInfoContentPayload payload)
    {
        moreInfoClicked = payload.MoreInfoClicked;
        pack.Load(payload.StoreMainPack, null);
        items.Items = [.. DefinitionSystem.Instance.Tables.StorePacks.Find(payload.StoreMainPack.Name)?.AllItems ?? []];
    }
}
