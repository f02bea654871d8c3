namespace Kelvarn.Alliance;

using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>Stands between the lines of two days.</summary>
public sealed class TimestampMessageController : HorizontalLayout
{
    static readonly Plate chip = new() { Top = Palette.Shade(60), Bottom = Palette.Shade(60), Radius = 14 };

    readonly Label timestampText = new("", TextKind.Caption) { IsQuiet = true, Align = Anchor.Center };
    int? shown;

    public TimestampMessageController()
    {
        Align = Anchor.Center;
        Stretches = false;
        AddChildren(new Holder
        {
            Layout = new HorizontalLayout { Padding = new Edges(26, 2) },
            Height = 28,
            Children = [new Image(chip) { Inset = 0, IsFree = true, TakesPointer = false }, timestampText],
        });
    }

    /// <param name="daysLeft">How long ago it was.</param>
    public void Load(int daysLeft)
    {
        if (shown == daysLeft)
            return;
        shown = daysLeft;
        timestampText.Phrase = daysLeft switch
        {
            < 1 => Phrase.Key("CHAT_TODAY_LABEL"),
            1 => Phrase.Key("CHAT_DAY_AGO_LABEL", 1),
            _ => Phrase.Key("CHAT_DAYS_AGO_LABEL", daysLeft),
        };
    }
}
