/*
 * Lets the player leaf through infantry kinds and choose how many of one to train in a building.
 * Load keeps the payload, finds the starting unit and matches the page dots to the list; Turn
 * moves the index. Both end in Show with a reset, while a change of the player's data runs Show
 * without one, so the chosen amount stays. Show works out the limits, fills the labels and the
 * slider, then calls ShowPrice, which also runs on its own whenever the slider moves. Until Load
 * has run, these paths find no unit and return.
 */
namespace Kelvarn.Troops;

using Kelv.Systems;
using Kelvarn.Content;
using Kelvarn.Definitions;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;

/// <param name="TroopsList">The keys of the infantry that the player can leaf through.</param>
/// <param name="BackAction">Leads back to all of it.</param>
public sealed record TroopDetailsControllerPayload(
    IReadOnlyList<string> TroopsList, string ActiveTroopKey, Player.PlayerBuilding Building, Action BackAction);

/// <summary>Infantry of one kind: how many a building could train, what they cost and how long they take.</summary>
public sealed class TroopDetailsController : Content<TroopDetailsControllerPayload>
{
    /// <summary>
    /// In milliseconds like the unit's own training time, as either of them goes to the same
    /// argument of the price: 5000 is five seconds.
    /// </summary>
    const long TutorialTime = 5000;

    readonly Photo troopImage;
    readonly Label troopName;
    readonly Label troopLevel;
    readonly Label troopType;
    readonly Label trainedCount;
    readonly Paragraph troopDescription;
    readonly ReadingLine pages;
    readonly AmountChooser countSlider;
    readonly Price price;
    readonly ActionButton trainButton;
    TroopDetailsControllerPayload? shown;
    /// <summary>
    /// An index into the key list of the payload and into the page dots alike, so the two must have
    /// the same length.
    /// </summary>
    int activeIndex;

    public TroopDetailsController() => Children =
    [
        new VerticalLayout
        {
            Place = Place.Fill,
            Padding = new Edges(16, 12),
            Spacing = 10,
            Children =
            [
                new Holder
                {
                    Grow = new(0, 1),
                    Children =
                    [
                        new Image(Rays.Steel) { Inset = 0, Cut = new(13), TakesPointer = false },
                        troopImage = new Photo { Inset = new(60, 6) },
                        new SignButton("back") { Name = "Back", Place = Place.TopLeft, Clicked = OnBackClicked },
                        new SignButton("left") { Name = "Previous", Place = Place.Left, Clicked = () => Turn(-1) },
                        new SignButton("right") { Name = "Next", Place = Place.Right, Clicked = () => Turn(1) },
                        pages = new ReadingLine { Place = Place.Bottom, Position = new(0, 8), Height = 14, Spacing = 6 },
                    ],
                },
                new ReadingLine
                {
                    Spacing = 12,
                    Children =
                    [
                        troopName = new Label("", TextKind.Title) { InCapitals = true },
                        troopLevel = new Label { Colour = Palette.Amber, Grow = new(1, 0) },
                        trainedCount = new Label { IsQuiet = true, Align = Anchor.Right },
                    ],
                },
                troopType = new Label("", TextKind.Value) { IsQuiet = true },
                troopDescription = new Paragraph("", TextKind.Value),
                countSlider = new AmountChooser(),
                price = new Price(),
                trainButton = new ActionButton
                {
                    Name = "Train",
                    Icon = "train",
                    Height = 68,
                    Label = Phrase.Key("BUILDING_INTERACTION_TRAIN").InCapitals,
                    Clicked = OnTrainClicked,
                },
            ],
        },
    ];

    static PlayerSystem Player => PlayerSystem.Instance;

    /// <summary>
    /// Looked up anew at each read from the payload and the index, so there is no cached unit to
    /// update after a turn. It is null before Load.
    /// </summary>
    UnitDefinition? Unit => shown is null ? null : DefinitionSystem.Instance.GetUnitDefinition(shown.TroopsList[activeIndex]);

    public override void Load(TroopDetailsControllerPayload payload)
    {
        shown = payload;
        // IndexOf gives -1 for a key that isn't in the list; Math.Max turns that into 0, the first
        // unit.
        activeIndex = Math.Max(payload.TroopsList.ToList().IndexOf(payload.ActiveTroopKey), 0);
        // Dots from an earlier Load are kept, and only the difference is made or removed: going
        // from 3 units to 5 adds two.
        while (pages.Object.Children.Count < payload.TroopsList.Count)
            pages.AddChildren(new Sign("dot", 12));
        // Takes dots from the end. The loop finishes only because a destroyed dot leaves Children
        // at once.
        while (pages.Object.Children.Count > payload.TroopsList.Count)
            pages.Object.Children[^1].Destroy();
        LoadTroopDetail();
    }

    /// <summary>Shows the unit with half of what can be trained.</summary>
    public void LoadTroopDetail() => Show(reset: true);

    public void OnBackClicked() => shown?.BackAction();

    protected override void Started()
    {
        countSlider.Changed = ShowPrice;
        // Troops, capacity or bonuses may have changed, so the limits are worked out again, but
        // without moving the slider back to half.
        Player.PlayerChangedEvent.Subscribe(this, _ => Show(reset: false));
    }

    protected override void Destroyed() => PlayerSystem.Existing?.PlayerChangedEvent.Unsubscribe(this);

    void Turn(int pagesOn)
    {
        if (shown is not { TroopsList.Count: > 0 and var count })
            return;
        // The remainder of a negative number is negative in C#, so count is added first. With 5
        // units, going back from 0 gives (0 - 1 + 5) % 5 = 4, and going on from 4 gives 10 % 5 =
        // 0.
        activeIndex = (activeIndex + pagesOn + count) % count;
        LoadTroopDetail();
    }

    void Show(bool reset)
    {
        if (shown is null || Unit is not { } unit)
            return;
        var (troops, capacity) = (Player.PlayerTroops, shown.Building.TuningBuildingLevel?.TroopTrainingQueueCapacity ?? 0);
        // Units still in training take up room as well as finished ones. With a capacity of 100,
        // 80 troops and 8 in training, 12 are left; the result can fall below zero.
        var room = Player.PlayerHomebase.TroopCapacity - troops.TotalTroopCount - troops.TotalTrainingCount;
        // The smaller of the building's queue and the room left, never negative: a queue of 20 and
        // room for 12 give 12, and a room of -5 gives 0.
        var most = Math.Min(capacity, Math.Max(room, 0));
        // A building without an entry has nothing in training and counts as 0.
        var used = troops.TrainingBuildings.GetValueOrDefault(shown.Building.InstanceId)?.TrainingSlots.Count ?? 0;
        trainButton.IsInteractable = most > 0 && used < capacity;
        // Any type other than the front one is labelled as support.
        var isFront = unit.TroopType == UnitDefinition.FrontTroop;
        troopName.Phrase = Phrase.Key(unit.LocalizationKey);
        troopLevel.Phrase = Phrase.Key("BUILDING_INTERACTION_LEVEL_TEXT", unit.Level);
        troopType.Phrase = Phrase.Key(
            "TROOPTRAINING_TROOP_TYPE_LABEL",
            Phrase.Key(isFront ? "TROOPTRAINING_TROOP_TYPE_FRONT" : "TROOPTRAINING_TROOP_TYPE_SUPPORT"));
        troopDescription.Phrase = Phrase.Key(unit.DescriptionLocalizationKey);
        trainedCount.Phrase = Phrase.Key("TROOPTRAINING_TRAINED_LABEL", troops.Troops.GetValueOrDefault(unit.Type)?.Count ?? 0);
        troopImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => UnitAsset.GetUnitThumbnail(unit.ThumbnailSprite, id, show));
        foreach (var (place, dot) in pages.Object.Children.Index())
            dot.Find<Sign>()!.Colour = place == activeIndex ? Palette.Amber : Palette.DarkGrey;
        // Halving whole numbers rounds down, so 7 gives 3. The second argument stays at least 1
        // even if nothing can be trained; the button is off then.
        countSlider.Show(reset ? most / 2 : countSlider.Amount, Math.Max(most, 1));
        // Must follow the slider's update, because the price is worked out from its amount.
        ShowPrice();
    }

    void ShowPrice()
    {
        if (Unit is not { } unit)
            return;
        var isLesson = TutorialSystem.Existing?.IsActive == true && !Player.PlayerTutorial.IsMainTutorialCompleted;
        // Bonuses change the time of a single unit, which is then multiplied by the amount. During
        // the main tutorial the fixed time replaces the product, whatever the amount.
        var each = ResearchBonusDefinition.ApplyBuff(unit.TrainingMilliseconds, "Training_Minutes", Bonuses);
        price.Load(GetCost(unit), isLesson ? TutorialTime : each * countSlider.Amount, countSlider.Amount);
    }

    void OnTrainClicked()
    {
        if (Unit is not { } unit)
            return;
        // GetCost is for one unit, so each count is multiplied by the amount: 20 of an item for 3
        // units become 60. Max is carried over unchanged.
        List<InventoryItem> cost =
            [.. GetCost(unit).Select(item => new InventoryItem(item.ItemName, item.Count * countSlider.Amount, item.Max))];
        Player.PlayerInventory.ValidateResources(cost, LoadTroopDetail, _ => { });
    }

    static Dictionary<string, List<ResearchBonus>> Bonuses => ResearchBonusDefinition.GetBonuses(
        DefinitionSystem.Instance.Tables, "Troop", Player.PlayerBonuses.Bonuses);

    static List<InventoryItem> GetCost(UnitDefinition unit) =>
        ResearchBonusDefinition.ApplyBuff(unit.GetTrainingCost(1), "Training_Cost", Bonuses);
}
