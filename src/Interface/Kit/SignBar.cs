namespace Kelvarn.UI;

using Kelvarn.Content;
using Kelvarn.Engine;

/// <summary>
/// The bar at the top of a panel or screen. Each sign is there while it has something to do, and the rest of the bar makes room.
/// </summary>
public abstract class SignBar : Element
{
    readonly SignButton info = new("info") { Name = "Info", Place = Place.Right, Active = false };

    protected SignBar() => AddChildren(info, CloseButton);

    /// <summary>Tells more about what is shown; without it the corner has no sign for that.</summary>
    public Action? Info
    {
        get => info.Clicked;
        set => Switch(info, value);
    }

    /// <summary>What the cross does; without it there is none.</summary>
    public Action? Close
    {
        get => CloseButton.Clicked;
        set => Switch(CloseButton, value);
    }

    public CloseButton CloseButton { get; } = new() { Place = Place.Right, Active = false };

    /// <summary>Gives a sign something to do, or takes it away.</summary>
    protected void Switch(SignButton sign, Action? action)
    {
        sign.Clicked = action;
        sign.Active = action is not null;
        MakeRoom();
    }

    protected void MakeRoom()
    {
        var taken = CloseButton.Active ? CloseButton.Width : 0;
        info.Position = new(-taken, 0);
        MakeRoom(taken + (info.Active ? info.Width : 0));
    }

    /// <param name="taken">How wide the signs at its end are.</param>
    protected abstract void MakeRoom(float taken);
}

/// <summary>A sign in the corner of a panel or screen that does something.</summary>
public class SignButton : Button
{
    public SignButton(string icon)
    {
        Size = new(58, 62);
        Object.Add(new ButtonSFXController());
        AddChildren(new Image { Place = Place.Fill, Colour = Colour.Clear }, Sign = new Sign(icon, 30));
    }

    protected Sign Sign { get; }
}

/// <summary>The cross that leads back.</summary>
public sealed class CloseButton : SignButton
{
    public CloseButton() : base("close") => (Name, Width) = ("Close", 66);
}
