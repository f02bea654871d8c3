namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>The kinds of items side by side.</summary>
sealed class CategoryBar : TabStrip
{
    const float FullHeight = 86;

    readonly List<CategoryTab> tabs = [];

    public CategoryBar() : base(FullHeight)
    {
        Gap = 4;
        Object.Add(new Image { Colour = Palette.Bar });
    }

    public required Action<InventoryCategoryDefinition> Chosen { get; init; }

    /// <param name="hasNews">Whether something new is among the items of a kind.</param>
    public void Load(IReadOnlyList<InventoryCategoryDefinition> categories, Func<string, bool> hasNews)
    {
        foreach (var category in categories)
        {
            var tab = new CategoryTab(category, Group) { Height = FullHeight - 12 };
            tabs.Add(tab);
            Add(tab, () =>
            {
                Chosen(category);
                tab.Badge.ToggleBadge(false);
            });
            if (hasNews(category.CategoryId))
                tab.Badge.SetExclamationPoint();
        }
        if (tabs is [var first, ..])
            first.IsOn = true;
    }

    public void Choose(string category) => tabs.Find(tab => tab.Name == category)?.IsOn = true;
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
        (Name, Group, Width) = (category.CategoryId, group, 106);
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
