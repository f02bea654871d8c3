namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>The upper bar of a full screen: the way back, icon, title, a quiet note and the way out.</summary>
public sealed class ScreenHeader : SignBar
{
    const float Margin = 18;

    readonly HorizontalLayout line;
    readonly Label title;
    readonly Label note;
    readonly Sign sign;
    readonly SignButton back;

    public ScreenHeader()
    {
        Place = Place.FillTop;
        Height = 70;
        Object.Add(new Image(Plates.ScreenHeader));
        AddChildren(
            line = new HorizontalLayout
            {
                Inset = new(Margin, 0, 70, 2),
                Spacing = 12,
                Align = Anchor.Left,
                Children =
                [
                    sign = new Sign("", 32) { Colour = Palette.Amber, Active = false },
                    title = new Label("", TextKind.Title) { InCapitals = true },
                    note = new Label("") { IsQuiet = true },
                ],
            },
            back = new SignButton("back") { Name = "Back", Place = Place.Left, Active = false });
    }

    /// <summary>As markup.</summary>
    public Phrase Title
    {
        get => title.Phrase;
        set => title.Phrase = value;
    }

    /// <summary>Beside the title: how many there are of how many.</summary>
    public Phrase Note
    {
        get => note.Phrase;
        set => note.Phrase = value;
    }

    public string Icon
    {
        set
        {
            sign.Icon = value;
            sign.Active = value.Length > 0;
        }
    }

    /// <summary>The way through the screen's pages, or whom it is about, in place of icon and title.</summary>
    public Element Trail
    {
        set
        {
            (sign.Active, title.Active, note.Active) = (false, false, false);
            line.AddChildren(value);
        }
    }

    /// <summary>Opens what led here; without it there is no arrow.</summary>
    public Action? Back
    {
        get => back.Clicked;
        set => Switch(back, value);
    }

    protected override void MakeRoom(float taken) => line.Inset = new(back.Active ? back.Width : Margin, 0, taken + 4, 2);
}
