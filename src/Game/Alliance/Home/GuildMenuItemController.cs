namespace Kelvarn.Alliance;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;

/// <summary>A way into one of the alliance's rooms: a picture of what waits there, and how much does.</summary>
public sealed class GuildMenuItemController : Button
{
    static readonly Plate ground = new() { Top = Colour.Hex("8496A0"), Bottom = Colour.Hex("39454C"), Cut = 11 };

    readonly Image foot;
    readonly Label title;
    readonly BadgeController badgeController;
    readonly bool isLarge;

    /// <param name="pictureName">Of a thing that stands for the room.</param>
    /// <param name="isLarge">For what one comes here every day.</param>
    public GuildMenuItemController(string pictureName, bool isLarge = false)
    {
        this.isLarge = isLarge;
        var footHeight = isLarge ? 58 : 36;
        // Things have air around them in their pictures.
        var picture = new Photo { Inset = new(-14, -10, -14, footHeight - 14) };
        (Name, Grow) = (pictureName, new(1, 0));
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        badgeController = Object.Add(new BadgeController { Offset = new(-6, -8), Size = isLarge ? 40 : 28 });
        AddChildren(
            new Image(ground) { Inset = 2, TakesPointer = false, Active = isLarge },
            picture,
            foot = new Image
            {
                Place = Place.FillBottom,
                Size = new(-4, footHeight - 2),
                Position = new(0, 2),
                TakesPointer = false,
                Active = isLarge,
            },
            title = new Label("", isLarge ? TextKind.Button : TextKind.Value)
            {
                Place = Place.FillBottom, Size = new(-16, footHeight), Align = Anchor.Center, InCapitals = isLarge,
            });
        StateChanged = state => picture.Colour = state == ControlState.Pressed ? Palette.Pressed : Colour.White;
        Assets.Current.Load<Sprite>($"Pictures/{pictureName}", sprite => picture.Sprite = sprite);
    }

    /// <param name="count">How many things wait there.</param>
    public void Load(Phrase text, int count, Action clickAction)
    {
        (title.Phrase, Clicked) = (text, clickAction);
        badgeController.SetCount(count);
        var tone = count > 0 ? Tone.Amber : Tone.Grey;
        foot.Sprite = Plates.Button(tone);
        title.Colour = isLarge ? tone.Ink() : Palette.Text;
    }
}
