namespace Kelvarn.Queues;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;

/// <summary>The tab of a group, with a badge for what waits there.</summary>
public sealed class TabManager : Button
{
    readonly Image backgroundImage;
    readonly Sign image;
    readonly Label caption;
    readonly BadgeController badge;

    public TabManager(QueueGroup group)
    {
        Group = group;
        (Name, Grow) = (group.Menu, new(1, 0));
        backgroundImage = Object.Add(new Image());
        Object.Add(new ButtonSFXController());
        badge = Object.Add(new BadgeController { Offset = new(-24, -18) });
        AddChildren(
            image = new Sign(group.Icon, 36) { Position = new(0, 11) },
            caption = new Label(group.Title, TextKind.Caption)
            {
                Place = Place.FillBottom, Position = new(0, 6), Size = new(-6, 24), Align = Anchor.Center,
            });
        DeselectTab();
    }

    public QueueGroup Group { get; }

    public bool TabIsActive { get; private set; }

    public void SelectTab() => Show(isActive: true);

    public void DeselectTab() => Show(isActive: false);

    public void UpdateBadge()
    {
        if (Group.CountNews() is { } count)
            badge.SetCount(count);
    }

    void Show(bool isActive)
    {
        TabIsActive = isActive;
        backgroundImage.Sprite = isActive ? Plates.ChosenTab : Plates.Tab;
        image.Colour = caption.Colour = isActive ? Palette.Ink : Palette.Quiet;
    }
}
