namespace Kelvarn.UI;

using Kelvarn.Engine;
using Lingrel;

/// <summary>
/// A full screen's ground: the header with the way back, tabs if it has any, what it shows, and a row of buttons at the foot.
/// </summary>
public sealed class ScreenFrame : VerticalLayout
{
    const float ButtonHeight = 72;

    readonly ScreenHeader header = new();
    readonly Holder tabs = new() { Name = "Tabs", Layout = new VerticalLayout(), Active = false };
    readonly Holder body = new() { Name = "Body", Grow = new(0, 1) };
    readonly HorizontalLayout foot = new() { Name = "Foot", Padding = 12, Spacing = 12, Active = false };

    public ScreenFrame()
    {
        Place = Place.Fill;
        Object.Add(new Image(Plates.Screen));
        foreach (var part in new Element[] { header, tabs, body, foot })
            part.Object.SetParent(Object);
    }

    public Phrase Title
    {
        get => header.Title;
        set => header.Title = value;
    }

    /// <summary>Beside the title: how many there are of how many.</summary>
    public Phrase Note
    {
        get => header.Note;
        set => header.Note = value;
    }

    public string Icon
    {
        set => header.Icon = value;
    }

    /// <summary>The way through the screen's pages, or whom it is about, in place of icon and title.</summary>
    public Element Trail
    {
        init => header.Trail = value;
    }

    /// <summary>Tells more about what the screen shows; without it the corner has no sign for that.</summary>
    public Action? Info
    {
        get => header.Info;
        set => header.Info = value;
    }

    public Action? Close
    {
        get => header.Close;
        set => header.Close = value;
    }

    /// <summary>Opens what led here; without it there is no arrow.</summary>
    public Action? Back
    {
        get => header.Back;
        set => header.Back = value;
    }

    /// <summary>A <see cref="UI.Tabs"/> or a <see cref="TabBarController"/>.</summary>
    public Element Tabs
    {
        init
        {
            tabs.AddChildren(value);
            tabs.Active = true;
        }
    }

    /// <summary>Buttons for all that the screen shows. They are equally high in all screens.</summary>
    public IReadOnlyList<ActionButton> Foot
    {
        set
        {
            foreach (var button in value)
                button.Height = ButtonHeight;
            foot.AddChildren(value);
            foot.Active = true;
        }
    }

    protected override SceneObject Inside => body.Object;
}
