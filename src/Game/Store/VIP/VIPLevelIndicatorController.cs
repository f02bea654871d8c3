namespace Kelvarn.Store;

using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>A VIP level on the way: one that the player has reached is amber.</summary>
public sealed class VIPLevelIndicatorController : Holder
{
    static readonly Plate locked = new() { Top = Palette.Shade(45), Bottom = Palette.Shade(35), Cut = 10, Edge = Palette.Edge };

    readonly Image border;
    readonly Label level;

    public VIPLevelIndicatorController()
    {
        (Height, Grow) = (52, new(1, 0));
        AddChildren(
            border = new Image { Inset = 0, TakesPointer = false },
            level = new Label("", TextKind.Button) { Inset = 0, Align = Anchor.Center });
    }

    /// <param name="own">The player's level.</param>
    public void Load(VIPLevelDefinition? shown, int own)
    {
        Active = shown is not null;
        if (shown is null)
            return;
        Name = $"VIP{shown.Level}";
        level.Value = $"{shown.Level}";
        var isReached = shown.Level <= own;
        border.Sprite = isReached ? Plates.Button(Tone.Amber) : locked;
        level.Colour = isReached ? Palette.Ink : Palette.Quiet;
    }
}
