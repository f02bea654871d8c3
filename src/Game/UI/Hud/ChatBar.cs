namespace Kelvarn.UI;

using Kelvarn.Alliance;
using Kelvarn.Engine;

/// <summary>The latest that was said, over the bar at the foot of the window.</summary>
sealed class ChatBar : Button
{
    public ChatBar()
    {
        (Place, Position, Size) = (Place.FillBottom, new(0, NavigationBar.Full + 10), new(-20, 46));
        Object.Add(new Image { Colour = Palette.Shade(68) });
        Object.Add(new ReadingLine { Padding = new Edges(12, 0), Spacing = 10 });
        AddChildren(new Sign("chat", 24) { Colour = Palette.Amber }, Newest);
    }

    public ChatNewestLine Newest { get; } = new();
}
