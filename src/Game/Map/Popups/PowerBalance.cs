namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>Two armies as numbers and as shares of one bar.</summary>
public sealed class PowerBalance : VerticalLayout
{
    /// <summary>Whoever sends less than this share of the enemy's power will hardly win.</summary>
    public const float FairShare = 0.9f;

    readonly Label own = new("", TextKind.Value) { Name = "OwnPower" };
    readonly Label enemy = new("", TextKind.Value) { Colour = Palette.Red };
    readonly Sign ownSign = new("power", 24);
    readonly ReadingLine bar = new() { Height = 14 };
    readonly bool isLine;

    /// <param name="isLine">The numbers stand beside the bar, without words.</param>
    public PowerBalance(bool isLine = false)
    {
        this.isLine = isLine;
        if (isLine)
        {
            (own.FontSize, enemy.FontSize, bar.Height, bar.Grow) = (25, 25, 18, new(1, 0));
            AddChildren(new ReadingLine
            {
                Spacing = 8,
                Children =
                [
                    ownSign, own, bar, enemy, new Sign("power", 24) { Colour = Palette.Red },
                ],
            });
            return;
        }
        Spacing = 4;
        own.Grow = new(1, 0);
        AddChildren(new ReadingLine { Spacing = 6, Children = [ownSign, own, enemy] }, bar);
    }

    public void Show(float ownPower, float enemyPower)
    {
        // Nobody against nobody is weak, too.
        var isWeak = !(ownPower / enemyPower >= FairShare);
        var (ownNumber, enemyNumber) = (StringUtility.FancyFormat((long)ownPower), StringUtility.FancyFormat((long)enemyPower));
        own.Phrase = (isWeak, isLine) switch
        {
            (true, _) => Phrase.Key("ATTACK_SQUAD_MANAGEMENT_LOW_POWER_TEXT", ownNumber),
            (_, true) => Phrase.Key("ATTACK_SQUAD_MANAGEMENT_POWER_TEXT", ownNumber),
            _ => Phrase.Key("TARGET_OWN_POWER", ownNumber),
        };
        own.Colour = ownSign.Colour = isWeak ? Palette.Amber : Palette.Blue;
        (ownSign.Icon, ownSign.Active) = (isWeak ? "warning" : "power", isWeak || isLine);
        enemy.Phrase = Phrase.Key(isLine ? "ATTACK_SQUAD_MANAGEMENT_POWER_TEXT" : "TARGET_ENEMY_POWER", enemyNumber);
        foreach (var old in bar.Object.Children.ToArray())
            old.Destroy();
        var share = ownPower + enemyPower > 0 ? ownPower / (ownPower + enemyPower) : 0.5f;
        bar.AddChildren(
            new Image { Colour = Palette.Blue, Grow = new(Math.Max(share, 0.02f), 1), TakesPointer = false },
            new Image { Colour = Palette.Red, Grow = new(Math.Max(1 - share, 0.02f), 1), TakesPointer = false });
    }
}
