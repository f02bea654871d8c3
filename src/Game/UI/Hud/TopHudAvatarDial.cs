/*
 * Draws the player's portrait, name, level, experience bar and VIP crown. Its owner passes the
 * click actions at creation and the data through SetPlayer and Set. VIP status takes two paths:
 * Set writes the level's text and the crown's colour, while CheckVIPStatus asks the player system
 * itself, slides the crown and shows or hides the level. Created starts the glide behind the
 * experience bar, then ties CheckVIPStatus to the player's changes.
 */
namespace Kelvarn.UI;

using Kelvarn.Alliance;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Lingrel;

/// <summary>The player's face, name and level, how far the next one is, and whether he is a VIP.</summary>
public sealed class TopHudAvatarDial : Holder
{
    const float ANIMATE_TIME = 0.5f;

    // Where the crown stands. When it moves aside, it makes room for the level that it stands for.
    const int VIP_ACTIVE_DISTANCE = 187;
    /// <summary>
    /// At rest the crown and the level label start at the same offset. Sliding to 187 frees 37
    /// units, enough for the label's width of 34, so these numbers must change together.
    /// </summary>
    const int VIP_INACTIVE_DISTANCE = 150;

    readonly Button avatar;
    readonly Button nameplate;
    readonly Image avatarImage;
    readonly Label labelText;
    readonly Label nameText;
    readonly Bar foregroundImage;
    readonly Button vipTransform;
    readonly Sign crownImage;
    readonly Label levelText;
    readonly Glide glide;
    /// <summary>
    /// The state the crown was last sent to, even if it is still on its way. False matches the
    /// constructor, which puts the crown at the inactive offset and hides the level.
    /// </summary>
    bool hasVIPAnimatedIn;
    readonly Photo face;
    /// <summary>
    /// Null until the first SetPlayer, so the first commander's face is loaded.
    /// </summary>
    string? currentCommanderHero;

    public TopHudAvatarDial()
    {
        Size = new(420, 96);
        // The callback reads the bar only when the glide reports, so it may be written before the
        // bar exists; the glide must not run until the bar is assigned below.
        glide = new Glide(0.25f, (_, share) => foregroundImage!.Amount = share);
        AddChildren(
            avatar = new Button { Name = "Avatar", Place = Place.TopLeft, Size = new(96) },
            // His name leads where his face does, and not to what lies behind it.
            nameplate = new Button { Name = "Nameplate", Place = Place.TopLeft, Position = new(96, -40), Size = new(254, 56) },
            nameText = new Label
            {
                Name = "PlayerName",
                Place = Place.TopLeft,
                Position = new(102, -43),
                Size = new(250, 28),
                HasShadow = true,
            },
            foregroundImage = new Bar { Place = Place.TopLeft, Position = new(102, -75), Size = new(250, 10) },
            new Holder
            {
                Place = Place.TopLeft,
                Position = new(210, -48),
                Size = new(210, 36),
                Children =
                [
                    levelText = new Label("", TextKind.Value)
                    {
                        Name = "VIPLevel",
                        Place = Place.Left,
                        Position = new(VIP_INACTIVE_DISTANCE, 0),
                        Width = 34,
                        Align = Anchor.Right,
                        Colour = Palette.Amber,
                        HasShadow = true,
                        Active = false,
                    },
                    vipTransform = new Button
                    {
                        Name = "VIP",
                        Place = Place.Left,
                        Position = new(VIP_INACTIVE_DISTANCE, 0),
                        Size = new(36),
                    },
                ],
            });
        // Draws nothing, but gives the name an area that takes the tap.
        nameplate.Object.Add(new Image { Colour = Colour.Clear });
        avatar.Object.Add(new Image(Plates.Card));
        // The order of the children is the order of the layers: steel behind the face, then the
        // amber strip, the frame and the level. The plain images leave the pointer to the button
        // beneath them.
        avatar.AddChildren(
            avatarImage = new Image(Wall.Steel) { Inset = new(2, 4, 2, 24), Cut = new(9, 0), TakesPointer = false },
            face = new Photo { Inset = new(2, 4, 2, 24), Cut = new(9, 0), Covers = new(0.5f, 0.6f) },
            new Image
            {
                Place = Place.FillBottom,
                Position = new(0, 2),
                Size = new(-4, 22),
                Cut = new(0, 11),
                Colour = Palette.DarkAmber,
                TakesPointer = false,
            },
            new Image(Plates.Frame) { Place = Place.Fill, TakesPointer = false },
            labelText = new Label("", TextKind.Value)
            {
                Place = Place.FillBottom,
                Position = new(0, 1),
                Size = new(-8, 24),
                Align = Anchor.Center,
                Colour = Palette.Ink,
            });
        vipTransform.Object.Add(new Image(Plates.Chip));
        vipTransform.AddChildren(crownImage = new Sign("vip", 24));
    }

    /// <summary>
    /// Can only be given in an object initializer, which runs after the constructor has made both
    /// buttons.
    /// </summary>
    public Action? AvatarClicked
    {
        init => avatar.Clicked = nameplate.Clicked = value;
    }

    public Action? VIPClicked
    {
        init => vipTransform.Clicked = value;
    }

    /// <param name="commander">The hero who leads his troops, and has his face.</param>
    public void SetPlayer(string commander, Phrase shownName)
    {
        nameText.Phrase = shownName;
        // The name is set before this test because it can change while the commander stays the
        // same; only the face is spared a second loading.
        if (currentCommanderHero == commander)
            return;
        currentCommanderHero = commander;
        face.ShowCommander(commander, "");
    }

    public void Set(int level, float experience, float experienceCap, int vipLevel, bool vipIsActive)
    {
        labelText.Phrase = Phrase.Key("HUD_LEVEL", level.ToString("N0"));
        levelText.Value = vipLevel.ToString("N0");
        crownImage.Colour = vipIsActive ? Palette.Amber : Palette.Grey;
        // The bar isn't set here: the glide hands its share to the callback from the constructor.
        glide.GoTo(experience, experienceCap);
    }

    /// <summary>Lets the crown make room for its level while the player is a VIP.</summary>
    public void CheckVIPStatus()
    {
        var isActive = PlayerSystem.Instance.PlayerVIP.IsVIPActive();
        // A change that leaves the status alone ends here, so it neither hides the level nor
        // starts the slide again.
        if (isActive == hasVIPAnimatedIn)
            return;
        hasVIPAnimatedIn = isActive;
        // Hidden before the crown moves in either direction, so that the two don't lie over each
        // other on the way.
        levelText.Active = false;
        // A slide still under way is dropped first, or two would write the crown's position at
        // once.
        Tweens.Cancel(vipTransform);
        // Starts from where the crown is now: if the status ends while it stands at 168, it runs
        // from 168 back to 150 without a jump.
        var slide = Tweens.Value(
            vipTransform,
            vipTransform.Position.X,
            isActive ? VIP_ACTIVE_DISTANCE : VIP_INACTIVE_DISTANCE,
            ANIMATE_TIME,
            x => vipTransform.Position = new(x, 0));
        // After the slide out the level appears in the room that was made; after the slide back
        // isActive is false and it stays hidden.
        slide.Completed = () => levelText.Active = isActive;
    }

    protected override void Created()
    {
        glide.Start(Object);
        // Comes after the glide's start, so without a player system the experience bar still moves
        // and only the VIP status isn't followed.
        if (PlayerSystem.Existing is not { } player)
            return;
        player.PlayerChangedEvent.Subscribe(this, _ => CheckVIPStatus());
        // He may have come as one, and nothing else about him changes for a long time.
        CheckVIPStatus();
    }
}
