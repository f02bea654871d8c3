namespace Kelvarn.Store;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>Where on the map more of a resource can be had, and the way there.</summary>
public sealed class InventoryFindMorePopupController : Popup<InventoryItemDefinition>
{
    readonly Panel panel;
    readonly Showcase place;
    readonly Paragraph description;

    public InventoryFindMorePopupController() => Children =
    [
        panel = new Panel
        {
            Close = OnCloseClicked,
            Children =
            [
                place = new Showcase { Light = Rays.Sand },
                description = new Paragraph(),
                new ActionButton
                {
                    Name = "Map", Icon = "forward", Label = Phrase.Key("FIND_MORE_GO_TO_MAP"), Height = 72, Clicked = OnButtonClicked,
                },
            ],
        },
    ];

    public override void StartPopup()
    {
        panel.Title = Phrase.Key("FIND_MORE");
        place.Caption = Phrase.Key(Data.LocalizationKey);
        description.Phrase = Phrase.Key("FIND_MORE_TEXT", Phrase.Key(Data.LocalizationKey));
        if (SiteOf(Data.ValueType) is { } site)
            place.Picture.Load(AssetLoadMethod.Preload, (id, show) => PointOfInterestAsset.GetPointOfInterestSprite(site, id, show));
        else
            place.Picture.ShowItem(Data);
    }

    public void OnButtonClicked()
    {
        Complete();
        LOD3System.OpenAt(PlayerSystem.Instance.PlayerLocation.HomeLocation);
        FullscreenSystem.Instance?.DismissCurrentFullscreen();
    }

    public void OnCloseClicked() => Complete();

    /// <summary>Rare resources are mined at places of their own.</summary>
    static string? SiteOf(string valueType) => valueType switch
    {
        InventoryItemDefinition.TitaniumValueType => "WD_NuclearStockpile",
        InventoryItemDefinition.ChromiumValueType => "WD_IronOrder",
        InventoryItemDefinition.CobaltValueType => "WD_CobaltMountain",
        InventoryItemDefinition.HydrogenCellsValueType => "WD_HydrogenGasMine",
        InventoryItemDefinition.UraniumValueType => "WD_UraniumMountain",
        _ => null,
    };
}
