namespace Kelvarn.Store;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Miravoll.Utility;

/// <summary>The shops of a department side by side. The one that is open tells how much the player has of what it is about.</summary>
public sealed class ShopBar : ReadingLine
{
    readonly ToggleGroup group = new();
    readonly List<NavigationItemController> items = [];
    readonly ScrollView navigationScroll;
    readonly ReadingLine line;
    readonly StepButton previous, next;

    public ShopBar()
    {
        AddChildren(
            previous = new StepButton("left") { Name = "PreviousShop", Clicked = Previous },
            navigationScroll = new ScrollView
            {
                Grow = new(1, 0),
                Height = 56,
                IsHorizontal = true,
                IsVertical = false,
                Children = [line = new ReadingLine { Height = 56 }],
            },
            next = new StepButton("right") { Name = "NextShop", Clicked = Next });
    }

    public Action<StoreSubDepartment>? Chosen { get; set; }

    int Current => items.FindIndex(item => item.IsOn);

    public void Load(IReadOnlyList<StoreSubDepartment> shops)
    {
        items.ForEach(old => old.Object.Destroy());
        items.Clear();
        foreach (var shop in shops)
        {
            var item = new NavigationItemController(shop, group);
            item.Switched = isOn =>
            {
                if (isOn)
                    Open(item);
            };
            items.Add(item);
            line.AddChildren(item);
        }
        previous.Active = next.Active = shops.Count > 1;
    }

    public void Choose(StoreSubDepartment shop) => items.Find(item => item.Shop == shop)!.IsOn = true;

    public void Next() => Step(1);

    public void Previous() => Step(-1);

    public void Refresh() => items.ForEach(item => item.Refresh());

    void Step(int by)
    {
        if (items.ElementAtOrDefault(Current + by) is { } neighbour)
            neighbour.IsOn = true;
    }

    void Open(NavigationItemController item)
    {
        Chosen?.Invoke(item.Shop);
        (previous.IsInteractable, next.IsInteractable) = (item != items[0], item != items[^1]);
        if (navigationScroll.Box.ActualSize.X > 0)
            navigationScroll.Reveal(item.Box);
    }

    /// <summary>To the shop beside the open one.</summary>
    sealed class StepButton : Button
    {
        public StepButton(string icon)
        {
            (Width, Height) = (28, 56);
            Object.Add(new ButtonSFXController());
            var sign = new Sign(icon, 24) { Place = Place.Center };
            AddChildren(sign);
            StateChanged = state => sign.Colour = state == ControlState.Off ? Palette.Rim : Palette.Text;
        }
    }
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

    public void Refresh() => amountText.Value = StringUtility.FancyFormatCompact(
        PlayerSystem.Instance.PlayerInventory.GetItemCount(Shop.CurrencyType == StoreCost.IAP ? StoreCost.Gold : Shop.CurrencyType));

    protected override void Started() => departmentIcon.Load(
        AssetLoadMethod.Preload, (id, show) => StoreAsset.GetStoreDepartmentSprite(Shop.Id, false, id, show));

    protected override void OnSwitched()
    {
        (background.Sprite, background.Colour) = IsOn ? (light, Colour.White) : (null, Colour.Clear);
        line.Active = amountText.Active = IsOn;
        departmentIcon.Colour = IsOn ? Palette.Amber : Palette.Text;
        Refresh();
    }
}
