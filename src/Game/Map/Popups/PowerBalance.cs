namespace Kelvarn.Map;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>Two armies as numbers and as shares of one bar.</summary>
public sealed class PowerBalance : VerticalLayout
{
    readonly Label own = new("", TextKind.Value) { Colour = Palette.Blue, Grow = new(1, 0) };
    readonly Label enemy = new("", TextKind.Value) { Colour = Palette.Red };
    readonly HorizontalLayout bar = new() { Height = 14 };

    public PowerBalance()
    {
        Spacing = 4;
        AddChildren(new ReadingLine { Children = [own, enemy] }, bar);
    }

    public void Show(float ownPower, float enemyPower)
    {
        own.Phrase = Phrase.Key("TARGET_OWN_POWER", StringUtility.FancyFormat((long)ownPower));
        enemy.Phrase = Phrase.Key("TARGET_ENEMY_POWER", StringUtility.FancyFormat((long)enemyPower));
        foreach (var old in bar.Object.Children.ToArray())
            old.Destroy();
        var share = ownPower + enemyPower > 0 ? ownPower / (ownPower + enemyPower) : 0.5f;
        bar.AddChildren(
            new Image { Colour = Palette.Blue, Grow = new(Math.Max(share, 0.02f), 1), TakesPointer = false },
            new Image { Colour = Palette.Red, Grow = new(Math.Max(1 - share, 0.02f), 1), TakesPointer = false });
    }
}
