/*
 * Builds the stage at the top of a hero page and fills it from a HeroOverview. The constructor
 * lays out picture, machine, names and lock sign, and adds places for parts only in the large
 * form. A page sets HeroKey and then calls UpdateHeroData, which looks the hero up once and passes
 * the result on to the Show methods. Level is a gauge around the experience bar that is made and
 * filled here but not added to the children. In the large form SizeChanged fits machine and
 * picture to the height.
 */
namespace Kelvarn.Heroes;

using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.Troops;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <summary>
/// The upper part of every page about a hero: himself and his machine in the light, who he is and how far he has come.
/// </summary>
public sealed class HeroDetailsHelperController : Holder
{
    /// <summary>
    /// Must stay even: one half stands on the left, the other on the right, and the row is the
    /// index modulo that half.
    /// </summary>
    public const int Slots = 6;

    /// <summary>From its upper edge downwards: the first place for a part, the next, and where there is room again.</summary>
    const float FirstPart = -24, PartStep = 98;

    /// <inheritdoc cref="FirstPart"/>
    internal const float BelowParts = FirstPart - Slots / 2 * PartStep;

    /// <summary>
    /// Height of the dark strip that carries name and traits. Backdrop, glow, picture and machine
    /// are placed from it and move along when it changes.
    /// </summary>
    const float FootHeight = 92;

    /// <summary>Three places for parts stand above each other.</summary>
    const float LeastHeight = 416;

    readonly Image backdrop;
    readonly Photo heroImage;
    readonly MachineStage machine;
    readonly Label nameText;
    readonly HeroConditionSign condition;
    readonly TierStars tierStars;
    readonly RPSIconController classImage;
    readonly Label classText;
    readonly RPSIconController factionImage;
    readonly Label factionText;
    readonly Label powerText;
    readonly SignButton traitsInfo;
    readonly LockedIndicatorController lockedIndicator;
    /// <summary>
    /// Exists before the constructor body runs, which hands it to Level; ShowLevel fills it.
    /// </summary>
    readonly Bar experience = new();

    /// <param name="isSmall">Without his parts, and only as high as it must be.</param>
    public HeroDetailsHelperController(bool isSmall)
    {
        // The large form may grow from 416 on. The foot takes 92 and leaves 324, just enough for
        // three rows of parts, which reach 24 + 3 * 98 = 318 down.
        Height = isSmall ? 336 : LeastHeight;
        Grow = new(0, isSmall ? 0 : 1);
        AddChildren(
            backdrop = new Image { Inset = new(0, 0, 0, FootHeight), TakesPointer = false },
            Glow = new Holder { Name = "Glow", Inset = new(0, 0, 0, FootHeight) },
            heroImage = new Photo
            {
                Name = "Face",
                Place = isSmall ? Place.BottomLeft : Place.Fill,
                Position = new(-6, FootHeight - 14),
                Size = new(330, 258),
            },
            new Image(Plates.FadeToNight)
            {
                Place = Place.FillBottom,
                Position = new(0, FootHeight),
                Height = isSmall ? 90 : 200,
                TakesPointer = false,
            },
            new Image { Place = Place.FillBottom, Height = FootHeight, Colour = Palette.Night, TakesPointer = false },
            machine = new MachineStage
            {
                Place = isSmall ? Place.BottomRight : Place.Bottom,
                Position = new(0, FootHeight - 14),
                Size = new(360, 225 * (1 + MachineStage.Headroom)),
            },
            lockedIndicator = new LockedIndicatorController { Place = Place.Top, Position = new(0, -12), Active = false },
            new VerticalLayout
            {
                Place = Place.FillBottom,
                Size = new(-36, FootHeight),
                Children =
                [
                    new ReadingLine
                    {
                        Height = 58,
                        Spacing = 10,
                        Children =
                        [
                            nameText = new Label("", TextKind.Title)
                            {
                                Grow = new(1, 0),
                                Height = 58,
                                FontSize = 50,
                                HasShadow = true,
                                InCapitals = true,
                                Colour = Colour.White,
                            },
                            condition = new HeroConditionSign(34),
                            tierStars = new TierStars(TierStars.OfHeroes, 26),
                        ],
                    },
                    new ReadingLine
                    {
                        Height = 32,
                        Spacing = 8,
                        Children =
                        [
                            classImage = new RPSIconController(),
                            classText = new Label(),
                            factionImage = new RPSIconController(),
                            factionText = new Label { IsQuiet = true },
                            Tags = new ReadingLine { Name = "Tags", Height = 32, Spacing = 4 },
                            traitsInfo = new SignButton("info") { Name = "Strengths", Size = new(40, 32), Active = false },
                            new Holder { Grow = new(1, 0) },
                            new Sign("power", 24) { Colour = Palette.Amber },
                            powerText = new Label("", TextKind.Button),
                        ],
                    },
                ],
            });
        // Comes after the other children, so machine and heroImage exist before Parts is filled
        // and SizeChanged begins to use them.
        if (!isSmall)
            AddSlots();
        Level = new HeroGauge(experience, "plus");
    }

    /// <summary>
    /// Setting it draws nothing; UpdateHeroData reads it when it is called.
    /// </summary>
    public string HeroKey { get; set; } = "";

    /// <summary>Beside his class and his people, for what else he is known for.</summary>
    public ReadingLine Tags { get; }

    /// <summary>Behind him, for what shines.</summary>
    public Holder Glow { get; }

    /// <summary>His level and what he has learnt since. The page says where it stands, and what its button does.</summary>
    public HeroGauge Level { get; }

    /// <summary>Tells what all that is good for.</summary>
    public Action TraitsClicked
    {
        // The button starts hidden and appears only where a page gives it something to do.
        init => (traitsInfo.Clicked, traitsInfo.Active) = (value, true);
    }

    /// <summary>None where it is small.</summary>
    public IReadOnlyList<EquipmentPartController> Parts { get; private set; } = [];

    /// <summary>Draws the hero as he is now.</summary>
    public void UpdateHeroData()
    {
        // A key that yields no overview leaves everything as it was drawn before.
        if (HeroOverview.Of(HeroKey) is not { } shown)
            return;
        ShowDefinition(shown.Hero);
        // Only an owned hero can be wrecked. The state is looked up by his share of health, and
        // finding none counts as not wrecked.
        var isWrecked = shown.Owned is { } owned
            && DefinitionSystem.Instance.GetHeroDamageStateDefinitionByPercent(owned.NormalizedHP)?.StateName
                == HeroDamageStateDefinition.Incapacitated;
        machine.Show(shown.Hero.Vehicle, isWrecked);
        // A hero not yet owned has no condition to read, so he is shown as ready.
        condition.Condition = shown.Owned is null ? HeroCondition.Ready : HeroConditionSign.Of(shown.Owned);
        tierStars.Tier = shown.Stars;
        powerText.Value = StringUtility.FancyFormatCompact(shown.Stats.HeroPower);
        ShowLevel(shown);
        lockedIndicator.Active = shown.Owned is null;
        lockedIndicator.Set(shown.Blueprints.Owned, shown.Blueprints.Needed);
        ShowParts(shown);
    }

    public void CleanPartsImages()
    {
        // ShowParts runs this before it draws. In the small form Parts is empty and nothing
        // happens.
        foreach (var part in Parts)
            part.Clean();
    }

    /// <summary>He looks over his machine, however much room there is.</summary>
    protected override void SizeChanged()
    {
        // The small form keeps the fixed sizes from the constructor.
        if (Parts.Count == 0)
            return;
        // What is left above the foot: a height of 416 gives 324. The machine then gets 324 *
        // 0.57, about 185, plus headroom; once the room passes about 702, the limit of 400 holds.
        var room = Box.ActualSize.Y - FootHeight;
        // From edge to edge, as the turntable grows when the player comes nearer, and low enough to leave him his mouth.
        machine.Size = new(Box.ActualSize.X, Math.Min(room * 0.57f, 400) * (1 + MachineStage.Headroom));
        machine.Position = new(0, FootHeight - 32);
        // High hair and crests reach the upper edge, and no further: above is the way back.
        heroImage.Size = new(0, -FootHeight - room * 0.12f);
        // Half of what the height lost, so the whole cut falls at the lower edge and the top stays
        // where it was. With a room of 324 the picture loses about 131 and moves up by about 65.
        heroImage.Position = new(0, FootHeight / 2 + room * 0.06f);
    }

    void AddSlots()
    {
        var slots = new EquipmentPartController[Slots];
        for (var i = 0; i < Slots; i++)
        {
            // Indexes 0 to 2 go down the left side, 3 to 5 down the right. Index 4 is on the right
            // in row 1, at -24 - 98 = -122.
            var isLeft = i < Slots / 2;
            slots[i] = new EquipmentPartController
            {
                Name = $"Part {i + 1}",
                Place = isLeft ? Place.TopLeft : Place.TopRight,
                Position = new(isLeft ? 14 : -14, FirstPart - i % (Slots / 2) * PartStep),
            };
        }
        // The order counts: ShowParts matches a place to a part of the collection by index.
        Parts = slots;
        AddChildren(slots);
    }

    void ShowDefinition(HeroDefinition hero)
    {
        backdrop.Sprite = FactionLight.Of(hero.Faction);
        nameText.Phrase = Phrase.Key(hero.LocalizationKey);
        heroImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => HeroAsset.GetHeroProfileSprite(hero.Thumbnail, id, show));
        ShowTrait(hero.ClassInternal, classImage, classText);
        ShowTrait(hero.Faction, factionImage, factionText);
    }

    static void ShowTrait(string type, RPSIconController image, Label text)
    {
        // A type missing from the table hides the icon and empties the text, so nothing of the
        // previous hero remains.
        var trait = DefinitionSystem.Instance.Tables.RPSTypes.Find(type);
        image.Active = trait is not null;
        text.Phrase = trait is null ? "" : Phrase.Key(trait.LocalizationKey);
        if (trait is not null)
            image.Load(trait, 24, unlocked: true, active: true);
    }

    void ShowLevel(HeroOverview shown)
    {
        var (gathered, needed) = shown.Experience;
        Level.Title = Phrase.Key("HEROES_CURRENT_MAX_LEVEL", shown.Level, HeroOverview.HighestLevel);
        Level.Value = Phrase.Key(
            "HEROES_CURRENT_MAX_XP", StringUtility.FancyFormatCompact(gathered), StringUtility.FancyFormatCompact(needed));
        // The cast comes before the division to keep the fraction: 150 of 600 gives 0.25. Where
        // nothing is needed the bar stays empty instead of dividing by zero.
        experience.Amount = needed > 0 ? (float)gathered / needed : 0;
    }

    void ShowParts(HeroOverview shown)
    {
        // Must come before the return below, or a hero who is not owned would keep the parts of
        // the one shown before.
        CleanPartsImages();
        if (shown.Owned is not { } hero || shown.Collection is not { } collection)
            return;
        // Ends at the shorter of the two lists, so a small collection leaves the last places
        // clean, and the small form draws none.
        foreach (var (slot, view) in Parts.Index().Take(collection.Parts.Count))
        {
            if (DefinitionSystem.Instance.Tables.HeroParts.Find(collection.Parts[slot]) is { } part)
                view.Show(part, StateOf(hero, part, slot));
        }
    }

    static PartSlotState StateOf(PlayerHeroData hero, HeroPartDefinition part, int slot)
    {
        var parts = PlayerSystem.Instance.PlayerHeroParts;
        // The first match wins. A fitted part is shown as such whatever else holds; one neither in
        // stock nor craftable is Empty even if the level is too low as well. A craftable part for
        // level 10 is TooLow at level 9 and Ready at 10.
        return hero.Collection.Parts[slot] ? PartSlotState.Fitted
            : parts.GetAvailableHeroPartsCount(part.Key) == 0 && !parts.CheckCraftRequirements(part.Key) ? PartSlotState.Empty
            : hero.Level < part.HeroLevelRequired ? PartSlotState.TooLow
            : PartSlotState.Ready;
    }
}
