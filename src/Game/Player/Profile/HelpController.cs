namespace Kelvarn.Profile;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Missions;
using Kelvarn.Systems;
using Kelvarn.Tutorial;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>What the game has explained to the player, to be read again, and what it still will.</summary>
public sealed class HelpController : Content
{
    const string HEADER_TEMPLATE_KEY = "help_template";
    const float ArtHeight = 260;

    readonly Image backgroundImage;
    readonly Photo heroImage;
    readonly ItemList<(int Index, TutorialPopupDefinition Item)> entries;

    public HelpController() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            new Holder
            {
                Height = ArtHeight,
                Children =
                [
                    backgroundImage = new Image(Rays.Sand) { Inset = 0, Covers = new(0.5f), TakesPointer = false },
                    heroImage = new Photo { Place = Place.Bottom },
                ],
            },
            new ScrollView
            {
                Grow = new(0, 1),
                Children =
                [
                    entries = new ItemList<(int Index, TutorialPopupDefinition Item)>(new VerticalLayout { Padding = 12, Spacing = 4 })
                    {
                        KeyOf = subject => subject.Item.TutorialPopupId,
                        Rows =
                        {
                            {
                                () => new TutorialHelpListItemController(),
                                (row, subject) => row.Load(subject.Index, subject.Item, IsHeard(subject.Item))
                            },
                        },
                    },
                ],
            },
        ],
    });

    public override void Load()
    {
        var definitions = DefinitionSystem.Instance;
        if (definitions.Tables.HeaderTemplates.Find(HEADER_TEMPLATE_KEY) is { } look)
        {
            backgroundImage.ShowGround(look);
            heroImage.PlaceBy(look, ArtHeight);
            if (definitions.Tables.Heroes.Find(look.ShowcasedHero) is { } hero)
                heroImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show));
        }
        entries.Items = [.. definitions.Tables.TutorialPopups.Values.OrderByDescending(IsHeard).Index()];
    }

    static bool IsHeard(TutorialPopupDefinition subject) =>
        PlayerSystem.Instance.PlayerTutorial.IsTutorialCompleted(subject.TutorialPopupId);
}

/// <summary>A subject that the game explains. It can be opened once the player has been through it.</summary>
public sealed class TutorialHelpListItemController : Button
{
    readonly Label titleText = new() { Grow = new(1, 0) };
    readonly Sign sign = new("lock", 26);
    readonly Image itemBackgroundImage;

    public TutorialHelpListItemController()
    {
        Height = 62;
        itemBackgroundImage = Object.Add(new Image());
        Object.Add(new ButtonSFXController());
        Object.Add(new ReadingLine { Padding = new Edges(16, 0), Spacing = 14 });
        AddChildren(new Sign("book", 28), titleText, sign);
    }

    public void Load(int index, TutorialPopupDefinition subject, bool unlocked)
    {
        itemBackgroundImage.Colour = Palette.Shade(index % 2 == 1 ? 12 : 28);
        (titleText.Phrase, titleText.Colour) = (Phrase.Key(subject.TitleLocalizationKey), unlocked ? Palette.Text : Palette.Quiet);
        (sign.Icon, sign.Colour) = unlocked ? ("forward", Palette.Amber) : ("lock", Palette.Grey);
        IsInteractable = unlocked;
        Clicked = () => PopupSystem.Instance.ShowCustomPopup(
            new ContextualTutorialPopupController(), new ContextualTutorialPopupPayload(subject.TutorialPopupId));
    }
}
