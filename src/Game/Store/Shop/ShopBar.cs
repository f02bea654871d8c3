/*
 * Puts the shops of a department side by side as tabs. Load makes a NavigationItemController for
 * each shop, and choosing a tab reports its shop through Chosen. Choose switches a tab on from
 * code, and Refresh has the tabs read the inventory again. A tab changes its looks and its amount
 * in OnSwitched.
 */
namespace Kelvarn.Store;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>The shops of a department side by side. The one that is open tells how much the player has of what it is about.</summary>
public sealed class ShopBar() : TabStrip(56)
{
    /// <summary>
    /// The same tabs as in the strip, kept by type for Choose and Refresh. Load empties both
    /// together, or Choose could find a tab that is gone.
    /// </summary>
    readonly List<NavigationItemController> items = [];

    public Action<StoreSubDepartment>? Chosen { get; set; }

    public void Load(IReadOnlyList<StoreSubDepartment> shops)
    {
        Clear();
        items.Clear();
        foreach (var shop in shops)
        {
            var item = new NavigationItemController(shop, Group);
            items.Add(item);
            // Chosen is read when the tab is chosen, so it may be set after Load.
            Add(item, () => Chosen?.Invoke(shop));
        }
    }

    /// <summary>
    /// The shop must be one of those loaded last: for another one Find gives null and this throws.
    /// </summary>
    public void Choose(StoreSubDepartment shop) => items.Find(item => item.Shop == shop)!.IsOn = true;

    public void Refresh() => items.ForEach(item => item.Refresh());
}

/// <summary>The door to one shop.</summary>
public sealed class NavigationItemController : Toggle
{
    static readonly Plate light = new() { Top = Palette.LightSteel, Bottom = Palette.Steel };

    readonly Image background;
    readonly Image line;
    readonly Sign departmentIcon;
    readonly Label amountText;

    public NavigationItemController(StoreSubDepartment shop, ToggleGroup group)
    {
        (Shop, Name, Group, Height) = (shop, shop.Id, group, 56);
        background = Object.Add(new Image { Colour = Colour.Clear });
        Object.Add(new HorizontalLayout { Padding = new Edges(9, 0), Spacing = 8, Align = Anchor.Center });
        AddChildren(
            line = new Image { Place = Place.FillBottom, Height = 4, IsFree = true, Colour = Palette.Amber, TakesPointer = false, Active = false },
            departmentIcon = new Sign("", 28),
            amountText = new Label { Colour = Palette.Amber, Active = false });
    }

    public StoreSubDepartment Shop { get; }

    /// <summary>
    /// A shop that sells for StoreCost.IAP shows the player's gold; another shows its own currency.
    /// </summary>
    public void Refresh() => amountText.Value = StringUtility.FancyFormatCompact(
        PlayerSystem.Instance.PlayerInventory.GetItemCount(Shop.CurrencyType == StoreCost.IAP ? StoreCost.Gold : Shop.CurrencyType));

    protected override void Started() => departmentIcon.Load(
        AssetLoadMethod.Preload, (id, show) => StoreAsset.GetStoreDepartmentSprite(Shop.Id, false, id, show));

    protected override void OnSwitched()
    {
        (background.Sprite, background.Colour) = IsOn ? (light, Colour.White) : (null, Colour.Clear);
        line.Active = amountText.Active = IsOn;
        departmentIcon.Colour = IsOn ? Palette.Amber : Palette.Text;
        // The label starts out empty, so it is filled as the tab is switched on.
        Refresh();
    }
}
