namespace Kelvarn.Profile;

using System.Numerics;
using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using Manager = Quorvel.App.Manager;

/// <summary>A player's commander before the heart of his base, with his name.</summary>
sealed class ProfileScene : Holder
{
    static readonly Plate chip = new() { Top = Palette.Shade(72), Bottom = Palette.Shade(72), Radius = 4 };

    readonly Photo playerAvatarImage, baseImage;
    readonly Label playerNameText;
    readonly Label cmdCenterLevelText = new("", TextKind.Value), onlineText = new("", TextKind.Value);
    readonly Note lastSeen;
    readonly SignButton edit;

    public ProfileScene()
    {
        var (near, far) = (MakeCloud(new(0.84f, 0.82f), 190), MakeCloud(new(0.06f, 0.92f), 150));
        AddChildren(
            new Image(Meadow.Portrait) { Inset = 0, TakesPointer = false },
            near,
            far,
            baseImage = new Photo { Place = Place.BottomRight, Position = new(34, 58), Size = new(400, 350) },
            new Mask
            {
                Inset = 0,
                Children =
                [
                    playerAvatarImage = new Photo { Name = "Face", Place = Place.BottomLeft, Position = new(-150, -20), Size = new(700, 700) },
                ],
            },
            new Image(Plates.FadeToNight) { Place = Place.FillBottom, Height = 170, TakesPointer = false },
            new VerticalLayout
            {
                Place = Place.BottomRight,
                Position = new(-12, 92),
                Size = new(300, 74),
                Spacing = 6,
                Align = Anchor.BottomRight,
                Children = [new Note(cmdCenterLevelText), lastSeen = new Note(onlineText)],
            },
            new ReadingLine
            {
                Place = Place.FillBottom,
                Position = new(0, 6),
                Size = new(-40, 66),
                Children =
                [
                    playerNameText = new Label("", TextKind.Title)
                    {
                        Name = "PlayerName", FontSize = 50, Height = 62, Colour = Colour.White, HasShadow = true, InCapitals = true,
                    },
                    edit = new SignButton("edit") { Name = "Rename" },
                ],
            });
        Assets.Current.Load<Sprite>("Pictures/cloud", sprite => near.Sprite = far.Sprite = sprite);
    }

    /// <param name="rename">Only for the player himself.</param>
    public void Load(PlayerProfileData profile, Action? rename)
    {
        var (definitions, basics) = (DefinitionSystem.Instance, profile.ProfileBasicInformation);
        if (definitions.GetHeroDefinition(basics.CommanderKey) is { } commander)
            playerAvatarImage.Load(
                AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroProfileSprite(commander.Thumbnail, id, show));
        else
            playerAvatarImage.Show(new Portrait(basics.PlayerName, side: null));
        if (definitions.Lod1Definitions.GetTuningBuildingLevel("CommandCenter", basics.CommandCenterLevel) is { } center)
            Assets.Current.Load<Sprite>($"Pictures/{center.AssetNameThumbnail}_front", front => baseImage.Sprite = front);
        playerNameText.Phrase = basics.PlayerName == Quorvel.App.Player.Unnamed
            ? Phrase.Key(rename is null ? "PLAYER_UNNAMED" : "BUILDING_REQUIREMENT_PLAYER_LABEL")
            : Markup.Plain(basics.PlayerName);
        (edit.Clicked, edit.Active) = (rename, rename is not null);
        cmdCenterLevelText.Phrase = Phrase.Key(
            "PLAYER_PROFILE_CMD_CENTER_LVL_TEXT", StringUtility.FancyFormat(basics.CommandCenterLevel));
        lastSeen.Active = rename is null;
        onlineText.Phrase = Phrase.Key(
            "PLAYER_PROFILE_ONLINE_TEXT",
            TimeUtility.TimeToDisplayStringConverter(Math.Max(0, Manager.ServerNowUtc - profile.ProfileLastActive), false));
    }

    static Photo MakeCloud(Vector2 at, float width) => new() { Place = new Place(at, at, new(0.5f)), Size = new(width, width / 2) };

    sealed class Note : HorizontalLayout
    {
        public Note(Label text)
        {
            (Height, Align) = (34, Anchor.Right);
            var plate = new HorizontalLayout { Padding = new Edges(12, 0), Children = [text] };
            plate.Object.Add(new Image(chip) { TakesPointer = false });
            AddChildren(plate);
        }
    }
}
