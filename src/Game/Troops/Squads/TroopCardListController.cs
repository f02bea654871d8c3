namespace Kelvarn.Troops;

using Kelvarn.Battle;
using Kelvarn.Engine;
using Kelvarn.Player;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;

/// <summary>The player's troops of one kind to choose from, the strongest first, with how many of each are left.</summary>
public sealed class TroopCardListController : Content
{
    readonly SectionTitle title;
    readonly ScrollList<string> troopList;
    readonly Dictionary<string, int> usedTroops = [];

    /// <param name="isNamed">Above the row stands whom one chooses.</param>
    public TroopCardListController(bool isNamed = false) => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            new ReadingLine
            {
                Height = CardRow.TitleHeight, Padding = new Edges(14, 0), Active = isNamed, Children = [title = new SectionTitle("")],
            },
            new Holder
            {
                Grow = new(0, 1),
                Children =
                [
                    troopList = new ScrollList<string>(CardRow.Make(isNamed ? 0 : 14))
                    {
                        Rows = { { MakeCard, Show } },
                        Empty = new EmptyNote("troops", Phrase.Key("SQUAD_NO_TROOPS")),
                    },
                ],
            },
        ],
    });

    /// <summary>Whom cards can be dragged to, if anybody.</summary>
    public Func<SquadSelectionContent?>? Squad { get; init; }

    /// <summary>Told the troop's name, level and tier.</summary>
    public Action<string, int, int>? TroopSelected { get; set; }

    /// <summary>The keys of those that are shown, in their order.</summary>
    public IReadOnlyList<string> Troops => troopList.Items;

    static IReadOnlyDictionary<string, TroopContract> Owned => PlayerSystem.Instance.PlayerTroopContracts.TroopContracts;

    public override void Load() { }

    /// <param name="troopType">Where they stand in a squad.</param>
    /// <param name="troopUsed">Raised when one enters or leaves the squad: with its key, and whether it enters.</param>
    public void Load(
        string troopType,
        Action<string, int, int> troopSelected,
        Event<(string TroopKey, bool IsAdd)> troopUsed,
        IEnumerable<string> used)
    {
        TroopSelected = troopSelected;
        troopUsed.Unsubscribe(this);
        troopUsed.Subscribe(this, change => UpdateTroopCount(change.TroopKey, change.IsAdd));
        LoadTroops(troopType, used);
    }

    /// <param name="used">The keys of those who are in the squad already: they can't be chosen once more.</param>
    public void LoadTroops(string troopType, IEnumerable<string> used)
    {
        title.Phrase = Phrase.Key($"SQUAD_CHOOSE_{troopType.ToUpperInvariant()}").InCapitals;
        usedTroops.Clear();
        foreach (var (troop, count) in used.CountBy(static troop => troop))
            usedTroops.Add(troop, count);
        var definitions = DefinitionSystem.Instance;
        troopList.Items =
        [
            .. Owned.Values
                .Where(troop => definitions.GetTroopDefinition(troop.TroopName) is { DefenseOnly: false } definition
                    && definition.BattleSlotType == troopType)
                .OrderByDescending(GetPower)
                .Select(troop => troop.TroopId),
        ];
    }

    public void UpdateTroopCount(string troopKey, bool isAdd)
    {
        usedTroops[troopKey] = Math.Max(0, usedTroops.GetValueOrDefault(troopKey) + (isAdd ? 1 : -1));
        troopList.Refresh();
    }

    static float GetPower(TroopContract troop) => TroopStats.GetTroopStats(
        DefinitionSystem.Instance.GetTroopDefinition(troop.TroopName)!, troop.Level, troop.Tier).TroopPower;

    TroopCardController MakeCard()
    {
        var card = new TroopCardController();
        if (Squad?.Invoke() is { } squad)
            card.Object.Add(CardRow.Drag<TroopCardController>(squad, () => TroopContract.GetTroopKey(card.DefinitionKey, card.Level, card.Tier), Show));
        return card;
    }

    void Show(TroopCardController card, string key)
    {
        if (Owned.GetValueOrDefault(key) is not { } troop)
            return;
        card.Load(troop.TroopName, troop.Level, troop.Tier, _ => OnTroopCardSelected(key));
        card.UpdateStock(CountLeft(troop), true);
        if (CountLeft(troop) <= 0)
            card.BlockCard();
    }

    void OnTroopCardSelected(string troopKey)
    {
        if (Owned.GetValueOrDefault(troopKey) is { } troop)
            TroopSelected?.Invoke(troop.TroopName, troop.Level, troop.Tier);
    }

    int CountLeft(TroopContract troop) => troop.Count - usedTroops.GetValueOrDefault(troop.TroopId);
}

/// <summary>Cards of heroes or troops side by side.</summary>
static class CardRow
{
    public const float TitleHeight = 46;

    /// <param name="getKey">Whom a card shows now.</param>
    /// <param name="show">Fills another card with him.</param>
    public static CardDrag Drag<TCard>(SquadSelectionContent squad, Func<string> getKey, Action<TCard, string> show) where TCard : Element, new()
    {
        var pulled = "";
        return new CardDrag
        {
            Copy = () =>
            {
                pulled = getKey();
                var card = new TCard();
                show(card, pulled);
                return card;
            },
            Begun = () => squad.Invite(pulled),
            Dropped = place => squad.Drop(place, pulled),
        };
    }

    /// <param name="above">Between the cards and the edge of the list.</param>
    public static HorizontalLayout Make(float above = 0) => new() { Padding = new Edges(14, above), Spacing = 8 };
}
