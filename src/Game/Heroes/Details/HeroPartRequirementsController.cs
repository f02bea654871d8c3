namespace Kelvarn.Heroes;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>A part and what goes into it, at a glance. What is missing leads on.</summary>
public sealed class HeroPartRequirementsController : ReadingLine
{
    const int Slots = 4;

    static readonly Colour notEnoughPartsColor = Colour.Hex("B0705F");

    public required string PartKey { get; init; }

    /// <summary>Told the key of a part that is missing.</summary>
    public required Action<string> StartCraftingFlow { get; init; }

    protected override void Created()
    {
        var tables = DefinitionSystem.Instance.Tables;
        if (tables.HeroParts.Get(PartKey) is not { } part)
            return;
        Spacing = 10;
        var image = new Photo { Size = new(96) };
        AddChildren(
            image,
            new VerticalLayout
            {
                Grow = new(1, 0),
                Children =
                [
                    new Label(Phrase.Key(part.LocalizationKey), TextKind.Button),
                    new Label(Phrase.Key("HEROES_QUANTITY", CountOf(PartKey)), TextKind.Value) { IsQuiet = true },
                ],
            });
        Show(image, part);
        if (part.Recipe.Length == 0 || tables.Recipes.Get(part.Recipe) is not { } recipe)
            return;
        foreach (var input in recipe.Input.Take(Slots).Where(input => input.Type == RecipeComponent.Key_type_hero_part))
            AddRequirement(input, tables.HeroParts.Get(input.Id));
    }

    static long CountOf(string part) => PlayerSystem.Instance.PlayerHeroParts.GetAvailableHeroPartsCount(part);

    static void Show(Photo image, HeroPartDefinition part) =>
        image.Load(AssetLoadMethod.Default, (id, show) => HeroAsset.GetHeroPartSprite(part.AssetName, id, show));

    void AddRequirement(RecipeComponent input, HeroPartDefinition? part)
    {
        var owned = CountOf(input.Id);
        var isShort = owned < input.Count;
        var image = new Photo { Inset = new(0, 0, 0, 24), Colour = isShort ? notEnoughPartsColor : Colour.White };
        var slot = new Button
        {
            Name = input.Id,
            Size = new(84, 108),
            Clicked = isShort ? () => StartCraftingFlow(input.Id) : null,
        };
        slot.Object.Add(new Image(Plates.Row));
        slot.AddChildren(
            image,
            new Label($"{owned}<color={(isShort ? "#A20000FF" : "#717167FF")}>/{input.Count}</color>", TextKind.Value)
            {
                Place = Place.FillBottom, Height = 24, Align = Anchor.Center,
            });
        AddChildren(slot);
        if (part is not null)
            Show(image, part);
    }
}
