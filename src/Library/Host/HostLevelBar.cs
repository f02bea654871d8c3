/*
 * Shows the player's level and keeps it current. When started it writes the level once and then
 * again at each player update, since the event alone would leave the text without a number until
 * the first change.
 */
namespace XKCore;

using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>The player's level, in the upper corner of the window.</summary>
sealed class HostLevelBar : AnimatedHud
{
    public const string HUDName = "level";

    readonly HostText level;

    public HostLevelBar()
    {
        Place = Place.TopRight;
        Position = new(-16, -16);
        Size = new(160, 48);
        AddChildren(level = new HostText { Place = Place.TopRight, Key = "HUD_LEVEL", Colour = Palette.Amber });
    }

    protected override void Started()
    {
        ShowLevel();
        PlayerSystem.Instance.PlayerUpdatedEvent.Subscribe(this, _ => ShowLevel());
    }

    void ShowLevel()
    {
        // Parameters add up, so without this the old level would stay in front of the new one.
        level.ClearParameters();
        level.AddParameter(PlayerSystem.Instance.Get<HostPlayerLevel>()?.Value);
    }
}

/// <summary>A text in the library's language.</summary>
sealed class HostText : LocalizedText
{
    public HostText(TextKind kind = TextKind.Row) => (Colour, FontSize, Overflow) = (Palette.Text, Label.SizeOf(kind), Overflow.Shrink);
}
