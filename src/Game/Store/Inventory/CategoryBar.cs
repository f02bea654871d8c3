namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>The kinds of items side by side. There are more than fit, so it is dragged.</summary>
sealed class CategoryBar : Element
{
    public const float FullHeight = 86;

    readonly ToggleGroup group = new();
    readonly HorizontalLayout line;
    readonly ScrollView view;

    public CategoryBar()
    {
        Height = FullHeight;
        Object.Add(new Image { Colour = Palette.Bar });
        AddChildren(view = new ScrollView
        {
            Place = Place.Fill,
            IsHorizontal = true,
            IsVertical = false,
            Children = [line = new HorizontalLayout { Spacing = 4, Padding = new Edges(8, 6), Height = FullHeight }],
        });
    }

    public required Action<InventoryCategoryDefinition> Chosen { get; init; }

    /// <param name="hasNews">Whether something new is among the items of a kind.</param>
    public void Load(IReadOnlyList<InventoryCategoryDefinition> categories, Func<string, bool> hasNews)
    {
        foreach (var category in categories)
        {
            var tab = new CategoryTab(category, group) { Switched = isOn => Tell(category, isOn) };
            line.AddChildren(tab);
            if (hasNews(category.CategoryId))
                tab.Badge.SetExclamationPoint();
        }
        if (line.Object.FindBelow<CategoryTab>() is { } first)
            first.IsOn = true;
    }

    public void Choose(string category)
    {
        if (line.Object.FindAll<CategoryTab>().FirstOrDefault(tab => tab.Name == category) is { } tab)
            tab.IsOn = true;
    }

    void Tell(InventoryCategoryDefinition category, bool isOn)
    {
        if (!isOn)
            return;
        Chosen(category);
        // At first it has no size yet, and begins with the first of them.
        if (view.Box.ActualSize.X > 0 && line.Object.FindAll<CategoryTab>().FirstOrDefault(tab => tab.IsOn) is { } open)
            view.Reveal(open.Box);
    }
}

/// <summary>The way to the items of one kind.</summary>
sealed class CategoryTab : Toggle
{
    static readonly Plate on = new() { Top = Palette.Amber, Bottom = Palette.DarkAmber, Cut = 10 };

    readonly Image plate;
    readonly Sign sign;
    readonly Label label;

    public CategoryTab(InventoryCategoryDefinition category, ToggleGroup group)
    {
        (Name, Group, Width, Height) = (category.CategoryId, group, 106, CategoryBar.FullHeight - 12);
        plate = Object.Add(new Image { Colour = Colour.Clear });
        Badge = Object.Add(new BadgeController { Offset = new(-22, -16) });
        AddChildren(
            sign = new Sign(SignOf(category.CategoryId), 34) { Place = Place.Top, Position = new(0, -7) },
            label = new Label(Phrase.Key(category.LocalizationKey), TextKind.Value)
            {
                Place = Place.FillBottom,
                Position = new(0, 5),
                Size = new(-10, 24),
                Align = Anchor.Center,
            });
    }

    public BadgeController Badge { get; }

    protected override void OnSwitched()
    {
        (plate.Sprite, plate.Colour) = IsOn ? (on, Colour.White) : (null, Colour.Clear);
        label.Colour = sign.Colour = IsOn ? Palette.Ink : Palette.Text;
    }

    static string SignOf(string category) => category switch
    {
        InventoryCategoryDefinition.RESOURCES_CATEGORY => "oil",
        "speed_ups" => "time",
        "boosts" => "shield",
        "Alliance" => "alliance",
        InventoryCategoryDefinition.XP_CATEGORY => "star",
        InventoryCategoryDefinition.PARTS_CATEGORY => "parts",
        InventoryCategoryDefinition.HARD_CURRENCY_CATEGORY => "gold",
        InventoryCategoryDefinition.DOGTAGS_CATEGORY => "badge",
        _ => "ticket",
    };
}
