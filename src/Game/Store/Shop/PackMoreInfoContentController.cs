/*
 * Shows a pack's banner, its description and a grid of its contents, above a button that leads
 * back. Load finds the definition by the pack's name and takes the text and the things from it. It
 * also keeps the payload's action, which the button calls when pressed. The description and the
 * grid change only with the next Load.
 */
namespace Kelvarn.Store;

using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <param name="MoreInfoClicked">Leads back.</param>
public sealed record PackMoreInfoContentPayload(StoreMainPack StoreMainPack, Action MoreInfoClicked);

/// <summary>A pack with everything that is in it.</summary>
public sealed class PackMoreInfoContentController : Content<PackMoreInfoContentPayload>
{
    readonly StorePackItemController pack;
    readonly Paragraph description;
    /// <summary>
    /// Kept in a field because Load sets the number of columns anew for each pack.
    /// </summary>
    readonly GridLayout grid = new() { Cell = new(0, 190), Spacing = 8, Padding = 12 };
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
                new VerticalLayout { Padding = new Edges(16, 12, 16, 0), Children = [description = new Paragraph()] },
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
                                items = new ItemList<StoreItem>(grid)
                                {
                                    Rows = { { () => new RewardItemUI { HasName = true }, (tile, item) => tile.Load(item.ParseAsRecipeComponent()) } },
                                },
                            ],
                        },
                    ],
                },
                new ActionButton(Tone.Grey)
                {
                    Name = "Back",
                    Icon = "back",
                    Label = Phrase.Key("STORE_BACK").InCapitals,
                    Height = 62,
                    Clicked = () => moreInfoClicked?.Invoke(),
                },
            ],
        });
    }

    public override void Load(PackMoreInfoContentPayload payload)
    {
        moreInfoClicked = payload.MoreInfoClicked;
        // No action goes with the banner: this view already tells all about the pack.
        pack.Load(payload.StoreMainPack, null);
        var definition = DefinitionSystem.Instance.Tables.StorePacks.Find(payload.StoreMainPack.Name);
        description.Phrase = Phrase.Key(definition?.DescriptionLocalizationKey ?? "");
        // Without a definition this is an empty list, not null, so the grid gets two columns and
        // no tiles.
        List<StoreItem> things = [.. definition?.AllItems ?? []];
        // Few things are shown large.
        grid.Columns = things.Count <= 4 ? 2 : 3;
        // With 4 things there are two rows of 2, with 5 a row of 3 and one of 2.
        items.Items = things;
    }
}
