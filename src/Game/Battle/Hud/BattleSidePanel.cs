/*
 * Shows a combatant's face, name and power on the left or right of the screen. Show sets the
 * starting power and forgets the health seen before; SetHealth then scales that power by the
 * health left. Show must therefore come first, or the power stays at zero.
 */
namespace Kelvarn.Battle;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>Who fights on one side, and what power he has left.</summary>
sealed class BattleSidePanel : Holder
{
    const float FaceSize = 78;

    readonly CombatantFace face;
    readonly Label name;
    readonly Label power;
    int fullPower;
    float mostHealth;
    /// <summary>
    /// No real power is -1, so the first value is drawn even when it is 0.
    /// </summary>
    int shownPower = -1;

    public BattleSidePanel(bool isRight)
    {
        var place = isRight ? Place.TopRight : Place.TopLeft;
        // Turns the offsets inwards from either edge: 97 on the left becomes -97 on the right.
        var (side, align) = (isRight ? -1 : 1, isRight ? Anchor.Right : Anchor.Left);
        var colour = isRight ? Colour.Hex("FF8A70") : Colour.Hex("8CCBFF");
        (Place, Size) = (place, new(300, 96));
        AddChildren(
            face = new CombatantFace(isRight) { Place = place, Position = new(10 * side, -10), Size = new(FaceSize) },
            name = new Label
            {
                Name = "Name",
                Place = place,
                Position = new(97 * side, -8),
                Size = new(160, 26),
                Align = align,
                IgnoreLocalizationAligment = true,
                HasShadow = true,
            },
            new Sign("power", 18) { Place = place, Position = new(97 * side, -39), Colour = colour },
            power = new Label
            {
                Name = "Power",
                Place = place,
                Position = new(118 * side, -34),
                Size = new(140, 28),
                Align = align,
                IgnoreLocalizationAligment = true,
                HasShadow = true,
                Colour = colour,
            });
    }

    /// <param name="strength">The power that he begins with.</param>
    public void Show(Combatant combatant, int strength)
    {
        face.Show(combatant);
        name.Phrase = combatant.FullName;
        (fullPower, mostHealth) = (strength, 0);
        ShowPower(strength);
    }

    /// <summary>His power falls with his health.</summary>
    public void SetHealth(float health)
    {
        // The highest health seen counts as full. With a power of 1200, a first health of 500
        // shows 1200, and 250 then shows 600.
        mostHealth = Math.Max(mostHealth, health);
        // The cast drops the fraction, and no health seen yet gives 0 instead of a division by
        // zero.
        ShowPower(mostHealth > 0 ? (int)(fullPower * health / mostHealth) : 0);
    }

    void ShowPower(int value)
    {
        // Health can change without moving the whole number, and the text is then not built again.
        if (value == shownPower)
            return;
        shownPower = value;
        power.Value = value.ToString("N0");
    }
}
