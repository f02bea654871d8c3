namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>The bar at the foot of the window with the ways into the game; where the player is, is amber.</summary>
public sealed class NavigationBar : Element
{
    public const float Full = 104;

    public NavigationBar()
    {
        Place = Place.FillBottom;
        Height = Full;
        Object.Add(new Image(Plates.Navigation));
        Object.Add(new HorizontalLayout { Padding = new Edges(8, 12, 6, 10) });
        AddChildren(new Image { Place = Place.FillTop, Height = 2, Colour = Palette.DarkGrey, IsFree = true });
    }
}

public class NavigationButton : Toggle
{
    readonly Image plate;
    readonly Label caption;

    public NavigationButton(string icon, Phrase text)
    {
        Name = text.Text;
        Grow = new(1, 0);
        plate = Object.Add(new Image { Colour = Colour.Clear });
        Badge = Object.Add(new BadgeController { Offset = new(-2, -6) });
        AddChildren(
            Sign = new Sign(icon, 44) { Place = Place.Top, Position = new(0, -1) },
            caption = new Label(text, TextKind.Value)
            {
                InCapitals = true,
                FontSize = 18,
                Place = Place.FillBottom,
                Position = new(0, 11),
                Size = new(-8, 26),
                Align = Anchor.Center,
            });
    }

    public Sign Sign { get; }

    public BadgeController Badge { get; }

    /// <summary>How many things wait behind it.</summary>
    public int Count
    {
        set => Badge.SetCount(value);
    }

    /// <summary>One that belongs to no group leads elsewhere and never stays lit.</summary>
    protected override void OnClick()
    {
        if (Group is not null)
            base.OnClick();
    }

    protected override void OnSwitched()
    {
        plate.Sprite = IsOn ? Plates.Button(Tone.Amber) : null;
        plate.Colour = IsOn ? Colour.White : Colour.Clear;
        Sign.Colour = caption.Colour = IsOn ? Palette.Ink : Palette.Text;
    }
}
