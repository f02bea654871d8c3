namespace Kelvarn.Heroes;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>How many dog tags of a hero whom the player doesn't have yet are there, and how many call him.</summary>
public sealed class LockedIndicatorController : ReadingLine
{
    readonly Bar foreground;
    readonly Label labelText;

    public LockedIndicatorController()
    {
        (Size, Padding, Spacing) = (new(190, 44), new Edges(12, 0), 8);
        Object.Add(new Image(Plates.Chip) { TakesPointer = false });
        AddChildren(
            new Sign("lock", 24) { Colour = Palette.Quiet },
            foreground = new Bar { Grow = new(1, 0) },
            labelText = new Label("", TextKind.Value));
    }

    public void Set(long owned, long required)
    {
        labelText.Value = $"{owned}<color=#A9A594>/{required}</color>";
        foreground.Amount = Math.Min((float)owned / Math.Max(required, 1), 1);
    }
}
