namespace Kelvarn.Heroes;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>A part, what it brings its hero, and how many the player has.</summary>
sealed class HeroPartDetails : ReadingLine
{
    readonly Image plate;
    readonly Photo image;
    readonly UIGlint glint;
    readonly Label name;
    readonly Label rarity;
    readonly Label owned;
    readonly Label level;
    readonly VerticalLayout stats;
    string shown = "";

    public HeroPartDetails()
    {
        (Padding, Spacing) = (new Edges(12, 12, 16, 12), 16);
        Object.Add(new Image(Plates.Row) { TakesPointer = false });
        AddChildren(
            new Holder
            {
                Size = new(150, 150),
                Children =
                [
                    plate = new Image { Inset = 0, TakesPointer = false },
                    image = new Photo { Inset = new(4, 6, 4, 10) },
                    glint = new UIGlint { RepeatCount = 1, DelayBetweenLoops = 1 },
                ],
            },
            new VerticalLayout
            {
                Grow = new(1, 0),
                Spacing = 4,
                Children =
                [
                    new ReadingLine
                    {
                        Height = 36,
                        Spacing = 10,
                        Children =
                        [
                            name = new Label("", TextKind.Title) { Grow = new(1, 0) },
                            new RarityChip(rarity = new Label("", TextKind.Value)),
                        ],
                    },
                    owned = new Label("", TextKind.Value) { IsQuiet = true },
                    level = new Label("", TextKind.Value) { Colour = Palette.Red },
                    stats = new VerticalLayout { Spacing = 2 },
                ],
            });
    }

    public Sprite? Picture => image.Sprite;

    public void Load(HeroPartDefinition part, long count, int heroLevel)
    {
        owned.Phrase = Phrase.Key("HEROES_COLLECTION_OWN_TEXT", count);
        level.Phrase = Phrase.Key("HEROES_COLLECTION_LVL_REQUIRED_TEXT", part.HeroLevelRequired);
        level.Active = heroLevel < part.HeroLevelRequired;
        if (shown == part.Key)
            return;
        shown = part.Key;
        name.Phrase = Phrase.Key(part.LocalizationKey);
        rarity.Phrase = Phrase.Key(
            "HEROES_COLLECTION_RARITY_TEXT", new Marked(part.RarityTextColorString), Phrase.Key(part.RarityLocalizationString));
        plate.Sprite = EquipmentPartController.PlateOf(part.Rarity);
        image.Load(AssetLoadMethod.Default, (id, show) => HeroAsset.GetHeroPartSprite(part.AssetName, id, sprite =>
        {
            show(sprite);
            glint.StopGlint();
            glint.StartGlint();
        }));
        foreach (var old in stats.Object.Children.ToArray())
            old.Destroy();
        stats.AddChildren([.. PartStatController.Of(part)]);
    }
}

/// <summary>Rarities are written in dark colours, so they stand on a pale ground.</summary>
sealed class RarityChip : HorizontalLayout
{
    static readonly Plate pale = new() { Top = Palette.Text, Bottom = Palette.Text, Radius = 4 };

    public RarityChip(Label rarity)
    {
        (Height, Padding, Align) = (30, new Edges(10, 0), Anchor.Center);
        Object.Add(new Image(pale) { TakesPointer = false });
        AddChildren(rarity);
    }
}

/// <summary>One of the things in which a part makes its hero better.</summary>
public sealed class PartStatController : ReadingLine
{
    PartStatController(string stat, string value)
    {
        (Name, Height) = (stat, 28);
        AddChildren(
            new Label(Phrase.Key($"HEROES_{stat.ToUpperInvariant()}")) { Grow = new(1, 0) },
            new Label(value) { Colour = Palette.Green, Align = Anchor.Right });
    }

    /// <summary>A row for each thing that it does improve.</summary>
    public static IEnumerable<PartStatController> Of(HeroPartDefinition part) =>
        new[]
        {
            ("Damage", part.Damage, false),
            ("Hit_Points", part.HitPoints, false),
            ("Critical_Chance", part.CriticalChance, true),
            ("Critical_Damage", part.CriticalDamage, true),
            ("Attack_Speed", part.AttackSpeed, false),
            ("Speed", part.Speed, false),
            ("Turn_Speed", part.TurnSpeed, false),
        }
        .Where(stat => stat.Item2 > 0)
        .Select(stat => new PartStatController(stat.Item1, stat.Item3 ? $"+{stat.Item2 * 100:0.##}%" : $"+{stat.Item2:0.##}"));
}
