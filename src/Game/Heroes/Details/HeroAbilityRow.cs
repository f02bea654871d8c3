namespace Kelvarn.Heroes;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>A hero's ability: its name, and in one sentence what it does.</summary>
public sealed class HeroAbilityRow : ReadingLine
{
    static readonly Plate plate = new() { Top = Palette.Blue, Bottom = Palette.DarkBlue, Cut = 10 };

    readonly Sign sign;
    readonly Label name;
    readonly Paragraph sentence;

    public HeroAbilityRow()
    {
        (Padding, Spacing) = (new Edges(10, 8, 12, 8), 14);
        Object.Add(new Image(Plates.Row) { TakesPointer = false });
        AddChildren(
            new Holder
            {
                Size = new(72),
                Children =
                [
                    new Image(plate) { Inset = 0, TakesPointer = false }, sign = new Sign("", 46) { Place = Place.Center },
                ],
            },
            new VerticalLayout
            {
                Grow = new(1, 0),
                Spacing = 1,
                Children =
                [
                    name = new Label("", TextKind.Button) { Height = 28 },
                    sentence = new Paragraph(),
                ],
            });
    }

    public void Load(HeroOverview hero)
    {
        Active = hero.Ability is not null;
        if (hero.Ability is not { } ability)
            return;
        sign.Icon = SignOf(ability);
        name.Phrase = Phrase.Key(ability.LocalizationKey);
        sentence.Phrase = AbilitySentence.Of(ability, hero.Stats);
    }

    /// <summary>The sign for what an ability is good for.</summary>
    public static string SignOf(SpecialAbilityDefinition ability) => ability.Effects.FirstOrDefault() switch
    {
        SpecialAbilityDefinition.ABILITY_TYPE_HEAL => "heal",
        SpecialAbilityDefinition.ABILITY_TYPE_BUFF => "shield",
        SpecialAbilityDefinition.ABILITY_TYPE_DEBUFF => "radiation",
        _ => "target",
    };
}
