namespace Kelvarn.Missions;

using System.Numerics;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// One way on in the missions' main menu: a large picture with a name, how far the player is, and how many things wait for him there.
/// </summary>
public class MainMenuBannerController : Button
{
    const float WidthOfLarge = 450;

    /// <summary>On a large one he looks over its name.</summary>
    const float Floor = 30;

    readonly Image backgroundImage;
    readonly Photo heroImage;
    readonly Photo vehicleImage;
    readonly Label titleText;
    readonly Label noteText;
    readonly ProgressLine progress;
    readonly RewardItemUI itemUI;
    readonly Image dimmer;
    HeaderTemplateDefinition? template;
    readonly CompleteRibbon completeBanner;

    public MainMenuBannerController()
    {
        Grow = new(1, 1);
        Object.Add(new ButtonSFXController());
        BadgeController = Object.Add(new BadgeController { Offset = new(-8, -26), Size = 36 });
        AddChildren(
            backgroundImage = new Image(Rays.Steel) { Inset = 0, Cut = new(12), Covers = new(0.5f) },
            // Ribbons and braids end with the card.
            new Mask
            {
                Inset = 0,
                Children =
                [
                    heroImage = new Photo { Place = Place.Bottom, Cut = new(0, 12), Covers = new(0.5f, 0.72f), Active = false },
                    vehicleImage = new Photo { Place = Place.Bottom, Position = new(76, 40), Size = new(400, 264), Active = false },
                ],
            },
            new Image(Plates.Gloom) { Place = Place.FillBottom, Height = 150, Cut = new(0, 12), TakesPointer = false },
            dimmer = new Image { Inset = 0, Cut = new(12), Colour = Palette.Shade(55), TakesPointer = false, Active = false },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false },
            new VerticalLayout
            {
                Place = Place.FillBottom,
                Padding = new Edges(16, 0, 16, 14),
                Spacing = 4,
                Children =
                [
                    titleText = new Label
                    {
                        Height = 36, FontSize = 29, Colour = Colour.White, HasEdge = true, InCapitals = true,
                    },
                    noteText = new Label { Height = 28, Colour = Colour.White, HasEdge = true, Active = false },
                    progress = new ProgressLine { Active = false },
                ],
            },
            itemUI = new RewardItemUI { Place = Place.TopLeft, Position = new(12, -12), Size = new(84), CountSize = 22, Active = false, Clicked = Click },
            completeBanner = new CompleteRibbon { Active = false });
    }

    protected BadgeController BadgeController { get; }

    protected Phrase Title
    {
        set => titleText.Phrase = value;
    }

    /// <summary>A smaller line below the name.</summary>
    protected Phrase Note
    {
        set
        {
            noteText.Phrase = value;
            noteText.Active = !value.IsEmpty;
        }
    }

    /// <summary>What the ribbon of one that is done says.</summary>
    protected Phrase Result
    {
        set => completeBanner.Text.Phrase = value;
    }

    protected bool IsDimmed
    {
        set => dimmer.Active = value;
    }

    public void Load(bool isComplete, Action? click)
    {
        Clicked = click;
        dimmer.Active = completeBanner.Active = isComplete;
    }

    protected void ShowProgress(int done, int total)
    {
        progress.Active = true;
        progress.Show(done, total);
    }

    /// <summary>Whoever does all of it gets this.</summary>
    protected void ShowPremierReward(string recipe)
    {
        if (DefinitionSystem.Instance.Tables.Recipes.Find(recipe).GetPremierReward() is not { } reward)
            return;
        itemUI.Active = true;
        itemUI.Load(reward);
    }

    /// <summary>Dresses it. Without a look it keeps the one that all banners have.</summary>
    /// <param name="hasHost">Whoever it showcases stands before it.</param>
    protected void ShowTemplate(string key, bool hasHost = true)
    {
        template = DefinitionSystem.Instance.GetHeaderTemplateDefinition(key);
        if (template is null)
            return;
        backgroundImage.Load(
            AssetLoadMethod.Preload, (id, show) => MissionMenuBannerAsset.GetMissionMenuBannerBackgroundSprite(template.BackgroundImage, id, show));
        backgroundImage.Colour = Markup.ReadColour(template.ContentColor) ?? Colour.White;
        if (!hasHost || DefinitionSystem.Instance.Tables.Heroes.Find(template.ShowcasedHero) is not { } hero)
            return;
        heroImage.Active = true;
        heroImage.Load(AssetLoadMethod.Preload, (id, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show));
        vehicleImage.Load(AssetLoadMethod.Preload, (id, show) => HeroAsset.GetFreeHeroVehicleSprite(hero.Vehicle, id, show));
        PlaceHero();
    }

    protected override void SizeChanged() => PlaceHero();

    /// <summary>Half as wide, a banner has a place of its own for him, and none for his vehicle.</summary>
    void PlaceHero()
    {
        if (template is null)
            return;
        var isLarge = Box.ActualSize.X >= WidthOfLarge;
        heroImage.PlaceBy(template, Box.ActualSize.Y, !isLarge);
        vehicleImage.Active = heroImage.Active && isLarge;
        if (!isLarge)
            return;
        heroImage.Size = new(heroImage.Size.X * 0.94f, Box.ActualSize.Y - Floor);
        heroImage.Position += new Vector2(0, Floor);
        (itemUI.Place, itemUI.Position, itemUI.Size) = (Place.TopRight, new(-16, -58), new(112));
    }

    /// <summary>Nothing is left to do here.</summary>
    sealed class CompleteRibbon : HorizontalLayout
    {
        static readonly Plate ribbon = new() { Top = Palette.Green.Fade(0.95f), Bottom = Palette.DarkGreen.Fade(0.95f) };

        public CompleteRibbon()
        {
            (Place, Height, Spacing, Align) = (Place.FillMiddle, 48, 10, Anchor.Center);
            Object.Add(new Image(ribbon) { TakesPointer = false });
            AddChildren(
                new Sign("check", 28) { Colour = Palette.Ink },
                Text);
        }

        public Label Text { get; } = new(Phrase.Key("MISSIONS_BANNER_COMPLETE"), TextKind.Button) { Colour = Palette.Ink, InCapitals = true };
    }
}
