namespace Kelvarn.Troops;

using Kelvarn.Content;
using Kelvarn.Engine;
using Kelvarn.Systems;
using Kelvarn.UI;
using Lingrel;
using Miravoll.Utility;
using PlayerBuilding = Kelvarn.Player.PlayerBuilding;

/// <param name="OnTroopClicked">Told the keys of all that are listed, and which was chosen.</param>
public sealed record TroopTrainingListControllerPayload(
    PlayerBuilding Building, Action<IReadOnlyList<string>, string> OnTroopClicked);

/// <summary>The infantry that a building can train, the highest level first.</summary>
public sealed class TroopTrainingListController : Content<TroopTrainingListControllerPayload>
{
    readonly Choice dropdown;
    readonly ScrollList<string> troopList;
    TroopTrainingListControllerPayload? shown;

    public TroopTrainingListController() => AddChildren(new VerticalLayout
    {
        Place = Place.Fill,
        Children =
        [
            new ReadingLine { Padding = new Edges(14, 8), Children = [dropdown = new Choice { Width = 290 }] },
            new Holder
            {
                Grow = new(0, 1),
                Children =
                [
                    troopList = new ScrollList<string>(new GridLayout { Columns = 4, Cell = new(0, 140), Spacing = 10, Padding = 14 })
                    {
                        Rows = { { () => new TroopTrainingCard(), Show } },
                        Empty = new EmptyNote("troops", Phrase.Key("SQUAD_NO_TROOPS")),
                    },
                ],
            },
        ],
    });

    public enum SortCriteria
    {
        LEVEL,
    }

    public override void Load(TroopTrainingListControllerPayload payload)
    {
        shown = payload;
        dropdown.Words = [Phrase.Key("HEROES_LEVEL_SORT")];
        dropdown.Chosen = sort => LoadTroops((SortCriteria)sort);
        LoadTroops(SortCriteria.LEVEL);
    }

    public void LoadTroops(SortCriteria sort)
    {
        var units = PlayerSystem.Instance.PlayerTroops.TroopLevels
            .Select(level => DefinitionSystem.Instance.GetUnitDefinition($"{level.Key}_{level.Value}"))
            .Where(unit => unit is not null && shown?.Building.Level >= unit.BarracksRequired)
            .Select(unit => unit!.NameInternal)
            .Distinct();
        troopList.Items = [.. sort == SortCriteria.LEVEL ? units.Order(new TroopLevelComparer()) : units];
    }

    protected override void Started() => PlayerSystem.Instance.PlayerChangedEvent.Subscribe(this, _ => troopList.Refresh());

    protected override void Destroyed() => PlayerSystem.Existing?.PlayerChangedEvent.Unsubscribe(this);

    void Show(TroopTrainingCard card, string key)
    {
        if (DefinitionSystem.Instance.GetUnitDefinition(key) is { } unit)
            card.Load(key, unit.ThumbnailSprite, unit.Level, chosen => shown?.OnTroopClicked(troopList.Items, chosen));
    }
}

/// <summary>The highest level first, and whatever the tables don't know last.</summary>
public sealed class TroopLevelComparer : IComparer<string>
{
    public int Compare(string? x, string? y) => LevelOf(y).CompareTo(LevelOf(x));

    static int LevelOf(string? key) => DefinitionSystem.Instance.GetUnitDefinition(key ?? "")?.Level ?? int.MinValue;
}

/// <summary>Infantry of one kind to choose.</summary>
public sealed class TroopTrainingCard : Button
{
    readonly Photo troopImage;
    readonly Label troopLevel;
    Action<string>? onButtonClickAction;
    string tuningKey = "";

    public TroopTrainingCard()
    {
        Size = new(138, 140);
        Object.Add(new Image(Plates.Card));
        Object.Add(new ButtonSFXController());
        AddChildren(
            troopImage = new Photo { Inset = new(4, 4, 4, 32) },
            troopLevel = new Label { Place = Place.FillBottom, Position = new(0, 2), Size = new(-16, 28) },
            new Image(Plates.Frame) { Inset = 0, TakesPointer = false });
    }

    public void Load(string unitKey, string thumbnail, int level, Action<string> onClick)
    {
        (tuningKey, onButtonClickAction) = (unitKey, onClick);
        troopLevel.Phrase = Phrase.Key("TROOPTRAINING_TROOP_LVL_NUM_LABEL", level);
        Show(thumbnail);
    }

    public void Load(string thumbnail, int count)
    {
        troopLevel.Value = $"x<color=#F7BD15>{count}</color>";
        Show(thumbnail);
    }

    protected override void OnClick() => onButtonClickAction?.Invoke(tuningKey);

    void Show(string thumbnail) =>
        troopImage.Load(AssetLoadMethod.AsyncLoad, (id, show) => UnitAsset.GetUnitThumbnail(thumbnail, id, show));
}
