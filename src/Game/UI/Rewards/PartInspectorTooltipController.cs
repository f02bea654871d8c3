/*
 * Shows one hero part in a popup: its picture on a glow in the colour of its rarity, its bonuses,
 * and the heroes who need it. The constructor builds the whole tree and catches the changeable
 * elements in fields along the way. StartPopup then hands the popup's Data to Load, which fills
 * them. StatsOf turns the part's numbers into pairs of label key and finished text, and each pair
 * becomes a PartStatController row.
 */
namespace Kelvarn.UI;

using System.Globalization;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Heroes;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Lingrel;
using Miravoll.Utility;

/// <summary>What a part adds to a hero, and which of the player's heroes still need it.</summary>
public sealed class PartInspectorTooltipController : Popup<HeroPartDefinition>
{
    /// <summary>
    /// Takes the name of a stat: "DAMAGE" gives the key "HEROES_DAMAGE_ABBREVIATED", which the row
    /// looks up as a phrase.
    /// </summary>
    const string statStringFormat = "HEROES_{0}_ABBREVIATED";

    readonly Label partNameText;
    readonly Photo partImage;
    readonly Image partRarityGlowImage;
    readonly ItemList<(string Label, string Value)> stats;
    readonly ItemList<PlayerHeroData> heroes;
    readonly Label neededBy;
    readonly Paragraph emptyText;

    public PartInspectorTooltipController() => Children =
    [
        new Panel
        {
            Children =
            [
                new ReadingLine
                {
                    Spacing = 16,
                    Children =
                    [
                        new Holder
                        {
                            Size = new(150),
                            Children =
                            [
                                new Image(Plates.Stage) { Inset = 0 },
                                partRarityGlowImage = new Image(Glow.White) { Inset = 4, TakesPointer = false },
                                partImage = new Photo { Inset = 8 },
                            ],
                        },
                        new VerticalLayout
                        {
                            Grow = new(1, 0),
                            Spacing = 4,
                            Children =
                            [
                                partNameText = new Label("", TextKind.Button) { Height = 32, Colour = Palette.Amber },
                                stats = new ItemList<(string Label, string Value)>
                                {
                                    // The label key can identify a row because StatsOf names each
                                    // stat just once. Two stats under the same name would share a
                                    // key.
                                    KeyOf = stat => stat.Label,
                                    Rows = { { () => new PartStatController(), (row, stat) => row.Load(stat.Label, stat.Value) } },
                                },
                            ],
                        },
                    ],
                },
                neededBy = new Label(Phrase.Key("PART_NEEDED_BY"), TextKind.Caption) { IsQuiet = true, Height = 24 },
                emptyText = new Paragraph(Phrase.Key("PART_NEEDED_BY_NOBODY"), TextKind.Value),
                heroes = new ItemList<PlayerHeroData>(new GridLayout { Columns = 4, Cell = new(0, 140), Spacing = 8 })
                {
                    // Heroes are told apart by the key of their definition.
                    KeyOf = hero => hero.DefinitionKey,
                    Rows = { { () => new HeroSquadCard(), (card, hero) => card.Load(hero) } },
                },
            ],
        },
    ];

    public override void StartPopup() => Load(Data);

    public void Load(HeroPartDefinition partDefinition)
    {
        partNameText.Phrase = Phrase.Key(partDefinition.LocalizationKey);
        partImage.Load(AssetLoadMethod.Preload, (id, show) => HeroAsset.GetHeroPartSprite(partDefinition.AssetName, id, show));
        // The colour's parts are shares from 0 to 1, while Colour wants bytes. The casts cut off
        // the fraction, so 0.5 becomes 127.5 and then 127. Shares outside that range wouldn't fit
        // a byte.
        var glow = partDefinition.RarityGlowColor * 255;
        partRarityGlowImage.Colour = new((byte)glow.X, (byte)glow.Y, (byte)glow.Z, (byte)glow.W);
        // StatsOf leaves out stats of zero or less. Those marked as shares are multiplied by 100
        // and get a percent sign: a critical chance of 0.15 reads "+15%", while damage of 12 reads
        // "+12". Seven digits hide the small errors of float arithmetic, and the invariant culture
        // keeps the decimal point the same everywhere. A new stat needs its row in that table and
        // a phrase for its key.
        stats.Items = [.. StatsOf(partDefinition)];
        heroes.Items = PlayerSystem.Instance.PlayerHeroParts.GetInterestedHeroes(partDefinition);
        // The count is that of the items just set, so this has to come after them. Either the
        // heading and the heroes are seen or the text that nobody needs the part, never both.
        heroes.Active = neededBy.Active = heroes.Count > 0;
        emptyText.Active = heroes.Count == 0;
    }

    /// <summary>What it adds, without what it doesn't.</summary>
    static IEnumerable<(string Label, string Value)> StatsOf(HeroPartDefinition part) =>
        from stat in new (string Name, float Amount, bool IsShare)[]
        {
            ("DAMAGE", part.Damage, false),
            ("HIT_POINTS", part.HitPoints, false),
            ("CRITICAL_CHANCE", part.CriticalChance, true),
            ("CRITICAL_DAMAGE", part.CriticalDamage, true),
            ("ATTACK_SPEED", part.AttackSpeed, false),
            ("SPEED", part.Speed, false),
            ("TURN_SPEED", part.TurnSpeed, false),
        }
        where stat.Amount > 0
        let amount = (stat.IsShare ? stat.Amount * 100 : stat.Amount).ToString("G7", CultureInfo.InvariantCulture)
        select (string.Format(CultureInfo.InvariantCulture, statStringFormat, stat.Name), $"+{amount}{(stat.IsShare ? "%" : "")}");

    /// <summary>
    /// One line of the stats: a quiet label that takes up the free width, and the green amount
    /// after it.
    /// </summary>
    sealed class PartStatController : ReadingLine
    {
        readonly Label label;
        readonly Label value;

        public PartStatController()
        {
            Height = 26;
            AddChildren(
                label = new Label("", TextKind.Value) { IsQuiet = true, Grow = new(1, 0) },
                value = new Label("", TextKind.Value) { Colour = Palette.Green });
        }

        /// <summary>
        /// The label is a key to be translated, but the amount is finished text and is set as it
        /// is.
        /// </summary>
        public void Load(string labelKey, string amount) => (label.Phrase, value.Value) = (Phrase.Key(labelKey), amount);
    }
}
