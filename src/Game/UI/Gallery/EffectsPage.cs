/*
 * Builds a gallery page with a stage at the top and a grid of buttons below it, one for each
 * effect. A press empties the stage, puts a card of the size given for that effect on it and plays
 * the effect on the card. The stage is what all the buttons share, so one sample at a time stands
 * there.
 */
namespace Kelvarn.UI;

using Kelvarn.Engine;

/// <summary>Plays each effect of the interface where it would be: on a stage, a card, a slot, a star or a button.</summary>
sealed class EffectsPage : Holder
{
    /// <summary>
    /// These go to Play with every effect, in this order, whether or not the effect shows goods.
    /// </summary>
    static readonly string[] pictures =
        [
            "Pictures/silver_hoard", "Pictures/gold_bars", "Pictures/oil_pallet", "Pictures/steel_stack", "Pictures/silver_bars",
            "Pictures/barrels"
        ];

    readonly Holder stage = new() { Name = "Stage", Height = 470 };

    public EffectsPage()
    {
        Place = Place.Fill;
        AddChildren(new ScreenFrame
        {
            Icon = "grid",
            Title = "EFFECTS",
            Children =
            [
                new VerticalLayout
                {
                    Place = Place.Fill,
                    Spacing = 12,
                    Padding = 16,
                    Children =
                    [
                        stage,
                        new GridLayout
                        {
                            Columns = 2,
                            Cell = new(0, 58),
                            Spacing = 8,
                            Children =
                            [
                                Shows("HeroPromotionFullScreen", new(608, 470)),
                                Shows("HeroLevelUpPopup", new(608, 470)),
                                Shows("HeroPromotedPopup", new(608, 470)),
                                Shows("HeroUnlockedPopup", new(608, 470)),
                                Shows("BoostsUpgrade", new(608, 470)),
                                Shows("HeroPromotionThumbnail", new(196, 214)),
                                Shows("HeroPromotionButton", new(446, 76)),
                                Shows("HeroPromotedStar", new(64, 64)),
                                Shows("BoostEquipped", new(84, 84)),
                                Shows("BoostCrafting", new(200, 200)),
                                Shows("PartCrafting", new(200, 200)),
                            ],
                        },
                    ],
                },
            ],
        });
    }

    /// <summary>
    /// The one string is the button's name, its label and the key by which Play finds the effect,
    /// so it has to match the effect's name exactly.
    /// </summary>
    ActionButton Shows(string effect, System.Numerics.Vector2 size) => new(Tone.Grey)
    {
        Name = effect,
        Label = effect,
        Clicked = () =>
        {
            // Copied to an array first, because destroying a child may change the collection that
            // the loop walks.
            foreach (var old in stage.Object.Children.ToArray())
                old.Destroy();
            var place = new Image(Plates.Card) { Size = size };
            // The card joins the stage before Play is called, so the effect starts on something
            // that already has its place there.
            stage.AddChildren(place);
            InterfaceEffect.Play(place, effect, [.. pictures.Select(Assets.Current.Find<Sprite>)]);
        },
    };
}
