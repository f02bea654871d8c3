/*
 * Sets a bonus's present value, small and muted, beside its next value, large and green, with a
 * forward sign between them; the card is built inactive, and Load fills in the two texts only, so
 * whoever holds it must also make it active.
 */
namespace Kelvarn.Troops;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A bonus as it is, and large what it becomes.</summary>
sealed class BonusGrowth : Holder
{
    readonly Label statText = new() { FontSize = 46, Grow = new(1, 0), Align = Anchor.Center, Colour = Palette.Quiet };
    readonly Label nextStatText = new() { FontSize = 72, Grow = new(1, 0), Align = Anchor.Center, Colour = Palette.Green };

    public BonusGrowth()
    {
        (Name, Height, Active) = ("Bonus", 116, false);
        AddChildren(
            new Image(Plates.Card) { Inset = 0, TakesPointer = false },
            new ReadingLine
            {
                Inset = new(16, 0), Spacing = 16, Children = [statText, new Sign("forward", 54) { Colour = Palette.Green }, nextStatText],
            });
    }

    public void Load(string now, string next) => (statText.Value, nextStatText.Value) = (now, next);
}
